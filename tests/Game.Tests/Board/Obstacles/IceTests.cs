/*
 * Checks ice, which lies in the background layer with one or two levels, and the igloo that
 * spreads it. One test matches items on the ice and follows its levels and the pictures of its
 * sheet. The other breaks an igloo and checks the frozen cells, the reported change of hits and
 * the goal, which counts icy cells and not levels.
 */
using Tallbrook.Board.Composite;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class IceTests
{
    public static readonly ObstacleCase Ice = new("gb.", static level => level.AddObstacle("ice_2", 0));
    public static readonly ObstacleCase Igloo = new("...\n...\n...", static level => level.AddObstacle("igloo", 0));

    [Fact]
    public void A_match_breaks_one_level_of_the_ice_that_it_lies_on()
    {
        using TestBoard board = TestBoard.From("..g.\nggby", setUp: static level =>
        {
            level.AddObstacle("ice_2", 0);
            level.AddObstacle("ice_1", 1);
            level.AddObstacle("ice_1", 3);
        });
        // Cells 0 and 1 share one sheet: the left one has the corner nw and the edge n, the right
        // one the edge n and the corner ne.
        Assert.Equal(("nw n", "n ne"), (TopQuarters(board, 0, thick: true), TopQuarters(board, 1)));
        board.Settle();
        board.Swipe((2, 1), (2, 0));
        board.Settle();

        // The match covers cells 0 to 2, so cell 0 goes from 2 to 1 and cell 1 from 1 to 0, while
        // cell 3 keeps its ice.
        Assert.Equal([1, 0, 0, 1], Enumerable.Range(0, 4).Select(slot => LevelAt(board, slot)));
        Assert.Equal((2, "nw ne"), (board.GoalLeft("ice_1"), TopQuarters(board, 0)));
    }

    [Fact]
    public void An_igloo_freezes_the_cells_around_it_and_adds_them_to_the_goal()
    {
        using TestBoard board = TestBoard.From("....\n..#.\n....\n....", setUp: static level =>
        {
            level.AddObstacle("igloo", 0);
            level.AddObstacle("ice_1", 2);
            level.AddObstacle("ice_2", 6);
        });
        int ice = ObstacleLevelExtensions.TemplateOf("ice_1").ChainId;
        Assert.True(board.Session.WinConditionManager.IsLateActivatedGoal(ice));
        board.Record<BoardHitCountAdjustedEvent>(evt => $"{evt.HitSumChange}");
        board.Blast(0);
        board.Step(20);

        // Four digits make a row, the bottom one first. The ice fills three by three cells except
        // slot 10, the # of the board.
        Assert.Equal("2220222022000000", string.Concat(Enumerable.Range(0, 16).Select(slot => LevelAt(board, slot))));
        // Six bare cells gain two levels each and the thin ice on slot 2 gains one, while slot 6
        // was thick already. Less the constant 20, that makes -7.
        Assert.Equal([$"{(6 * 2) + 1 - 20}"], board.TakeEvents());
        Assert.Equal((8, false), (board.GoalLeft("ice_1"), board.Session.WinConditionManager.IsLateActivatedGoal(ice)));
    }

    private static int LevelAt(TestBoard board, int slot) => board.Session.BoardManager.TryGetItem(slot, Layer.Background, out Item ice) ? ice.Level : 0;

    /// <summary>The ends of the names of the two upper pictures of the thin sheet, which also lies below thick ice.</summary>
    private static string TopQuarters(TestBoard board, int cell, bool thick = false)
    {
        IceController ice = board.Session.GetSystem<IceController>()!;
        GraphicHandle[] handles = new GraphicHandle[4];
        _ = thick ? ice.GetUnderlayGraphics(cell, handles) : ice.GetLevel1Graphics(cell, handles);
        // The last two handles are the upper pictures, left before right.
        return string.Join(' ', handles[2..].Select(handle => ((SpriteMeshRenderer)board.Session.GraphicManager.GetGraphic(handle).Target!).Sprite!.Name.Split('_')[^1]));
    }
}
