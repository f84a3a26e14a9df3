using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>Collects what the won level brings; listeners add their own rewards to the list.</summary>
public struct LevelSuccessRewardCollectEvent(List<LevelRewardV2> rewards, int lastInLevelReward) : IEvent
{
    public bool IsConsumed { get; set; }

    public List<LevelRewardV2> Rewards { get; } = rewards;

    /// <summary>The gold that the moves left have earned.</summary>
    public int LastInLevelReward { get; } = lastInLevelReward;
}
