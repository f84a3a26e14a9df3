using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

/// <summary>
/// The layers that the board is drawn in, and the way from one layer to another. The id of a layer, its value and its
/// place in the list of all layers are the same number here.
/// </summary>
public static class SortingUtility
{
    public static readonly int MetaSprites = SortingLayers.ValueOf("MetaSprites");
    public static readonly int BoardUnderlay = SortingLayers.ValueOf("Board_Underlay");
    public static readonly int BoardBackground = SortingLayers.ValueOf("Board_Background");
    public static readonly int BoardDefault = SortingLayers.ValueOf("Board_Default");
    public static readonly int BoardMerge = SortingLayers.ValueOf("Board_Default");
    public static readonly int BoardForeground = SortingLayers.ValueOf("Board_Foreground");
    public static readonly int BoardOverlay = SortingLayers.ValueOf("Board_Overlay");
    public static readonly int BoardEffect = SortingLayers.ValueOf("Board_Effect");
    public static readonly int BoardUI = SortingLayers.ValueOf("Board_UI");
    public static readonly int BoardUIOverlay = SortingLayers.ValueOf("Board_UI_Overlay");

    public static int LayerIdToIndex(int layerId) =>
        Exists(layerId) ? layerId : throw new ArgumentException($"Layer index cannot be found, id is not valid: {layerId}");

    public static int IndexToLayerId(int index) =>
        Exists(index) ? index : throw new ArgumentException($"Layer index is out of range: {index}");

    public static int ValueToId(int value) =>
        Exists(value) ? value : throw new ArgumentException($"Layer value does not match any valid sorting layer: {value}");

    /// <summary>The layer so many places in front of the given one, or behind it for a negative offset.</summary>
    public static int OffsetLayerIdByIndex(int layerId, int offset)
    {
        int index = LayerIdToIndex(layerId) + offset;
        return Exists(index) ? index : throw new ArgumentException($"Layer index is out of range: {index}, offset={offset}");
    }

    /// <inheritdoc cref="OffsetLayerIdByIndex"/>
    public static int OffsetSortingLayer(int sortingLayer, int offset) => ValueToId(LayerIdToIndex(sortingLayer) + offset);

    /// <exception cref="ArgumentException">There is no such layer.</exception>
    public static void SetSorting(Renderer renderer, int layerId, int orderInLayer)
    {
        renderer.SortingLayer = Exists(layerId) ? layerId : throw new ArgumentException($"Layer id is not valid: {layerId}");
        renderer.SortingOrder = orderInLayer;
    }

    private static bool Exists(int layer) => layer >= 0 && layer < SortingLayers.Names.Count;
}
