namespace Tallbrook.Board.Model.Levels;

/// <summary>Items to fill cells with: drawn by weight, or one after the other.</summary>
public sealed class TileGroup
{
    public TileGroup()
    {
    }

    public TileGroup(TileGroup other)
    {
        Items = [.. other.Items];
        IsLooping = other.IsLooping;
    }

    public WeightedItem[] Items { get; set; } = [];

    public bool IsLooping { get; set; }
}
