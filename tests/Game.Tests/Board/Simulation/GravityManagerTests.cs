/*
 * Checks where items fall, how they move on the way and what can hold them up. A test draws a
 * board as text with the top row first, empties the * cells with board.Clear, and steps or settles
 * until the items rest. It then compares the new text, in which a dot is an empty cell. Cells are
 * addressed by column and row, with row 0 at the bottom. CheckMotion adds a check of the picture
 * positions after each frame.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Game.Tests.Board.Simulation;

public sealed class GravityManagerTests
{
    /// <summary>
    /// Upper limit for the way an item may go in one frame; CheckMotion turns it into a distance.
    /// </summary>
    private const float FastestCellsPerSecond = 19f;

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(120)]
    public void Items_fall_alike_at_all_frame_rates_and_never_jump_or_meet(int framesPerSecond)
    {
        using TestBoard board = TestBoard.From("""
            rgbyp
            gbypr
            br#rg
            #***#
            *****
            *****
            """, refill: "gr");
        board.FrameSeconds = 1.0 / framesPerSecond;
        board.Clear('*');
        double start = board.Host.Clock.Time;
        Dictionary<Item, Vector3> places = [];
        // The step comes before the condition because the fall only gets going once a frame has
        // run.
        do
        {
            board.Step();
            CheckMotion(board, places);
        }
        while (board.Session.GravityManager.IsGravityActive);

        // The same narrow range and the same final board hold for 30, 60 and 120 frames a second,
        // so neither speed nor order may depend on the frame length.
        Assert.InRange(board.Host.Clock.Time - start, 0.68, 0.76);
        Assert.Equal("""
            rgbgp
            gryrr
            bg#gg
            #ggy#
            rbrpr
            grgrg
            """, board.ToString());
        // places holds the last seen position of each item, which must now be that of its cell.
        Assert.All(places, place => Assert.Equal(board.Session.BoardViewManager.GetItemWorldPosition(place.Key), place.Value, Closeness.Instance));
    }

    [Theory]
    // What lies in the way of a straight fall sends items aside, first to the right, and from the same cell then to the left
    [InlineData("g\n*", BoardFlags.None, ".\ng")]
    [InlineData("#g#\n*r*", BoardFlags.None, "#.#\n.rg")]
    [InlineData("#b#\n#g#\n*r*", BoardFlags.None, "#.#\n#.#\nbrg")]
    // A column that can fall straight comes first
    [InlineData("#gb\n*r*", BoardFlags.None, "#..\ngrb")]
    [InlineData("g\n*", BoardFlags.DisableSlotFall, "g\n.")]
    [InlineData("gb\nr*", BoardFlags.DisableSlotFall, ".b\nrg")]
    [InlineData("g\n*", BoardFlags.DisableLinearFall, "g\n.")]
    [InlineData("#g#\n*r*", BoardFlags.DisableCrossFallRight, "#.#\ngr.")]
    public void Items_fall_where_they_may(string rows, BoardFlags flags, string expected)
    {
        using TestBoard board = TestBoard.From(rows);
        // Picks the top cell of the middle column, or of the right one when there are two: in gb
        // over r* it is b that gets the flag, so g slides across instead. The flags must be set
        // before the cells are cleared.
        board[board.Session.Level.Width / 2, board.Session.Level.Height - 1].AddFlags(flags);
        board.Clear('*');
        board.Settle();
        Assert.Equal(expected, board.ToString());
    }

    [Theory]
    [InlineData("g\n~\n~\n*", ".\n~\n~\ng")]
    // No more enter than fit in below, and those that find no room slide aside
    [InlineData("r\ng\n~\n*\nb", ".\nr\n~\ng\nb")]
    [InlineData("gb#\n#~*\n#r#", "g.#\n#~b\n#r#")]
    [InlineData("y\nr\n~\ng\n~\n*\n*", ".\n.\n~\ny\n~\nr\ng")]
    // What never falls keeps the cells below it empty
    [InlineData("r\n~\n*\n#\n.", ".\n~\nr\n#\n.")]
    public void Items_fall_through_pipes_and_none_stays_inside(string rows, string expected)
    {
        using TestBoard board = TestBoard.From(rows);
        // In the second case one cell is free below the pipe: g takes it, and r moves down to the
        // pipe's mouth and waits there instead of stopping inside.
        board.Clear('*');
        board.Settle();
        Assert.Equal(expected, board.ToString());
    }

    [Fact]
    public void New_items_reach_cells_below_pipes()
    {
        using TestBoard board = TestBoard.From("""
            rgbyp
            g~b~r
            b~#~g
            *****
            *****
            """, refill: "gyrb");
        board.Clear('*');
        board.Settle();
        // Only gaps are looked for, not colours. The cell under the # has no straight way from
        // above and has to be filled from the side.
        Assert.DoesNotContain('.', board.ToString());
    }

    [Fact]
    public void A_chain_can_be_kept_out_of_pipes_for_a_while()
    {
        using TestBoard board = TestBoard.From("gr\n~~\n**");
        // Only the chain of g, at the top left, is held back. The r beside it still passes through
        // its own pipe.
        using (board.Session.GravityManager.PreventChainEnterPipe(board[0, 2].Chain))
        {
            board.Clear('*');
            board.Settle();
            Assert.Equal("g.\n~~\n.r", board.ToString());
        }

        // Leaving the using block lifts the ban, and g falls without any further change to the
        // board.
        board.Settle();
        Assert.Equal("..\n~~\ngr", board.ToString());
    }

    [Fact]
    public void Nothing_enters_a_pipe_without_an_exit()
    {
        using TestBoard board = TestBoard.From("g\n~\n~");
        board.Settle();
        Assert.Equal("g\n~\n~", board.ToString());
        // 0,1 is the upper pipe cell, the one that g would enter.
        Assert.Contains("No exit found for pipe at 0,1", Assert.Single(board.TakeErrors()), StringComparison.Ordinal);
    }

    [Fact]
    public void An_item_tells_where_it_falls()
    {
        using TestBoard board = TestBoard.From("""
            g#
            *#
            r*
            """);
        board.Record<ItemFallStartEvent>(evt => $"start {evt.PreviousCell}");
        board.Record<ItemFallStepEvent>(evt => $"step {evt.DstIndex}");
        board.Record<ItemFallEndEvent>(evt => $"end {evt.Item.Address.Slot}");

        board.Clear('*');
        board.Settle();

        // With two cells to a row, g starts in slot 2 * 2 + 0 = 4 and falls straight to slot 2.
        // There r blocks slot 0, so g slides to the right into slot 1.
        Assert.Equal(["start 4", "step 2", "end 1"], board.TakeEvents());
    }

    [Fact]
    public void Gravity_rests_until_it_is_enabled_as_often_as_disabled()
    {
        using TestBoard board = TestBoard.From("g\n*\n*");
        board.Clear('*');
        board.Step(3);
        board.Session.GravityManager.SetEnabled(false);
        board.Session.GravityManager.SetEnabled(false);
        // Two calls to disable and one to enable leave one open, so gravity still rests.
        board.Session.GravityManager.SetEnabled(true);
        Vector3 place = board.Session.GraphicManager.GetTransform(board[0, 1]).Position;
        board.Step(30);
        // The fall is only paused: gravity still counts as active although the item stands still.
        Assert.True(board.Session.GravityManager.IsGravityActive);
        Assert.Equal(place, board.Session.GraphicManager.GetTransform(board[0, 1]).Position);

        board.Session.GravityManager.SetEnabled(true);
        board.Settle();
        Assert.Equal(".\n.\ng", board.ToString());
    }

    [Theory]
    [InlineData(3)]
    [InlineData(16)]
    public void A_destroyed_item_leaves_the_way_free(int frames)
    {
        using TestBoard board = TestBoard.From("r\ng\n*");
        board.Clear('*');
        board.Step(frames);
        // Makes sure that g is still in motion after this many frames, so that it is destroyed
        // before it has come to rest.
        Assert.True(board.Session.GravityManager.IsFallingOrBouncing(board[0, 0]));

        board.Clear('g');
        board.Settle();

        Assert.Equal(".\n.\nr", board.ToString());
    }

    [Fact]
    public void An_item_is_smeared_from_its_first_step_until_it_lands()
    {
        using TestBoard board = TestBoard.From("r\n*\n*\n*\n*\n*");
        // The item is kept in a variable because it leaves this cell as soon as it falls.
        Item item = board[0, 5];
        SpriteMeshRenderer picture = (SpriteMeshRenderer)board.Session.GraphicManager.GetGraphic(item).Target!;
        board.Clear('*');
        board.Step();
        Assert.Equal("board/heart_red_blur", picture.Sprite!.Name);
        board.Settle();
        Assert.Equal("board/heart_red", picture.Sprite!.Name);
    }

    /// <summary>
    /// Compares each item with its place in the frame before, then each pair of items with each
    /// other. The caller passes the same dictionary every frame. Entries are never removed, so it
    /// suits only boards on which no item vanishes during the check.
    /// </summary>
    private static void CheckMotion(TestBoard board, Dictionary<Item, Vector3> places)
    {
        // At 60 frames a second this is 19 / 60 + 0.01, or about 0.33.
        float longestWay = (FastestCellsPerSecond * (float)board.FrameSeconds) + 0.01f;
        for (int slot = 0; slot < board.Session.Level.SlotCount; slot++)
        {
            if (!board.Session.BoardManager.TryGetItem(slot, Layer.Default, out Item item))
                continue;
            Transform transform = board.Session.GraphicManager.GetTransform(item);
            // An item seen for the first time, such as a refill, has no earlier place and is only
            // noted.
            if (places.TryGetValue(item, out Vector3 place))
                Assert.InRange((transform.Position - place).Length(), 0f, longestWay);
            places[item] = transform.Position;
        }

        Vector3[] seen = [.. places.Values];
        for (int i = 0; i < seen.Length; i++)
        {
            // Stopping before i takes each pair once and never compares an item with itself.
            for (int j = 0; j < i; j++)
                Assert.InRange((seen[i] - seen[j]).Length(), 0.6f, float.MaxValue);
        }
    }

    private sealed class Closeness : IEqualityComparer<Vector3>
    {
        public static readonly Closeness Instance = new();

        public bool Equals(Vector3 x, Vector3 y) => (x - y).Length() < 0.001f;

        /// <summary>
        /// Vectors that count as equal need equal hash codes, and a tolerance allows no finer one
        /// than a constant.
        /// </summary>
        public int GetHashCode(Vector3 obj) => 0;
    }
}
