using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>Finds templates by their ids and by their places in their chains.</summary>
internal sealed class ItemRegister
{
    private readonly Dictionary<int, ItemTemplate> m_templates = [];
    private readonly Dictionary<int, ItemChain> m_chains = [];
    private readonly Dictionary<ChainLevelAddress, ItemTemplate> m_levels = [];

    /// <summary>In the order in which they were added.</summary>
    public IReadOnlyCollection<ItemTemplate> Templates => m_templates.Values;

    /// <inheritdoc cref="Templates"/>
    public IReadOnlyCollection<ItemChain> Chains => m_chains.Values;

    /// <summary>Adds the template, and its chain if that is new.</summary>
    /// <exception cref="DesignerDataException">Another template or chain has the same id or place.</exception>
    public void Add(ItemTemplate template)
    {
        if (!m_chains.TryGetValue(template.ChainId, out ItemChain? chain))
            Add(template.Chain);
        else if (chain != template.Chain)
            throw new DesignerDataException($"{chain} and {template.Chain} have the same id {chain.Guid}.");
        if (!m_templates.TryAdd(template.Guid, template))
            throw new DesignerDataException($"{m_templates[template.Guid]} and {template} have the same id {template.Guid}.");
        ChainLevelAddress address = new(template.ChainId, template.Level);
        if (!m_levels.TryAdd(address, template))
            throw new DesignerDataException($"{m_levels[address]} and {template} are both level {template.Level} of {chain}.");
    }

    /// <exception cref="DesignerDataException">Another chain has the same id.</exception>
    public void Add(ItemChain chain)
    {
        if (!m_chains.TryAdd(chain.Guid, chain))
            throw new DesignerDataException($"{m_chains[chain.Guid]} and {chain} have the same id {chain.Guid}.");
    }

    public ItemTemplate? FindTemplate(int id) => m_templates.GetValueOrDefault(id);

    public ItemChain? FindChain(int id) => m_chains.GetValueOrDefault(id);

    public ItemTemplate? FindLevel(int chainId, int level) => m_levels.GetValueOrDefault(new ChainLevelAddress(chainId, level));

    public void Clear()
    {
        m_templates.Clear();
        m_chains.Clear();
        m_levels.Clear();
    }
}
