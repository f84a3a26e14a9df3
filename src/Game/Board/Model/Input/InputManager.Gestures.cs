/*
 * Turns what the board's view reports into events and commands. Presses and releases of the
 * pointer go out at once; hovers, clicks and drags pass through Queue, which hands them to Act
 * inside a step of the fixed loop and adds them to Records with that step's time. ReplayRecords
 * schedules the kept records at those times and calls the same Act, so a replay adds nothing to
 * the list. Clicks and drag starts are tested both when they arrive and in Act, because the board
 * may have changed between.
 */
using Tallbrook.Board.Events;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <content>Moves gestures into the session's fixed steps, where the board may change, and keeps them for a replay.</content>
public sealed partial class InputManager : IProcessedSlotInputReceiver
{
    /// <summary>
    /// Set as soon as a drag is accepted, ahead of its step, and null while nothing is dragged,
    /// which keeps HoverOver silent.
    /// </summary>
    private int? m_draggedSlot;
    private bool m_dragActive;

    /// <summary>Lets each session begin with the gestures of the <see cref="Records"/>.</summary>
    [Designer]
    public bool Play { get; set; }

    /// <summary>The gestures of this session, or of the last one until another begins.</summary>
    public List<InputRecord> Records { get; } = [];

    public void OnBeginHover(int slot) => Queue(InputRecord.InputType.BeginHover, slot);

    public void OnEndHover(int slot)
    {
    }

    public void OnPointerDown(int slot)
    {
        // A slot whose disable count isn't zero sends no press, yet OnPointerUp sends the release
        // regardless, so listeners can get one without the other.
        if (GetCounter(m_slotInputDisables, slot) == 0)
            Session.EventManager.SendEvent(new SlotPointerDownEvent(slot));
    }

    public void OnPointerUp() => Session.EventManager.SendEvent(new SlotPointerUpEvent());

    public void OnClick(int slot)
    {
        if (CanEvaluateInput(slot))
            Queue(InputRecord.InputType.Click, slot);
    }

    public void OnRightClick(int slot)
    {
    }

    public void OnBeginDrag(int slot)
    {
        if (!CanEvaluateInput(slot))
            return;
        m_draggedSlot = slot;
        Queue(InputRecord.InputType.BeginDrag, slot);
    }

    /// <summary>
    /// Input isn't tested here, so a drag that has begun can still end after the board stops taking
    /// input.
    /// </summary>
    public void OnEndDrag(int src, int? dst)
    {
        m_draggedSlot = null;
        Queue(InputRecord.InputType.EndDrag, src, dst);
    }

    /// <summary>Ends the player's drag without a move.</summary>
    public void ClearDraggedSlot()
    {
        m_draggedSlot = null;
        m_dragActive = false;
    }

    private void Queue(InputRecord.InputType type, int src, int? dst = null)
    {
        ContextParams cp = new(this);
        // The 0 only holds the place of the time, which is known once the step runs.
        cp.SetRawData(new InputRecord(0, src, dst, type));
        // The static lambda can't capture anything, so the manager and the gesture travel in the
        // context.
        Session.FixedLoop.RunSynchronized(cp, static (FixedLoop _, ref ContextParams cp, int _, long now, ref long _) =>
        {
            InputManager manager = (InputManager)cp.Context1!;
            InputRecord gesture = cp.GetRawData<InputRecord>() with { Time = now };
            manager.Records.Add(gesture);
            manager.Act(gesture);
        });
    }

    /// <summary>The player watches until the board next changes its mind about his input.</summary>
    private void ReplayRecords()
    {
        // Must come after ResolveDependencies has passed InputEnabled to the view, or that call
        // would undo it.
        m_viewManager.SetInputEnabled(false);
        foreach (InputRecord gesture in Records)
        {
            ContextParams cp = new(this);
            cp.SetRawData(gesture);
            Session.FixedLoop.RunAt(gesture.Time, cp, static (FixedLoop _, ref ContextParams cp, int _, long _, ref long _) =>
            {
                InputRecord gesture = cp.GetRawData<InputRecord>();
                Log.Message(gesture.Type switch
                {
                    InputRecord.InputType.Click => "click",
                    InputRecord.InputType.BeginDrag => "begin drag",
                    InputRecord.InputType.EndDrag => "end drag",
                    _ => "begin hover",
                });
                ((InputManager)cp.Context1!).Act(gesture);
            });
        }
    }

    private void Act(InputRecord gesture)
    {
        switch (gesture.Type)
        {
            case InputRecord.InputType.BeginHover:
                HoverOver(gesture.Src);
                break;
            case InputRecord.InputType.Click:
                Click(gesture.Src);
                break;
            case InputRecord.InputType.BeginDrag:
                BeginDrag(gesture.Src);
                break;
            case InputRecord.InputType.EndDrag:
                // A drop beside the board has no target and falls back to the source: from slot 12
                // it becomes 12 to 12, which EndDrag doesn't send as a move.
                EndDrag(gesture.Src, gesture.Dst ?? gesture.Src);
                break;
        }
    }

    private void HoverOver(int slot)
    {
        if (m_draggedSlot is { } dragged && dragged != slot)
            Session.EventManager.SendEvent(new SlotHoverBeganEvent(dragged, slot));
    }

    private void Click(int slot)
    {
        if (!ClickEnabled || !Session.BoardManager.GetSlotEnabled(slot))
            return;
        // An enabled slot that takes no input still answers the click, with a ping instead of a
        // command.
        if (IsSlotInputEnabled(slot))
            SendSlotInteractionCommand(slot);
        else
            FindAndPingNonInteractable(slot);
    }

    private void BeginDrag(int slot)
    {
        BoardManager board = Session.BoardManager;
        // TryGetItem has to precede the tests of the item, since reading the Data of an invalid
        // item throws.
        if (DragEnabled
            && board.GetSlotEnabled(slot)
            && IsSlotInputEnabled(slot)
            && board.TryGetItem(slot, Layer.Default, out Item item)
            && item.Data.InputEnabled
            && Session.ItemManager.IsInputEnabled(item)
            && !board.AnyFlags(slot, BoardFlags.DisableMove))
        {
            m_dragActive = true;
        }
    }

    private void EndDrag(int src, int dst)
    {
        if (!DragEnabled)
            return;
        m_dragActive = false;
        if (dst != src && Session.BoardManager.GetSlotEnabled(dst) && IsSlotInputEnabled(dst))
            SendMoveCommand(src, dst);
    }
}
