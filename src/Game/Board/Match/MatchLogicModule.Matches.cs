/*
 * Carries a match from its cells to its outcome: the items are either hit or exchanged for a
 * reward. ExecuteMatch first refuses cells that can't be matched, then flags them, tells the
 * listeners, locks the items and waits for the animation. Afterwards ExchangeForReward or HitItems
 * finishes, depending on whether the shape has a reward template. Much can change during the wait,
 * so both compare each item with its cell through IsInPlace and take the added flags off the
 * survivors. The session may end at several points and is checked again after them.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Match;

/// <content>How a match is carried out.</content>
public sealed partial class MatchLogicModule
{
    /// <summary>Ends when the matched items are gone and the reward has arrived.</summary>
    /// <param name="cellIndices">Copied; the caller keeps the list.</param>
    /// <param name="matchCell">Where the reward is created.</param>
    /// <param name="autoMatch">Whether the match came about by itself.</param>
    /// <param name="originCells">The two swapped cells, or the one that was checked. Read before the first wait only.</param>
    public async Promise ExecuteMatch(MatchShape shape, UList<int> cellIndices, int matchCell, bool autoMatch, int[] originCells)
    {
        // The session is kept in a local, so that the later checks ask about the one in which the
        // match began. CanExecuteMatch comes last and must succeed before the chain is read from
        // the item in the match cell.
        if (Session is not { } session || m_isLevelSuccessPopupShown || !CanExecuteMatch(cellIndices, matchCell))
            return;
        using UList<int> cells = new(cellIndices, Allocator.Persistent);
        using UList<MatchedItem> items = new(cells.Count, Allocator.Persistent);
        // Read now, because the link damage and the animation may change or remove the item.
        int chainId = session.BoardManager.GetItem(matchCell, Layer.Default).Chain;
        // Flagged before the event goes out: a listener that starts another match over one of
        // these cells is then turned away by CanExecuteMatch.
        session.BoardManager.AddFlags(cells.AsSpan(), MatchFlags);
        NotifyMatch(shape, cells, matchCell, autoMatch, originCells);
        // A listener may have ended the session.
        if (!session.IsCurrent)
            return;
        using DisposableInstability instability = session.StabilityManager.AddInstability(this);
        LockItems(cells, items);
        session.LinkDamageManager.ApplyLinkDamage(cells.AsSpan(), chainId);
        // The first check keeps the animation from starting if the link damage has ended the
        // session.
        if (!session.IsCurrent || !await session.WaitAsync(System.Vfx.ExecuteMatchVfxAsync(shape, cells, matchCell, autoMatch, chainId)))
            return;
        // Only the cells are released here. The items keep their own flags until they are hit,
        // destroyed or unlocked below.
        if (!session.BoardManager.RemoveFlags(cells.AsSpan(), MatchFlags))
            Log.Error($"Failed to remove match flags: cc:{cells.Count}, mc:{matchCell}, am:{autoMatch}");
        if (session.ItemDatabase.TryGetItemTemplate(shape.Reward, out ItemTemplate? reward))
            await ExchangeForReward(reward, items, matchCell, chainId);
        else
            HitItems(items);
    }

    /// <summary>The cell of the match where its reward is to stand: the wanted one if it belongs to the match.</summary>
    private static int GetMatchCell(MatchSolution solution, int wantedCell) =>
        solution.AllCells.Contains(wantedCell) ? wantedCell : solution.AllCells[0];

    /// <summary>
    /// Changes nothing, so a refused match leaves no flags behind. One bad cell refuses the whole
    /// match; an overlap with a running match is expected and isn't logged, while a missing item or
    /// graphic is.
    /// </summary>
    private bool CanExecuteMatch(UList<int> cells, int matchCell)
    {
        BoardManager board = Session.BoardManager;
        if (!board.TryGetItem(matchCell, Layer.Default, out _))
        {
            Log.Error($"Matched cell {matchCell} has no item.");
            return false;
        }

        foreach (int cell in cells)
        {
            // When two items of one chain change places, both find the same match.
            if (board.HasFlags(cell, MatchFlags))
                return false;
            if (board.TryGetItem(cell, Layer.Default, out Item item) && Session.GraphicManager.TryGetOwnedHandle(item, out _))
                continue;
            Log.Error($"Match cell {cell} has no {(item.IsValid ? "graphic handle" : "item")}.");
            return false;
        }

        return true;
    }

    private void NotifyMatch(MatchShape shape, UList<int> cells, int matchCell, bool autoMatch, int[] originCells)
    {
        // Cleared before the event, so that the timed check doesn't search these cells again
        // unless another item lands there. The list in the event belongs to ExecuteMatch, which
        // disposes it at its end; a listener that needs it longer must copy it.
        foreach (int cell in cells)
            m_isPending[cell] = false;
        if (autoMatch)
            EventManager.SendEvent(new AutoMatchCompletedEvent(shape, matchCell, cells, originCells));
        else
            EventManager.SendEvent(new ManualMatchCompletedEvent(shape, matchCell, cells, originCells));
    }

    private void LockItems(UList<int> cells, UList<MatchedItem> items)
    {
        foreach (int cell in cells)
        {
            // A listener may have emptied the cell since it was checked, so there can be fewer
            // items than cells.
            if (!Session.BoardManager.TryGetItem(cell, Layer.Default, out Item item))
                continue;
            // Must be worked out before the flags are added. If the item already has one of two
            // match flags, only the other is noted, and unlocking later leaves the first in place.
            items.Add(new MatchedItem(item, cell, MatchFlags.Except(item.Flags)));
            item.AddFlags(MatchFlags);
        }
    }

    private void HitItems(UList<MatchedItem> items)
    {
        GameSession session = Session;
        // The particles have a pass of their own, because a hit in the second pass may destroy
        // items that still have to be asked for their effect.
        foreach (MatchedItem matched in items)
        {
            if (IsInPlace(matched))
                PlayParticle(matched.Item);
        }

        foreach (MatchedItem matched in items)
        {
            // Checked for each item anew, since the hit on one may remove another or end the
            // session. An item that has moved is not hit but still gets unlocked.
            if (session.IsCurrent && IsInPlace(matched))
            {
                // Has to come off before the damage is dealt, which it would block.
                matched.Item.RemoveFlags(BoardFlags.DisableReceiveBombDamage);
                m_bombDamageDealer.ApplyBombDamageToItem(matched.Item, damage: 1, delayFallAfterDestroy: true, playsPop: false);
            }

            // Some items take more than one hit.
            if (matched.Item.IsValid)
                matched.Item.RemoveFlags(matched.AddedFlags);
        }
    }

    private void PlayParticle(Item item)
    {
        // Items without this component simply show no particles.
        if (!Session.ItemManager.TryGetComponent(item, out ComponentAccess<BombParticleSystemData> effect))
            return;
        System.ToXY(item.Address.Slot, out int x, out int y);
        // Column and row serve directly as the position, one unit to a cell.
        m_particleSystemManager.TryPlaySystemAt(effect.Value.ParticleId, new Vector3(x, y, 0f));
    }

    private async Promise ExchangeForReward(ItemTemplate template, UList<MatchedItem> items, int matchCell, int chainId)
    {
        GameSession session = Session;
        // The old items go first, so that their cells are free when a place for the reward is
        // sought.
        foreach (MatchedItem matched in items)
        {
            if (session.IsCurrent && IsInPlace(matched))
                session.ItemManager.DestroyItem(matched.Item, isInternal: true);
            else if (matched.Item.IsValid)
                matched.Item.RemoveFlags(matched.AddedFlags);
        }

        // Destroying items may have ended the session. If no cell is free, the match ends without
        // a reward.
        if (!session.IsCurrent || FindRewardCell(items, matchCell) is not { } cell)
            return;
        Item reward = session.ItemManager.BeginCreateItem();
        template.RuntimeInitialize(reward, new ItemAddress(cell, template.Layer), session, isInternal: false);
        // Set before the creation is completed, so that the finished item already carries the
        // chain it came from.
        session.ItemManager.SetComponent(reward, new SourceChainData(chainId));
        session.ItemManager.EndCreateItem(reward, isInternal: false);
        // The phase is read after the animation, so a reward whose match began before the bonus
        // phase is also fired if the phase has started by then. ExecuteMatch still holds its
        // instability here, so the reward is on the list before that is released.
        if (await session.WaitAsync(System.Vfx.AnimateRewardAsync(reward)) && m_isBonusPhase && reward.IsValid)
            m_itemsToSelfDestroy.Add(reward);
    }

    /// <summary>The nearest to the match cell where no bird has landed during the animation and none is about to.</summary>
    private int? FindRewardCell(UList<MatchedItem> items, int matchCell)
    {
        (int? nearest, int shortest) = (null, int.MaxValue);
        // Only a strictly shorter distance replaces the choice, so the earlier item wins a tie:
        // with distances 2, 1 and 1 the second cell is taken if it is free. The result is null
        // when all cells are blocked.
        foreach (MatchedItem matched in items)
        {
            int distance = System.Vfx.GetDistance(matched.Cell, matchCell);
            if (distance < shortest
                && !Session.BoardManager.CollidesWith(matched.Cell, CollisionLayer.Default)
                && !Session.BoardManager.AnyCellFlags(matched.Cell, BoardFlags.DisableSpawn))
            {
                (nearest, shortest) = (matched.Cell, distance);
            }
        }

        return nearest;
    }

    /// <summary>Whether nothing has destroyed, moved or replaced the item during the animation.</summary>
    private bool IsInPlace(MatchedItem matched) =>
        Session.BoardManager.TryGetItem(matched.Cell, Layer.Default, out Item item) && item.Equals(matched.Item);
}
