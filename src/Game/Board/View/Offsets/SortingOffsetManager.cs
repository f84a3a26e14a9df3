/*
 * Adds layers and orders separately, so (1, 5) and (0, -2) give (1, 3), and has the manager update
 * the sorting after a change.
 */
namespace Tallbrook.Board.View;

/// <summary>Layers and orders, which add up.</summary>
public sealed class SortingOffsetManager : GraphicOffsetManager<SortingOffsetValue>
{
    private protected override SortingOffsetValue Aggregate(SortingOffsetValue value, SortingOffsetValue others) =>
        new(value.LayerOffset + others.LayerOffset, value.OrderOffset + others.OrderOffset);

    private protected override void UpdateController(GraphicHandle handle) => Manager.UpdateSorting(handle);
}
