using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>The difficulty for players who bring at least so much into the level.</summary>
/// <param name="PreLevelTier">One for each special piece that the level begins with, and the win streak.</param>
[Designer]
public record struct DifficultyConfigTier(int PreLevelTier, DifficultyConfig Config);
