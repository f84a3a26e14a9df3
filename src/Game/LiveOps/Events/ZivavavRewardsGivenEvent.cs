using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps.Events;

/// <summary>The rewards of the collecting event have been given.</summary>
[PublicAPI]
public struct ZivavavRewardsGivenEvent(bool rewardsGiven) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool RewardsGiven { get; } = rewardsGiven;
}
