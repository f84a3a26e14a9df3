/*
 * Wears down two donuts with matches and blasts and checks their animation state, their cells and
 * the goal.
 */
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class DonutTests
{
    public static readonly ObstacleCase Case = new("...", static level => level.AddObstacle("donut", 0));

    [Fact]
    public void A_donut_loses_a_life_a_hit_and_a_stronger_blast_finishes_it()
    {
        using TestBoard board = TestBoard.From(".g.", setUp: static level => level.AddObstacle("donut", 0, 2));
        Assert.True(ObstacleGraphics.TryGet(board[0, 0], out SkeletalAnimatorHelper? puppet));
        board.MatchAt('g', 1);
        board.Step(2);
        Assert.Equal(AnimatorHash.Of("Two"), puppet.Animator.GetState(1).Hash);

        // The match has cost both donuts one of three lives. Damage 2 finishes the right one at
        // once, while the left one needs the blast below and one more match.
        board.Blast(2, damage: 2);
        board.Blast(0);
        board.Settle();
        Assert.Equal(("?g.", 1), (board.ToString(), board.GoalLeft("donut")));
        board.MatchAt('g', 1);
        board.Settle();
        Assert.Equal((".g.", 0), (board.ToString(), board.GoalLeft("donut")));
    }
}
