using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>The player has bought new lives.</summary>
public struct LivesPurchasedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>Starts or lengthens a time without loss of lives.</summary>
public struct UnlimitedLivesStartEvent(float duration) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>In seconds.</summary>
    public float Duration { get; } = duration;

    /// <summary>Replaces the time that is left instead of adding to it.</summary>
    public bool ClearExistingCountdowns { get; set; }
}
