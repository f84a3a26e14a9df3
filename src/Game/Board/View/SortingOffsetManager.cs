namespace Tallbrook.Board.View;

/// <summary>Layers and orders, which add up.</summary>
public sealed class SortingOffsetManager : GraphicOffsetManager<SortingOffsetValue>;
