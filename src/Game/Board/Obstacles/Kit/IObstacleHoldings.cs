namespace Tallbrook.Board.Obstacles;

/// <summary>A system that keeps things on a resting board which belong to no item. Whatever else is found there has been forgotten.</summary>
public interface IObstacleHoldings
{
    /// <summary>Its graphics that no item owns.</summary>
    int GraphicCount { get; }

    bool HoldsCellFlags(int slot) => false;
}
