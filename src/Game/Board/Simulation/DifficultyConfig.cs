using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Simulation;

/// <summary>How much the game helps or hinders the player.</summary>
public sealed class DifficultyConfig : DataAsset
{
    /// <summary>How easy the start board is among those that were found, from 0 to 1. Below 0 counts as 0.</summary>
    [Designer]
    public float StartStateScorePercentile { get; set; } = -1f;
}
