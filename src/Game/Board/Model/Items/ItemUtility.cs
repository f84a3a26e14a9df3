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
        if (n < 1 || n > counts.Count)
            return s_none;
        while (--n > 0)
            counts.Remove(FindMostCommon(counts).Chain);
        return FindMostCommon(counts);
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

    private static UHashMap<int, int, IntComparer> CountChains(BoardManager boardManager, Layer layer, BoardFlags flags)
    {
        UHashMap<int, int, IntComparer> counts = new(8, Allocator.Temp);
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
