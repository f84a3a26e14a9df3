using System.Text.Json;

namespace Tallbrook.Board.Model.Levels;

/// <summary>The items of the game as their data describe them. The build has nothing else of them.</summary>
internal sealed class ItemCatalog
{
    private readonly Dictionary<int, CatalogItem> m_items = [];
    private readonly Dictionary<string, JsonElement> m_systems = [];

    /// <param name="assets">The data of all items, chains and their systems, by the assets' names.</param>
    public ItemCatalog(IEnumerable<KeyValuePair<string, JsonElement>> assets)
    {
        Dictionary<string, CatalogChain> chains = [];
        List<(string Name, JsonElement Json)> templates = [];
        foreach ((string name, JsonElement json) in assets)
        {
            if (json.ValueKind != JsonValueKind.Object || !json.TryGetProperty("$type", out JsonElement type))
                continue;
            if (type.ValueEquals("ItemChain"))
                chains.Add(name, ReadChain(name, json));
            else if (type.ValueEquals("ItemTemplate") || type.ValueEquals("ObstacleItemTemplate"))
                templates.Add((Path.GetFileName(name), json));
            else if (name.StartsWith("systems/", StringComparison.Ordinal))
                m_systems[type.GetString()!] = json;
        }

        foreach ((string name, JsonElement json) in templates)
            Add(new CatalogItem(name, json, chains[json.GetProperty("Chain").GetString()!]));
    }

    private ItemCatalog(ItemCatalog other)
    {
        m_items = new Dictionary<int, CatalogItem>(other.m_items);
        m_systems = other.m_systems;
    }

    public IReadOnlyCollection<CatalogItem> Items => m_items.Values;

    /// <param name="name">The name that the item has in its data.</param>
    public CatalogItem? Find(string name) => Items.FirstOrDefault(item => item.Name == name);

    public CatalogItem? Find(ItemTemplateId id) => m_items.GetValueOrDefault(id);

    public CatalogItem? Find(ChainId chain, int level) => Items.FirstOrDefault(item => item.Chain.Id == chain && item.Level == level);

    public CatalogChain? FindChain(ChainId chain) => Items.FirstOrDefault(item => item.Chain.Id == chain)?.Chain;

    /// <summary>The item whose id stands in a field of one of another item's components.</summary>
    public CatalogItem? FindNamedItem(CatalogItem item, string component, string field) => Find((ItemTemplateId)item.ReadNumber(component, field));

    /// <summary>The assets that a setting of an obstacle's system lists, by their short names.</summary>
    public IEnumerable<string> GetNamesInSetting(string system, string field) =>
        m_systems.TryGetValue(system, out JsonElement settings) && settings.TryGetProperty(field, out JsonElement names)
            ? names.EnumerateArray().Select(name => Path.GetFileName(name.GetString()!))
            : [];

    /// <summary>The id in a setting of an obstacle's system; 0 if it isn't there.</summary>
    public int ReadSetting(string system, string field) => CatalogItem.ReadId(m_systems.TryGetValue(system, out JsonElement settings) ? settings : null, field);

    /// <summary>The chain for whose goal the item counts: most often its own.</summary>
    public ChainId GetGoalChain(CatalogItem item) => (FindNamedItem(item, "OverrideGoal", "ItemId") ?? item).Chain.Id;

    /// <summary>These items and those that the level makes for itself.</summary>
    /// <exception cref="LevelFaultException">It can't make them.</exception>
    public ItemCatalog WithOwnItemsOf(LevelV2 level)
    {
        if (level.ItemOverrides is not { Count: > 0 } overrides)
            return this;
        ItemCatalog all = new(this);
        try
        {
            foreach (ItemOverrideData own in overrides.Select(json => JsonSerializer.Deserialize<ItemOverrideData>(json)!))
            {
                CatalogChain chain = FindChain(own.SourceChainId)! with { Id = own.ChainId };
                foreach (ItemLevelOverrideData changes in own.LevelOverrides)
                    all.Add(Find(own.SourceChainId, changes.Level)!.CopyFor(chain, changes));
            }
        }
        catch (Exception exception)
        {
            throw new LevelFaultException($"It can't make items for itself: {exception.Message}");
        }

        return all;
    }

    private static CatalogChain ReadChain(string name, JsonElement json) => new(
        Path.GetFileName(name),
        json.GetProperty("Guid").GetInt32(),
        json.TryGetProperty("BasicName", out JsonElement basicName) ? basicName.GetString()! : "");

    private void Add(CatalogItem item) => m_items.Add(item.Id, item);
}
