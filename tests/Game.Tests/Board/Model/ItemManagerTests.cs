/*
 * Runs ItemManager on a two-slot board, "rg", to check component records, destruction events and
 * destruction that sets off more destruction. Handles and component accesses are kept across
 * changes on purpose, because they must follow their record and turn invalid once it has gone.
 * Destruction sends WillDestroyItemEvent and then ItemDestroyedEvent through the session's event
 * manager, and the tests read the order from what the listeners note.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Simulation;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class ItemManagerTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("rg");

    public void Dispose() => m_board.Dispose();

    private ItemManager Items => m_board.Session.ItemManager;

    [Fact]
    public void Records_follow_their_item()
    {
        Item red = m_board[0, 0];
        Item green = m_board[1, 0];
        Assert.True(Items.SetComponent(red, new BlockInputComponent { BlockerCount = 1 }));
        ComponentAccess<BlockInputComponent> block = Items.GetComponent<BlockInputComponent>(red);
        // Adds twenty more records while block is held, so that the write through it below shows
        // whether it still reaches the record of red.
        for (int i = 0; i < 20; i++)
            Items.SetComponent(Items.BeginCreateItem(), default(BlockInputComponent));
        // The second call returns false because red already has the component, and its input stays
        // blocked.
        Assert.False(Items.SetComponent(red, new BlockInputComponent { BlockerCount = 2 }) || Items.IsInputEnabled(red));
        block.Value.BlockerCount = 0;
        Assert.True(Items.IsInputEnabled(red) && Items.IsInputEnabled(green));
        Assert.Throws<InvalidOperationException>(() => Items.GetComponent<BlockInputComponent>(green));

        // Read beforehand, since the handle is invalid after the destruction.
        int id = red.Id;
        Items.DestroyItem(red);
        // A new record follows the removal, so a stale access that took it for its own would show
        // up as valid.
        Items.SetComponent(green, default(BlockInputComponent));
        Assert.False(block.IsValid || red.IsValid || Items.TryGetItem(id, out _) || Items.TryGetComponent<BlockInputComponent>(id, out _));
        Assert.False(Items.HasComponent<BlockInputComponent>(red) || Items.TryGetComponent<BlockInputComponent>(red, out _));
        Assert.Equal(".g", m_board.ToString());
    }

    [Fact]
    public void Destruction_is_told_to_slot_item_and_all_until_somebody_consumes_it()
    {
        EventManager bus = m_board.Session.EventManager;
        List<string> calls = [];
        Item red = m_board[0, 0];
        bus.AddSlotListener(Note<WillDestroyItemEvent>("slot"), 0);
        // Consuming stops the event before the "all" listener, but the item is destroyed
        // nonetheless.
        bus.AddItemListener(Note<WillDestroyItemEvent>("item", consumes: true), red);
        bus.AddListener(Note<WillDestroyItemEvent>("all"));
        bus.AddItemListener(Note<ItemDestroyedEvent>("item, destroyed"), red);
        bus.AddListener(Note<ItemDestroyedEvent>("all, destroyed"), Priority.Last);
        int id = red.Id;
        Items.DestroyItem(red);
        Assert.Equal(["slot", "item", "item, destroyed", "all, destroyed"], calls);

        // The listeners of the item went with it, so its old id reaches nobody and the result is
        // 0.
        Assert.Equal(0, bus.SendEvent(new WillDestroyItemEvent(default, false, 0, 0), id));
        Assert.Throws<ArgumentOutOfRangeException>(() => BoardEventManagerExtensions.GetSlotChannel(2));

        // The event is passed by reference, so setting IsConsumed here is seen by the sender.
        Listener<T> Note<T>(string name, bool consumes = false)
            where T : struct, IEvent => new((ref T evt) =>
        {
            calls.Add(name);
            evt.IsConsumed = consumes;
        });
    }

    [Fact]
    public void Neighbours_that_blast_each_other_go_once_and_hear_what_was_wrong()
    {
        BombDamageDealer dealer = m_board.Session.GetSystem<BombDamageDealer>()!;
        m_board.Record<ItemDestroyedEvent>(static evt => $"{evt.Item.Address.Slot}");
        // Destroying slot 0 blasts slot 1, whose own blast comes back to slot 0 while that is
        // still being destroyed. The return blast is refused with one error, and the inner
        // destruction is recorded first, hence "1", "0".
        m_board.On(m_board[0, 0], (ref ItemDestroyedEvent _) => dealer.ApplyBombDamageSingle(slot: 1, damage: 1));
        m_board.On(m_board[1, 0], (ref ItemDestroyedEvent _) => dealer.ApplyBombDamageSingle(slot: 0, damage: 1));
        Items.DestroyItem(m_board[0, 0]);
        Assert.Equal(["1", "0"], m_board.TakeEvents());
        Assert.Contains("is being destroyed already.", Assert.Single(m_board.TakeErrors()), StringComparison.Ordinal);
    }
}
