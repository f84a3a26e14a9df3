/*
 * Checks the grid's bookkeeping: flags on slots, items that cover several cells, the integer masks
 * handed to the match search, and change events. The tests share a 3 by 3 board whose lowest row
 * holds an r, a '#' and a g, with a '~' in the upper right corner. Slots run from 0 at the lower
 * left to 8 at the upper right.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class BoardManagerTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("""
        ..~
        ...
        r#g
        """);

    public void Dispose() => m_board.Dispose();

    private BoardManager Grid => m_board.Session.BoardManager;

    [Fact]
    public void Flags_come_off_as_they_were_put_on()
    {
        Grid.AddFlags(3, BoardFlags.DisableLink, id: 7);
        DisposableFlagAddition token = Grid.AddFlags(3, BoardFlags.DisableLink);
        // Slot 3 now carries DisableLink three times: under id 7, through the token, and together
        // with DisableSpawn.
        Grid.AddFlags(3, BoardFlags.DisableLink | BoardFlags.DisableSpawn);
        // An addition can be taken back only with the same flags it was made with. DisableSpawn
        // came as half of a pair, so removing it alone fails and logs an error.
        Assert.False(Grid.RemoveFlags(3, BoardFlags.DisableSpawn));
        Assert.Contains("Slot does not have exact flags (0) ( DisableSpawn )", Assert.Single(m_board.TakeErrors()));
        Assert.True(Grid.RemoveFlags(3, BoardFlags.DisableLink | BoardFlags.DisableSpawn));
        Assert.False(Grid.AnyCellFlags(3, BoardFlags.DisableSpawn));
        token.Dispose();
        // The pair and the token are gone, but the addition under id 7 still holds the flag and
        // needs its id to be removed.
        Assert.True(Grid.AnyFlags(3, BoardFlags.DisableLink) && Grid.HasFlags(3, BoardFlags.DisableLink));
        Assert.True(Grid.RemoveFlags(3, BoardFlags.DisableLink, id: 7));
        Assert.False(Grid.AnyCellFlags(3, BoardFlags.DisableLink));

        // The timed addition must outlast three frames and be gone after nine.
        Grid.AddFlags(3, BoardFlags.DisableLink, removeAfter: 0.1f).Forget();
        m_board.Step(3);
        Assert.True(Grid.AnyCellFlags(3, BoardFlags.DisableLink));
        m_board.Step(6);
        Assert.False(Grid.AnyCellFlags(3, BoardFlags.DisableLink));
    }

    [Fact]
    public void A_large_item_stands_in_all_its_cells_and_others_keep_out()
    {
        Item large = m_board.Session.ItemManager.BeginCreateItem();
        large.Data.Width = 2;
        large.Data.Height = 2;
        large.Data.Layer = Layer.Default;
        large.Data.CollisionLayers = CollisionLayer.Default;
        Grid.SetItem(new ItemAddress(3, Layer.Default), large);
        // An item of 2 by 2 at slot 3 covers 3 and 4, and in the row above 6 and 7. Asking for any
        // of them gives the same item.
        Assert.All([3, 4, 6, 7], slot => Assert.Equal(large, Grid.GetItem(slot, Layer.Default)));

        Item other = m_board[0, 0];
        Grid.RemoveItem(other);
        Grid.SetItem(new ItemAddress(4, Layer.Default), other);
        Assert.Contains("because it collides with another item", Assert.Single(m_board.TakeErrors()));
        Assert.True(Grid.RemoveItem(large));
        // Removing the item must free all its cells, slot 4 included, and a second removal reports
        // false.
        Assert.False(Grid.CollidesWith(4, CollisionLayer.Default) || Grid.RemoveItem(large));
        Grid.SetItem(new ItemAddress(4, Layer.Default), other);
        // The item was built by hand and is off the board by now, so it is destroyed separately.
        m_board.Session.ItemManager.DestroyItemWithoutNotify(large);
    }

    [Fact]
    public void Chains_are_told_from_holes()
    {
        int red = m_board[0, 0].Chain;
        int green = m_board[2, 0].Chain;
        Grid.AddFlags(2, BoardFlags.DisableLink);
        int[] chains = new int[9];
        Grid.GetDefaultLayerChainMask(chains, BoardFlags.DisableLink, BoardFlags.LinkItem, useTemplateId: false);
        // An empty cell is 0, one that cannot be linked is -1, and the '~' is -2. Slot 2 holds a g
        // but reads -1 as long as DisableLink is among the excluded flags; the next mask excludes
        // nothing and shows its chain.
        Assert.Equal([red, -1, -1, 0, 0, 0, 0, 0, -2], chains);
        Grid.GetDefaultLayerChainMask(chains, BoardFlags.None, BoardFlags.LinkItem, useTemplateId: false);
        Assert.Equal(green, chains[2]);
        using UArray<int> mask = Grid.GetDefaultLayerChainMask(BoardFlags.None, BoardFlags.Obstacle);
        // In this form r and g read 0 like empty cells, and both the '#' and the '~' read -1.
        Assert.Equal([0, -1, 0, 0, 0, 0, 0, 0, -1], mask.AsSpan().ToArray());
        Grid.RemoveFlags(2, BoardFlags.DisableLink);
    }

    [Fact]
    public void All_changes_of_a_frame_are_announced_once()
    {
        m_board.Settle();
        m_board.Record<BoardVersionChangedEvent>();
        m_board.Step(2);
        Assert.Empty(m_board.TakeEvents());
        Grid.AddFlags(4, BoardFlags.DisableSpawn);
        // Adding and removing leave the slot as it was, yet both count as changes, and they are
        // announced together in one event.
        Grid.RemoveFlags(4, BoardFlags.DisableSpawn);
        m_board.Step(2);
        Assert.Single(m_board.TakeEvents());
    }
}
