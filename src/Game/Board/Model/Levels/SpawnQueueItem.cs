namespace Tallbrook.Board.Model.Levels;

/// <param name="Count">How often; without end if it is 0 or less.</param>
public record struct SpawnQueueItem(Tile Tile, int Count);
