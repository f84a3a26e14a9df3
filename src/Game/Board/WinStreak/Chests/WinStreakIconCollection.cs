using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.WinStreak;

public sealed class WinStreakIconCollection : DataAsset
{
    [Designer]
    private StreakRewardIcon[] m_rewardIcons = [];

    /// <summary>Drawn over the icons, in the season for it.</summary>
    [Designer]
    private StreakRewardIcon[] m_snowIcons = [];

    public Sprite? GetRewardIcon(WinStreakStepRewardType rewardType) => Array.Find(m_rewardIcons, icon => icon.RewardType == rewardType).Icon;

    public Sprite? GetRewardSnowIcon(WinStreakStepRewardType rewardType) => Array.Find(m_snowIcons, icon => icon.RewardType == rewardType).Icon;
}

[Designer]
public record struct StreakRewardIcon(WinStreakStepRewardType RewardType, Sprite? Icon);

/// <summary>A place for animation data of the streak; it has none so far.</summary>
public sealed class WinStreakAnimContainer : DataAsset;
