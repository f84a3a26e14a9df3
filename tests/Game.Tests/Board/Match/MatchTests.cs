/*
 * Plays swipes on text boards and checks what matches leave behind: special pieces, items that
 * fall and match again, survivors, and matches that must wait. A test usually settles the board
 * first, records the events it cares about, swipes, settles again and compares the board text or
 * the events. Coordinates are x and y with y = 0 in the lowest row, while the text starts with the
 * top row. Slots count from the lower left, row by row.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Game.Tests.Board.Obstacles;

namespace Tallbrook.Game.Tests.Board.Match;

public sealed class MatchTests
{
    [Theory]
    [InlineData("bgbg\nrgrr\nyryb", 1, 0, 1, 1, ".g..\nb|bg\nygyb")]
    [InlineData("rg\ngr\nrb\nry", 1, 2, 0, 2, "..\n.g\ngb\n-y")]
    [InlineData("rbgb\nrgbg\nbrrg\nrgby", 0, 0, 0, 1, "...b\n.bgg\n*gbg\nbgby")]
    [InlineData("gryb\nrgrb\ngrby\nyryb", 1, 3, 1, 2, "...b\ng.yb\nggby\ny*yb")]
    [InlineData("bbrgb\nrrgrr", 2, 1, 2, 0, "..g..\nbbogb")]
    [InlineData("bgrgb\nrrgrr", 2, 1, 2, 0, ".....\nb.o.b")]
    [InlineData("rrb\nrgr", 2, 0, 1, 0, "..b\n.+g")]
    public void Large_matches_make_special_pieces(string rows, int x0, int y0, int x1, int y1, string result)
    {
        using TestBoard board = TestBoard.From(rows);
        board.Settle();
        board.Swipe((x0, y0), (x1, y1));
        board.Settle();
        // In the first case the swipe makes the middle row "rrrr". The '|' appears at (1, 1),
        // where the player's r arrived, and holds up the g above it while the other three columns
        // drop by one. A vertical four leaves '-' instead, and in the sixth case the g that was
        // swapped away completes a line of its own.
        Assert.Equal(result, board.ToString());
    }

    [Fact]
    public void What_lands_in_a_large_match_costs_no_special_piece()
    {
        using TestBoard board = TestBoard.From("rrbr\ngyry");
        board.Settle();
        board.Record<ManualMatchCompletedEvent>();
        board.Swipe((2, 1), (2, 0));
        // Stops in the first frame in which the match is reported, before the board has settled,
        // so that an item can still be put into one of its cells.
        while (board.TakeEvents() is [])
            board.Step();
        board.Session.ItemManager.DestroyItem(board[2, 1]);
        // The y takes (2, 1), the cell to which the r was swiped. The '|' must then appear in
        // another cell of the match, here (1, 1), and must not replace the y.
        board.Session.ItemManager.CreateItem(TestBoard.TemplateOf('y'), new ItemAddress(board.SlotOf((2, 1)), Layer.Default));
        board.Settle();
        Assert.Equal(".|y.\ngyby", board.ToString());
    }

    [Fact]
    public void No_bird_lands_on_the_special_piece_of_a_match_to_which_it_was_flying()
    {
        using TestBoard board = TestBoard.From("##g###\nggbgg.", setUp: static level => level.AddObstacle("bird_house", 5));
        board.Settle();
        // Without the b, the g above drops into slot 2 and completes five g in the lowest row,
        // which become the 'o'.
        board.Clear('b');
        board.Step(2);
        // The flags are held for the blast and five more frames, then come off as the block ends,
        // so the board settles without them.
        using (board.Session.BoardManager.AddFlags(2, BoardFlags.DisableDefaultAction))
        using (board.Session.BoardManager.AddFlags(3, BoardFlags.DisableDefaultAction))
        using (board.Session.BoardManager.AddFlags(4, BoardFlags.DisableDefaultAction))
        {
            board.Blast(5, damage: 3);
            board.Step(5);
        }

        board.Settle();
        Assert.Equal("##.###\n..o...", board.ToString());
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(120)]
    public void What_falls_matches_again(int framesPerSecond)
    {
        using TestBoard board = TestBoard.From("""
            yby
            bgb
            yyr
            bry
            grg
            """, refill: "bpry");
        // The same swipe must give the same board and events at each frame rate, so nothing may
        // hinge on how many frames a fall takes.
        board.FrameSeconds = 1.0 / framesPerSecond;
        board.Settle();
        board.Record<ManualMatchCompletedEvent>(e => $"swap {string.Join(' ', e.Cells.AsSpan().ToArray())}");
        board.Record<AutoMatchCompletedEvent>(e => $"fall {string.Join(' ', e.Cells.AsSpan().ToArray())}");
        board.Swipe((2, 2), (1, 2));
        board.Settle();
        Assert.Equal("byb\nyry\nbpb\nyby\nbby", board.ToString());
        // The r swiped to slot 7 stands on those in 1 and 4. Once they are gone, the g of the
        // middle column drops to slot 1 between two others, which makes the second match.
        Assert.Equal(["swap 1 4 7", "fall 0 1 2"], board.TakeEvents());
    }

    [Fact]
    public void An_item_that_survives_its_match_can_be_matched_again()
    {
        using TestBoard board = TestBoard.From("""
            grb
            rgr
            """);
        board.Settle();
        Item survivor = board[2, 0];
        // Consuming the damage event keeps this r alive although it belongs to the matched line.
        board.On(survivor, (ref BombDamageEvent evt) => evt.IsConsumed = true);
        board.Swipe((1, 1), (1, 0));
        board.Settle();
        Assert.Equal("..b\nggr", board.ToString());
        // The flags are compared as a whole: anything left over from the match would differ from
        // LinkItem alone and could bar the item from later matches.
        Assert.Equal(BoardFlags.LinkItem, survivor.Flags);
    }

    [Fact]
    public void What_falls_waits_while_many_power_ups_are_at_work()
    {
        using TestBoard board = TestBoard.From("""
            bgb
            yyr
            bry
            grg
            """, refill: "bpry");
        board.Settle();
        board.Record<ManualMatchCompletedEvent>(_ => "swap");
        board.Record<AutoMatchCompletedEvent>(_ => "fall");
        // Three running actions are enough to hold back matches of fallen items, while a swipe
        // still matches. A single finished event leaves two running, and the waiting match goes
        // ahead.
        for (int i = 0; i < 3; i++)
            board.Session.EventManager.SendEvent(new PowerUpBoardActionStartedEvent());
        board.Swipe((2, 2), (1, 2));
        board.Settle();
        Assert.Equal(["swap"], board.TakeEvents());
        board.Session.EventManager.SendEvent(new PowerUpBoardActionFinishedEvent());
        board.Settle();
        Assert.Equal(["fall"], board.TakeEvents());
    }

    [Fact]
    public void Two_items_of_one_chain_make_one_match()
    {
        using TestBoard board = TestBoard.From("""
            bgb
            yyr
            bry
            grg
            """, refill: "bpry");
        board.Settle();
        // Keeps the fallen g in slots 0 to 2 from matching by themselves, so that a complete line
        // is still there for the next swipe.
        for (int i = 0; i < 3; i++)
            board.Session.EventManager.SendEvent(new PowerUpBoardActionStartedEvent());
        board.Swipe((2, 2), (1, 2));
        board.Settle();
        board.Record<ManualMatchCompletedEvent>(e => $"swap {string.Join(' ', e.Cells.AsSpan().ToArray())}");
        // Both swapped items are g of the same line. Looked at separately they would report it
        // twice, but one event is expected.
        board.Swipe((0, 0), (1, 0));
        board.Settle();
        Assert.Equal(["swap 0 1 2"], board.TakeEvents());
    }

    [Fact]
    public void After_the_win_new_special_pieces_fire_when_the_board_rests()
    {
        using TestBoard board = TestBoard.From("""
            bgb
            yrg
            byr
            brg
            grb
            """);
        board.Settle();
        board.Record<RemainingMovesCascadeEnded>();
        board.Record<BoosterTriggeredEvent>();
        // Four r in the middle column, slots 1, 4, 7 and 10, make a special piece just as the
        // level is won.
        board.Swipe((2, 2), (1, 2));
        board.Session.EventManager.SendEvent(new LevelSuccessWithMovesLeftEvent(movesLeft: 0));
        board.Settle();
        board.Step(10);
        // The order matters: the new piece has to fire before the cascade is declared over, even
        // with no moves left.
        Assert.Equal(["BoosterTriggeredEvent", "RemainingMovesCascadeEnded"], board.TakeEvents());
    }
}
