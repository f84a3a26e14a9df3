using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>The shop's pages are filled.</summary>
public struct ShopItemsLoadedEvent(object manager) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>The shop that filled them.</summary>
    public object Manager { get; } = manager;
}
