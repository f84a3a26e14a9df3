using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>The difficulty of some of the tries at a level.</summary>
/// <param name="MinTryCount">How often the player has failed before, at least.</param>
/// <param name="MaxTryCount">And at most.</param>
[Designer]
public record struct DifficultyConfigEntry(int MinTryCount, int MaxTryCount, DifficultyConfig DefaultConfig, List<DifficultyConfigTier>? Tiers)
{
    public readonly DifficultyConfig GetConfig(int preLevelTier) =>
        (Tiers ?? []).OrderByDescending(tier => tier.PreLevelTier).FirstOrDefault(tier => tier.PreLevelTier <= preLevelTier).Config ?? DefaultConfig;
}
