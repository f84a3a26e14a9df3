/*
 * Tests obstacles whose cells form groups: a hit takes the item of one cell, but the cells open
 * when the last item of their group is gone. Row builds the same board for four kinds, with a
 * group in slots 0 and 1 and a single cell in slot 3, and both count towards one goal. Other tests
 * cover the propeller scores of locks and the search for the path of a belt through its cells.
 */
using Tallbrook.Board.Composite;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Specials;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Obstacles;

/// <summary>The kinds whose cells open together.</summary>
public sealed class SlotGroupTests
{
    public static readonly ObstacleCase Locks = Row("padlock");
    public static readonly ObstacleCase Eggs = Row("egg");
    public static readonly ObstacleCase Belts = Row("suitcase");
    public static readonly ObstacleCase Bears = Row("bear_box");

    [Theory]
    [InlineData("padlock", 1)]
    [InlineData("egg", 0)]
    [InlineData("suitcase", 0)]
    [InlineData("bear_box", 0)]
    public void A_hit_takes_one_item_and_the_cells_open_with_the_last_one_of_the_chain(string kind, int countedAtOnce)
    {
        using TestBoard board = TestBoard.From("..g.", setUp: Row(kind).SetUp);
        board.Record<ObstacleDamagedEvent>(evt => $"{evt.Item.Address.Slot}");
        board.Blast(0, damage: 3);
        // Slot 0 has already lost its item, so this blast sends no event.
        board.Blast(0);
        // The goal begins at 3. A padlock counts at once and leaves 2, while the other kinds count
        // some frames later.
        Assert.Equal(3 - countedAtOnce, board.GoalLeft(kind + "_1"));
        board.Step(100);
        Assert.Equal(("??g?", 2), (board.ToString(), board.GoalLeft(kind + "_1")));
        board.Blast(3);
        board.Step(100);
        Assert.Equal("??g.", board.ToString());
        // Slot 2 is beside slot 1, which holds the last item of its group, so slots 0 and 1 open
        // together.
        board.MatchAt('g', 2);
        board.Step(100);
        Assert.Equal(("..g.", 0), (board.ToString(), board.GoalLeft(kind + "_1")));
        Assert.Equal(["0", "3", "1"], board.TakeEvents());
    }

    [Fact]
    public void The_board_does_not_rest_before_an_empty_belt_has_burst()
    {
        using TestBoard board = TestBoard.From("..g.", setUp: Belts.SetUp);
        board.Blast(3);
        board.Step(15);
        Assert.False(board.Session.StabilityManager.ReadyForAction);
        board.Step(100);
        Assert.True(board.Session.StabilityManager.ReadyForAction);
    }

    [Fact]
    public void Propellers_prefer_the_last_lock_of_a_plate()
    {
        using TestBoard board = TestBoard.From("..g.", setUp: Locks.SetUp);
        // A lock scores 1, and 0.01 more when it is the last of its plate, as in slot 3. After the
        // blast slot 0 drops to 0 and slot 1 becomes the last.
        Assert.Equal([1f, 1f, 0f, 1.01f], GetPriorities(board, propeller: -1));
        board.Blast(0);
        Assert.Equal([0f, 1.01f, 0f, 1.01f], GetPriorities(board, propeller: -1));
    }

    [Theory]
    [InlineData("..#/..#/###", "0 1 2 5 8")]
    [InlineData(".../##./##.", "0 1 4 3")]
    [InlineData(".../###/.#.", "1 4 3")]
    [InlineData("#../.../###", "2 1 0, 6")]
    public void Belts_run_counter_clockwise_along_their_longest_path(string rows, string paths)
    {
        int[] cells = [.. rows.Split('/').Reverse().SelectMany(row => row).Select(cell => cell == '#' ? 7 : -1)];
        // In the third picture cells 1, 3 and 5 meet in 4, so no path takes all four, and 5 is
        // left out.
        Assert.Equal(paths, string.Join(", ", ConveyorUtility.GetSolutions(cells, 3, 3).Select(path => string.Join(' ', path))));
    }

    [Fact]
    public void The_search_for_a_belt_ends_on_large_islands()
    {
        using TestBoard board = TestBoard.From("g");
        Assert.Equal(81, ConveyorUtility.GetSolutions(new int[81], 9, 9)[0].Count);
        // Without two cells of one shade of a chessboard no path meets all the others.
        int[] cells = new int[64];
        // Slots 0 and 63 are opposite corners of the same shade, which leaves 30 cells of it
        // against 32. A path alternates between the shades, so it can't take all 62. The search
        // must give up with one error and still return a path.
        cells[0] = cells[63] = -1;
        Assert.NotEmpty(ConveyorUtility.GetSolutions(cells, 8, 8)[0]);
        Assert.Contains("given up", Assert.Single(board.TakeErrors()), StringComparison.Ordinal);
    }

    internal static float[] GetPriorities(TestBoard board, int propeller)
    {
        using PropellerState state = PropellerSolver.GetState(board.Session, Allocator.Temp, RangeParameters.Single, propellerIndex: propeller);
        // The scores are copied because the state is disposed on return.
        return state.AdditionalScores.AsSpan().ToArray();
    }

    private static ObstacleCase Row(string kind) => new("..g.", level =>
    {
        level.AddObstacle(kind + "_1", 0, 1);
        level.AddObstacle(kind + "_2", 3);
    });
}
