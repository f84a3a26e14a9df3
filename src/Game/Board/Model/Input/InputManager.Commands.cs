/*
 * Decides whether slots take a tap or a move, and carries taps to the items that lie there. A tap
 * comes in as an InteractSlotCommand; its handler offers it through Interact to the slot's items
 * from the top layer down, and pings the topmost candidate if none acts. Moves go out as a
 * MoveItemCommand, whose IsConsumed tells the sender the outcome. A handler can remove the item or
 * end the session, so Interact and its caller look at IsValid and IsCurrent after an item has been
 * asked.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Model;

/// <content>Asks items to act and answers for those that don't.</content>
public sealed partial class InputManager : IEventHandler<InteractSlotCommand>
{
    private const float PingPeriod = 0.09f;
    private const float PingShakeDuration = 0.36f;
    private const float PingAngleDegrees = 3f;

    [Designer]
    private float m_pingItemBrightnessMultiplier = 1.25f;

    [Designer]
    private Feedback? m_pingItemFeedback;

    /// <summary>Whether the board would take input at the slot now. An item that refuses it shows that.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The board has no such slot.</exception>
    public bool CanEvaluateInput(int slot)
    {
        // In this mode the stability manager alone decides: the slot's number isn't checked and no
        // item is pinged.
        if (WaitForStabilization)
            return Session.StabilityManager.ReadyForAction;
        if ((uint)slot >= (uint)SlotCount)
            throw new ArgumentOutOfRangeException(nameof(slot), "Slot index is out of range");
        // A slot without items passes. One item that refuses is enough to close the whole slot.
        foreach (Item item in Session.BoardManager.GetSlotItems(slot))
        {
            if (Session.ItemManager.IsInputEnabled(item))
                continue;
            // Pings the last item of the slot, which need not be the one that refused.
            FindAndPingNonInteractable(slot);
            return false;
        }

        return true;
    }

    /// <summary>Acts as if the player had tapped the slot.</summary>
    public void SendSlotInteractionCommand(int slot) =>
        Session.EventManager.SendEvent(new InteractSlotCommand(slot, isInternal: false, delayed: false));

    /// <summary>Acts as if the player had dragged the item there.</summary>
    /// <returns>Whether somebody took the command.</returns>
    public bool SendMoveCommand(int src, int dst)
    {
        BoardManager board = Session.BoardManager;
        // DisableAcceptDrag counts only if dst holds an item on the Default layer; without one the
        // move goes out. If src refuses, dst isn't asked and doesn't ping.
        if (!CanEvaluateInput(src) || !CanEvaluateInput(dst)
            || !board.TryGetItem(src, Layer.Default, out Item item)
            || board.AnyFlags(src, BoardFlags.DisableMove)
            || (board.TryGetItem(dst, Layer.Default, out _) && board.AnyFlags(dst, BoardFlags.DisableAcceptDrag)))
        {
            return false;
        }

        MoveItemCommand command = new(item, src, dst, isInternal: false, sequenceId: -1);
        // Sent by reference, so that a handler's mark in IsConsumed reaches the return value.
        Session.EventManager.SendEvent(ref command);
        return command.IsConsumed;
    }

    public void OnEventReceived(ref InteractSlotCommand evt)
    {
        BoardManager board = Session.BoardManager;
        if (!CanEvaluateInput(evt.Slot))
            return;
        // Internal commands pass this flag here and on the single items below.
        if (!evt.IsInternal && board.AnyFlags(evt.Slot, BoardFlags.DisableDefaultAction))
        {
            FindAndPingNonInteractable(evt.Slot);
            return;
        }

        // Kept in a local, so that IsCurrent is asked of the session in which the tap began.
        GameSession session = Session;
        Item topItem = default;
        // Counts from 3 down to 0, so the layers' numbers must stay without gaps.
        for (Layer layer = Layer.Overlay; layer >= Layer.Background; layer--)
        {
            // An item skipped here doesn't become topItem either, so it isn't pinged at the end.
            if (!board.TryGetItem(evt.Slot, layer, out Item item)
                || (!evt.IsInternal && item.Flags.ContainsAny(BoardFlags.DisableDefaultAction)))
            {
                continue;
            }

            // LocalId 0 means that none has been found yet; later, lower items don't replace the
            // first.
            if (topItem.LocalId == 0)
                topItem = item;
            if (Interact(item, ref evt) || !session.IsCurrent)
                return;
            // A linkable item that didn't act is sent as a move from its slot to the same slot.
            // The loop then still goes on to the Background layer.
            if (layer == Layer.Default && TapEnabled && board.AnyFlags(evt.Slot, BoardFlags.LinkItem))
                session.EventManager.SendEvent(new MoveItemCommand(item, evt.Slot, evt.Slot, isInternal: false, sequenceId: -1));
        }

        // Asks IsValid because a handler may have removed the item during the loop.
        if (topItem.IsValid && !topItem.Template.OverridePingOnTouch)
            PingNonInteractable(topItem);
    }

    /// <summary>Lets the item show that it doesn't react.</summary>
    public void PingNonInteractable(Item item)
    {
        GraphicManager graphics = Session.GraphicManager;
        if (!graphics.TryGetOwnedHandle(item, out GraphicHandle handle))
            return;
        m_pingItemFeedback?.Play();
        ref Graphic graphic = ref graphics.GetGraphic(handle);
        // A graphic with its own tap animation plays that in place of the flash and shake.
        if (graphic.Target is PoolObject target && target.TryGetReference(out ITapAnimator? animator))
        {
            animator.OnTapped();
            return;
        }

        float white = m_pingItemBrightnessMultiplier;
        // Starts from white, so that a ping during an earlier one doesn't build on a brightened
        // colour.
        graphics.SetColor(handle, Color.White);
        graphics.AnimateColor(handle, new Color(white, white, white), PingPeriod, JTEase.OutQuad).SetLoops(TweenLoopType.Yoyo, 1);
        // A second shake would go on when the first one's graphic has been released.
        if (graphic.RotationTweenHandle.IsValid)
            return;
        float angle = Chance.Shared.Next(2) == 0 ? PingAngleDegrees : -PingAngleDegrees;
        graphic.RotationTweenHandle = graphic.Transform!.JTShakeLocalRotation(
            new Vector3(0f, 0f, angle), PingPeriod, PingShakeDuration, JTEase.Linear, JTEase.LoopBackQuad, randomization: 0.5f);
    }

    private void FindAndPingNonInteractable(int slot)
    {
        // An empty slot has nothing to ping.
        ReadOnlySpan<Item> items = Session.BoardManager.GetSlotItems(slot);
        if (!items.IsEmpty)
            PingNonInteractable(items[^1]);
    }

    /// <returns>Whether the item acted, or somebody kept it from that.</returns>
    private bool Interact(Item item, ref InteractSlotCommand evt)
    {
        GameSession session = Session;
        EventManager eventManager = session.EventManager;
        // The item may be gone when it has acted.
        ItemData data = item.Data;
        WillInteractItemEvent will = new(item, evt.Slot, data.Chain, data.TemplateGuid, data.Level, evt.IsInternal);
        eventManager.SendToItem(ref will, item, sendToSlot: true);
        // A consumed event returns true and stops the lower layers. An item that has merely gone
        // returns false, so the next layer gets its turn.
        if (will.IsConsumed || !item.IsValid)
            return will.IsConsumed;
        InteractItemCommand command = new(item, evt.IsInternal, intValue: null, evt.Delayed, fromIndex: -1, useMove: true);
        eventManager.SendToItem(ref command, item, sendToSlot: true);
        // Reports only what was done, and only to a session that still runs.
        if (command.IsConsumed && session.IsCurrent)
            eventManager.SendEvent(new ItemInteractedEvent(item, evt.Slot, data.Chain, data.TemplateGuid, data.Level, evt.IsInternal));
        return command.IsConsumed;
    }
}
