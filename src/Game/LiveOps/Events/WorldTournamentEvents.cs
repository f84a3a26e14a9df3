using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps.Events;

/// <summary>The remote value with the tournament's definition has come, and a definition is at hand.</summary>
public struct WorldTournamentEventLoadedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The player's own tournament has begun.</summary>
public struct WorldTournamentEventStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
