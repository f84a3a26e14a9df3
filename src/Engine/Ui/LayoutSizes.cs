/*
 * Answers how large a rect wants to be by combining the components on its object. A value set on
 * an enabled LayoutElement goes first; otherwise the largest request of the enabled ILayoutElement
 * components counts. LayoutGroup and SizeFitter get their sizes here, and a nested group answers
 * with the totals of its last Measure, so inner groups must be measured before outer ones.
 */
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>What the components of an object together ask of the layout.</summary>
public static class LayoutSizes
{
    public static float GetMinSize(this RectTransform rect, LayoutAxis axis)
    {
        if (rect.SceneObject.GetComponent<LayoutElement>() is { Enabled: true } element
            && (axis == LayoutAxis.Horizontal ? element.MinWidth : element.MinHeight) is { } size)
        {
            return size;
        }

        return GetLargest(rect, axis, static (e, a) => e.GetMinSize(a));
    }

    /// <summary>Never less than the smallest size.</summary>
    public static float GetPreferredSize(this RectTransform rect, LayoutAxis axis)
    {
        // Raises a smaller preferred size, so a minimum of 80 turns 50 into 80. LayoutGroup needs
        // this order when it clamps.
        float min = rect.GetMinSize(axis);
        if (rect.SceneObject.GetComponent<LayoutElement>() is { Enabled: true } element
            && (axis == LayoutAxis.Horizontal ? element.PreferredWidth : element.PreferredHeight) is { } size)
        {
            return Math.Max(min, size);
        }

        return Math.Max(min, GetLargest(rect, axis, static (e, a) => e.GetPreferredSize(a)));
    }

    private static float GetLargest(RectTransform rect, LayoutAxis axis, Func<ILayoutElement, LayoutAxis, float> getSize)
    {
        // Also the answer when no component asks for anything.
        float largest = 0f;
        foreach (Component component in rect.SceneObject.Components)
        {
            if (component is ILayoutElement element && component.Enabled)
                largest = Math.Max(largest, getSize(element, axis));
        }

        return largest;
    }
}
