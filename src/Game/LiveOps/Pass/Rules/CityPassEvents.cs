using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

public struct CityPassEventLoadedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

public struct CityPassEventStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>All that a cycle owed has been paid, and it is forgotten.</summary>
public struct CityPassEventEndedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
