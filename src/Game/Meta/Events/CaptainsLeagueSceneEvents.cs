using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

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
