using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>The daily reward has been taken.</summary>
public struct DailyRewardCompletedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>Asks the result screen for the rewards that it shows.</summary>
public struct LevelSuccessRewardRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public List<LevelRewardV2>? Rewards { get; set; }
}

/// <summary>All rewards have been shown and collected.</summary>
public struct RewardAnimationCompletedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>Lengthens the time for which something is free.</summary>
public struct TimedVariableAddEvent(TimedVariableType type, float duration) : IEvent
{
    public bool IsConsumed { get; set; }

    public TimedVariableType Type { get; } = type;

    /// <summary>In seconds.</summary>
    public float Duration { get; } = duration;
}

/// <summary>Asks the result screen where it shows a reward.</summary>
public struct WellDoneRewardRootRequest(LevelRewardType rewardType) : IEvent
{
    public bool IsConsumed { get; set; }

    public LevelRewardType RewardType { get; } = rewardType;

    public Transform? Root { get; set; }

    public IText? RootText { get; set; }
}
