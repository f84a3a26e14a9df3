/*
 * Sets and clears board flags in an item's record, once a check has turned a destroyed item into a
 * log entry.
 */
using Tallbrook.Engine.Platform;

namespace Tallbrook.Board.Model;

public static class ItemExtensions
{
    /// <summary>Only logs when the item has gone.</summary>
    public static void AddFlags(this Item item, BoardFlags flags)
    {
        if (IsValidOrLog(item))
            item.Data.Flags |= flags;
    }

    /// <inheritdoc cref="AddFlags"/>
    public static void RemoveFlags(this Item item, BoardFlags flags)
    {
        // Clears only the given bits: 0b0111 without 0b0010 leaves 0b0101.
        if (IsValidOrLog(item))
            item.Data.Flags &= ~flags;
    }

    private static bool IsValidOrLog(Item item)
    {
        if (!item.IsValid)
            EngineLog.Exception(new InvalidOperationException("Item is not valid"));
        return item.IsValid;
    }
}
