/*
 * Turns the cells of a match into hits on the items in and beside them. Matched slots become pairs
 * of origin and target, which are dealt in order under one damage number, and each target cell is
 * worked through from its top item down. Every hit is an event whose result decides whether deeper
 * items are reached, whether the cell is left out of the rest of the match and whether particles
 * play. Handlers may remove items or end the session, so values are read before a hit and validity
 * is checked again afterwards.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Simulation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Specials;

/// <summary>Deals the damage of a match to its own cells and those beside it.</summary>
public sealed class LinkDamageManager : GameSystem<LinkDamageManager>
{
    private BombDamageDealer m_bombDamageDealer = null!;
    /// <summary>
    /// Goes up once for each call that deals prepared damage, so all hits of one match carry the
    /// same number. Resolving the dependencies sets it back to 1.
    /// </summary>
    private int m_nextDamageId;

    [Designer]
    public DamageVfxModule VfxModule { get; set; } = new();

    public override IEnumerable<IGameSystemModule<LinkDamageManager>> Modules => [VfxModule];

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        sceneContainer.Bind(this);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_bombDamageDealer = boardContainer.Resolve<BombDamageDealer>();
        m_nextDamageId = 1;
    }

    /// <inheritdoc cref="ApplyLinkDamage(ReadOnlySpan{int}, int)"/>
    [PublicAPI]
    public void ApplyLinkDamage(int linkSlot, int chainId) => ApplyLinkDamage([linkSlot], chainId);

    /// <param name="chainId">The chain that was matched.</param>
    public void ApplyLinkDamage(ReadOnlySpan<int> linkSlots, int chainId)
    {
        using UList<LinkDamage> damages = new(linkSlots.Length * 3, Allocator.Temp);
        // Matched cells enter the list first and are therefore hit before their neighbours. All
        // pairs are gathered before anything is dealt, because DealsDamage looks at items that a
        // hit could remove.
        foreach (int slot in linkSlots)
        {
            if (Session.BoardManager.GetSlotEnabled(slot))
                damages.Add(new LinkDamage(slot, slot));
        }

        foreach (int slot in linkSlots)
        {
            if (!DealsDamage(slot))
                continue;
            foreach (int target in IndexIterationUtility.GetIterator(slot, RangeParameters.Manhattan_0_1, Width, Height))
            {
                // Matched cells already have a pair of their own. A neighbour gets one pair for
                // each matched cell that reaches it: with (0,0), (0,1) and (1,1) matched, (1,0) is
                // added from (0,0) and again from (1,1).
                if (!linkSlots.Contains(target) && Session.BoardManager.GetSlotEnabled(target))
                    damages.Add(new LinkDamage(slot, target));
            }
        }

        ApplyLinkDamage(damages.AsSpan(), chainId);
    }

    /// <summary>Deals prepared damage as that of one match.</summary>
    /// <inheritdoc cref="ApplyLinkDamage(ReadOnlySpan{int}, int)"/>
    public void ApplyLinkDamage(ReadOnlySpan<LinkDamage> damages, int chainId)
    {
        GameSession session = Session;
        int id = m_nextDamageId++;
        using UHashSet<int, IntComparer> ignoredItems = new(damages.Length, Allocator.Temp);
        using UHashSet<int, IntComparer> ignoredSlots = new(damages.Length, Allocator.Temp);
        foreach (LinkDamage damage in damages)
        {
            // Checked anew for each pair, since the hits before it may have ended the session,
            // disabled the cell or put it among the ignored ones.
            if (session.IsCurrent && session.BoardManager.GetSlotEnabled(damage.TargetSlot) && !ignoredSlots.Contains(damage.TargetSlot))
                ApplyLinkDamage(damage, id, chainId, ignoredItems, ignoredSlots);
        }
    }

    /// <summary>Whether an item in or beside the slot would take damage.</summary>
    [PublicAPI]
    public bool AnyLinkDamageReceiversInRange(int linkSlot) => CountLinkDamageReceiversInRange(linkSlot) > 0;

    /// <summary>The cells in and beside the slot where an item would take damage.</summary>
    public int CountLinkDamageReceiversInRange(int linkSlot)
    {
        int count = 0;
        foreach (int slot in IndexIterationUtility.GetIterator(linkSlot, RangeParameters.Manhattan_0_1, Width, Height))
        {
            // Counts cells, not items, so two receivers in one cell add 1. A flag on the cell
            // rules it out whatever stands there.
            if (!Session.BoardManager.AnyCellFlags(slot, BoardFlags.DisableReceiveLinkDamage) && HasReceiver(slot, BoardFlags.None))
                count++;
        }

        return count;
    }

    /// <summary>Whether an obstacle in the slot would take damage.</summary>
    [PublicAPI]
    public bool CanReceiveMergeDamage(int slot) => HasReceiver(slot, BoardFlags.Obstacle);

    /// <summary>
    /// Only a chain with the disabling flag keeps a matched cell from reaching its neighbours. An
    /// empty cell, or an item whose chain is unknown, still deals damage.
    /// </summary>
    private bool DealsDamage(int slot) =>
        !Session.BoardManager.TryGetItem(slot, Layer.Default, out Item item)
        || !Session.ItemDatabase.TryGetItemChain(item.Chain, out ItemChain? chain)
        || !chain.Flags.ContainsAny(BoardFlags.DisableDealLinkDamage);

    /// <summary>
    /// A single item has to meet both conditions; BoardFlags.None demands nothing, so any item that
    /// accepts link damage will do. A disabled slot has no receiver.
    /// </summary>
    private bool HasReceiver(int slot, BoardFlags requiredFlags)
    {
        if (!Session.BoardManager.GetSlotEnabled(slot))
            return false;
        foreach (Item item in Session.BoardManager.GetSlotItems(slot))
        {
            if (item.Flags.ContainsAll(requiredFlags) && !item.Flags.ContainsAny(BoardFlags.DisableReceiveLinkDamage))
                return true;
        }

        return false;
    }

    /// <summary>Damages the items of one cell from the top one down to the first that shields the others.</summary>
    private void ApplyLinkDamage(
        LinkDamage damage, int id, int chainId, UHashSet<int, IntComparer> ignoredItems, UHashSet<int, IntComparer> ignoredSlots)
    {
        // The loop runs over a copy of the cell's items, because a hit can change the cell while
        // they are being visited.
        GameSession session = Session;
        using UList<Item> items = new(session.BoardManager.GetSlotItems(damage.TargetSlot), Allocator.Temp);
        Layer floor = Layer.Background;
        for (int i = items.Count - 1; i >= 0 && session.IsCurrent; i--)
        {
            Item item = items[i];
            // One hit may take several items with it.
            if (!item.IsValid)
                continue;
            // Layer and flags are needed after the hit, when the item may be gone.
            Layer layer = item.Layer;
            BoardFlags flags = item.Flags;
            // The floor is the layer of the last item that shielded the rest. If one on
            // Layer.Default consumes the hit, others on that layer still get their turn, and the
            // first one on a lower layer ends the cell.
            if (layer < floor)
                return;
            if (flags.ContainsAny(BoardFlags.DisableReceiveLinkDamage) || ignoredItems.Contains(item.Id))
            {
                floor = layer;
                continue;
            }

            // Position and effect are fetched before the hit too, so that particles can still play
            // where a destroyed item stood. Without the component there is no effect.
            Vector3 position = session.BoardViewManager.GetItemWorldPosition(item);
            LinkParticleSystemData? effect =
                session.ItemManager.TryGetComponent(item, out ComponentAccess<LinkParticleSystemData> data) ? data.Value : null;
            DamageResult result = ApplyLinkDamage(damage, id, chainId, item);
            if (result.ContainsAny(DamageResult.Received) && flags.ContainsAny(BoardFlags.DisableMultipleLinkDamage))
                ignoredItems.Add(item.LocalId);
            if (result.ContainsAny(DamageResult.Consumed))
            {
                floor = layer;
                // Once a consuming hit has removed its item, later pairs of this match skip the
                // cell. Otherwise a cell with two pairs would lose its top item to the first and
                // expose the one beneath to the second.
                if (result.ContainsAny(DamageResult.Received) && !session.ItemManager.TryGetItem(item.LocalId, out _))
                    ignoredSlots.Add(damage.TargetSlot);
            }

            if (effect is not null && result.ContainsAny(DamageResult.Received | DamageResult.Consumed) && !result.ContainsAny(DamageResult.PreventVfx))
                VfxModule.PlayParticleForItem(effect.Value, position);
        }
    }

    /// <summary>
    /// Announces the hit, then sends the damage event by reference, so that the result returned is
    /// what the handlers wrote into it.
    /// </summary>
    private DamageResult ApplyLinkDamage(LinkDamage damage, int id, int chainId, Item item)
    {
        GameSession session = Session;
        // Slot and size describe the area that the item leaves behind and can't be relied on once
        // it is destroyed.
        int slot = item.Address.Slot;
        int width = item.Width;
        int height = item.Height;
        session.EventManager.SendEvent(new BeforeMatchDamageEvent(damage.OriginSlot, damage.TargetSlot));
        LinkDamageEvent evt = new(damage.OriginSlot, damage.TargetSlot, item, chainId, damage: 1, id);
        session.EventManager.SendToItemBroadcast(ref evt, item, sendToSlot: false);
        // Only a destroyed item leaves a gap whose fall has to be delayed. The delay runs on by
        // itself while the remaining hits are dealt.
        if (session.IsCurrent && !item.IsValid)
            m_bombDamageDealer.DelayFallAfterDestroy(session, slot, width, height).Forget();
        return evt.Result;
    }
}
