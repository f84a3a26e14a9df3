using JetBrains.Annotations;

namespace Tallbrook.Economy;

/// <summary>One entry of the catalogue. The names of the properties are those of the catalogue's JSON.</summary>
public sealed class ShopItem
{
    public ShopItemViewType ViewType { get; set; }

    public string StoreId { get; set; } = "";

    public string Name { get; set; } = "";

    public int GoldAmount { get; set; }

    /// <summary>What it brings besides gold.</summary>
    public List<ShopGroupData>? Groups { get; set; }

    /// <summary>Executed after the grants, with the item as their argument.</summary>
    public List<ActionAssetName>? ActionsToTrigger { get; set; }

    public ShopItemContentCategory Category { get; set; }

    /// <summary>Catalogues may carry it; the game doesn't ask.</summary>
    [PublicAPI]
    public ProductType ProductType { get; set; }

    /// <summary>Lower ones come first in their section.</summary>
    public int Priority { get; set; }

    public SpriteReference? Icon { get; set; }

    public bool ShowCountdown { get; set; }

    public bool ShowBestValueBanner { get; set; }

    public bool ShowRedBanner { get; set; }

    public bool ShowBlueBanner { get; set; }

    /// <summary>In local time. The smallest date sets no limit.</summary>
    public UDateTime StartDate { get; set => field = value ?? new(); } = new();

    /// <inheritdoc cref="StartDate"/>
    public UDateTime EndDate { get; set => field = value ?? new(); } = new();

    /// <summary>In US dollars, for show: nothing is charged.</summary>
    public float Price { get; set; }

    /// <summary>If above 0, the level from which the item shows.</summary>
    public int LevelRequired { get; set; } = -1;

    /// <summary>No shop shows it, but it is found by its id.</summary>
    public bool ExcludeFromShop { get; set; }

    /// <inheritdoc cref="ProductType"/>
    [PublicAPI]
    public bool HasCustomSuccessHandler { get; set; }

    /// <inheritdoc cref="ProductType"/>
    [PublicAPI]
    public bool HasCustomFailureHandler { get; set; }

    public bool HasEndedAt(DateTime now) => EndDate.DateTime != DateTime.MinValue && EndDate.DateTime < now;

    public bool IsOfferedAt(DateTime now) => StartDate.DateTime <= now && !HasEndedAt(now);

    /// <summary>Prepares an item that a designer has just added.</summary>
    [PublicAPI]
    public void Initialize()
    {
        Groups ??= [];
        Name = "New Item";
    }

    /// <summary>Lets a designer begin an item from another.</summary>
    [PublicAPI]
    public void Copy(ShopItem item)
    {
        ViewType = item.ViewType;
        StoreId = item.StoreId;
        Category = item.Category;
        Priority = item.Priority;
        GoldAmount = item.GoldAmount;
        Price = item.Price;
        Groups = [.. item.Groups ?? []];
        ShowCountdown = item.ShowCountdown;
        ShowBestValueBanner = item.ShowBestValueBanner;
        ShowRedBanner = item.ShowRedBanner;
        (StartDate, EndDate) = (item.StartDate.DateTime, item.EndDate.DateTime);
        LevelRequired = item.LevelRequired;
        ExcludeFromShop = item.ExcludeFromShop;
        Name = item.Name + " (Copy)";
    }
}

public enum ShopItemViewType
{
    ListItemLarge = 0,
    ListItemSmall = 1,
    GridItem = 2,
}

/// <summary>The sections of a shop from top to bottom.</summary>
public enum ShopItemContentCategory
{
    SpecialOffer = 0,
    Bundle = 1,
    Currency = 2,
}

public enum ProductType
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,
}

public readonly record struct ActionAssetName(string Value);

public sealed record SpriteReference(string AssetPath);
