using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Board.Model;

/// <summary>The chains and templates that the level set up last made for itself.</summary>
public static class LevelItemDatabase
{
    /// <summary>The copied chain of each chain here.</summary>
    private static readonly Dictionary<int, int> s_sourceChains = [];

    internal static ItemRegister Items { get; } = new();

    /// <summary>What the level said, or null before the first one.</summary>
    public static ItemOverrideData[]? OverrideItems { get; private set; }

    /// <summary>Forgets those of the level before. References to its templates and chains end here; ids stay good.</summary>
    /// <exception cref="KeyNotFoundException">The level copies what the database lacks.</exception>
    /// <exception cref="DesignerDataException">Two copies share an id, or one has values that don't fit.</exception>
    public static void Initialize(ItemDatabase db, LevelV2 level)
    {
        Clear();
        OverrideItems = [.. (level.ItemOverrides ?? []).Select(json => Read(json, level))];
        foreach (ItemOverrideData data in OverrideItems)
            Add(db, data);
    }

    [PublicAPI]
    public static bool TryGetItemTemplate(int id, [NotNullWhen(true)] out ItemTemplate? template) => (template = Items.FindTemplate(id)) is not null;

    [PublicAPI]
    public static bool TryGetItemChain(int id, [NotNullWhen(true)] out ItemChain? chain) => (chain = Items.FindChain(id)) is not null;

    public static bool TryGetLevelOfChain(int chainId, int level, [NotNullWhen(true)] out ItemTemplate? template) =>
        (template = Items.FindLevel(chainId, level)) is not null;

    /// <inheritdoc cref="ItemDatabase.GetMaxLevelOfChain"/>
    [PublicAPI]
    public static int GetMaxLevelOfChain(int chainId) => Enumerable.Range(1, 6).LastOrDefault(level => ChainLevelExists(chainId, level), -1);

    public static bool ChainLevelExists(int chainId, int level) => TryGetLevelOfChain(chainId, level, out _);

    [PublicAPI]
    public static List<ItemChain> GetAllChains() => [.. Items.Chains];

    [PublicAPI]
    public static List<ItemTemplate> GetAllItemTemplates() => [.. Items.Templates];

    public static bool IsItemOverridden(ItemTemplate item) => Items.FindTemplate(item.Guid) is not null;

    /// <summary>Whether the template is the level's own, and of which chain it is a copy.</summary>
    public static bool TryGetOverrideItemChain(ItemTemplate template, out ChainId sourceChain)
    {
        sourceChain = IsItemOverridden(template) ? s_sourceChains.GetValueOrDefault(template.ChainId) : default;
        return sourceChain.IsValid;
    }

    private static void Clear()
    {
        foreach (ItemTemplate template in Items.Templates)
            template.DestroyNow();
        foreach (ItemChain chain in Items.Chains)
            chain.DestroyNow();
        Items.Clear();
        OverrideItems = null;
        s_sourceChains.Clear();
    }

    private static ItemOverrideData Read(string json, LevelV2 level)
    {
        ItemOverrideData data = new();
        EngineHost.Current.Data.Fill(data, json, $"item of level {level.Name}");
        return data;
    }

    private static void Add(ItemDatabase db, ItemOverrideData data)
    {
        ItemChain source = db.GetItemChain(data.SourceChainId);
        ItemChain chain = (ItemChain)source.Clone();
        chain.Guid = data.ChainId;
        chain.IsOverriden = true;
        chain.Name = $"{source.Name} (Override) - ({data.ChainId}))";
        Items.Add(chain);
        s_sourceChains.Add(chain.Guid, source.Guid);
        foreach (ItemLevelOverrideData levelData in data.LevelOverrides)
        {
            ItemTemplate template = (ItemTemplate)db.GetLevelOfChain(source.Guid, levelData.Level).Clone();
            template.ApplyOverrides(levelData);
            template.Chain = chain;
            template.Name = $"{template.Name} - ({levelData.Guid}))";
            template.Guid = levelData.Guid;
            Items.Add(template);
        }
    }
}
