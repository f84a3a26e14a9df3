using Tallbrook.Economy;
using Tallbrook.Engine.Assets;

namespace Tallbrook.LiveOps;

public enum ChestTier
{
    Tier1,
    Tier2,
    Tier3,
    Tier4,
    Tier5,
    Tier6,
}

public record struct CityPassStep
{
    [Designer]
    public int RequiredProgress { get; set; }

    [Designer]
    public CityPassRewardPair Reward { get; set; }

    /// <summary>The points of all earlier steps, summed up when the pass is loaded.</summary>
    public int StartProgress { get; set; }

    public readonly int EndProgress => StartProgress + RequiredProgress;

    public readonly bool IsCompleted(int uiProgress) => uiProgress >= EndProgress;
}

/// <summary>The two columns of a step. One that holds several rewards shows its chest.</summary>
[Designer]
public record struct CityPassRewardPair(Reward[] RegularRewards, ChestTier RegularTierChest, Reward[] PremiumRewards, ChestTier PremiumTierChest)
{
    public readonly Reward[] GetRewards(bool isPremium) => isPremium ? PremiumRewards : RegularRewards;

    public readonly ChestTier GetChest(bool isPremium) => isPremium ? PremiumTierChest : RegularTierChest;
}
