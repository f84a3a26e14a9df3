/*
 * Follows a swipe from the gesture to its outcome: a match, a return to the old places, or a
 * special piece that fires. The recorded events show the order of the steps and whether a move was
 * charged, and the board text shows what is left. The later tests cover flags and components that
 * change the outcome, and a session that ends while a swap is still running.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Specials;

namespace Tallbrook.Game.Tests.Board.Match;

public sealed class SwapTests
{
    [Fact]
    public void A_swap_that_matches_clears_its_items_and_costs_a_move()
    {
        using TestBoard board = TestBoard.From("""
            bgbg
            rgry
            yryb
            """);
        board.Settle();
        board.Record<BeforeCheckMatchSwapEvent>();
        board.Record<MatchSwapSuccessEvent>(e => $"swap {e.SrcCell} {e.DstCell}");
        board.Record<MoveUsedEvent>();
        board.Record<ManualMatchCompletedEvent>(e => $"match {string.Join(' ', e.Cells.AsSpan().ToArray())} at {e.OriginCell} from {string.Join(' ', e.OriginIndices)}");
        // Recorded so that it would show up in the list: a match made by the player must not be
        // reported as automatic too.
        board.Record<AutoMatchCompletedEvent>();
        board.Record<ItemDestroyedEvent>(e => $"{e.Item.Address.Slot} gone");
        board.Swipe((1, 0), (1, 1));
        board.Settle();
        Assert.Equal("...g\nbgby\nygyb", board.ToString());
        // With 4 cells to a row, (1, 0) is slot 1 and (1, 1) is slot 5. The swap turns slots 4 to
        // 6 into r, and the move is charged before the match is reported and its items go.
        Assert.Equal(
            ["BeforeCheckMatchSwapEvent", "swap 1 5", "MoveUsedEvent", "match 4 5 6 at 5 from 1 5", "4 gone", "5 gone", "6 gone"],
            board.TakeEvents());
    }

    [Theory]
    [InlineData("gbr\nrgb", 0, 0, 0, 1, SwapResult.Fail)]
    [InlineData("gbr\nrgb", 0, 0, -1, 0, SwapResult.Blocked)]
    [InlineData("gbr\nrgb", 2, 1, 2, 2, SwapResult.Blocked)]
    [InlineData("gbr\nr#b", 0, 0, 1, 0, SwapResult.Blocked)]
    [InlineData("g.r\nrbb", 0, 1, 1, 1, SwapResult.Fail)]
    public void A_swap_without_a_match_comes_back(string rows, int x0, int y0, int x1, int y1, SwapResult result)
    {
        using TestBoard board = TestBoard.From(rows);
        board.Settle();
        // Fail means that the swap was tried and matched nothing, even into an empty cell. Blocked
        // means that it could not be tried, because the target is off the board or a '#'.
        board.Record<MatchSwapFailEvent>(e => $"{e.Result}");
        board.Record<MoveUsedEvent>();
        board.Swipe((x0, y0), (x1, y1));
        board.Settle();
        Assert.Equal(rows, board.ToString());
        // The result is the sole event, so neither kind of refusal costs a move.
        Assert.Equal([$"{result}"], board.TakeEvents());
        // The picture has to be back too; in these boards the world position of a cell equals its
        // x and y.
        Assert.InRange(Vector3.Distance(new Vector3(x0, y0, 0f), board.Session.GraphicManager.GetTransform(board[x0, y0]).Position), 0f, 0.001f);
    }

    [Theory]
    [InlineData("gbr\nr-b\nbrg", 1, 1, 1, 2, "...\nrbb\nbrg")]
    [InlineData("gbr\nr-b\nbrg", 1, 2, 1, 1, "...\nrbb\nbrg")]
    [InlineData("g.r\nb-r\nbrg", 1, 1, 1, 2, "...\nbgr\nbrg")]
    public void A_special_piece_fires_where_it_was_swapped_to(string rows, int x0, int y0, int x1, int y1, string result)
    {
        using TestBoard board = TestBoard.From(rows);
        board.Settle();
        board.Record<MoveUsedEvent>();
        board.Record<BoosterTriggeredEvent>();
        board.Swipe((x0, y0), (x1, y1));
        board.Settle();
        board.Step(30);
        // In the first two cases '-' ends up in the top row and clears that row, whichever of the
        // two items was dragged. The b it traded places with survives in the middle.
        Assert.Equal(result, board.ToString());
        // Swapping a special piece costs a move though no line was made, and it fires once.
        Assert.Equal(["MoveUsedEvent", "BoosterTriggeredEvent"], board.TakeEvents());
    }

    [Fact]
    public void A_special_piece_that_spares_obstacles_comes_back_from_them()
    {
        using TestBoard board = TestBoard.From("gbr\nr-b");
        board.Settle();
        board[2, 0].AddFlags(BoardFlags.Obstacle);
        MatchRocket rocket = board[1, 0].Template.GetComponent<MatchRocket>();
        rocket.CanSwapObstacles = false;
        board.Swipe((1, 0), (2, 0));
        // The setting lies on the template and not on the one item, so it is put back. The swipe
        // has to be refused before this point.
        rocket.CanSwapObstacles = true;
        board.Settle();
        Assert.Equal("gbr\nr-b", board.ToString());
    }

    [Fact]
    public void A_special_piece_can_keep_its_partner_from_a_small_match()
    {
        using TestBoard board = TestBoard.From("rr-\nggr");
        board.Settle();
        // The swipe lifts the r into the top row and makes "rrr". Because the '-' carries this
        // component, that line is spared, while the '-' clears the lowest row and the three r drop
        // into it.
        board.Session.ItemManager.SetComponent(board[2, 1], default(PreventBasicMatchData));
        board.Swipe((2, 1), (2, 0));
        board.Settle();
        Assert.Equal("...\nrrr", board.ToString());
        // A board at rest has no match in it otherwise.
        board.Clear('r');
    }

    [Fact]
    public void A_refused_item_without_a_picture_leaves_no_lock()
    {
        using TestBoard board = TestBoard.From("gbr\nrgb");
        board.Settle();
        board.Session.GraphicManager.ReleaseGraphic(board[0, 0]);
        board.Swipe((0, 0), (-1, 0));
        // The swipe leaves the board and would be refused anyway. The missing picture must produce
        // one error and no failure.
        Assert.Contains("does not have a graphic", Assert.Single(board.TakeErrors()));
    }

    [Theory]
    [InlineData("rgr\ngrg", 1, 0, 1, 1)]
    [InlineData("rrgr\ngbrg", 2, 0, 2, 1)]
    [InlineData("gbr\nrgb", 0, 0, 1, 0)]
    [InlineData("gbr\nrgb", 0, 0, -1, 0)]
    public void The_session_can_end_at_any_time(string rows, int x0, int y0, int x1, int y1)
    {
        // Ends the session after 1, 7, 13 and so on up to 37 frames, each time on a new board. The
        // cases cover two matches at once, a match of four, a swap that fails and one that is
        // blocked.
        for (int frames = 1; frames < 40; frames += 6)
        {
            using TestBoard board = TestBoard.From(rows);
            board.Settle();
            board.Swipe((x0, y0), (x1, y1));
            board.Step(frames);
            SessionRunner.Instance.EndSession(quit: true, appQuit: false);
            // Gives leftover work of the ended session time to run, so that anything still
            // touching it would surface here.
            board.Step(60);
        }
    }
}
