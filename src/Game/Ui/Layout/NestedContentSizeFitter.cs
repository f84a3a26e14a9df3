/*
 * Copies the size of the reference in Measure, for each axis that has a fit. As that runs only
 * during layout, the other methods mark the rect stale when its own size, a fit or the reference's
 * size changes. The reference is watched by comparing its size in each late update with the one
 * remembered from the update before.
 */
using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

public enum FitMode
{
    Unconstrained,
    MinSize,
    PreferredSize,
    LimitedPreferredSize,
}

/// <summary>Gives its rect the size that another one asks for, such as a list's window that of its content.</summary>
public sealed class NestedContentSizeFitter : Component, ILayoutController
{
    private Vector2 m_contentSize;

    public RectTransform? ReferenceTransform { get; set; }

    public FitMode HorizontalFit
    {
        get;
        set => SetFit(ref field, value);
    }

    public FitMode VerticalFit
    {
        get;
        set => SetFit(ref field, value);
    }

    /// <summary>The most of the preferred size that <see cref="FitMode.LimitedPreferredSize"/> takes.</summary>
    public Vector2 Limit { get; set; } = new(200f);

    /// <summary>Added to the limited size.</summary>
    public Vector2 Allowance { get; set; }

    void ILayoutController.Measure(LayoutAxis axis)
    {
        FitMode fit = axis == LayoutAxis.Horizontal ? HorizontalFit : VerticalFit;
        if (fit == FitMode.Unconstrained || ReferenceTransform is not { } reference)
            return;
        // The allowance is added after the cap, so the result can exceed the limit: with a limit
        // of 200 and an allowance of 10, a preferred 150 gives 160 and a preferred 500 gives 210.
        float size = fit switch
        {
            FitMode.MinSize => reference.GetMinSize(axis),
            FitMode.PreferredSize => reference.GetPreferredSize(axis),
            _ => Allowance[(int)axis] + Math.Min(reference.GetPreferredSize(axis), Limit[(int)axis]),
        };
        SceneObject.RectTransform.SetSize(SceneObject.RectTransform.Size.WithElement((int)axis, size));
    }

    void ILayoutController.Arrange(LayoutAxis axis)
    {
    }

    protected override void OnEnabled()
    {
        SetDirty();
        // Remembered here so that the first late update doesn't take the present size for a
        // change.
        m_contentSize = ReferenceTransform?.Size ?? default;
    }

    protected override void OnDisabled() => SetDirty();

    protected override void OnRectSizeChanged() => SetDirty();

    protected override void OnLateUpdate()
    {
        if (ReferenceTransform is not { Size: var size })
            return;
        // An axis without a fit is left out, as its size wouldn't be used.
        if ((HorizontalFit != FitMode.Unconstrained && size.X != m_contentSize.X) || (VerticalFit != FitMode.Unconstrained && size.Y != m_contentSize.Y))
            SetDirty();
        m_contentSize = size;
    }

    private void SetFit(ref FitMode fit, FitMode value)
    {
        // While the component isn't running the value is only stored; OnEnabled marks the rect
        // later.
        if (SetPropertyUtility.SetStruct(ref fit, value) && IsRunning)
            SetDirty();
    }

    private void SetDirty() => EngineHost.Current.Ui.Layout.MarkStale(SceneObject.RectTransform);
}
