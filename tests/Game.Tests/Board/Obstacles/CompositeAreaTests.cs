/*
 * Checks obstacles that cover several cells: honey, hedge, carpet, cactus and jelly. The static
 * cases pair the rows of a board with a set-up and, where needed, a Hit of their own. The tests
 * place obstacles through Add, damage or play the board, and compare what is drawn with the goal
 * that is left. Jelly is drawn by DrawJelly, which asks the controller about each cell.
 */
using Tallbrook.Board.Composite;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class CompositeAreaTests
{
    public static readonly ObstacleCase Honey = new("gb.", static level => Add(level, "honey", 0, 1));
    public static readonly ObstacleCase Hedge = new("...", static level => Add(level, "hedge", 0, 2));
    public static readonly ObstacleCase Carpet = new("....", static level => Add(level, "carpet_left", 0, 1, 2, 3));
    public static readonly ObstacleCase Cactus = new("....", static level => Add(level, "cactus_right_1", 0, 1, 2, 3)) { Hit = static board => board.Blast(3) };

    /// <summary>
    /// The hit passes on what the goal still lacks, which is 2 at first, as one of the three cells
    /// starts out covered.
    /// </summary>
    public static readonly ObstacleCase Jelly = new("gby", static level => Add(level, "jelly", 0))
    {
        Hit = static board => board.Session.EventManager.SendEvent(new PowerUpBoardDamageEvent(board.GoalLeft("jelly"), default)),
    };

    [Fact]
    public void Honey_takes_the_hit_for_what_lies_under_it()
    {
        using TestBoard board = TestBoard.From("gby", setUp: Honey.SetUp);
        // Three points of damage only remove the honey on cell 0; the surplus doesn't reach the g
        // below.
        board.Blast(0, damage: 3);
        Assert.Equal(("gby", 1), (board.ToString(), board.GoalLeft("honey")));
        board.MatchAt('y', 2);
        board.Blast(0);
        Assert.Equal((".by", 0), (board.ToString(), board.GoalLeft("honey")));
    }

    [Theory]
    [InlineData("hedge", "??.??.??", "?..??.??")]
    [InlineData("carpet_right", "????..??", "???...??", "??....??", "......??")]
    [InlineData("carpet_left", ".????.??", "..???.??", "...??.??", "......??")]
    public void A_hedge_breaks_where_it_is_hit_and_each_carpet_from_its_end(string name, params string[] rows)
    {
        using TestBoard board = TestBoard.From("........", setUp: level => Add(level, name, 0, 1, 2, 3, 4, 6, 7));
        foreach (string row in rows)
        {
            // Picks the last piece at or before cell 2, or else the first piece of the row. In
            // ?????.?? that is cell 2: a hedge breaks right there, while carpet_right loses cell 4
            // and carpet_left cell 0.
            board.Blast(Math.Max(board.ToString().LastIndexOf('?', 2), board.ToString().IndexOf('?')), damage: 3);
            Assert.Equal((row, row.Count('?')), (board.ToString(), board.GoalLeft(name)));
        }
    }

    [Fact]
    public void A_cactus_gives_back_a_cell_for_each_hit_and_counts_once_when_it_bursts()
    {
        using TestBoard board = TestBoard.From("....\ngbyg", setUp: static level => Add(level, "cactus_left_1", 4, 5, 6, 7));
        // Cell 7, which the first hit gives back, ranks slightly below the others.
        Assert.Equal([3f, 3f, 3f, 2.99f], SlotGroupTests.GetPriorities(board, propeller: 1)[4..]);
        // The third hit clears the last two cells together, so four cells take three hits, and the
        // goal stays at 1 until then.
        foreach (string row in new[] { "???.", "??..", "...." })
        {
            Assert.Equal(1, board.GoalLeft("cactus_left_1"));
            board.MatchAt('g', 0, 1);
            board.Step(70);
            Assert.Equal(row, board.ToString()[..4]);
        }

        Assert.Equal(0, board.GoalLeft("cactus_left_1"));
    }

    [Fact]
    public void No_more_propellers_fly_to_a_cactus_than_it_needs()
    {
        using TestBoard board = TestBoard.From("..g", setUp: static level => Add(level, "cactus_left_1", 0, 1));
        UnsafeList<int> cells = new(1, Allocator.Persistent);
        cells.Add(1);
        board.Session.EventManager.SendEvent(new OnPropellerTargetChangedEvent(cells, 1, isRetarget: false, hasHit: false));
        // Two cells burst with one hit, and propeller 1 has claimed it. The cactus is therefore
        // worth 0 to propeller 2 but keeps its 3 for propeller 1, until the event with hasHit
        // lifts the claim.
        Assert.Equal((3f, 0f), (SlotGroupTests.GetPriorities(board, propeller: 1)[0], SlotGroupTests.GetPriorities(board, propeller: 2)[0]));
        board.Session.EventManager.SendEvent(new OnPropellerTargetChangedEvent(default, 1, isRetarget: false, hasHit: true));
        Assert.Equal(3f, SlotGroupTests.GetPriorities(board, propeller: 2)[0]);
    }

    [Theory]
    [InlineData("-gbyg", 2, "..jjj")]
    [InlineData("gb-yg", 2, "jjjjj")]
    public void A_rocket_carries_jelly_from_where_it_meets_it(string row, int jellyCell, string covered)
    {
        using TestBoard board = TestBoard.From(row, setUp: level => Add(level, "jelly", jellyCell));
        board.Settle();
        // Starting at cell 0, the rocket picks up the jelly at cell 2 and leaves cells 0 and 1
        // bare. Starting on the jelly, it carries it both ways.
        board.Tap((row.IndexOf('-'), 0));
        board.Settle();
        Assert.Equal((covered, covered.Count('.')), (DrawJelly(board), board.GoalLeft("jelly")));
    }

    [Theory]
    [InlineData(0, "jjj...")]
    [InlineData(3, "...j..")]
    public void A_match_spreads_the_jelly_that_it_touches(int jellyCell, string covered)
    {
        using TestBoard board = TestBoard.From("byg\nggb", setUp: level => Add(level, "jelly", jellyCell));
        board.Settle();
        // The g from (2, 1) completes ggg on cells 0 to 2. Cell 3 only borders on that match, so
        // jelly there doesn't spread.
        board.Swipe((2, 1), (2, 0));
        board.Settle();
        Assert.Equal(covered, DrawJelly(board));
    }

    private static string DrawJelly(TestBoard board) => string.Concat(
        Enumerable.Range(0, board.Session.Level.SlotCount).Select(cell => board.Session.GetSystem<JellyObstacleController>()!.IsJellyCell(cell) ? 'j' : '.'));

    private static void Add(LevelV2 level, string name, params int[] slots) => Array.ForEach(slots, slot => level.AddObstacle(name, slot));
}
