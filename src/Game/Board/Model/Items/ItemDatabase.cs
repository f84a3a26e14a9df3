using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Board.Model;

/// <summary>
/// The items of a game mode. Whatever it doesn't know it looks up among those that the current level made for itself.
/// </summary>
public sealed class ItemDatabase : DataAsset
{
    private static ItemDatabase? s_instance;

    private readonly ItemRegister m_items = new();

    [Designer]
    private ItemTemplate[] m_templates = [];

    /// <summary>All templates in these folders of the data belong to it as well.</summary>
    [Designer]
    private string[] m_folders = [];

    /// <summary>The database of the newest session.</summary>
    /// <exception cref="InvalidOperationException">There has been no session.</exception>
    public static ItemDatabase Instance
    {
        get => s_instance ?? throw new InvalidOperationException("ItemDatabase is not initialized");
        set => s_instance = value;
    }

    /// <summary>Makes this database the <see cref="Instance"/>.</summary>
    public void Initialize() => Instance = this;

    /// <summary>Adds a template to those of the data, with its chain.</summary>
    /// <exception cref="DesignerDataException">Another template or chain has the same id or place.</exception>
    public void Add(ItemTemplate template) => m_items.Add(template);

    public bool TryGetItemTemplate(int id, [NotNullWhen(true)] out ItemTemplate? template)
    {
        template = m_items.FindTemplate(id) ?? LevelItemDatabase.Items.FindTemplate(id);
        return template is not null;
    }

    /// <exception cref="KeyNotFoundException">There is no such template.</exception>
    public ItemTemplate GetItemTemplate(int id) => TryGetItemTemplate(id, out ItemTemplate? template)
        ? template
        : throw new KeyNotFoundException($"No item template with id {id} was found.");

    public bool TryGetItemChain(int id, [NotNullWhen(true)] out ItemChain? chain)
    {
        chain = m_items.FindChain(id) ?? LevelItemDatabase.Items.FindChain(id);
        return chain is not null;
    }

    /// <exception cref="KeyNotFoundException">There is no such chain.</exception>
    public ItemChain GetItemChain(int id) => TryGetItemChain(id, out ItemChain? chain)
        ? chain
        : throw new KeyNotFoundException($"No item chain with id {id} was found.");

    public bool TryGetLevelOfChain(int chainId, int level, [NotNullWhen(true)] out ItemTemplate? template)
    {
        template = m_items.FindLevel(chainId, level) ?? LevelItemDatabase.Items.FindLevel(chainId, level);
        return template is not null;
    }

    /// <exception cref="KeyNotFoundException">The chain has no such level.</exception>
    public ItemTemplate GetLevelOfChain(int chainId, int level) => TryGetLevelOfChain(chainId, level, out ItemTemplate? template)
        ? template
        : throw new KeyNotFoundException($"Leveled address invalid: {chainId} / {level}");

    /// <summary>Gives the chain's lowest level where it lacks the wanted one.</summary>
    public bool TryGetLevelOfChainSafe(int chainId, int level, [NotNullWhen(true)] out ItemTemplate? template) =>
        TryGetLevelOfChain(chainId, level, out template) || TryGetFirstOfChain(chainId, highest: 15, out template);

    /// <summary>The lowest level of the chain.</summary>
    /// <exception cref="KeyNotFoundException">There is no such chain.</exception>
    public ItemTemplate GetFirstOfChain(int chainId) => TryGetFirstOfChain(chainId, highest: 7, out ItemTemplate? template)
        ? template
        : throw new KeyNotFoundException($"No item template with chain id {chainId} was found.");

    /// <returns>The highest level up to 6, or -1 if there is no such chain.</returns>
    [PublicAPI]
    public int GetMaxLevelOfChain(int chainId)
    {
        for (int level = 6; level > 0; level--)
        {
            if (ChainLevelExists(chainId, level))
                return level;
        }

        return -1;
    }

    public bool ChainLevelExists(int chainId, int level) => TryGetLevelOfChain(chainId, level, out _);

    /// <summary>The chain's own templates, without those of the level, in the order of their levels.</summary>
    [PublicAPI]
    public List<ItemTemplate> GetChainItemsList(int chainId) =>
        [.. m_items.Templates.Where(template => template.ChainId == chainId).OrderBy(template => template.Level)];

    public IEnumerable<ItemTemplate> GetAllItemTemplates() => m_items.Templates.Concat(LevelItemDatabase.Items.Templates);

    [PublicAPI]
    public IEnumerable<ItemChain> GetAllChains() => m_items.Chains.Concat(LevelItemDatabase.Items.Chains);

    protected override void OnLoaded()
    {
        foreach (ItemTemplate template in m_templates.Concat(m_folders.SelectMany(EngineHost.Current.Assets.GetAll<ItemTemplate>)))
            Add(template);
    }

    private bool TryGetFirstOfChain(int chainId, int highest, [NotNullWhen(true)] out ItemTemplate? template)
    {
        template = null;
        for (int level = 1; level <= highest && template is null; level++)
            TryGetLevelOfChain(chainId, level, out template);
        return template is not null;
    }
}
