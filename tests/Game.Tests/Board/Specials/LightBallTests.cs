/*
 * Checks how a light ball picks its colour and its targets, and how it copes when targets vanish,
 * appear or could move away while it is firing. Most tests freeze the pieces with
 * CreateStillBoard, set off the ball by a tap or swipe, step into the effect to disturb it, and
 * let it finish with Settle. The remaining cells then show what was hit.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;

namespace Tallbrook.Game.Tests.Board.Specials;

public sealed class LightBallTests
{
    [Theory]
    // Blue is more common, but the ball was swapped with green
    [InlineData("""
        gybyb
        bogbp
        gybyb
        """, true, """
        .ybyb
        b..bp
        .ybyb
        """)]
    [InlineData("""
        gybyb
        bogbp
        gybyb
        """, false, """
        gy.y.
        ..g.p
        gy.y.
        """)]
    public void A_ball_clears_the_colour_it_was_swapped_with_or_the_most_common_one(string rows, bool isSwapped, string expected)
    {
        using TestBoard board = CreateStillBoard(rows);
        // One trigger by input is expected either way. The board holds six blues and three greens,
        // so a tap takes blue while the swap with the green neighbour takes green.
        board.Record<BoosterTriggeredEvent>(static evt => $"{evt.TriggerType}");
        if (isSwapped)
            board.Swipe((1, 1), (2, 1));
        else
            board.Tap((1, 1));
        board.Settle();
        Assert.Equal(expected, board.ToString());
        Assert.Equal(["Input"], board.TakeEvents());
    }

    [Fact]
    public void A_ball_goes_on_past_many_targets_that_something_else_has_taken()
    {
        using TestBoard board = CreateStillBoard("""
            ogbgbgbgb
            gygygygyg
            bgbgbgbgb
            gygygygyg
            bgbgbgbgb
            gygygygyg
            bgbgbgbgb
            gygygygyg
            """);
        board.FrameSeconds = 1 / 15.0;
        BoardManager cells = board.Session.BoardManager;
        // The items are collected before the tap, because their cells no longer lead to them once
        // they are hit. Those already gone by the ninth step are left out below through IsValid.
        Item[] greens = [.. Enumerable.Range(0, cells.SlotCount).Select(slot => cells.GetItem(slot, Layer.Default)).Where(item => item.Chain == TestBoard.TemplateOf('g').ChainId)];
        // The ball sits in the top left corner, and slot 8 is the bottom right one. With the
        // greens between them destroyed, the ball has to pass over a long run of dead targets and
        // still reach that last one.
        board.Tap((0, 7));
        board.Step(9);
        // All but the farthest.
        foreach (Item green in greens.Where(green => green.IsValid && green.Address.Slot != 8))
            board.Session.ItemManager.DestroyItem(green);
        board.Settle();
        Assert.DoesNotContain('g', board.ToString());
    }

    [Fact]
    public void Balls_that_are_hit_fire_as_well_each_at_a_colour_of_its_own()
    {
        using TestBoard board = CreateStillBoard("""
            gybyg
            -oybo
            gybyg
            """);
        // The rocket is the piece set off by input. It hits both balls in its row, and since green
        // and yellow both vanish, the two must have chosen different colours.
        board.Record<BoosterTriggeredEvent>(static evt => $"{evt.TriggerType}");
        board.Tap((0, 1));
        board.Settle();
        Assert.Equal("""
            ..b..
            .....
            ..b..
            """, board.ToString());
        Assert.Equal(["Input", "Damage", "Damage"], board.TakeEvents());
    }

    [Fact]
    public void A_ball_waits_for_its_last_target_and_takes_those_that_have_come_since()
    {
        using TestBoard board = CreateStillBoard("""
            rgb.
            orbr
            """);
        board.Tap((0, 0));
        board.Step(20);
        // Slot 7 is the empty cell at the top right. This red did not exist when the ball was
        // tapped, and nothing has been cleared yet, but it must go with the others.
        board.Session.ItemManager.CreateItem(TestBoard.TemplateOf('r'), new ItemAddress(7, Layer.Default));
        Assert.False(board.Session.InputManager.InputEnabled);
        Assert.Equal("rgbr\norbr", board.ToString());
        board.Settle();
        Assert.Equal(".gb.\n..b.", board.ToString());
    }

    [Fact]
    public void Targets_stay_out_of_pipes_where_they_could_not_be_hit()
    {
        using TestBoard board = TestBoard.From("""
            rg
            ~~
            **
            or
            """);
        board.Swipe((0, 0), (1, 0));
        // The flag shows that the ball has chosen the upper red. Only then are the bombs below the
        // pipe removed, so that g falls through at once while r has to stay where it can be hit.
        while (!board[0, 3].Flags.ContainsAny(BoardFlags.DisableLink))
            board.Step();
        board.Clear('*');
        board.Step(5);
        Assert.Equal("r.\n~~", board.ToString()[..5]);
        board.Settle();
        Assert.Equal("..\n~~\n..\n.g", board.ToString());
    }

    /// <summary>Nothing falls, so that one sees what was hit.</summary>
    private static TestBoard CreateStillBoard(string rows)
    {
        TestBoard board = TestBoard.From(rows);
        board.Settle();
        for (int slot = 0; slot < board.Session.Level.SlotCount; slot++)
        {
            // Some boards here have empty cells, which are skipped.
            if (board.Session.BoardManager.TryGetItem(slot, Layer.Default, out Item item))
                item.AddFlags(BoardFlags.DisableSelfFall);
        }

        return board;
    }
}
