/*
 * Checks that honey shields the item in its own cell and breaks from a match beside it.
 */
namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class HoneyTests
{
    public static readonly ObstacleCase Case = new("gb.", static level => level.AddObstacle("honey", 0, 1));

    [Fact]
    public void Honey_takes_the_hit_for_what_lies_under_it()
    {
        using TestBoard board = TestBoard.From("gby", setUp: Case.SetUp);
        board.Blast(0, damage: 3);
        Assert.Equal(("gby", 1), (board.ToString(), board.GoalLeft("honey")));
        board.MatchAt('y', 2);
        // The first blast removed the honey here, so this one hits the g itself.
        board.Blast(0);
        Assert.Equal((".by", 0), (board.ToString(), board.GoalLeft("honey")));
    }
}
