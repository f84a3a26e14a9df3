/*
 * Holds designer data for achievements: each one lists the chains and counts it requires, and
 * names a reward template with the number of rewards.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Economy;

[Designer]
public sealed class AchievementCollection : DataAsset
{
    [PublicAPI]
    public List<AchievementData> Achievements { get; set; } = [];
}

[PublicAPI]
[Designer]
public sealed class AchievementData
{
    public ChainAndCount[] Requirements { get; set; } = [];

    public LevelRewardTemplate? RewardTemplate { get; set; }

    public int RewardCount { get; set; }
}

[Designer]
public record struct ChainAndCount(int ChainId, int Count);
