using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>The player has bought new lives.</summary>
public struct LivesPurchasedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
