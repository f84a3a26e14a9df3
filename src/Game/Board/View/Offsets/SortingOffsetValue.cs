/*
 * Orders pairs by layer first and by order only within equal layers, so (1, 0) comes after (0,
 * 99).
 */
namespace Tallbrook.Board.View;

/// <summary>So many layers and orders in front.</summary>
public readonly record struct SortingOffsetValue(int LayerOffset, int OrderOffset) : IComparable<SortingOffsetValue>
{
    public int CompareTo(SortingOffsetValue other) => (LayerOffset, OrderOffset).CompareTo((other.LayerOffset, other.OrderOffset));

    public override string ToString() => $"{{LayerOffset: {LayerOffset}, OrderOffset: {OrderOffset}}}";
}
