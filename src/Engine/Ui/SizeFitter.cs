using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>
/// Gives its rect the size that a text, image or layout group on the same object asks for. It does so while the layout
/// measures, so a group above already counts with the new size. Add it after what it follows.
/// </summary>
public class SizeFitter : Component, ILayoutController
{
    public SizeFit HorizontalFit { get; set; }

    public SizeFit VerticalFit { get; set; }

    public virtual void SetLayoutHorizontal() => Fit(LayoutAxis.Horizontal, HorizontalFit);

    public virtual void SetLayoutVertical() => Fit(LayoutAxis.Vertical, VerticalFit);

    void ILayoutController.Measure(LayoutAxis axis)
    {
        if (axis == LayoutAxis.Horizontal)
            SetLayoutHorizontal();
        else
            SetLayoutVertical();
    }

    void ILayoutController.Arrange(LayoutAxis axis)
    {
    }

    protected override void OnEnabled() => MarkStale();

    protected override void OnDisabled() => MarkStale();

    protected override void OnRectSizeChanged() => MarkStale();

    protected void MarkStale() => EngineHost.Current.Ui.Layout.MarkStale(SceneObject.RectTransform);

    protected void SetSize(LayoutAxis axis, float size)
    {
        RectTransform rect = SceneObject.RectTransform;
        rect.SetSize(axis == LayoutAxis.Horizontal ? rect.Size with { X = size } : rect.Size with { Y = size });
    }

    private void Fit(LayoutAxis axis, SizeFit fit)
    {
        RectTransform rect = SceneObject.RectTransform;
        if (fit != SizeFit.Unconstrained)
            SetSize(axis, fit == SizeFit.MinSize ? rect.GetMinSize(axis) : rect.GetPreferredSize(axis));
    }
}
