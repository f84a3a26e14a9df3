using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

/// <summary>Counts the items of the board that carry any of the flags and stand in cells that can be matched.</summary>
public static class ItemUtility
{
    private static readonly (int Chain, int Count) s_none = (int.MinValue, int.MinValue);

    /// <returns>A chain and count of <see cref="int.MinValue"/> if there is none.</returns>
    public static (int Chain, int Count) GetMostCommonChainInLayer(BoardManager boardManager, Layer layer, BoardFlags flags) =>
        GetNthCommonChainInLayer(boardManager, layer, flags, 1);

    /// <param name="n">Counts from 1.</param>
    /// <inheritdoc cref="GetMostCommonChainInLayer"/>
    public static (int Chain, int Count) GetNthCommonChainInLayer(BoardManager boardManager, Layer layer, BoardFlags flags, int n)
    {
        using UHashMap<int, int, IntComparer> counts = CountChains(boardManager, layer, flags);
        return FindNthCommonChain(counts, n, 0);
    }

    /// <summary>Adds the chain's items to the list.</summary>
    public static void GetAllItemsWithChain(BoardManager boardManager, Layer layer, BoardFlags flags, int chain, UList<Item> items)
    {
        for (int slot = 0; slot < boardManager.SlotCount; slot++)
        {
            if (!CanCount(boardManager, slot))
                continue;
            ReadOnlySpan<Item> slotItems = boardManager.GetSlotItems(slot);
            for (int i = slotItems.Length - 1; i >= 0; i--)
            {
                if (IsCounted(slotItems[i], layer, flags) && slotItems[i].Chain == chain)
                    items.Add(slotItems[i]);
            }
        }
    }

    /// <summary>The number of different chains among the items of the default layer.</summary>
    public static int GetUniqueChainWithFlag(BoardManager boardManager, BoardFlags flags)
    {
        using UHashMap<int, int, IntComparer> counts = CountChains(boardManager, Layer.Default, flags);
        return counts.Count;
    }

    /// <summary>Adds to the count of each chain.</summary>
    public static void GetChainCountsInLayer(BoardManager boardManager, Layer layer, BoardFlags flags, UHashMap<int, int, IntComparer> counts)
    {
        for (int slot = 0; slot < boardManager.SlotCount; slot++)
        {
            if (!CanCount(boardManager, slot))
                continue;
            ReadOnlySpan<Item> items = boardManager.GetSlotItems(slot);
            for (int i = items.Length - 1; i >= 0; i--)
            {
                if (!IsCounted(items[i], layer, flags))
                    continue;
                counts.TryGetValue(items[i].Chain, out int count);
                counts.Set(items[i].Chain, count + 1);
            }
        }
    }

    /// <summary>Takes the chains that it passes over out of the counts.</summary>
    /// <param name="currentIndex">How many have been passed over already.</param>
    public static (int Chain, int Count) FindNthCommonChain(UHashMap<int, int, IntComparer> chainCounts, int n, int currentIndex)
    {
        if (n <= currentIndex || n - currentIndex > chainCounts.Count)
            return s_none;
        while (++currentIndex < n)
            chainCounts.Remove(FindMostCommon(chainCounts).Chain);
        return FindMostCommon(chainCounts);
    }

    private static UHashMap<int, int, IntComparer> CountChains(BoardManager boardManager, Layer layer, BoardFlags flags)
    {
        UHashMap<int, int, IntComparer> counts = new(8, Allocator.Temp);
        GetChainCountsInLayer(boardManager, layer, flags, counts);
        return counts;
    }

    private static bool CanCount(BoardManager boardManager, int slot) =>
        boardManager.GetSlotEnabled(slot) && !boardManager.AnyFlags(slot, BoardFlags.DisableLink);

    private static bool IsCounted(Item item, Layer layer, BoardFlags flags) => item.Layer == layer && (item.Flags & flags) != 0;

    private static (int Chain, int Count) FindMostCommon(UHashMap<int, int, IntComparer> counts)
    {
        (int Chain, int Count) most = s_none;
        foreach (KeyValue<int, int> count in counts)
        {
            if (count.Value > most.Count)
                most = (count.Key, count.Value);
        }

        return most;
    }
}
