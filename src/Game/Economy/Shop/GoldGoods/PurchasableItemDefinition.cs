using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>Something that the player can buy for gold. The purchase popup shows it, takes the gold and calls the hooks.</summary>
[Designer]
public abstract class PurchasableItemDefinition : DataAsset
{
    /// <summary>How many one purchase brings.</summary>
    public const int PackSize = 3;

    public string Title { get; set; } = "";

    public string Description { get; set; } = "";

    public Sprite? Icon { get; set; }

    public int Price { get; set; }

    /// <summary>How many the player owns.</summary>
    public IntVariable DataVariable { get; set; } = null!;

    /// <summary>The item's name in the record of the spending.</summary>
    public string AnalyticsType { get; set; } = "";

    /// <summary>For the shop that opens when gold is short.</summary>
    public ShopOpenContext ShopOpenContext { get; set; }

    /// <summary>Runs after the gold has been taken.</summary>
    public abstract void OnPurchase();

    public virtual void OnPopUpEnter()
    {
    }

    public virtual void OnPopUpExit(bool didPurchase)
    {
    }
}
