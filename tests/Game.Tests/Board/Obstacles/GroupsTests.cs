/*
 * Breaks hedges and carpets laid in two runs, cells 0 to 4 and 6 to 7, and compares row and goal
 * after each blast.
 */
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class GroupsTests
{
    public static readonly ObstacleCase Hedge = new("...", static level => level.AddObstacle("hedge", 0, 2));

    public static readonly ObstacleCase Carpet = new("....", static level => level.AddObstacle("carpet_left", 0, 1, 2, 3));

    [Theory]
    [InlineData("hedge", "??.??.??", "?..??.??")]
    [InlineData("carpet_right", "????..??", "???...??", "??....??", "......??")]
    [InlineData("carpet_left", ".????.??", "..???.??", "...??.??", "......??")]
    public void A_hedge_breaks_where_it_is_hit_and_each_carpet_from_its_end(string name, params string[] rows)
    {
        using TestBoard board = TestBoard.From("........", setUp: level => level.AddObstacle(name, 0, 1, 2, 3, 4, 6, 7));
        foreach (string row in rows)
        {
            // Aims at the last piece up to cell 2, or the first piece if there is none, as with
            // cell 3 in ...??.??. Damage 3 breaks one piece, but the last two of a carpet run go
            // together.
            board.Blast(Math.Max(board.ToString().LastIndexOf('?', 2), board.ToString().IndexOf('?')), damage: 3);
            Assert.Equal((row, row.Count('?')), (board.ToString(), board.GoalLeft(name)));
        }
    }
}
