using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>
/// The items of a game mode. Whatever it doesn't know it looks up among those that the current level made for itself.
/// </summary>
public sealed class ItemDatabase : DataAsset
{
    private static ItemDatabase? s_instance;

    /// <summary>The database of the newest session.</summary>
    /// <exception cref="InvalidOperationException">There has been no session.</exception>
    public static ItemDatabase Instance
    {
        get => s_instance ?? throw new InvalidOperationException("ItemDatabase is not initialized");
        set => s_instance = value;
    }

    public bool TryGetItemTemplate(int id, [NotNullWhen(true)] out ItemTemplate? template) => throw new NotImplementedException();

    /// <exception cref="KeyNotFoundException">There is no such template.</exception>
    public ItemTemplate GetItemTemplate(int id) => throw new NotImplementedException();

    public bool TryGetItemChain(int id, [NotNullWhen(true)] out ItemChain? chain) => throw new NotImplementedException();

    /// <exception cref="KeyNotFoundException">There is no such chain.</exception>
    public ItemChain GetItemChain(int id) => throw new NotImplementedException();

    public bool TryGetLevelOfChain(int chainId, int level, [NotNullWhen(true)] out ItemTemplate? template) =>
        throw new NotImplementedException();

    /// <exception cref="KeyNotFoundException">The chain has no such level.</exception>
    public ItemTemplate GetLevelOfChain(int chainId, int level) => throw new NotImplementedException();

    /// <summary>Gives the chain's lowest level where it lacks the wanted one.</summary>
    public bool TryGetLevelOfChainSafe(int chainId, int level, [NotNullWhen(true)] out ItemTemplate? template) =>
        throw new NotImplementedException();

    /// <summary>The lowest level of the chain.</summary>
    /// <exception cref="KeyNotFoundException">There is no such chain.</exception>
    public ItemTemplate GetFirstOfChain(int chainId) => throw new NotImplementedException();

    /// <returns>The highest level up to 6, or -1 if there is no such chain.</returns>
    public int GetMaxLevelOfChain(int chainId) => throw new NotImplementedException();

    public bool ChainLevelExists(int chainId, int level) => throw new NotImplementedException();

    /// <summary>The chain's own templates, without those of the level, in the order of their levels.</summary>
    public List<ItemTemplate> GetChainItemsList(int chainId) => throw new NotImplementedException();

    public IEnumerable<ItemTemplate> GetAllItemTemplates() => throw new NotImplementedException();

    public IEnumerable<ItemChain> GetAllChains() => throw new NotImplementedException();
}
