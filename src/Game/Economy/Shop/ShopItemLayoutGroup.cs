/*
 * Keeps the height and the heading of a shop section in step with the views in its layouts.
 * LoadLayouts must run first, as all else works on the list it fills. A rebuild goes from the
 * layouts to the heading to the section's own size, and then has the parent arrange its sections
 * again.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Economy;

/// <summary>The section of one category, with a layout for each kind of view.</summary>
public sealed class ShopItemLayoutGroup : Component
{
    private readonly List<ShopItemLayout> m_layouts = [];

    public ShopItemContentCategory Category { get; set; }

    public float Spacing { get; set; } = 32f;

    /// <summary>Shows and takes room only while an item does.</summary>
    public RectTransform? Heading { get; set; }

    /// <summary>Takes all layouts below the section.</summary>
    public void LoadLayouts()
    {
        m_layouts.Clear();
        SceneObject.GetComponentsInChildren(m_layouts, includeInactive: true);
    }

    public float GetTotalHeight()
    {
        ForceRebuildLayout();
        return GetTotalHeightInternal();
    }

    public void ForceRebuildLayout()
    {
        m_layouts.ForEach(layout => layout.ForceRebuildLayout());
        // Needs the new heights of the layouts, and must come before the next line, which counts
        // the heading just if it is active.
        Heading?.SceneObject.SetActive(m_layouts.Exists(layout => layout.GetHeight() > 0f));
        SceneObject.RectTransform.SizeDelta = SceneObject.RectTransform.SizeDelta with { Y = GetTotalHeightInternal() };
        EngineHost.Current.Ui.Layout.MarkStale((RectTransform)Transform.Parent!);
    }

    /// <summary>
    /// Reads the heights as they stand, without a rebuild. One card of 412 gives a layout of 436
    /// with its trailing gap; with a spacing of 8 and a heading of 76 the section is 520 high.
    /// </summary>
    public float GetTotalHeightInternal() =>
        m_layouts.Sum(layout => layout.GetHeight() + (layout.SceneObject.ActiveSelf ? Spacing : 0f))
        + (Heading is { SceneObject.ActiveSelf: true } ? Heading.Size.Y : 0f);

    /// <summary>
    /// Null if the section has no layout for that kind of view.
    /// </summary>
    public RectTransform? GetParentTransform(ShopItemViewType viewType) => m_layouts.Find(layout => layout.ViewType == viewType)?.RectTransform;

    /// <summary>
    /// Counts hidden views too, so a layout whose views are all hidden stays active.
    /// </summary>
    public void HideEmptyLayouts() => m_layouts.ForEach(layout => layout.SceneObject.SetActive(layout.Transform.Children.Count > 0));
}
