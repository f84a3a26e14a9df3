/*
 * Unwraps a mummy level by level and follows its picture through the hits. The graphic's handle is
 * taken while the item is on the board, because the last assertions ask about it after the item
 * has gone.
 */
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class MummyTests
{
    public static readonly ObstacleCase Case = new("...", static level => level.AddObstacle("mummy_3", 0));

    [Fact]
    public void Only_blasts_unwrap_a_mummy_and_its_picture_leaves_after_the_last()
    {
        using TestBoard board = TestBoard.From(".g", setUp: static level => level.AddObstacle("mummy_5", 0));
        GraphicHandle graphic = board[0, 0].Data.GHandle;
        Assert.True(ObstacleGraphics.TryGet(graphic, out PoolObject? mummy));
        board.Settle();
        board.MatchAt('g', 1);
        board.Tap((0, 0));
        // The match beside it and the tap leave the level at 5. The tap plays Click on the
        // animator's layer 1 and costs no move.
        Assert.Equal((5, AnimatorHash.Of("Click"), 0), (board[0, 0].Level, mummy.SelfAnimator!.GetState(1).Hash, board.Session.MoveCounter.MovesUsed));
        Assert.False(board.Session.GraphicManager.GetGraphic(graphic).RotationTweenHandle.IsValid);

        // Damage 3 takes one level, so five levels need five blasts, and the goal stays at 1 until
        // the fifth.
        foreach (string state in new[] { "FirstHit", "SecondHit", "ThirdHit", "FourthHit", "FifthHit" })
        {
            Assert.Equal(1, board.GoalLeft("mummy_5"));
            board.Blast(0, damage: 3);
            board.Step(2);
            Assert.Equal(AnimatorHash.Of(state), mummy.SelfAnimator.GetState().Hash);
        }

        // The item is gone and counted, but its handle must stay valid while the last hit plays.
        Assert.Equal((".g", 0, true), (board.ToString(), board.GoalLeft("mummy_5"), graphic.IsValid));
        board.Step(60);
        Assert.False(graphic.IsValid);
    }
}
