using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

/// <summary>Counts the items of the board that carry any of the flags and stand in cells that can be matched.</summary>
public static class ItemUtility
{
    /// <returns>A chain and count of <see cref="int.MinValue"/> if there is none.</returns>
    public static (int Chain, int Count) GetMostCommonChainInLayer(BoardManager boardManager, Layer layer, BoardFlags flags) =>
        throw new NotImplementedException();

    /// <param name="n">Counts from 1.</param>
    /// <inheritdoc cref="GetMostCommonChainInLayer"/>
    public static (int Chain, int Count) GetNthCommonChainInLayer(BoardManager boardManager, Layer layer, BoardFlags flags, int n) =>
        throw new NotImplementedException();

    /// <summary>Adds the chain's items to the list.</summary>
    public static void GetAllItemsWithChain(BoardManager boardManager, Layer layer, BoardFlags flags, int chain, UList<Item> items) =>
        throw new NotImplementedException();

    /// <summary>The number of different chains among the items of the default layer.</summary>
    public static int GetUniqueChainWithFlag(BoardManager boardManager, BoardFlags flags) => throw new NotImplementedException();
}
