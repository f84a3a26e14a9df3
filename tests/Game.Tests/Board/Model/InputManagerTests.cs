/*
 * Feeds clicks and drags to the input manager and checks which of them reach the board as
 * commands. Gestures are queued and take effect in a later step, which is why the tests step
 * between giving and checking them. The board can refuse through slot flags, a component on an
 * item, a count of locks per slot, or a block on all input. What was accepted is kept as records
 * and can be played back.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class InputManagerTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("rg");

    public void Dispose() => m_board.Dispose();

    private InputManager Input => m_board.Session.InputManager;

    [Fact]
    public void Gestures_take_effect_in_the_next_step_where_the_board_takes_them()
    {
        m_board.Record<InteractSlotCommand>(static evt => $"tap {evt.Slot}");
        m_board.Record<MoveItemCommand>(static evt => $"move {evt.SrcSlot} to {evt.DstSlot}");
        Input.OnClick(0);
        Assert.Empty(m_board.TakeEvents());
        m_board.Step(2);
        // A tap on a slot is also sent as a move from the slot to itself.
        Assert.Equal(["tap 0", "move 0 to 0"], m_board.TakeEvents());

        Drag(0, 1);
        Drag(0, null);
        // The second drag ended outside any slot and sends nothing.
        Assert.Equal(["move 0 to 1"], m_board.TakeEvents());

        m_board.Session.BoardManager.AddFlags(1, BoardFlags.DisableAcceptDrag);
        Drag(0, 1);
        m_board.Session.BoardManager.RemoveFlags(1, BoardFlags.DisableAcceptDrag);
        // Blocks the item in slot 0, so it can neither receive the drag from slot 1 nor be
        // clicked.
        m_board.Session.ItemManager.SetComponent(m_board[0, 0], new BlockInputComponent(1));
        Drag(1, 0);
        Input.OnClick(0);
        m_board.Session.ItemManager.RemoveComponent<BlockInputComponent>(m_board[0, 0]);
        Input.DisableSlotInput(1);
        Input.DisableSlotInput(1);
        Drag(0, 1);
        // Locks are counted: after two of them, the first call leaves the slot disabled, the
        // second opens it, and a third does no harm.
        Assert.Equal((false, true, true), (Input.EnableSlotInput(1), Input.EnableSlotInput(1), Input.EnableSlotInput(1)));
        Assert.Empty(m_board.TakeEvents());
        Drag(0, 1);
        Assert.Single(m_board.TakeEvents());
        Assert.Throws<ArgumentOutOfRangeException>(() => Input.DisableSlotInput(2));
    }

    [Fact]
    public void Blocking_the_board_ends_a_drag_without_a_move()
    {
        m_board.Record<MoveItemCommand>();
        Input.OnBeginDrag(0);
        m_board.Step(2);
        using (Input.BlockInput(this))
        {
            // The same object blocks twice. Ending the inner block must not lift the outer one.
            Input.BlockInput(this).Dispose();
            Assert.False(Input.InputEnabled);
            m_board.Swipe((0, 0), (1, 0));
        }

        Assert.True(Input.InputEnabled);
        Assert.Empty(m_board.TakeEvents());
        // The block itself ended the open drag. The swipe made meanwhile left no record.
        Assert.Equal([InputRecord.InputType.BeginDrag, InputRecord.InputType.EndDrag], Input.Records.Select(gesture => gesture.Type));
    }

    [Fact]
    public void A_tapped_slot_asks_its_items_from_the_top_until_one_acts()
    {
        Item top = m_board.Session.ItemManager.BeginCreateItem();
        top.Data.Width = 1;
        top.Data.Height = 1;
        top.Data.Layer = Layer.Overlay;
        top.Data.TemplateGuid = m_board[0, 0].TemplateId;
        m_board.Session.BoardManager.SetItem(new ItemAddress(0, Layer.Overlay), top);
        List<Item> asked = [];
        m_board.Session.EventManager.AddSlotListener(
            new Listener<InteractItemCommand>((ref InteractItemCommand evt) =>
            {
                asked.Add(evt.Item);
                // The overlay item declines, so the question is passed on to the item beneath it,
                // which accepts.
                evt.IsConsumed = evt.Item.Equals(m_board[0, 0]);
            }),
            0);
        m_board.Record<ItemInteractedEvent>(static evt => $"{evt.Item.Layer} acted");
        m_board.Tap((0, 0));
        Assert.Equal([top, m_board[0, 0]], asked);
        Assert.Equal(["Default acted"], m_board.TakeEvents());
    }

    [Fact]
    public void What_was_played_can_be_played_again()
    {
        Input.OnClick(1);
        m_board.Step(30);
        Input.OnClick(0);
        m_board.Step(2);
        // The times are copied before the restart, as the replayed taps are compared with those of
        // the first run.
        long[] times = [.. Input.Records.Select(gesture => gesture.Time)];
        Input.Play = true;
        // Play is set before the level starts, and the recorded taps must come again at the same
        // times of the fixed loop without a new gesture.
        m_board.Runner.StartLevel(m_board.Session.Level, GameSessionTriggerType.PlayTest);
        m_board.Record<InteractSlotCommand>(evt => $"tap {evt.Slot} at {m_board.Session.FixedLoop.CurrentTime}");
        m_board.Step(100);
        Assert.Equal([$"tap 1 at {times[0]}", $"tap 0 at {times[1]}"], m_board.TakeEvents());
        Input.Play = false;
    }

    private void Drag(int from, int? to)
    {
        Input.OnBeginDrag(from);
        // The beginning needs its own steps, so that the drag is under way before its end is
        // reported.
        m_board.Step(2);
        Input.OnEndDrag(from, to);
        m_board.Step(2);
    }
}
