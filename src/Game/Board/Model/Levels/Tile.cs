namespace Tallbrook.Board.Model.Levels;

/// <param name="Id">An item template, or a place in the level's tile groups. -1 is nothing.</param>
public record struct Tile(bool IsGroup, int Id)
{
    public readonly bool IsEnabled => Id >= 0;

    public readonly bool AllowFallThrough => Id == -1;
}
