/*
 * Carries the context in which the shop is to open from sender to listener.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>Opens the shop.</summary>
public struct InGameShopOpenRequestEvent(ShopOpenContext context) : IEvent
{
    public bool IsConsumed { get; set; }

    public ShopOpenContext Context { get; } = context;
}
