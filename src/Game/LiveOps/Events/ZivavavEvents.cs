using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps.Events;

/// <summary>The collecting event is over.</summary>
public struct ZivavavCompletedEvent(bool wasExpired) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Its time ran out before the last step was finished.</summary>
    public bool WasExpired { get; } = wasExpired;
}

/// <summary>A collecting event has become the active one.</summary>
public struct ZivavavEventStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The definitions of the collecting event have been read.</summary>
public struct ZivavavEventsLoadedEvent(bool isLoadSuccessful) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether there is at least one.</summary>
    public bool IsLoadSuccessful { get; } = isLoadSuccessful;
}

/// <summary>The rewards of the collecting event have been given.</summary>
[PublicAPI]
public struct ZivavavRewardsGivenEvent(bool rewardsGiven) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool RewardsGiven { get; } = rewardsGiven;
}

/// <summary>The player has been introduced to the collecting event, which starts it.</summary>
public struct ZivavavStartPopupShownEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The bar of the collecting event has reached the end of a step.</summary>
public struct ZivavavStepCompletedEvent(ZivavavStep step) : IEvent
{
    public bool IsConsumed { get; set; }

    public ZivavavStep Step { get; } = step;
}
