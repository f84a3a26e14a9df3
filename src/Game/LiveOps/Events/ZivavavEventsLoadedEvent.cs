using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps.Events;

/// <summary>The definitions of the collecting event have been read.</summary>
public struct ZivavavEventsLoadedEvent(bool isLoadSuccessful) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether there is at least one.</summary>
    public bool IsLoadSuccessful { get; } = isLoadSuccessful;
}
