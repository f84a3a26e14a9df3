/*
 * Carries out a hit on a single item by sending a BombDamageEvent and acting on the answer.
 * ApplyBombDamageToItem does so at once, while a spreading blast sends the same kind of event
 * itself. For both, OnEventReceived is the listener that has the ItemManager destroy the item.
 * Listeners answer through IsConsumed, IsReceived and PlayParticle, which decide whether the
 * effect plays and whether the items below are shielded.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Simulation;

/// <content>What a hit does to one item.</content>
public sealed partial class BombDamageDealer : IEventHandler<BombDamageEvent>
{
    /// <summary>
    /// Raised before it is read, so the first number handed out is 1002.
    /// </summary>
    private int m_bombEventId = 1001;
    private int m_reasonId = 1001;

    /// <summary>Another number at every reading.</summary>
    public int NextBombEventId => ++m_bombEventId;

    /// <inheritdoc cref="NextBombEventId"/>
    public int NextReasonId => ++m_reasonId;

    /// <summary>Damages one item at once.</summary>
    /// <param name="playsPop">Off for callers that show the end of the item themselves.</param>
    /// <returns>Whether it shields those below.</returns>
    public bool ApplyBombDamageToItem(
        Item item, int damage, Item bombItem = default, int id = -1, bool delayFallAfterDestroy = false, int reason = -1, int sourceSlot = -1,
        bool playsPop = true)
    {
        if (!item.IsValid)
        {
            Log.Warning("Cannot apply bomb damage to invalid item");
            return false;
        }

        if (item.Flags.ContainsAny(BoardFlags.DisableReceiveBombDamage))
            return false;
        GameSession session = Session;
        int slot = item.Address.Slot;
        int width = item.Width;
        int height = item.Height;
        // Position and effect are looked up before the event, as the item may be gone after it.
        Vector3 position = GetEffectPosition(item);
        int particleId = session.ItemManager.TryGetComponent(item, out ComponentAccess<BombParticleSystemData> effect) ? effect.Value.ParticleId : -1;
        // An id or reason of -1 draws a fresh number. HitSlot passes one id for the whole slot but
        // hands on a reason of -1 unchanged, so that each item then gets a reason of its own.
        BombDamageEvent evt = new(
            slot, item, bombItem, damage, obstaclesOnly: false, id == -1 ? NextBombEventId : id, reason == -1 ? NextReasonId : reason)
        {
            SourceSlot = sourceSlot,
        };
        session.EventManager.SendToItemBroadcast(ref evt, item, sendToSlot: true);
        if (!session.IsCurrent)
            return evt.IsConsumed;
        if (!item.IsValid && delayFallAfterDestroy)
            DelayFallAfterDestroy(session, slot, width, height).Forget();
        // With playsPop off, the effect can still show for an item that survives the hit.
        if (particleId != -1 && (evt.IsConsumed || evt.IsReceived) && evt.PlayParticle && (playsPop || item.IsValid))
            m_particleSystemManager.TryPlaySystemAt(particleId, position);
        return evt.IsConsumed;
    }

    /// <summary>Keeps the cells of a destroyed item empty for a moment.</summary>
    public async Promise DelayFallAfterDestroy(GameSession session, int cell, int itemWidth, int itemHeight)
    {
        BoardManager board = session.BoardManager;
        int flagId = board.GenerateFlagId();
        using (session.StabilityManager.AddInstability(board))
        {
            for (int i = 0; i < itemWidth * itemHeight; i++)
                board.AddFlags(SlotOf(i), BoardFlags.DisableSlotFall, id: flagId);
            if (!await session.WaitAsync(session.Config.DefaultActionDuration))
                return;
            for (int i = 0; i < itemWidth * itemHeight && session.IsCurrent; i++)
                board.RemoveFlags(SlotOf(i), BoardFlags.DisableSlotFall, id: flagId);
        }

        // Goes through the item's cells row by row. On a board 8 wide, a 2 by 3 item at cell 10
        // covers 10, 11, 18, 19, 26 and 27.
        int SlotOf(int i) => cell + (i % itemWidth) + (i / itemWidth * session.Level.Width);
    }

    /// <summary>Nobody has taken the hit, so the item goes.</summary>
    public void OnEventReceived(ref BombDamageEvent evt)
    {
        Item item = evt.TargetItem;
        if (evt.IgnoreKill || evt.ObstaclesOnly || !item.IsValid)
            return;
        // Set ahead of the check for DisableBombDamageDestroy, so that an item which can't be
        // destroyed by a blast can still show its effect.
        evt.IsReceived = true;
        // The player sees it fly to its goal instead.
        if (Session.WinConditionManager.IsIncompleteGoal(item.Chain))
            evt.PlayParticle = false;
        if (item.Flags.ContainsAny(BoardFlags.DisableBombDamageDestroy))
            return;
        int sourceSlot = evt.SourceSlot == -1 ? item.Address.Slot : evt.SourceSlot;
        Session.ItemManager.DestroyItem(item, isInternal: false, evt.Reason, sourceSlot, DestroyerId);
    }

    /// <summary>
    /// Prefers the place where the item's own graphic is now, and falls back on the item's position
    /// on the board.
    /// </summary>
    private Vector3 GetEffectPosition(Item item) => Session.GraphicManager.TryGetOwnedHandle(item, out GraphicHandle graphic)
        ? Session.GraphicManager.GetPosition(graphic)
        : Session.BoardViewManager.GetItemWorldPosition(item);
}
