using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

/// <summary>Lifts whole canvases above others, for example out of the darkness of a tutorial, and puts them back.</summary>
public static class SpriteCanvasUtility
{
    public static void AddSortingOffset(this SortingGroup group, int layerOffset, int orderInLayerOffset)
    {
        group.SortingLayer = SortingUtility.OffsetLayerIdByIndex(group.SortingLayer, layerOffset);
        group.SortingOrder += orderInLayerOffset;
    }

    /// <summary>Moves the groups on the object and below that sort at the root; the others go with them.</summary>
    public static void AddSortingOffsetToHierarchy(this SortingGroup group, int layerOffset, int orderInLayerOffset)
    {
        foreach (SortingGroup root in FindRoots(group))
            root.AddSortingOffset(layerOffset, orderInLayerOffset);
    }

    /// <summary>Brings the lowest group that sorts at the root right above the layer, and the others as far along.</summary>
    /// <param name="appliedLayerOffset">Its negative leads back.</param>
    public static void ElevateHierarchyAbove(this SortingGroup group, int layerId, out int appliedLayerOffset)
    {
        List<SortingGroup> roots = FindRoots(group);
        appliedLayerOffset = 0;
        if (roots.Count == 0)
            return;
        appliedLayerOffset = SortingUtility.LayerIdToIndex(layerId) - roots.Min(root => SortingUtility.LayerIdToIndex(root.SortingLayer)) + 1;
        foreach (SortingGroup root in roots)
            root.AddSortingOffset(appliedLayerOffset, 0);
    }

    private static List<SortingGroup> FindRoots(SortingGroup group)
    {
        List<SortingGroup> groups = [];
        group.SceneObject.GetComponentsInChildren(groups, includeInactive: true);
        groups.RemoveAll(static g => !g.SortsAtRoot);
        return groups;
    }
}
