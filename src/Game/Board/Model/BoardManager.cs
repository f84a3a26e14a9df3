using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

/// <summary>
/// The grid: which slots there are and what stands in them. It decides nothing; it stores, answers and counts changes. Slots
/// are numbered row by row from the bottom left.
/// </summary>
public sealed partial class BoardManager : GameSystem<BoardManager>
{
    /// <summary>Changes with everything that moves. Compare it for inequality only.</summary>
    public int BoardVersion { get; private set; }

    public void IncrementVersion() => BoardVersion++;

    /// <summary>Changes with the items and flags of the cell. Compare it for inequality only.</summary>
    public int GetCellVersion(int cell) => throw new NotImplementedException();

    public void IncrementCellVersion(int cell) => throw new NotImplementedException();

    /// <summary>Puts the item into all cells that it covers.</summary>
    /// <param name="ignoreVersionIncrement">Nobody is to notice.</param>
    public void SetItem(ItemAddress address, Item item, bool isInternal = false, bool ignoreVersionIncrement = false) =>
        throw new NotImplementedException();

    /// <summary>Puts the item into one more slot and leaves it where it is as well.</summary>
    public void SetItemShared(int newSlot, Item item, bool isInternal = false) => throw new NotImplementedException();

    /// <summary>Takes the item out of all cells that it covers.</summary>
    /// <returns>Whether it was in every one of them.</returns>
    public bool RemoveItem(Item item, bool ignoreVersionIncrement = false) => throw new NotImplementedException();

    /// <summary>As if the item sat at the slot.</summary>
    /// <inheritdoc cref="RemoveItem(Item, bool)"/>
    public bool RemoveItem(Item item, int slot, bool ignoreVersionIncrement = false) => throw new NotImplementedException();

    public void SwapItems(Item a, Item b) => throw new NotImplementedException();

    /// <summary>Whether something in the slot already takes up one of the layers.</summary>
    public bool CollidesWith(int slot, CollisionLayer layers) => throw new NotImplementedException();

    public bool TryGetItem(int slot, Layer layer, out Item item) => throw new NotImplementedException();

    public bool TryGetItem(ItemAddress address, out Item item) => TryGetItem(address.Slot, address.Layer, out item);

    /// <exception cref="InvalidOperationException">There is no such item.</exception>
    public Item GetItem(int slot, Layer layer) => throw new NotImplementedException();

    /// <inheritdoc cref="GetItem(int, Layer)"/>
    public Item GetItem(ItemAddress address) => GetItem(address.Slot, address.Layer);

    /// <summary>The items of the slot, lower layers first. Read it at once: it is good until the slot changes.</summary>
    public ReadOnlySpan<Item> GetSlotItems(int slot) => throw new NotImplementedException();

    public bool HasItemOnTop(Item item) => throw new NotImplementedException();

    /// <summary>Whether the level has the slot.</summary>
    public bool GetSlotEnabled(int slot) => throw new NotImplementedException();

    /// <summary>Whether the level lacks the slot, but items fall through it.</summary>
    public bool GetSlotFallThrough(int slot) => throw new NotImplementedException();

    public int GetEnabledSlotCount() => throw new NotImplementedException();

    public bool CheckSlot(int slot) => (uint)slot < (uint)SlotCount;

    /// <summary>
    /// The chain of each slot's item of the default layer; 0 where there is none with the required flags, -1 where the slot is
    /// missing or has an ignored flag.
    /// </summary>
    /// <returns>One entry a slot, for this frame.</returns>
    public UArray<int> GetDefaultLayerChainMask(BoardFlags ignoreFlags, BoardFlags requireFlags) => throw new NotImplementedException();

    /// <summary>As the other, but -2 where items fall through a missing slot.</summary>
    /// <param name="useTemplateId">Gives templates instead of chains.</param>
    public void GetDefaultLayerChainMask(Span<int> ids, BoardFlags ignoreFlags, BoardFlags requireFlags, bool useTemplateId) =>
        throw new NotImplementedException();

    /// <summary>The items that can be matched. The caller disposes the list.</summary>
    /// <param name="rect">The whole board if there is none.</param>
    public UList<Item> GetAllLinkItems(Allocator allocator, RectInt? rect = null, BoardFlags skipFlags = BoardFlags.None) =>
        throw new NotImplementedException();
}
