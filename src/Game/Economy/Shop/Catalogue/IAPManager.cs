using System.Text.Json;
using JetBrains.Annotations;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Economy;

/// <summary>Loads the catalogue once a run and keeps the items that are on offer then.</summary>
public sealed class IAPManager : SingletonBehaviour<IAPManager>
{
    public const string ShopItemsConfigKeyBase = "shop_items_v";
    public const int ShopVersion = 2;

    private const string MissingConfig = """{"error": "missing config"}""";

    private OrderedDictionary<string, ShopItem> m_shopItems = [];

    public static bool IsReady => HasInstance() && Instance.RemoteData is not null;

    /// <summary>By their ids, in the order of the catalogue.</summary>
    public IReadOnlyDictionary<string, ShopItem> ShopItems => m_shopItems;

    /// <summary>The whole catalogue, wherever it came from.</summary>
    public ItemCollection RemoteData { get; private set; } = null!;

    public static string GetCurrentShopConfigKey() => $"{ShopItemsConfigKeyBase}{ShopVersion}";

    /// <summary>The remote catalogue, or the shipped one if that is missing or not understood in full.</summary>
    public static ItemCollection GetRemoteData()
    {
        if (ShopSettings.Current.UseLocalData)
            return LoadLocalItemCollection();

        try
        {
            return ItemCollection.Parse(Config.Get(GetCurrentShopConfigKey(), MissingConfig)!, isStrict: true);
        }
        catch (JsonException)
        {
            Log.Message("Could not deserialize shop config data. Using local shop data.");
            return LoadLocalItemCollection();
        }
    }

    public static ItemCollection LoadLocalItemCollection()
    {
        using StreamReader resource = new(typeof(IAPManager).Assembly.GetManifestResourceStream("shop")!);
        return ItemCollection.Parse(resource.ReadToEnd(), isStrict: false);
    }

    [PublicAPI]
    public ShopItem? GetShopItemById(string id) => ShopItems.GetValueOrDefault(id);

    /// <summary>Reads the catalogue anew. Of two items with one id the later counts.</summary>
    public IReadOnlyDictionary<string, ShopItem> GetAllValidItems()
    {
        m_shopItems = [];
        RemoteData = GetRemoteData();
        DateTime now = EngineHost.Current.Clock.LocalNow;
        foreach (ShopItem item in RemoteData.Items.Where(item => item.IsOfferedAt(now)))
            m_shopItems[item.StoreId] = item;
        return m_shopItems;
    }

    protected override void OnCreated()
    {
        if (!SetupInstance(persistOnLoad: false))
            return;

        GetAllValidItems();
        EventManager.Global.SendEvent(new IAPManagerInitializeEvent(isInitialized: true));
    }
}
