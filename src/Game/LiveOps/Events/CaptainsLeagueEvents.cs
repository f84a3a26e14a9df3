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

/// <summary>The home screen has come up with the league's scene in place of the town.</summary>
public struct CaptainsLeagueSceneEnabledEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The player has gone from the town to the league's scene.</summary>
public struct CaptainsLeagueSceneEnterEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The player has gone back to the town.</summary>
public struct CaptainsLeagueSceneExitEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
