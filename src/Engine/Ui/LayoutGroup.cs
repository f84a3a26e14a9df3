/*
 * Measures and positions a row or column of child rects, one axis at a time. For an axis, Measure
 * adds up what the children ask for and stores the totals, which groups above read through
 * GetMinSize and GetPreferredSize; Arrange then divides the size that the rect really has. Arrange
 * relies on the totals of an earlier Measure for the same axis. A derived class picks the main
 * axis, along which sizes add up; across it the largest child counts. Changed settings, children
 * or rect size mark the layout stale rather than moving anything at once.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;

namespace Tallbrook.Engine.Ui;

/// <summary>
/// Places the active children of its object. It does so before the picture of a frame in which something changed, so
/// children may be moved freely in between. Heights are measured once the widths are set.
/// </summary>
public abstract class LayoutGroup : Component, ILayoutController, ILayoutElement
{
    /// <summary>
    /// Refilled by CollectChildren at the start of both passes, so it holds nothing reliable
    /// between them.
    /// </summary>
    private protected readonly List<RectTransform> m_children = [];
    /// <summary>
    /// Indexed by the number of the axis. Both arrays include padding and spacing, and stay 0 until
    /// the first Measure.
    /// </summary>
    private protected readonly float[] m_minSizes = new float[2];
    private protected readonly float[] m_preferredSizes = new float[2];

    public Padding Padding
    {
        get;
        set => Set(ref field, value);
    }

    public float Spacing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Where the children lie when they don't fill the rect.</summary>
    public Alignment Alignment
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Gives the children the width that they prefer, or less where there is too little; otherwise they keep their own.</summary>
    public bool ControlsWidth
    {
        get;
        set => Set(ref field, value);
    }

    /// <inheritdoc cref="ControlsWidth"/>
    public bool ControlsHeight
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The axis along which the children lie.</summary>
    private protected abstract LayoutAxis MainAxis { get; }

    public float GetMinSize(LayoutAxis axis) => m_minSizes[(int)axis];

    public float GetPreferredSize(LayoutAxis axis) => m_preferredSizes[(int)axis];

    public virtual void Measure(LayoutAxis axis)
    {
        CollectChildren();
        float min = 0f;
        float preferred = 0f;
        foreach (RectTransform child in m_children)
        {
            (float childMin, float childPreferred) = GetChildSizes(child, axis);
            // Children of 100 and 60 need 160 along the main axis, but only 100 across it.
            min = axis == MainAxis ? min + childMin : Math.Max(min, childMin);
            preferred = axis == MainAxis ? preferred + childPreferred : Math.Max(preferred, childPreferred);
        }

        // Needs the collected children, because the spacing depends on their count.
        float fixedSpace = GetFixedSpace(axis);
        m_minSizes[(int)axis] = min + fixedSpace;
        m_preferredSizes[(int)axis] = preferred + fixedSpace;
    }

    public virtual void Arrange(LayoutAxis axis)
    {
        CollectChildren();
        float size = SceneObject.RectTransform.Size[(int)axis];
        float share = Alignment.ToShare()[(int)axis];
        // Place counts downwards from the top edge, so the vertical share is turned over.
        if (axis == LayoutAxis.Vertical)
            share = 1f - share;
        float start = axis == LayoutAxis.Horizontal ? Padding.Left : Padding.Top;
        if (axis == MainAxis)
            ArrangeInRow(axis, size, share, start);
        else
            ArrangeSideBySide(axis, size, share, start);
    }

    protected override void OnEnabled() => MarkStale();

    protected override void OnDisabled() => MarkStale();

    protected override void OnChildrenChanged() => MarkStale();

    protected override void OnRectSizeChanged() => MarkStale();

    private void ArrangeInRow(LayoutAxis axis, float size, float share, float start)
    {
        // Between the two sums, all children give way by the same share of what they can spare.
        float min = m_minSizes[(int)axis];
        float spare = m_preferredSizes[(int)axis] - min;
        // With nothing to spare, minimum and preferred sizes are equal; 1 then avoids dividing by
        // zero. For two children of 50 to 100 with a spacing of 10, the sums are 110 and 210, so a
        // size of 160 gives 0.5 and each child gets 75.
        float comfort = spare > 0f ? Math.Clamp((size - min) / spare, 0f, 1f) : 1f;
        // The share applies to what is left over once the children have their sizes. If even the
        // minimum doesn't fit, this is negative, and a share of 0.5 lets the row stick out equally
        // at both ends.
        float place = start + (share * (size - min - (spare * comfort)));
        foreach (RectTransform child in m_children)
        {
            (float childMin, float childPreferred) = GetChildSizes(child, axis);
            float childSize = float.Lerp(childMin, childPreferred, comfort);
            Place(child, axis, place, childSize);
            place += childSize + Spacing;
        }
    }

    private void ArrangeSideBySide(LayoutAxis axis, float size, float share, float start)
    {
        float inner = size - GetFixedSpace(axis);
        foreach (RectTransform child in m_children)
        {
            (float childMin, float childPreferred) = GetChildSizes(child, axis);
            // Math.Clamp throws if its limits are reversed, so this needs a preferred size no
            // smaller than the minimum. With an inner size of 80, a child of 20 to 50 gets 50, and
            // a share of 0.5 moves it in by 15.
            float childSize = Math.Clamp(inner, childMin, childPreferred);
            Place(child, axis, start + (share * (inner - childSize)), childSize);
        }
    }

    /// <param name="place">From the left or the top edge of the group's rect to that of the child.</param>
    private protected static void Place(RectTransform child, LayoutAxis axis, float place, float size)
    {
        if (axis == LayoutAxis.Horizontal)
        {
            // With both anchors on the same edge, the size delta is the size itself and the
            // position counts from that edge.
            child.AnchorMin = child.AnchorMin with { X = 0f };
            child.AnchorMax = child.AnchorMax with { X = 0f };
            child.SizeDelta = child.SizeDelta with { X = size };
            child.AnchoredPosition = child.AnchoredPosition with { X = place + (size * child.Pivot.X) };
        }
        else
        {
            child.AnchorMin = child.AnchorMin with { Y = 1f };
            child.AnchorMax = child.AnchorMax with { Y = 1f };
            child.SizeDelta = child.SizeDelta with { Y = size };
            // Y grows upwards, hence the minus signs. A place of 10, a size of 40 and a pivot of
            // 0.5 give -30.
            child.AnchoredPosition = child.AnchoredPosition with { Y = -place - (size * (1f - child.Pivot.Y)) };
        }
    }

    private protected (float Min, float Preferred) GetChildSizes(RectTransform child, LayoutAxis axis)
    {
        if (axis == LayoutAxis.Horizontal ? ControlsWidth : ControlsHeight)
            return (child.GetMinSize(axis), child.GetPreferredSize(axis));
        // Equal minimum and preferred sizes leave nothing to shrink or grow, so both ways of
        // arranging keep the child's own size.
        float size = child.Size[(int)axis];
        return (size, size);
    }

    private float GetFixedSpace(LayoutAxis axis)
    {
        float padding = axis == LayoutAxis.Horizontal ? Padding.Left + Padding.Right : Padding.Top + Padding.Bottom;
        // Three children have two gaps; the lower limit of 0 keeps an empty group from subtracting
        // one.
        return axis == MainAxis ? padding + (Spacing * Math.Max(0, m_children.Count - 1)) : padding;
    }

    private protected void CollectChildren()
    {
        m_children.Clear();
        foreach (Transform child in Transform.Children)
        {
            if (child is RectTransform rect && child.SceneObject.ActiveSelf && child.SceneObject.GetComponent<LayoutElement>() is not { IgnoresLayout: true })
                m_children.Add(rect);
        }
    }

    private void MarkStale() => EngineHost.Current.Ui.Layout.MarkStale(SceneObject.RectTransform);

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        // Before the component runs there is nothing to mark, as OnEnabled does so later.
        if (IsRunning)
            MarkStale();
    }
}
