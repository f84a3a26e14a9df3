/*
 * Covers the small value types below the item manager: Item handles over a free list, the per-slot
 * ItemCollection, weighted draws and the numbers of the board flags. Handles are built by Create
 * from the index and version that the list returns on adding. The list is owned by the test class
 * and must be disposed of, as it uses persistent memory.
 */
using Tallbrook.Board.Model;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class ItemTests : IDisposable
{
    private readonly UFreeList<ItemData> m_records = new(1, Allocator.Persistent);

    public void Dispose() => m_records.Dispose();

    [Fact]
    public void A_handle_follows_its_record_until_that_is_freed()
    {
        Item first = Create(1001, Layer.Default);
        first.AddFlags(BoardFlags.Jelly);
        // Another record is added before the read, to show that first still finds its own
        // afterwards.
        Create(1002, Layer.Default);
        Assert.Equal(BoardFlags.Jelly, first.Flags);

        // The freed index is given to the next record, so it is the version that tells the old
        // handle from the new one.
        m_records.RemoveAt(first.DataAccessor.Index);
        Item second = Create(1003, Layer.Default);
        Assert.False(first.IsValid);
        Assert.Equal(first.DataAccessor.Index, second.DataAccessor.Index);
        Assert.Throws<InvalidOperationException>(() => first.Data.Id);
        Assert.False(default(Item).IsValid);
    }

    [Fact]
    public void A_slot_keeps_its_items_by_layer()
    {
        ItemCollection slot = new(0, 1);
        // Sorted by layer this gives 4, 2, 1, 3; items 1 and 3 share a layer and keep the order in
        // which they were added.
        Item[] items = [Create(1, Layer.Foreground), Create(2, Layer.Default), Create(3, Layer.Foreground), Create(4, Layer.Background)];
        foreach (Item item in items)
            slot.Add(item);

        Assert.Equal([4, 2, 1, 3], slot.Items.AsSpan().ToArray().Select(item => item.Id));
        Assert.True(slot.Remove(items[0]) && slot.TryGetItem(Layer.Foreground, out Item found) && found.Id == 3);
        Assert.False(slot.Remove(items[0]) || slot.TryGetItem(Layer.Overlay, out _));
        slot.Dispose();
    }

    /// <summary>
    /// The weights add up to 2, so 0.5 lands on 1, which still belongs to the first item, while
    /// 0.51 lands on 1.02 and goes to the second.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(0.51f, 2)]
    [InlineData(1f, 2)]
    public void Weights_share_the_draws(float random, int expected) =>
        Assert.Equal(expected, WeightedItem.SelectFrom([new WeightedItem(1, 1f), new WeightedItem(2, 1f)], random).ItemId.Value);

    [Fact]
    public void Flags_have_their_stored_numbers()
    {
        (string Name, ulong Value)[] names = ExtendedBoardFlags.GetFlagsNames();

        Assert.Equal(37, names.Length);
        Assert.Equal(("None", 0UL), names[0]);
        // This is 1 shifted left by 35, which needs the 64-bit type.
        Assert.Equal(("EmptyCell", 34359738368UL), names[^1]);
        Assert.Equal(0x8EFF000UL, (ulong)BoardFlagsUtility.AllRestrictions);
    }

    private Item Create(int id, Layer layer)
    {
        m_records.Add(new ItemData(id) { Layer = layer }, out int index, out int version);
        return new Item(new UFreeListAccessor<ItemData>(m_records, index, version));
    }
}
