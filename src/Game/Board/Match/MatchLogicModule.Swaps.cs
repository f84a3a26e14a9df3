/*
 * Decides what a swipe does and then plays it out. TryExecuteSwap first moves the items in the
 * board data, because the solver reads matches from the board as it stands, and then either starts
 * a continuation or moves the items back. The async methods hold flags and instability while the
 * animation runs, and only afterwards carry out matches or fire the special piece. The pooled
 * match list travels in the MatchSwap and is released once, by TryExecuteSwap on failure or by
 * CompleteSwapAsync on success.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Match;

/// <content>What a swipe does.</content>
public sealed partial class MatchLogicModule
{
    private const BoardFlags SwapBlockingFlags = BoardFlags.DisableLink | BoardFlags.DisableSlotFall;

    /// <summary>On both cells while their items change places.</summary>
    private const BoardFlags SwapFlags = SwapBlockingFlags | BoardFlags.DisableReceiveBombDamage;

    /// <summary>Decides at once and lets the animations and matches run on.</summary>
    /// <param name="i0">Where the swipe began.</param>
    /// <param name="x1">The column that it points to, which may lie beside the board.</param>
    /// <param name="y1">The row that it points to.</param>
    public SwapResult TryExecuteSwap(int i0, int x1, int y1)
    {
        // Goes out before any check, so listeners also hear of swipes that are refused below.
        EventManager.SendEvent(new BeforeCheckMatchSwapEvent(i0, x1 + (y1 * System.Width)));
        // CanSwap also accepts an empty cell, so the item itself has to be tested: a swipe must
        // begin on one.
        if (!CanSwap(i0, out Item item0) || !item0.IsValid)
            return SwapResult.None;
        // ToIndex comes first because the later tests need i1. An empty target passes with an
        // invalid item1, so an item can be swiped into a free cell.
        if (!System.ToIndex(x1, y1, out int i1) || !Session.BoardManager.GetSlotEnabled(i1) || !CanSwap(i1, out Item item1))
        {
            System.Vfx.AnimateSwapBlocked(item0, x1, y1).Forget();
            return SwapResult.Blocked;
        }

        // Two boosters stay in their cells and never fall through to an ordinary swap: without a
        // combo the swipe is blocked.
        if (HasFlag(item0, BoardFlags.Booster) && HasFlag(item1, BoardFlags.Booster))
            return TryStartCombo(item0, item1) ? SwapResult.Success : SwapResult.Blocked;
        MoveItems(item0, i1, item1, i0);
        MatchSwap swap = new(i0, i1, item0, item1, Pool<List<MatchSolution>>.Shared.Get());
        // Taken after the move, so that both searches see the swapped chains.
        UArray<int> chains = Session.BoardManager.GetDefaultLayerChainMask(BoardFlags.DisableLink, BoardFlags.LinkItem);
        FindMatches(i0, chains, swap.Matches);
        FindMatches(i1, chains, swap.Matches);
        if (TryStartSwap(swap))
            return SwapResult.Success;
        // The list is empty here, since TryStartSwap refuses only when there are no matches, so no
        // solution needs disposing.
        Pool<List<MatchSolution>>.Shared.Release(swap.Matches);
        MoveItems(item0, i0, item1, i1);
        // The data is already back in place; only the animation and its flags are left to run.
        FailSwapAsync(i0, i1).Forget();
        return SwapResult.Fail;
    }

    /// <summary>To be called when an item has arrived. Some obstacles are at their goal there.</summary>
    public static void NotifyObstacleSwapped(GameSession session, Item item)
    {
        if (!HasFlag(item, BoardFlags.Obstacle))
            return;
        ObstacleSwappedEvent evt = new(item);
        session.EventManager.SendToItemBroadcast(ref evt, item, sendToSlot: true);
    }

    /// <summary>
    /// False for an invalid item, which lets callers pass the missing partner of a swap into an
    /// empty cell.
    /// </summary>
    private static bool HasFlag(Item item, BoardFlags flag) => item.IsValid && item.Flags.ContainsAny(flag);

    /// <summary>
    /// A booster fires beside anything but an obstacle, even when it moves into an empty cell; for
    /// an obstacle its template decides.
    /// </summary>
    private static bool FiresWhenSwapped(Item item, Item other) =>
        HasFlag(item, BoardFlags.Booster)
        && (!HasFlag(other, BoardFlags.Obstacle) || item.Template.GetComponent<IBoosterComponent>().CanSwapObstacles);

    /// <summary>Whether the cell and its item are at rest. A cell without an item is.</summary>
    private bool CanSwap(int cell, out Item item) =>
        !(Session.BoardManager.TryGetItem(cell, Layer.Default, out item) && Session.GravityManager.IsFalling(item))
        && !Session.BoardManager.AnyFlags(cell, SwapBlockingFlags);

    /// <summary>Lets a special piece fire or matches begin, if the swap does either.</summary>
    private bool TryStartSwap(MatchSwap swap)
    {
        // Boosters come before matches, because their path carries out the matches too. Two
        // boosters never get here, so the order of the first two tests doesn't decide between
        // them.
        if (FiresWhenSwapped(swap.Item0, swap.Item1))
            CompleteSingleBoosterSwapAsync(swap, swap.Item0, swap.Item1).Forget();
        else if (FiresWhenSwapped(swap.Item1, swap.Item0))
            CompleteSingleBoosterSwapAsync(swap, swap.Item1, swap.Item0).Forget();
        else if (swap.Matches.Count > 0)
            CompleteSwapAsync(swap, basicMatchEnabled: true).Forget();
        else
            return false;
        return true;
    }

    private bool TryStartCombo(Item item0, Item item1)
    {
        if (!System.Combo.TryGetCombo(item0, item1, out ComboBehaviour? combo))
            return false;
        GameSession session = Session;
        session.EventManager.SendEvent(new MatchComboStartedEvent(combo));
        // A listener may have ended the session during the event. The swipe still counts as a
        // success then, but the combo doesn't run.
        if (session.IsCurrent)
            combo.ExecuteComboAsync(session, item0, item1).Forget();
        return true;
    }

    /// <param name="item1">May be missing.</param>
    private void MoveItems(Item item0, int cell0, Item item1, int cell1)
    {
        BoardManager board = Session.BoardManager;
        // A cell takes no second item, so both leave first.
        board.RemoveItem(item0);
        if (item1.IsValid)
            board.RemoveItem(item1);
        board.SetItem(new ItemAddress(cell0, item0.Layer), item0);
        if (item1.IsValid)
            board.SetItem(new ItemAddress(cell1, item1.Layer), item1);
    }

    private void FindMatches(int cell, UArray<int> chains, List<MatchSolution> matches)
    {
        MatchSolver.SolveMatches(Session, cell, SwapBlockingFlags, m_shapeDb.Shapes, m_solutions, chains);
        foreach (MatchSolution solution in m_solutions)
            matches.Add(solution with { DstCell = GetMatchCell(solution, cell) });
        // Cleared without disposing: the copies in matches share the same cells and now own them.
        m_solutions.Clear();
    }

    /// <summary>Shows the swap and then starts its matches.</summary>
    /// <param name="basicMatchEnabled">Whether matches without a reward count.</param>
    private async Promise CompleteSwapAsync(MatchSwap swap, bool basicMatchEnabled)
    {
        // Kept in a local because the module may belong to another session after the wait.
        GameSession session = Session;
        BoardManager board = session.BoardManager;
        using (board.AddFlags(swap.Cell0, SwapFlags))
        using (board.AddFlags(swap.Cell1, SwapFlags))
        using (session.StabilityManager.AddInstability(this))
        {
            // Reserves the matched cells during the animation. These flags have no using scope, so
            // they are taken off by hand below, and only while the session is still current.
            foreach (MatchSolution match in swap.Matches)
                board.AddFlags(match.AllCells.AsSpan(), MatchFlags);
            if (await session.WaitAsync(System.Vfx.AnimateSwapSuccess(swap.Cell0, swap.Cell1)))
            {
                NotifyObstacleSwapped(session, swap.Item0);
                NotifyObstacleSwapped(session, swap.Item1);
            }

            if (session.IsCurrent)
            {
                foreach (MatchSolution match in swap.Matches)
                    board.RemoveFlags(match.AllCells.AsSpan(), MatchFlags);
            }
        }

        int[] originCells = [swap.Cell0, swap.Cell1];
        foreach (MatchSolution match in swap.Matches)
        {
            // Tested anew for each match, since the one before may have ended the session. With
            // basic matches disabled, only shapes that have a reward are carried out.
            if (session.IsCurrent && (basicMatchEnabled || match.Shape.Reward.IsValid))
                ExecuteMatch(match.Shape, match.AllCells, match.DstCell, autoMatch: false, originCells).Forget();
        }

        // ExecuteMatch isn't awaited, so it has to read the cells before its first wait.
        // DisposeSolutions leaves the entries in the list, hence the Clear before the list returns
        // to the pool.
        MatchSolver.DisposeSolutions(swap.Matches);
        swap.Matches.Clear();
        Pool<List<MatchSolution>>.Shared.Release(swap.Matches);
    }

    /// <summary>Shows the swap and then lets the special piece fire.</summary>
    private async Promise CompleteSingleBoosterSwapAsync(MatchSwap swap, Item booster, Item other)
    {
        GameSession session = Session;
        using DisposableInstability instability = session.StabilityManager.AddInstability(this);
        // Read before the swap, because a match may consume the other item before the booster
        // fires.
        int? otherChain = other.IsValid ? other.Chain : null;
        if (!await session.WaitAsync(CompleteSwapAsync(swap, basicMatchEnabled: !TryPreventBasicMatch(booster, other)))
            || !booster.IsValid || booster.Flags.ContainsAny(BoardFlags.DisableDefaultAction))
        {
            return;
        }

        using DisposableFlagAddition flags = session.BoardManager.AddFlags(swap.Cell0, BoardFlags.DisableLink);
        // Cell0 is where the swipe began, whichever item is the booster: Item0 has just left that
        // cell, while Item1 now stands in it. The DisableLink flag on it lasts until the broadcast
        // returns.
        InteractItemCommand command = new(booster, isInternal: false, otherChain, delayed: false, swap.Cell0, useMove: false);
        session.EventManager.SendToItemBroadcast(ref command, booster, sendToSlot: true);
    }

    /// <summary>Lets the booster have the item for itself, if it is one that wants that.</summary>
    private bool TryPreventBasicMatch(Item booster, Item item)
    {
        if (!item.IsValid || !Session.ItemManager.TryGetComponent(booster, out ComponentAccess<PreventBasicMatchData> data))
            return false;
        // The matches are already solved by now, so this flag doesn't remove them; the true result
        // does, by making the caller pass basicMatchEnabled as false.
        item.AddFlags(BoardFlags.DisableLink);
        data.Value.PreventedItem = item;
        return true;
    }

    /// <summary>
    /// SwapFlags contains the flags that CanSwap tests, so neither cell can be swiped again until
    /// the animation ends.
    /// </summary>
    private async Promise FailSwapAsync(int cell0, int cell1)
    {
        GameSession session = Session;
        using (session.BoardManager.AddFlags(cell0, SwapFlags))
        using (session.BoardManager.AddFlags(cell1, SwapFlags))
        using (session.StabilityManager.AddInstability(this))
            await System.Vfx.AnimateSwapFail(cell0, cell1);
    }
}
