using Tallbrook.Engine.Graphics;

namespace Tallbrook.Economy;

/// <summary>Turns rewards into what a <see cref="CollectIcon"/> shows.</summary>
public static class LiveOpsTournamentUtility
{
    public static bool IsTime(Reward[]? stepRewards) => stepRewards is [var only] && IsTime(only);

    public static bool IsTime(Reward stepReward) => stepReward.IsUnlimited();

    /// <summary>Several rewards are pictured as a chest, or else as the gift box of that index.</summary>
    public static Sprite? GetIcon(Reward[]? rewards, bool useChest, int giftIndex) => rewards switch
    {
        null or [] => null,
        [var only] => GetIcon(only),
        _ => useChest ? RewardService.Instance.ChestIcon : RewardService.Instance.GetGiftBoxIcon(giftIndex),
    };

    public static Sprite? GetIcon(Reward reward) => RewardService.Instance.GetRewardIcon(reward.Type);

    /// <summary>A single reward is never clickable: its icon says all.</summary>
    public static CollectIconData ToCollectIconData(Reward[] rewards, bool enableClick, bool useChest, int giftIndex) =>
        new(GetIcon(rewards, useChest, giftIndex), IsTime(rewards), enableClick && rewards.Length > 1, rewards);

    public static CollectIconData ToCollectIconData(Reward reward) => new(GetIcon(reward), IsTime(reward), EnableClick: false, [reward]);

    public static CollectIconData[] ToCollectIconDataArray(Reward[] rewards, bool enableClick) =>
        Array.ConvertAll(rewards, reward => ToCollectIconData(reward) with { EnableClick = enableClick });
}
