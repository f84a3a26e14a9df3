/*
 * Drives the power-up bar with the pointer, as a player would, and checks what its tools do to the
 * board, to their counts and to the moves. Most tests call Arm, which builds a board, may switch
 * the bar to another mode and takes a tool in hand. Use then sets the tool to work, and the test
 * runs frames before it compares. Further tests look at locks, purchases, charging and the mesh of
 * lit cells without a tool in hand.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.PowerUps;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.Board.Obstacles;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.Board;

public sealed class PowerUpTests
{
    /// <summary>
    /// A digit goes down by one when a tool hits its cell, so the picture afterwards shows which
    /// cells were reached.
    /// </summary>
    private const string Crates = "2222\n2222\n2222";
    /// <summary>
    /// No row or column has three alike side by side, so the pieces stay put until a tool changes
    /// them.
    /// </summary>
    private const string Colors = "rgbr\nbryg\nrgpr";

    /// <summary>
    /// The same index means another tool in another mode: the standard bar, null, is used with 0 to
    /// 4 and free_tools with 0 to 2.
    /// </summary>
    public static TheoryData<string?, int> AllTools => new()
    {
        { null, 0 }, { null, 1 }, { null, 2 }, { null, 3 }, { null, 4 }, { "free_tools", 0 }, { "free_tools", 1 }, { "free_tools", 2 },
    };

    /// <summary>
    /// The target (2, 1) is the third column in the middle row. Index 1 hits its row, 2 its column,
    /// and index 1 of free_tools the three by three block round it. Index 0 of free_tools swaps its
    /// y with the r at the bottom left. Take hands out 2 uses, so 1 is left, or 2 where the tool is
    /// free.
    /// </summary>
    [Theory]
    [InlineData(null, 0, Crates, "2222\n2212\n2222", 1)]
    [InlineData(null, 1, Crates, "2222\n1111\n2222", 1)]
    [InlineData(null, 2, Crates, "2212\n2212\n2212", 1)]
    [InlineData(null, 3, Colors, "ggbg\nbgyg\nggpg", 1)]
    [InlineData("free_tools", 0, Colors, "rgbr\nbrrg\nygpr", 2)]
    [InlineData("free_tools", 1, Crates, "2111\n2111\n2111", 2)]
    [InlineData("free_tools", 2, Crates, "2222\n2212\n2222", 2)]
    public void A_tool_does_its_work_and_costs_a_use_but_no_move(string? mode, int index, string before, string after, int left)
    {
        using TestBoard board = Arm(before, mode, index);
        board.Record<PowerUpUsedEvent>(static evt => $"used {evt.Index}");
        board.Use((2, 1));

        // The colours that a cauldron leaves match soon after.
        board.Step(index == PowerUp_Cauldron.BarIndex ? 210 : 180);
        Assert.Equal(after, board.ToString());
        board.Settle();
        Assert.Equal([$"used {index}"], board.TakeEvents());
        Assert.Equal((left, 0), (board.Tools().GetPowerUpOwnedCount(index), board.Session.MoveCounter.MovesUsed));
        Assert.Null(board.Tools().ActivePowerUp);
    }

    [Theory]
    [MemberData(nameof(AllTools))]
    public void A_tap_on_the_dark_and_escape_put_a_tool_back(string? mode, int index)
    {
        using TestBoard board = Arm(Colors, mode, index);
        // The board has rows 0 to 2, so a tap in row 4 lands above it, on the dark.
        board.Tap((1, 4));
        Assert.Null(board.Tools().ActivePowerUp);

        // The dark still fades.
        board.Click(board.Element(index).Button);
        Assert.NotNull(board.Tools().ActivePowerUp);
        // The pointer rests on a cell when Escape comes, so the tool is put back while it is aimed
        // at the board.
        board.Host.Input.MovePointer(board.PixelOf((1, 1)));
        board.Host.Input.PressKey(Key.Escape);
        board.Host.Input.ReleaseKey(Key.Escape);
        board.Step(2);
        Assert.Null(board.Tools().ActivePowerUp);
        Assert.Null(board.Session.BoardViewManager.OverrideInputReceiver);
        // The count was set once, in Arm, so it covers both ways of putting the tool back.
        Assert.Equal(2, board.Tools().GetPowerUpOwnedCount(index));
    }

    [Theory]
    [MemberData(nameof(AllTools))]
    public void A_tool_leaves_the_next_level_alone_whenever_its_own_ends(string? mode, int index)
    {
        using TestBoard board = Arm(Colors, mode, index);
        Transform bar = BoardScene.Container.Resolve<PowerUpView>().Transform;
        // With -1 the level ends while the tool is held but not used. The other numbers end it
        // that many frames into the tool's work, early and late.
        foreach (int frames in (int[])[-1, 5, 45, 75, 105, 195])
        {
            if (frames >= 0)
            {
                board.Use((2, 1));
                board.Step(frames);
            }

            board.Restart();
            board.Step(240);
            // The level starts from its own layout again, so any difference comes from a tool that
            // went on working across the restart.
            Assert.Equal(Colors, board.ToString());
            Assert.Equal(Vector3.Zero, bar.LocalPosition);
            Assert.Empty(SessionCheck.FindLeftovers(board.Session));
            // Takes the tool again for the next round, which also shows that the bar still works
            // after the restart.
            board.Take(index);
            Assert.NotNull(board.Tools().ActivePowerUp);
        }
    }

    [Theory]
    [InlineData(null, 2)]
    [InlineData("free_tools", 0)]
    public void Slow_frames_do_not_cut_a_tool_short(string? mode, int index)
    {
        using TestBoard board = Arm("rgbr\nbryg\nrgpr\ngbrb\nbgry\nrgbr\nbryg\nrgpr\ngbrb", mode, index);
        board.FrameSeconds = 0.1;
        board.Use((2, 1));
        board.Settle();
    }

    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void A_tool_that_its_button_has_started_cannot_be_called_back(int index)
    {
        using TestBoard board = Arm(Colors, null, index);
        board.Record<PowerUpBoardActionFinishedEvent>();
        // Both tools start by a button in their own view, so Use ignores the cell.
        board.Use(default);
        board.Step(50);
        // Both ways of putting a tool back are tried while it works. It must stay active, finish
        // once and cost one use.
        board.Tap((1, 4));
        board.Click(board.Element(index).Button);
        Assert.NotNull(board.Tools().ActivePowerUp);
        board.Settle();
        Assert.Single(board.TakeEvents());
        Assert.Equal(1, board.Tools().GetPowerUpOwnedCount(index));
    }

    [Fact]
    public void The_zeppelin_spreads_its_three_bombs()
    {
        using TestBoard board = Arm("111111111\n111111111\n111111111", null, 4);
        board.Use(default);
        board.Settle();
        // A 1 goes with a single hit, so the dots count the cells that were reached. Bombs that
        // fell on one another would leave more than 6 of the 27 standing.
        Assert.InRange(board.ToString().Count(static letter => letter == '.'), 21, 27);
    }

    [Theory]
    [InlineData("lollipop", 0, 1, 9, 10)]
    [InlineData("jewel_square", 0)]
    public void The_zeppelin_drops_all_its_bombs_on_a_box_that_takes_them(string obstacle, params int[] slots)
    {
        using TestBoard board = Arm(string.Join('\n', Enumerable.Repeat(".........", 9)), null, 4, level => level.AddObstacle(obstacle, slots));
        board.Use(default);
        board.Settle();
        Assert.Equal(1, board.GoalLeft(obstacle));
    }

    /// <summary>The tap is on the second cell.</summary>
    [Theory]
    [InlineData(0, "2.2", null)]
    [InlineData(0, "2.2", "bird")]
    [InlineData(0, "2.2", "gift_tnt")]
    [InlineData(0, "2g2", "treasure_map_1")]
    [InlineData(1, "2.2", null)]
    [InlineData(1, "..", "bird")]
    [InlineData(2, "2g2", "treasure_map_1")]
    public void A_tool_is_not_wasted_where_it_would_break_nothing(int index, string row, string? obstacle)
    {
        using TestBoard board = Arm(row, null, index, level =>
        {
            if (obstacle is not null)
                level.AddObstacle(obstacle, 1);
        });
        board.Record<PowerUpSlotClickEvent>();
        board.Tap((1, 0));
        // The click does reach the tool, which is then put back with both uses. The tapped cell
        // decides this: the row tool isn't used up on "2.2" either, though there are crates on
        // both sides of the gap.
        Assert.Single(board.TakeEvents());
        Assert.Null(board.Tools().ActivePowerUp);
        Assert.Equal(2, board.Tools().GetPowerUpOwnedCount(index));
    }

    [Fact]
    public void A_double_click_with_the_hammer_pays_no_move()
    {
        using TestBoard board = Arm("r*g", null, 0);
        // The first tap hammers the special piece. The second comes 5 frames later, when it could
        // be taken for a tap of the player's own and cost a move.
        board.Tap((1, 0));
        board.Step(5);
        board.Tap((1, 0));
        board.Settle();
        Assert.Equal(("...", 0), (board.ToString(), board.Session.MoveCounter.MovesUsed));
    }

    [Fact]
    public void A_press_on_the_board_while_a_tool_ends_is_over_with_its_release()
    {
        using TestBoard board = Arm("rgbr\nbryg\nrgpr", null, 0);
        board.Record<SlotPointerDownEvent>();
        board.Record<SlotPointerUpEvent>();
        // The hammer works on a corner far from (0, 0), where the press follows, so the two don't
        // meet.
        board.Use((3, 2));
        board.Step(30);
        // Drops the events of the hammer's own tap, so that the count below holds just the press
        // and its release.
        board.TakeEvents();
        board.Host.Input.PressPointer(board.PixelOf((0, 0)));
        // Keeps the pointer down until the tool has ended, so that the press falls within its work
        // and the release after it.
        while (board.Tools().ActivePowerUp is not null)
            board.Step();
        board.Host.Input.ReleasePointer(board.PixelOf((0, 0)));
        board.Step(2);
        Assert.Equal(2, board.TakeEvents().Length);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_sweep_hits_a_large_obstacle_once(int index)
    {
        using TestBoard board = Arm("..\n..", null, index);
        board.Session.ItemManager.CreateItem(board.Host.Assets.Get<ItemTemplate>("items/obstacles/wagon_3"), new ItemAddress(0, Layer.Default));
        board.Use((0, 0));
        board.Settle();
        // The sweep crosses two cells of the board, and a hit for each would leave the wagon below
        // level 2.
        Assert.Equal(2, board[0, 0].Level);
    }

    [Fact]
    public void Special_pieces_float_and_others_stand_still()
    {
        using TestBoard board = TestBoard.From("*r");
        HashSet<float>[] heights = [[], []];
        for (int i = 0; i < 4; i++)
        {
            board.Step(20);
            for (int x = 0; x < heights.Length; x++)
                heights[x].Add(board.Session.GraphicManager.GetTransform(board[x, 0]).Position.Y);
        }

        // Four samples, 20 frames apart: the special piece is at a new height each time, the plain
        // one at exactly the same.
        Assert.Equal([4, 1], heights.Select(static seen => seen.Count));
    }

    [Fact]
    public void The_player_cannot_move_what_the_gloves_carry()
    {
        using TestBoard board = Arm(Colors, "free_tools", 0);
        // Use taps (1, 1) and then (0, 0). Both hold an r, so the swap leaves the picture as it
        // was, and a swipe that got through would show.
        board.Use((1, 1));
        board.Swipe((1, 1), (0, 1));
        board.Settle();
        Assert.Equal(Colors, board.ToString());
    }

    [Fact]
    public void A_bird_that_the_gloves_carry_to_the_bottom_is_collected()
    {
        using TestBoard board = Arm(".g\nby", "free_tools", 0, static level => level.AddObstacle("bird", 2));
        board.Use((0, 1));
        board.Settle();
        // The bird changes places with the b below it and is collected at the bottom, and the b
        // falls back. The picture is the old one, but a bird still on the board would show as a
        // question mark.
        Assert.Equal(".g\nby", board.ToString());
    }

    [Fact]
    public void A_button_without_uses_offers_some_and_a_locked_one_does_nothing()
    {
        using TestBoard board = TestBoard.From(Colors);
        // The lock is set before the restart, so that the bar is set up with it.
        board.Host.Assets.Get<PowerUpDefinition>("power_ups/train").IsLocked = true;
        board.Restart();
        board.RecordGlobally<TryBuyPowerUpEvent>(static evt => evt.Definition.Name);
        board.Take(1);
        Assert.True(board.Element(1).LockedImage.Enabled);
        Assert.False(board.Element(1).CountObject.ActiveSelf);
        board.Take(0, owned: 0);
        Assert.True(board.Element(0).BuyObject.ActiveSelf);
        // One entry for two clicks: the locked train has sent no offer, even with 2 uses owned.
        Assert.Equal(["hammer"], board.TakeEvents());
        Assert.Null(board.Tools().ActivePowerUp);
    }

    [Fact]
    public void A_lock_names_the_level_that_opens_its_tool_and_teaches_it()
    {
        using MachinePlayer player = new(draws: false);
        // The shipped levels come in order, and the main ones are at the front, so an index plus 1
        // is the level's number.
        LevelV2[] levels = [.. ShippedLevels.All.Take(ShippedLevels.MainCount)];

        foreach (PowerUpDefinition tool in EngineHost.Current.Assets.Get<PowerUpManager>("systems/PowerUpManager").Definitions)
        {
            // The tool opens in the level after the last one that disables it. If that has index 3
            // it is level 4, and the tool opens in level 5, which is 3 + 2. If no level disables
            // it, FindLastIndex gives -1 and the result is level 1.
            Assert.Equal(tool.UnlockLevel, Array.FindLastIndex(levels, level => level.ContainsAny(tool.DisableFlag)) + 2);
            // Compares by name: a flag DisableX belongs to a tutorial of type XTutorial.
            Assert.Contains(levels[tool.UnlockLevel - 1].Tutorials ?? [], entry => $"Disable{entry.Type}" == $"{tool.DisableFlag}Tutorial");
        }
    }

    [Fact]
    public void Gold_buys_a_use_while_it_lasts()
    {
        using TestBoard board = TestBoard.From(Colors);
        PowerUpManager tools = board.Tools();
        IntVariable gold = Variable.Get<IntVariable>("Int_Gold");
        // Enough for one purchase with 1 left over, so the second attempt has to fail.
        gold.Value = tools.Definitions[0].PurchasePopUpDefinition.Price + 1;
        tools.TryBuyPowerUp(0, tools.Definitions[0]);
        tools.TryBuyPowerUp(0, tools.Definitions[0]);
        // An index of -1 belongs to no tool. It must log an error and add none of the 3 uses.
        tools.OnPowerUpPurchased(-1, 3);
        Assert.Equal((1, 1), (gold.Value, tools.GetPowerUpOwnedCount(0)));
        Assert.Equal(["PowerUp not found"], board.TakeErrors());
    }

    [Fact]
    public void The_bar_shows_at_once_what_the_shop_has_brought()
    {
        using TestBoard board = TestBoard.From(Colors);
        // The variable is set without a frame after it, so the button has to react to the change
        // itself.
        Variable.Get<IntVariable>("Int_PowerUp_Train").Value = 7;
        PowerUpUIElement train = board.Element(1);
        Assert.Equal(("7", true, false), (train.CountText.Text, train.CountObject.ActiveSelf, train.BuyObject.ActiveSelf));
    }

    [Fact]
    public void Destroyed_items_charge_the_tool_of_their_colour()
    {
        using TestBoard board = TestBoard.From("bbrbbgbbrbbgb");
        board.UseMode("charged_tools");
        // UseMode has started the level again, so the board must come to rest before the b cells
        // are cleared.
        board.Settle();
        board.Clear('b');
        board.Step(80);
        // The row has nine b cells. They fill the first tool once and add nothing to the second.
        Assert.Equal((1, 0), (board.Tools().GetPowerUpOwnedCount(0), board.Tools().GetPowerUpOwnedCount(1)));
        Assert.Equal(9, board.TakeErrors().Length);
    }

    [Theory]
    [InlineData("....", 0, 0)]
    [InlineData("x...", 32, 30)]
    [InlineData("xxx.", 48, 46)]
    public void Lit_cells_get_a_rounded_mesh(string cells, int vertices, int triangles)
    {
        using TestBoard board = TestBoard.From("rg\ngr");
        Mesh mesh = new("Test");
        HighlightMeshGenerationUtility.Generate(board.Session.BoardViewManager, 2, 2, [.. cells.Select(static c => c == 'x')], mesh, 0.1f, 8, 0.05f);
        // Each corner of the outline is rounded with 8 points, and a polygon of n points takes n -
        // 2 triangles. One cell has 4 corners, so 32 and 30; the L of three cells has 6, so 48 and
        // 46.
        Assert.Equal((vertices, triangles), (mesh.Vertices.Count, mesh.Indices.Count / 3));
        if (vertices > 0)
            Assert.Equal(-0.6f, mesh.Vertices.Min(static vertex => vertex.Position.X), 0.001f);
    }

    /// <summary>
    /// Returns a board on which the tool is really in hand, or fails. The caller owns the board and
    /// disposes it. UseMode restarts the level, so it has to come before Take, or the tool would be
    /// lost again.
    /// </summary>
    private static TestBoard Arm(string rows, string? mode, int index, Action<LevelV2>? setUp = null)
    {
        TestBoard board = TestBoard.From(rows, setUp: setUp);
        if (mode is not null)
            board.UseMode(mode);
        board.Take(index);
        Assert.Same(board.Tools().Definitions[index], board.Tools().ActivePowerUp);
        return board;
    }
}
