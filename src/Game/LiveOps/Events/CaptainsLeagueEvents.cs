using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps.Events;

public struct CaptainsLeagueEventStartedEvent(CaptainsLeagueEvent currentEvent) : IEvent
{
    public bool IsConsumed { get; set; }

    public CaptainsLeagueEvent CurrentEvent { get; } = currentEvent;
}

/// <summary>The league is off and its rows are gone. The next one may follow in a moment.</summary>
public struct CaptainsLeagueEventEndedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The player's points have reached his row, and his rivals have moved.</summary>
public struct CaptainsLeagueProgressionUpdatedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
