using Tallbrook.Board.Model;

namespace Tallbrook.Board.Simulation;

/// <summary>Knows how hard the level is for the player. So far it neither helps nor hinders.</summary>
public sealed class DynamicDifficultyManager : GameSystem<DynamicDifficultyManager>
{
    /// <summary>The difficulty of this try, or null for a neutral one.</summary>
    public DifficultyConfig? CurrentDifficultyConfig => null;
}
