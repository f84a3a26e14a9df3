using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps.Events;

/// <summary>The collecting event is over.</summary>
public struct ZivavavCompletedEvent(bool wasExpired) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Its time ran out before the last step was finished.</summary>
    public bool WasExpired { get; } = wasExpired;
}
