/*
 * Checks rockets, bombs and propellers one at a time and in chains: what they clear when tapped or
 * swapped, what they shield, and how they behave when they wait or when the session ends. The
 * tests of cleared cells use CreateStillBoard, so that gaps stay visible, and compare the text of
 * the board after Settle. Others count damage events or start the level again while pieces are
 * still going off.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;

namespace Tallbrook.Game.Tests.Board.Specials;

public sealed class SpecialPiecesTests
{
    [Fact]
    public void A_tap_that_came_too_early_for_a_falling_piece_does_not_spoil_the_next()
    {
        using TestBoard board = TestBoard.From("-g\n.b\n.g\n.b");
        // The rocket starts at the top of the left column, so this tap comes before it has reached
        // the bottom. Only the second tap may count as a move.
        board.Tap((0, 0));
        board.Step(20);
        board.Tap((0, 0));
        board.Settle();
        Assert.Equal(1, board.Session.MoveCounter.MovesUsed);
    }

    /// <summary>
    /// The piece in the middle of the board is tapped, which in a board of 5 by 3 is cell (2, 1).
    /// An obstacle written as a digit loses one level per hit, so 3 becomes 2. The triggers show
    /// the order: the tapped piece by input, those it reaches by damage.
    /// </summary>
    [Theory]
    [InlineData("""
        gybyg
        3g-gb
        gybyg
        """, """
        gybyg
        2....
        gybyg
        """, "Input")]
    [InlineData("""
        gybygby
        ygybbgb
        g3b*gby
        ygybbgb
        gybygby
        """, """
        g.....y
        y.....b
        g2....y
        y.....b
        g.....y
        """, "Input")]
    // A propeller flies to the goal of the level
    [InlineData("""
        gybygyb
        ygybbgr
        gyb+gyb
        ygybbgg
        gybygyb
        """, """
        gybygyb
        ygy.bg.
        gy...yb
        ygy.bgg
        gybygyb
        """, "Input")]
    // A rocket sets off another one, which sets off a bomb
    [InlineData("""
        gybygbyg
        ygybbgby
        gybygbyg
        y|yb-gby
        gybygbyg
        ygybbgby
        g*bygbyg
        """, """
        g.bygbyg
        y.ybbgby
        g.bygbyg
        ........
        ....gbyg
        ....bgby
        ....gbyg
        """, "Input Damage Damage")]
    public void Tapped_pieces_fire_and_set_each_other_off(string rows, string expected, string triggers)
    {
        using TestBoard board = CreateStillBoard(rows);
        board.Record<BoosterTriggeredEvent>(static evt => $"{evt.TriggerType}");
        board.Tap((board.Session.Level.Width / 2, board.Session.Level.Height / 2));
        board.Settle();
        Assert.Equal(expected, board.ToString());
        Assert.Equal(triggers, string.Join(' ', board.TakeEvents()));
    }

    /// <summary>
    /// The swap moves the piece one cell to the right before it fires. A bomb going from x = 0 to x
    /// = 1 clears x = 0 to 3; from its old cell it would stop at x = 2.
    /// </summary>
    [Theory]
    [InlineData("gyb\n|bg\ngyb", "g.b\nb.g\ng.b")]
    [InlineData("gybyb\ngbgbg\n*bybg", "....b\n....g\n....g")]
    [InlineData("gybgr\n+byyb", "g.bg.\n...yb")]
    public void Swapped_pieces_fire_where_they_arrive(string rows, string expected)
    {
        using TestBoard board = CreateStillBoard(rows);
        int row = rows.Contains('|', StringComparison.Ordinal) ? 1 : 0;
        board.Swipe((0, row), (1, row));
        board.Settle();
        Assert.Equal(expected, board.ToString());
    }

    [Theory]
    [InlineData('|', 2)]
    [InlineData('*', 1)]
    public void Only_bombs_shield_what_lies_below_them_until_they_go_off(char piece, int expected)
    {
        using TestBoard board = TestBoard.From($"-{piece}");
        int hitCount = 0;
        // The cover below the piece cannot be destroyed by bomb damage, so it lives to count each
        // hit. Under the rocket it feels the first rocket and the second one's own start; under
        // the bomb only the bomb's own blast gets through.
        board.On(board.Cover((1, 0), BoardFlags.DisableBombDamageDestroy, layer: Layer.Background), (ref BombDamageEvent _) => hitCount++);
        board.Tap((0, 0));
        board.Settle();
        Assert.Equal(expected, hitCount);
    }

    [Fact]
    public void Bombs_that_wait_for_a_light_ball_go_off_together()
    {
        using TestBoard board = CreateStillBoard("""
            gybygby
            yg*g*gb
            gybygby
            """);
        board.Record<BeforeBombDamageEvent>(evt => $"{evt.TargetCell}");
        foreach (int x in new[] { 2, 4 })
        {
            // The delayed command makes a bomb wait for the end of a light ball's conversion. No
            // ball is on the board, so the test sends that event itself.
            InteractItemCommand command = new(board[x, 1], isInternal: true, intValue: null, delayed: true, fromIndex: -1, useMove: false);
            board.Session.EventManager.SendToItem(ref command, board[x, 1], sendToSlot: false);
        }

        board.Step(30);
        Assert.Empty(board.TakeEvents());
        board.Session.EventManager.SendEvent(default(LightBallConversionCompletedEvent));
        board.Settle();
        Assert.Equal(".......\n.......\n.......", board.ToString());
        string[] cells = board.TakeEvents();
        // The two blasts overlap in x = 2 to 4, and a cell listed twice would have been damaged by
        // both bombs.
        Assert.Equal(cells.Distinct(), cells);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(16)]
    [InlineData(30)]
    [InlineData(100)]
    public void Pieces_that_go_off_stay_out_of_the_next_session(int frames)
    {
        using TestBoard board = TestBoard.From("gy-bgyo*g+r");
        board.Settle();
        board.Tap((2, 0));
        // The frame counts catch the chain of rocket, ball, bomb and propeller at different
        // stages. The 200 steps that follow leave time for a late effect to damage the new board.
        board.Step(frames);
        board.Runner.StartLevel(board.Session.Level, GameSessionTriggerType.PlayTest);
        board.Step(200);
        Assert.Equal("gy-bgyo*g+r", board.ToString());
    }

    /// <summary>Nothing falls, so that one sees what was hit.</summary>
    private static TestBoard CreateStillBoard(string rows)
    {
        TestBoard board = TestBoard.From(rows);
        board.Settle();
        // Set after settling, since the flag belongs to the items and not to the cells.
        for (int slot = 0; slot < board.Session.Level.SlotCount; slot++)
            board.Session.BoardManager.GetItem(slot, Layer.Default).AddFlags(BoardFlags.DisableSelfFall);
        return board;
    }
}
