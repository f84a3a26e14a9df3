/*
 * Fills lines greedily with children at their preferred widths, in the order that UiLayout keeps:
 * measure and arrange the width, then the height. The height depends on where lines break, so
 * measuring it needs the width already settled. No line is stored: MeasureLine finds the breaks
 * anew for Measure and for Arrange.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;

namespace Tallbrook.Engine.Ui;

/// <summary>Places children from left to right and begins a new line where the width ends.</summary>
public sealed class WrappingLayoutGroup : LayoutGroup
{
    public float LineSpacing
    {
        get;
        set => Set(ref field, value);
    }

    private protected override LayoutAxis MainAxis => LayoutAxis.Horizontal;

    private float InnerWidth => SceneObject.RectTransform.Size.X - Padding.Left - Padding.Right;

    public override void Measure(LayoutAxis axis)
    {
        base.Measure(axis);
        float size = 0f;
        if (axis == LayoutAxis.Horizontal)
        {
            foreach (RectTransform child in m_children)
                size = Math.Max(size, GetChildSizes(child, axis).Preferred);
            // The widest child sets the minimum, since a line can't split a child.
            m_minSizes[0] = size + Padding.Left + Padding.Right;
            return;
        }

        for (int first = 0, end; first < m_children.Count; first = end)
            size += MeasureLine(first, out end).Y + (first > 0 ? LineSpacing : 0f);
        m_minSizes[1] = m_preferredSizes[1] = size + Padding.Top + Padding.Bottom;
    }

    public override void Arrange(LayoutAxis axis)
    {
        CollectChildren();
        Vector2 share = Alignment.ToShare();
        // Counts only in the vertical pass; in the horizontal one the heights aren't measured yet
        // and only left is used.
        float top = Padding.Top + ((1f - share.Y) * (SceneObject.RectTransform.Size.Y - m_preferredSizes[1]));
        for (int first = 0, end; first < m_children.Count; first = end)
        {
            Vector2 line = MeasureLine(first, out end);
            float left = Padding.Left + (share.X * (InnerWidth - line.X));
            for (int i = first; i < end; i++)
            {
                float size = GetChildSizes(m_children[i], axis).Preferred;
                Place(m_children[i], axis, axis == LayoutAxis.Horizontal ? left : top + ((1f - share.Y) * (line.Y - size)), size);
                left += size + Spacing;
            }

            top += line.Y + LineSpacing;
        }
    }

    /// <param name="end">The first child of the next line. A line takes at least one.</param>
    private Vector2 MeasureLine(int first, out int end)
    {
        // Cancels the Spacing added before the first child: with Spacing 10, widths 40 and 50 give
        // -10, 40, then 100.
        Vector2 line = new(-Spacing, 0f);
        for (end = first; end < m_children.Count; end++)
        {
            float width = line.X + Spacing + GetChildSizes(m_children[end], LayoutAxis.Horizontal).Preferred;
            // The first child is taken however wide it is, or the callers' loops would never
            // advance. The tolerance keeps rounding from breaking a line that just fits.
            if (end > first && width > InnerWidth + 0.01f)
                break;
            line = new Vector2(width, Math.Max(line.Y, GetChildSizes(m_children[end], LayoutAxis.Vertical).Preferred));
        }

        return line;
    }
}
