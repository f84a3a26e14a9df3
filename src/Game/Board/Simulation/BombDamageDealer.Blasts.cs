/*
 * Spreads a blast over a range of cells, from the nearest to the farthest. ApplyBombDamage
 * collects the cells as targets sorted by distance, puts what they share into a Blast, and lets
 * HitTargets walk them, waiting when the distance grows. A slot that isn't forbidden yet goes to
 * HitCell, which keeps items from falling into it, and on to HitItems, which sends the damage down
 * the stack. The sets of slots and item ids, which callers can share between blasts, prevent
 * repeated hits. At the end ReleaseCells opens the held cells again after a moment.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Specials;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Simulation;

/// <content>How damage spreads.</content>
public sealed partial class BombDamageDealer
{
    /// <summary>Faster blasts reach all cells at once.</summary>
    private const float ShortestDelayPerSlot = 1f / 120f;

    private const int SetCapacity = 64;

    /// <summary>Damages the cells of the range ring by ring. Ends after the last one.</summary>
    /// <param name="bombItem">The special piece that blew up, or none.</param>
    /// <param name="delayPerSlot">The seconds that the blast takes for each cell of distance.</param>
    public async Promise ApplyBombDamage(
        int origin, RangeParameters range, int damage, Item bombItem, float delayPerSlot, BlastOptions options)
    {
        // Damage of 0 or less touches no cell, but OnDamageComplete still runs. It is left out
        // only when the session ends during the wait.
        if (damage >= 1)
        {
            GameSession session = Session;
            using UList<Target> targets = CollectTargets(origin, range, bombItem, options);
            using Blast blast = new(this, origin, damage, bombItem, options);
            if (!await session.WaitAsync(HitTargets(targets, blast, delayPerSlot)))
                return;
        }

        options.OnDamageComplete?.Invoke();
    }

    public bool ObstaclesOnly(Item bombItem) =>
        bombItem.IsValid && Session.ItemManager.TryGetComponent(bombItem, out ComponentAccess<BombData> bomb) && bomb.Value.ObstaclesOnly;

    /// <summary>Whether a blast finds anything in the cell that it can hurt.</summary>
    public bool CanHurt(int slot)
    {
        ReadOnlySpan<Item> items = Session.BoardManager.GetSlotItems(slot);
        Layer floor = Layer.Background;
        for (int i = items.Length - 1; i >= 0 && items[i].Layer >= floor; i--)
        {
            BoardFlags flags = items[i].Flags;
            if (!flags.ContainsAny(BoardFlags.DisableReceiveBombDamage | BoardFlags.DisableBombDamageDestroy))
                return true;
            // An item that takes no damage hides the lower layers unless it lets damage through,
            // while others on its own layer are still looked at. One that has only
            // DisableBombDamageDestroy doesn't raise the floor. The loop stops at the first item
            // under the floor, which relies on the items being ordered by layer.
            if (flags.ContainsAny(BoardFlags.DisableReceiveBombDamage) && !flags.ContainsAny(BoardFlags.AllowReceiveBombDamageBelow))
                floor = items[i].Layer;
        }

        return false;
    }

    /// <summary>The cells that a blast will reach, the nearest first.</summary>
    private UList<Target> CollectTargets(int origin, RangeParameters range, Item bombItem, BlastOptions options)
    {
        (int areaWidth, int areaHeight) = bombItem.IsValid ? (bombItem.Width, bombItem.Height) : (1, 1);
        Vector2 centre = new(origin % Width, origin / Width);
        UList<Target> targets = new(SetCapacity, Allocator.Persistent);
        foreach (int slot in IndexIterationUtility.GetIterator(origin, range, Width, Height, areaWidth, areaHeight))
        {
            if (!IsOnBoard(slot))
                continue;
            // The offset moves the cell before the distance is measured. With a centre of (4, 2)
            // and an offset of (1, 0), the cell (3, 2) is at distance 0 and goes first, while (5,
            // 2) is at 2.
            targets.Add(new Target(slot, Vector2.Distance(options.Offset + new Vector2(slot % Width, slot / Width), centre)));
            // HitTargets takes one off again for each target whether or not it was added here, so
            // a caller that turns this off must have added it beforehand.
            if (options.AddPendingAtStart)
                PropellerSolver.AddPendingHitCount(slot, 1);
        }

        SpanExtensions.Sort(targets.AsSpan(), static (a, b) => a.Distance.CompareTo(b.Distance));
        return targets;
    }

    private async Promise HitTargets(UList<Target> targets, Blast blast, float delayPerSlot)
    {
        GameSession session = Session;
        UList<int> heldCells = new(targets.Count, Allocator.Persistent);
        int flagId = session.BoardManager.GenerateFlagId();
        // Stays until ReleaseCells removes it, so the board doesn't count as at rest while rings
        // are still to come.
        session.StabilityManager.AddInstability(this);
        int hitCount = 0;
        try
        {
            float reached = 0f;
            float late = 0f;
            for (; hitCount < targets.Count; hitCount++)
            {
                (int slot, float distance) = targets[hitCount];
                // Cells at the same distance are hit without a wait between them. At 0.1 seconds
                // per slot, distances 0, 1, 1 and 2 give a wait of 0.1 seconds before the first 1
                // and another before the 2, the second shortened by what the first one returned as
                // late.
                if (distance > reached && delayPerSlot > ShortestDelayPerSlot)
                {
                    late = await Promise.WaitContinuous((delayPerSlot * (distance - reached)) - late);
                    reached = distance;
                }

                // Add is false for a slot that was hit before or covered by a destroyed large
                // item. Its pending hit is still taken off below.
                if (session.IsCurrent && blast.ForbiddenSlots.Add(slot))
                    HitCell(slot, blast, heldCells, flagId);
                if (!session.IsCurrent)
                    break;
                PropellerSolver.AddPendingHitCount(slot, -1);
            }
        }
        catch (Exception exception)
        {
            // The target that failed isn't counted yet, so the loop below starts with it and takes
            // back the pending hits that are left.
            Log.Exception(new InvalidOperationException("Exception while applying bomb damage", exception));
        }

        for (; hitCount < targets.Count && session.IsCurrent; hitCount++)
            PropellerSolver.AddPendingHitCount(targets[hitCount].Slot, -1);
        // The list now belongs to ReleaseCells, which disposes it. Nobody waits for that, so
        // OnDamageComplete can run while the cells are still held.
        ReleaseCells(session, heldCells, flagId).Forget();
    }

    /// <summary>Lets items fall into the cells again, and the board come to rest, a moment after the blast.</summary>
    private async Promise ReleaseCells(GameSession session, UList<int> cells, int flagId)
    {
        using (cells)
        {
            if (!session.IsCurrent || !await session.WaitAsync(session.Config.DefaultActionDuration))
                return;
            foreach (int cell in cells)
                session.BoardManager.RemoveFlags(cell, BoardFlags.DisableSlotFall, id: flagId);
            session.StabilityManager.RemoveInstability(this);
        }
    }

    private void HitCell(int slot, in Blast blast, UList<int> heldCells, int flagId)
    {
        GameSession session = Session;
        using UList<int> cells = new([slot], Allocator.Temp);
        // Listeners may end the session or change the cell's flags, so both are checked only after
        // the event. A cell that refuses damage is neither held nor hit.
        session.EventManager.SendEvent(new BoosterPreApplyEvent(blast.Origin, cells, forceToFill: false, blast.OriginCells));
        if (!session.IsCurrent || session.BoardManager.AnyCellFlags(slot, BoardFlags.DisableReceiveBombDamage))
            return;
        heldCells.Add(slot);
        session.BoardManager.AddFlags(slot, BoardFlags.DisableSlotFall, id: flagId);
        HitItems(slot, blast);
    }

    /// <summary>Hits the items of a cell from the top one down to the first that shields the others.</summary>
    private void HitItems(int slot, in Blast blast)
    {
        GameSession session = Session;
        BombDamageEvent evt = new(slot, default, blast.BombItem, blast.Damage, blast.ObstaclesOnly, blast.Id, blast.Reason);
        using UHashSet<int, IntComparer> seenItems = new(5, Allocator.Temp);
        Layer floor = Layer.Background;
        // What is hit may take others with it, so that the items below move up.
        for (int i = session.BoardManager.GetSlotItems(slot).Length - 1; i >= 0 && session.IsCurrent && !evt.IsConsumed; i--)
        {
            // With A, B and C from the bottom up, a hit on C that removes only A leaves C at index
            // 1, where seenItems skips it, and B at 0, which is hit next.
            ReadOnlySpan<Item> items = session.BoardManager.GetSlotItems(slot);
            if (i >= items.Length)
                continue;
            Item item = items[i];
            if (!item.IsValid)
            {
                LogInvalidItem(slot);
                continue;
            }

            if (!seenItems.Add(item.Id))
                continue;
            Layer layer = item.Layer;
            BoardFlags flags = item.Flags;
            if (layer < floor)
                return;
            if (flags.ContainsAny(BoardFlags.DisableReceiveBombDamage))
            {
                if (!flags.ContainsAny(BoardFlags.AllowReceiveBombDamageBelow))
                    floor = layer;
                continue;
            }

            // A hit-once item that was struck through another cell, or by a blast that shares the
            // set, ends this cell too and so still covers what lies below it.
            if (blast.ItemGuids.Contains(item.Id))
                return;
            if (flags.ContainsAny(BoardFlags.DisableMultipleBombDamage))
                blast.ItemGuids.Add(item.Id);
            HitItem(ref evt, item, blast);
        }
    }

    private void HitItem(ref BombDamageEvent evt, Item item, in Blast blast)
    {
        GameSession session = Session;
        // Read before the events, since the hit may destroy the item and these values are still
        // needed afterwards.
        int slot = item.Address.Slot;
        int width = item.Width;
        int height = item.Height;
        bool isHitOnce = (item.Level <= 1 && width * height > 1) || item.Flags.ContainsAny(BoardFlags.DisableMultipleBombDamage);
        BombParticleSystemData? effect =
            session.ItemManager.TryGetComponent(item, out ComponentAccess<BombParticleSystemData> data) ? data.Value : null;
        Vector3 position = GetEffectPosition(item);
        evt.TargetItem = item;
        session.EventManager.SendEvent(new BeforeBombDamageEvent(blast.Origin, evt.TargetSlot));
        session.EventManager.SendToItemBroadcast(ref evt, item, sendToSlot: true);
        if (!session.IsCurrent || !(evt.IsConsumed || evt.IsReceived))
            return;
        if (effect is { } particle && evt.PlayParticle)
            m_particleSystemManager.PlaySystemAfter(particle.InstantActivation ? null : particle.ActivationDelay, particle.ParticleId, position).Forget();
        if (item.IsValid)
            return;
        if (blast.DelayFallAfterDestroy)
            DelayFallAfterDestroy(session, slot, width, height).Forget();
        if (!evt.IsConsumed || !isHitOnce)
            return;
        // Keeps the rest of the blast from striking what lay under the item. On a board 9 wide, a
        // 2 by 2 item at slot 20 forbids 20, 21, 29 and 30.
        for (int i = 0; i < width * height; i++)
            blast.ForbiddenSlots.Add(slot + (i % width) + (i / width * Width));
    }

    private readonly record struct Target(int Slot, float Distance);

    /// <summary>What all cells of one blast have in common.</summary>
    private readonly struct Blast(BombDamageDealer dealer, int origin, int damage, Item bombItem, BlastOptions options) : IDisposable
    {
        /// <summary>
        /// Sets that the caller gave remain the caller's, so that its next blast can go on with
        /// them. Only those made here are disposed.
        /// </summary>
        private readonly bool m_ownsItemGuids = !options.ItemGuids.IsValid;
        private readonly bool m_ownsForbiddenSlots = !options.ForbiddenSlots.IsValid;

        public int Origin { get; } = origin;

        public int Damage { get; } = damage;

        public Item BombItem { get; } = bombItem;

        /// <summary>
        /// Read before the first wait, so it still holds if the bomb item is gone when later rings
        /// are hit.
        /// </summary>
        public bool ObstaclesOnly { get; } = dealer.ObstaclesOnly(bombItem);

        public int Reason { get; } = options.Reason is { } reason and not -1 ? reason : dealer.NextReasonId;

        public int Id { get; } = dealer.NextBombEventId;

        public bool DelayFallAfterDestroy { get; } = options.DelayFallAfterDestroy;

        public int[]? OriginCells { get; } = options.OriginCells;

        public UHashSet<int, IntComparer> ItemGuids { get; } =
            options.ItemGuids.IsValid ? options.ItemGuids : new UHashSet<int, IntComparer>(SetCapacity, Allocator.Persistent);

        public UHashSet<int, IntComparer> ForbiddenSlots { get; } =
            options.ForbiddenSlots.IsValid ? options.ForbiddenSlots : new UHashSet<int, IntComparer>(SetCapacity, Allocator.Persistent);

        public void Dispose()
        {
            if (m_ownsItemGuids)
                ItemGuids.Dispose();
            if (m_ownsForbiddenSlots)
                ForbiddenSlots.Dispose();
        }
    }
}
