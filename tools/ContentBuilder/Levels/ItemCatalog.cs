using System.Text.Json;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>The items of the game by the names that they have in their data.</summary>
internal sealed class ItemCatalog
{
    private readonly Dictionary<string, CatalogItem> m_items = [];
    private readonly Dictionary<string, JsonElement> m_systems = [];

    public ItemCatalog(string contentFolder)
    {
        Dictionary<string, CatalogChain> chains = [];
        List<(string Name, JsonElement Json)> templates = [];
        foreach (string file in FindFiles(contentFolder))
        {
            using JsonSource source = new(file, File.ReadAllBytes(file));
            string table = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(contentFolder, "data"), file), null).Replace('\\', '/');
            foreach (JsonProperty asset in source.Fields(source.Root))
            {
                if (asset.Value.ValueKind != JsonValueKind.Object || !asset.Value.TryGetProperty("$type", out JsonElement type))
                    continue;
                if (type.ValueEquals("ItemChain"))
                    chains.Add(DataCopier.AssetName(table, asset.Name), ReadChain(asset));
                else if (type.ValueEquals("ItemTemplate") || type.ValueEquals("ObstacleItemTemplate"))
                    templates.Add((Path.GetFileName(asset.Name), asset.Value.Clone()));
                else if (asset.Name.StartsWith("systems/", StringComparison.Ordinal))
                    m_systems[type.GetString()!] = asset.Value.Clone();
            }
        }

        foreach ((string name, JsonElement json) in templates)
            m_items.Add(name, new CatalogItem(name, json, chains[json.GetProperty("Chain").GetString()!]));
    }

    public IReadOnlyCollection<CatalogItem> Items => m_items.Values;

    public static IEnumerable<string> FindFiles(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, "data", "items");
        return Directory.Exists(folder) ? Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal) : [];
    }

    /// <param name="line">Names the item in one of its values.</param>
    /// <exception cref="ContentException">There is no such item.</exception>
    public CatalogItem Find(LevelLine line, int index) =>
        m_items.TryGetValue(line[index], out CatalogItem? item) ? item : throw line.Fault($"There is no item \"{line[index]}\".");

    public CatalogItem? Find(ItemTemplateId id) => Items.FirstOrDefault(item => item.Id == id);

    public CatalogItem? Find(ChainId chain, int level) => Items.FirstOrDefault(item => item.Chain.Id == chain && item.Level == level);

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

    private static CatalogChain ReadChain(JsonProperty asset) => new(
        Path.GetFileName(asset.Name),
        asset.Value.GetProperty("Guid").GetInt32(),
        asset.Value.TryGetProperty("BasicName", out JsonElement name) ? name.GetString()! : "");
}
