using Tallbrook.Economy;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The player wants to buy what he has run out of. Sent on the global bus.</summary>
public struct TryBuyPowerUpEvent(PurchasableItemDefinition definition) : IEvent
{
    public bool IsConsumed { get; set; }

    public PurchasableItemDefinition Definition { get; } = definition;
}
