using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>Asks the result screen for the rewards that it shows.</summary>
public struct LevelSuccessRewardRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public List<LevelRewardV2>? Rewards { get; set; }
}
