using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.WinStreak;

public sealed class WinStreakRewardStep : DataAsset
{
    [Designer]
    public List<WinStreakStepReward> Rewards { get; set; } = [];

    /// <summary>How many things the chest throws.</summary>
    public int RewardCount => Rewards.Sum(static reward => reward.Amount);

    /// <summary>Both steps share one list afterwards.</summary>
    [PublicAPI]
    public void Copy(WinStreakRewardStep other) => Rewards = other.Rewards;
}

[Designer]
public record struct WinStreakStepReward(WinStreakStepRewardType RewardType, int Amount);

public enum WinStreakStepRewardType
{
    Rocket = 0,

    /// <summary>The propeller.</summary>
    UFO = 1,
    Bomb = 2,

    /// <summary>The light ball.</summary>
    ColorBall = 3,
    Moves = 4,
}
