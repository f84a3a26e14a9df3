/*
 * Checks the celebration in which the moves left after a win go off on the board as special pieces
 * and earn a reward. Win builds the board, records the skip and the final success as short texts,
 * and then sends the event that starts it all. From there the tests step on until the reward is
 * paid, or cut it short with a tap. One test plays the end of a celebration by hand to see that it
 * finishes.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;

namespace Tallbrook.Game.Tests.Board.Flow;

public sealed class RemainingMoveRewardTests
{
    private const string Board = """
        rgbr
        gb-g
        brgb
        """;

    /// <summary>Each move that finds a slot becomes a special piece, and each of those earns a ticket. So do moves without a slot.</summary>
    [Theory]
    [InlineData(Board, 3, 0, "won, 104 tickets")]
    [InlineData("rg\ngb", 7, 3, "won, 107 tickets")]
    [InlineData("-#", 2, 2, "won, 102 tickets")]
    public void Moves_that_are_left_go_off_on_the_board(string rows, int moves, int movesWithoutSlot, string end)
    {
        using TestBoard board = Win(rows, moves);

        board.Step(15 * 60);

        Assert.Equal([end], board.TakeEvents());
        Assert.Equal(movesWithoutSlot, board.Session.MoveCounter.MovesLeft);
    }

    [Fact]
    public void A_tap_skips_the_rest_and_costs_nothing()
    {
        using TestBoard board = Win(Board, moves: 6);
        board.Step(40);
        int movesLeft = board.Session.MoveCounter.MovesLeft;
        // After 40 frames some moves have gone and some have not, so there is something left to
        // skip.
        Assert.InRange(movesLeft, 1, 5);

        board.Tap((0, 0));
        // The tap pays at once, without another frame, and reports the 6 moves of the start rather
        // than those still waiting.
        Assert.Equal(["skipped 6", "won, 107 tickets"], board.TakeEvents());

        board.Tap((0, 0));
        board.Step(5 * 60);
        Assert.Empty(board.TakeEvents());
        // Neither tap takes a move, and the moves that were skipped stay on the counter.
        Assert.Equal(movesLeft, board.Session.MoveCounter.MovesLeft);
    }

    [Fact]
    public void In_the_league_a_level_earns_gold()
    {
        using TestBoard board = Win("-#", moves: 0);
        CaptainsLeagueUtility.IsActive = true;
        RemainingMovesRewardGoldCounter counter = board.Session.GetSystem<RemainingMoveReward>()!.GoldCounter;
        // The counter is called directly, so the gold comes from these 2 moves and not from the 0
        // the level was won with.
        counter.OnLevelSuccess(remaining: 2);
        Assert.Equal((32, "ui/coin"), (counter.CounterValue, counter.IconImage.Sprite!.Name));
    }

    [Fact]
    public void Slow_frames_do_not_spread_the_departures_out()
    {
        using TestBoard board = Win(Board, moves: 10);
        board.FrameSeconds = 1 / 20.0;
        // 31 frames of a twentieth of a second are 1.55 seconds, in which all 10 moves have to be
        // gone.
        board.Step(31);
        Assert.Equal(0, board.Session.MoveCounter.MovesLeft);
        board.Step(15 * 20);
    }

    [Fact]
    public void The_celebration_ends_when_all_new_pieces_are_gone_before_the_board_rests()
    {
        using TestBoard board = TestBoard.From("rrgr\nybry");
        // Both events put the session into its celebration before the swipe, with no moves of its
        // own to spend.
        board.Session.EventManager.SendEvent(new LevelSuccessWithMovesLeftEvent(0));
        board.Session.EventManager.SendEvent(default(LevelEndRewardsTriggered));
        board.Record<RemainingMovesCascadeEnded>();

        board.Swipe((2, 0), (2, 1));
        // The swipe makes four red ones in the upper row and so a new special piece. It has to be
        // there, and the board at rest, before it can be cleared away.
        while (!board.ToString().Contains('|', StringComparison.Ordinal) || board.Session.StabilityManager.HasInstability)
            board.Step();
        board.Clear('|');
        board.Settle();
        board.Step(60);

        Assert.Equal("....\nybgy", board.ToString());
        Assert.NotEmpty(board.TakeEvents());
    }

    private static TestBoard Win(string rows, int moves)
    {
        TestBoard board = TestBoard.From(rows, refill: "yprgb", setUp: level => level.Moves = moves);
        RemainingMoveReward reward = board.Session.GetSystem<RemainingMoveReward>()!;
        board.Record<MoveLeftAnimationCancelledEvent>(e => $"skipped {e.ScoreMultiplier}");
        // The reward is read when the success arrives, so the text holds the sum of that moment.
        // Recording starts before the event below is sent, and the caller disposes the board.
        board.Record<LevelSuccessEvent>(_ => $"won, {reward.LastGoldReward} tickets");
        board.Session.EventManager.SendEvent(new LevelSuccessWithMovesLeftEvent(moves));
        return board;
    }
}
