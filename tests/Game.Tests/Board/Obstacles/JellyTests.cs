/*
 * Checks how a rocket and a match spread jelly over the board. The covered cells come from
 * DrawJelly, which asks the controller cell by cell from the bottom left, and the goal counts the
 * cells that are still bare.
 */
using Tallbrook.Board.Composite;
using Tallbrook.Board.Events;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class JellyTests
{
    /// <summary>
    /// Each hit passes on the number of bare cells, two of the three at the start.
    /// </summary>
    public static readonly ObstacleCase Case = new("gby", static level => level.AddObstacle("jelly", 0))
    {
        Hit = static board => board.Session.EventManager.SendEvent(new PowerUpBoardDamageEvent(board.GoalLeft("jelly"), default)),
    };

    [Theory]
    [InlineData("-gbyg", 2, "..jjj")]
    [InlineData("gb-yg", 2, "jjjjj")]
    public void A_rocket_carries_jelly_from_where_it_meets_it(string row, int jellyCell, string covered)
    {
        using TestBoard board = TestBoard.From(row, setUp: level => level.AddObstacle("jelly", jellyCell));
        board.Settle();
        // The rocket takes jelly along only from the cell where it meets it, so cells 0 and 1 stay
        // bare when it starts at the left end.
        board.Tap((row.IndexOf('-'), 0));
        board.Settle();
        Assert.Equal((covered, covered.Count('.')), (DrawJelly(board), board.GoalLeft("jelly")));
    }

    [Theory]
    [InlineData(0, "jjj...")]
    [InlineData(3, "...j..")]
    public void A_match_spreads_the_jelly_that_it_touches(int jellyCell, string covered)
    {
        using TestBoard board = TestBoard.From("byg\nggb", setUp: level => level.AddObstacle("jelly", jellyCell));
        board.Settle();
        // Brings the g of cell 5 down to complete cells 0 to 2. Jelly on cell 3 lies above that
        // match and stays as it is.
        board.Swipe((2, 1), (2, 0));
        board.Settle();
        Assert.Equal(covered, DrawJelly(board));
    }

    private static string DrawJelly(TestBoard board) => string.Concat(
        Enumerable.Range(0, board.Session.Level.SlotCount).Select(cell => board.Session.GetSystem<JellyObstacleController>()!.IsJellyCell(cell) ? 'j' : '.'));
}
