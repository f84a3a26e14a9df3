namespace Tallbrook.Board.Model.Components;

/// <summary>What every special piece has.</summary>
public interface IBoosterComponent
{
    /// <summary>Whether the piece fires when it is swapped onto an obstacle.</summary>
    bool CanSwapObstacles { get; }
}
