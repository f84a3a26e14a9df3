using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>The shop's catalogue has been read.</summary>
public struct IAPManagerInitializeEvent(bool isInitialized) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsInitialized { get; } = isInitialized;
}

/// <summary>Opens the shop.</summary>
public struct InGameShopOpenRequestEvent(ShopOpenContext context) : IEvent
{
    public bool IsConsumed { get; set; }

    public ShopOpenContext Context { get; } = context;
}

/// <summary>Special pieces for the start of a level were bought.</summary>
public struct PreLevelBoosterPurchasedEvent(int index) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Index { get; } = index;
}

/// <summary>The shop's pages are filled.</summary>
public struct ShopItemsLoadedEvent(object manager) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>The shop that filled them.</summary>
    public object Manager { get; } = manager;
}
