using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps.Events;

/// <summary>Asks for the next race, if one may start.</summary>
public struct AttackRaceEventStartRequest : IEvent
{
    public bool IsConsumed { get; set; }
}

public struct AttackRaceEventStartedEvent(AttackRaceEvent definition) : IEvent
{
    public bool IsConsumed { get; set; }

    public AttackRaceEvent Event { get; } = definition;
}

/// <summary>The race is over and forgotten.</summary>
public struct AttackRaceEventCompletedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>Asks how far the attack race has come.</summary>
public struct AttackProgressRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public float CurrentProgress { get; set; }

    public float LastProgress { get; set; }
}
