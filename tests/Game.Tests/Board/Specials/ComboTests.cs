/*
 * Checks what two neighbouring special pieces do when they are swapped: what they clear, which
 * pair ranks first, and that nothing of them reaches into a session started meanwhile. The tests
 * of the cleared cells freeze the board with CreateStillBoard, find the pair by its letters, swipe
 * it and compare the board's text. The session tests use a normal board, start the level again in
 * the middle of the effect and expect the opening position.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;

namespace Tallbrook.Game.Tests.Board.Specials;

/// <summary>The goal of test boards is red.</summary>
public sealed class ComboTests
{
    private const string Pieces = "-|*+o";

    /// <summary>
    /// The effect is centred on the cell the swipe ends in. In "**gybygyb" that is x = 1, so a
    /// reach of four clears up to x = 5 and leaves gyb. In "*+gybygbrgygr" the carried bomb clears
    /// x = 8 to 12, which takes in both reds.
    /// </summary>
    [Theory]
    // Two rockets clear a row and a column, whatever they were
    [InlineData("""
        gybyg
        bg-|b
        gybyg
        """, """
        gyb.g
        .....
        gyb.g
        """)]
    // A bomb and a rocket clear three of each, as far as the board reaches
    [InlineData("""
        gybyb
        bgygy
        gybyb
        |*gyb
        """, """
        ...yb
        ...gy
        .....
        .....
        """)]
    // Two bombs reach four cells to each side
    [InlineData("**gybygyb", "......gyb")]
    // Three propellers hit three times
    [InlineData("""
        rbygybr
        gy++ygy
        bgybgyr
        """, """
        .by.yb.
        gy...gy
        bgy.gy.
        """)]
    // A propeller carries a rocket to where that hits most
    [InlineData("""
        grbybyr
        bygybgy
        +-bgygb
        gybybyg
        """, """
        .......
        b.gybgy
        ...gygb
        g.bybyg
        """)]
    [InlineData("*+gybygbrgygr", "...ybygb.....")]
    // Everything green becomes a bomb
    [InlineData("""
        gypgb
        o*gyp
        bgbyg
        """, """
        .....
        .....
        .....
        """)]
    [InlineData("oogybygyb", ".........")]
    public void Pairs_act_where_the_second_piece_stood(string rows, string expected)
    {
        using TestBoard board = CreateStillBoard(rows);
        // Slots count from the bottom left, so this finds the left piece of the pair, and the
        // swipe goes to its right neighbour. The first board has width 5 and the piece in slot 7,
        // which is cell (2, 1).
        int left = Enumerable.Range(0, board.Session.Level.SlotCount).First(slot => Pieces.Contains(LetterAt(board, slot), StringComparison.Ordinal));
        (int X, int Y) cell = (left % board.Session.Level.Width, left / board.Session.Level.Width);
        board.Record<MatchComboStartedEvent>();
        board.Swipe(cell, (cell.X + 1, cell.Y));
        board.Settle();
        Assert.Equal(expected, board.ToString());
        Assert.Single(board.TakeEvents());
        Assert.Equal(98, board.Session.MoveCounter.MovesLeft);
    }

    /// <summary>
    /// The frame counts break off each pair in the middle of its course. The 300 steps after the
    /// new start give anything left over time to show itself on the board.
    /// </summary>
    [Theory]
    [InlineData("*+gyr", 40)]
    [InlineData("*+gyr", 70)]
    [InlineData("o*gyr", 60)]
    [InlineData("oogyr", 50)]
    [InlineData("**gyr", 30)]
    public void Pairs_stay_out_of_the_next_session(string row, int frames)
    {
        using TestBoard board = TestBoard.From(row);
        board.Settle();
        board.Swipe((0, 0), (1, 0));
        board.Step(frames);
        board.Runner.StartLevel(board.Session.Level, GameSessionTriggerType.PlayTest);
        board.Step(300);
        Assert.Equal(row, board.ToString());
    }

    [Fact]
    public void A_blast_that_the_end_of_the_session_cuts_short_leaves_the_next_bombs_alone()
    {
        using TestBoard board = TestBoard.From("**gyr");
        board.Settle();
        board.Swipe((0, 0), (1, 0));
        board.Step(20);
        board.Runner.StartLevel(board.Session.Level, GameSessionTriggerType.PlayTest);
        board.Step(10);
        Assert.All([0, 1], x => Assert.True(
            board.Session.GraphicManager.GetTransform(board.Session.GraphicManager.GetOwnedHandle(board[x, 0])).Find("body")!.SceneObject.ActiveSelf));
    }

    [Fact]
    public void Every_two_pieces_do_something_together_and_the_best_pair_is_shown_first()
    {
        using TestBoard board = TestBoard.From("""
            --gyb
            gybgy
            **yoo
            """);
        MatchComboModule combos = board.Session.GetSystem<MatchManager>()!.Combo;
        // One bomb, one ball and one rocket. Their nine ordered pairs include each piece with
        // itself.
        int[] slots = [0, 3, 10];
        Assert.All(slots.SelectMany(a => slots.Select(b => (a, b))), pair => Assert.True(combos.TryGetCombo(At(pair.a), At(pair.b), out _)));

        Assert.Equal([3, 0, 10], combos.GetAllCombos().Select(static combo => combo.First));
        // The two balls rank first until one of them is covered. The best pair left is then the
        // two bombs in slots 0 and 1.
        board.Cover((4, 0), BoardFlags.None, layer: Layer.Foreground);
        Assert.True(combos.TryGetBestCombo(out MatchBoosterCombo best, removeAfterFetch: true));
        Assert.Equal((0, 1), (best.First, best.Second));

        Item At(int slot) => board.Session.BoardManager.GetItem(slot, Layer.Default);
    }

    /// <summary>
    /// The text has the top row first while slots start at the bottom, so rows are taken from the
    /// end. With width 5, slot 7 is the third letter of the second row from below.
    /// </summary>
    private static char LetterAt(TestBoard board, int slot)
    {
        string[] rows = board.ToString().Split('\n');
        return rows[^(1 + (slot / rows[0].Length))][slot % rows[0].Length];
    }

    /// <summary>Nothing falls, so that one sees what was hit.</summary>
    private static TestBoard CreateStillBoard(string rows)
    {
        TestBoard board = TestBoard.From(rows);
        board.Settle();
        // The flag goes on the items themselves, so it has to wait until the board has settled
        // with its pieces in place.
        for (int slot = 0; slot < board.Session.Level.SlotCount; slot++)
            board.Session.BoardManager.GetItem(slot, Layer.Default).AddFlags(BoardFlags.DisableSelfFall);
        return board;
    }
}
