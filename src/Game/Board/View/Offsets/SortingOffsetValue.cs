namespace Tallbrook.Board.View;

/// <summary>So many layers and orders in front.</summary>
public readonly record struct SortingOffsetValue(int LayerOffset, int OrderOffset);
