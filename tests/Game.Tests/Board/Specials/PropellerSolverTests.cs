/*
 * Checks the scores by which propellers choose where to fly, without letting one fly. The tests
 * build a PropellerState from a small board and put it to the solver, or ask the rocket and bomb
 * managers for the score of single pieces. Rate and Solve wrap the solver calls with the sizes of
 * the boards they belong to, 3 by 1 and 4 by 3.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Specials;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Specials;

/// <summary>The goal of test boards is red.</summary>
public sealed class PropellerSolverTests
{
    /// <summary>
    /// Each red in reach adds 1 and each special piece, the rated one included, takes off 0.01. The
    /// level rocket has three reds in its row, giving 2.99; the upright one has no red but two
    /// rockets in its column, giving -0.02.
    /// </summary>
    [Fact]
    public void Special_pieces_are_rated_by_the_goal_items_that_they_would_hit()
    {
        using TestBoard board = TestBoard.From("""
            rgyrgy
            rg-rbr
            gy|gyr
            rbygb*
            """);
        board.Session.BoardManager.UpdateCachedPropellerState();
        MatchRocketComponentManager rockets = board.Session.GetSystem<MatchRocketComponentManager>()!;
        MatchTntComponentManager bombs = board.Session.GetSystem<MatchTntComponentManager>()!;
        // Special pieces themselves are spared.
        Assert.Equal(
            (2.99f, -0.02f, 2.99f),
            (MathF.Round(rockets.GetPotentialHitScore(board[2, 2]), 3), MathF.Round(rockets.GetPotentialHitScore(board[2, 1]), 3),
                MathF.Round(bombs.GetPotentialHitScore(board[5, 0]), 3)));

        // A piece of the wrong kind and a destroyed one both score 0, and each leaves its own
        // error, in this order.
        Assert.Equal(0f, rockets.GetPotentialHitScore(board[5, 0]));
        Item gone = board[2, 1];
        board.Session.ItemManager.DestroyItem(gone);
        Assert.Equal(0f, rockets.GetPotentialHitScore(gone));
        Assert.Collection(
            board.TakeErrors(),
            error => Assert.Contains("Item does not have a MatchRocketData component", error, StringComparison.Ordinal),
            error => Assert.Contains("Cannot get hit count of an invalid item", error, StringComparison.Ordinal));
    }

    [Fact]
    public void Targets_are_chosen_where_a_hit_is_worth_most_and_never_twice()
    {
        using TestBoard board = TestBoard.From("""
            rgy#
            rgrb
            gybr
            """);
        // Exactly five cells have two reds in themselves and their direct neighbours. The same
        // state goes into all six calls and carries the targets already taken, so the sixth call
        // must settle for another cell.
        PropellerState state = PropellerSolver.GetState(board.Session, Allocator.Temp, RangeParameters.Manhattan_0_1);
        int[] targets = [.. Enumerable.Range(0, 6).Select(_ => Solve(state).State.HitIndices[0])];
        Assert.Equal([2, 4, 5, 7, 8], targets[..5].Order());
        Assert.DoesNotContain(targets[5], targets[..5]);
    }

    /// <summary>
    /// The range around slot 1 spans the whole row. The red cover counts once for its two cells;
    /// after one pending hit the two reds below it count, and after two only the left one. A
    /// negative count is treated like none.
    /// </summary>
    [Fact]
    public void Large_items_count_once_and_later_hits_find_what_lies_below()
    {
        using TestBoard board = TestBoard.From("rry");
        Item cover = board.Cover((0, 0), BoardFlags.DisableMultipleBombDamage, width: 2);
        cover.Data.Chain = board[0, 0].Chain;
        Assert.Equal((1f, 1f), Rate(board, pendingHits: 0));
        Assert.Equal((2f, 2f), Rate(board, pendingHits: 1));
        Assert.Equal((1f, 1f), Rate(board, pendingHits: 2));
        // One that was given up twice
        Assert.Equal((1f, 1f), Rate(board, pendingHits: -1));
    }

    private static (float Score, float KernelScore) Rate(TestBoard board, int pendingHits)
    {
        // Pending hits are held outside the state, so they are added before it is built and taken
        // back afterwards; otherwise they would leak into the next rating.
        PropellerSolver.AddPendingHitCount(1, pendingHits);
        PropellerState state = PropellerSolver.GetState(board.Session, Allocator.Temp, RangeParameters.Square_0_1);
        PropellerSolver.AddPendingHitCount(1, -pendingHits);
        return (PropellerSolver.GetScore(state, 1, RangeParameters.Square_0_1, 3, 1), state.KernelScores[1]);
    }

    private static PropellerSolution Solve(PropellerState state) => PropellerSolver.Solve(state, 4, 3, numPropellers: 1, RangeParameters.Manhattan_0_1, propellerIndex: 1);
}
