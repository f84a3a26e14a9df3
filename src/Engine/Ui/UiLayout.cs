using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>Runs the layout passes: once a frame before the picture where something changed, and on demand.</summary>
public sealed class UiLayout
{
    /// <summary>A pass may make other rects stale. Those that never come to rest go on in the next frame.</summary>
    private const int PassesPerStaleRect = 4;

    private readonly List<RectTransform> m_stale = [];
    private RectTransform? m_running;

    /// <summary>Has the layout groups that depend on the rect arranged anew before the next picture.</summary>
    public void MarkStale(RectTransform rect)
    {
        // What changes inside a running pass is what the pass is arranging.
        if (FindTopController(rect) is not { } top || (m_running is not null && IsAtOrBelow(top, m_running)))
            return;
        if (!m_stale.Contains(top))
            m_stale.Add(top);
    }

    /// <summary>Lays out the rect and everything below inside this call.</summary>
    public void Rebuild(RectTransform rect)
    {
        RectTransform? outer = m_running;
        m_running = rect;
        try
        {
            foreach (LayoutAxis axis in (ReadOnlySpan<LayoutAxis>)[LayoutAxis.Horizontal, LayoutAxis.Vertical])
            {
                Measure(rect, axis);
                Arrange(rect, axis);
            }
        }
        finally
        {
            m_running = outer;
        }
    }

    internal void RebuildStale()
    {
        for (int left = PassesPerStaleRect * m_stale.Count; left > 0 && m_stale.Count > 0; left--)
        {
            RectTransform rect = m_stale[0];
            m_stale.RemoveAt(0);
            if (!rect.Exists() || !rect.SceneObject.ActiveInHierarchy)
                continue;
            try
            {
                Rebuild(rect);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception, rect);
            }
        }
    }

    private static void Measure(RectTransform rect, LayoutAxis axis)
    {
        foreach (Transform child in rect.Children)
        {
            if (child is RectTransform childRect && child.SceneObject.ActiveSelf)
                Measure(childRect, axis);
        }

        foreach (Component component in rect.SceneObject.Components)
        {
            if (component is ILayoutController controller && component.Enabled)
                controller.Measure(axis);
        }
    }

    private static void Arrange(RectTransform rect, LayoutAxis axis)
    {
        foreach (Component component in rect.SceneObject.Components)
        {
            if (component is ILayoutController controller && component.Enabled)
                controller.Arrange(axis);
        }

        foreach (Transform child in rect.Children)
        {
            if (child is RectTransform childRect && child.SceneObject.ActiveSelf)
                Arrange(childRect, axis);
        }
    }

    /// <summary>The highest of the unbroken line of controllers that decide on the rect.</summary>
    private static RectTransform? FindTopController(RectTransform rect)
    {
        RectTransform? top = IsController(rect) ? rect : null;
        for (Transform? node = rect.Parent; node is RectTransform above && IsController(above); node = node.Parent)
            top = above;
        return top;
    }

    private static bool IsController(RectTransform rect)
    {
        // Asked at each change of a text, and foreach over an interface allocates.
        IReadOnlyList<Component> components = rect.SceneObject.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is ILayoutController && components[i].Enabled)
                return true;
        }

        return false;
    }

    private static bool IsAtOrBelow(Transform? node, Transform top)
    {
        for (; node is not null; node = node.Parent)
        {
            if (node == top)
                return true;
        }

        return false;
    }
}
