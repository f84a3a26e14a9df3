using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps.Events;

/// <summary>A collecting event has become the active one.</summary>
public struct ZivavavEventStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
