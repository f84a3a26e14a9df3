/*
 * Breaks bird houses and follows the two birds, which replace items in the top row or, when no
 * cell is free for them, go towards the goal all the same.
 */
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class ItemSpawnTests
{
    public static readonly ObstacleCase Case = new(".gb", static level => level.AddObstacle("bird_house", 0));

    [Fact]
    public void A_broken_house_sends_its_birds_to_the_top_row()
    {
        using TestBoard board = TestBoard.From("#g-b\n.byp", setUp: static level => level.AddObstacle("bird_house", 0));
        board.Blast(0, damage: 2);
        board.Step(5);
        Assert.Equal((2, 2), (board[0, 0].Level, board.GoalLeft("bird")));

        board.Blast(0);
        board.Step(300);
        board.Settle();
        // Holds if the birds still alive are exactly those that the goal lacks, whether or not
        // some have dropped out by now.
        Assert.Equal(2, board.Session.GetSystem<ReachBottomDestroyComponentManager>()!.AliveItemCount + 2 - board.GoalLeft("bird"));
        // A bird has replaced the g, while the rocket beside it was spared. The b of the top row
        // would prove nothing, as another lies in the bottom row.
        Assert.DoesNotContain('g', board.ToString());
        Assert.Contains('-', board.ToString());
        Assert.Contains('y', board.ToString());
    }

    [Fact]
    public void Birds_that_find_no_cell_count_all_the_same()
    {
        using TestBoard board = TestBoard.From(".1", setUp: static level => level.AddObstacle("bird_house", 0));
        board.Blast(0, damage: 3);
        board.Step(600);
        Assert.Equal(0, board.GoalLeft("bird"));
        Assert.Contains("Cant collect enough slots for spawn items", board.TakeErrors());
    }
}
