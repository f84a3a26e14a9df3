/*
 * Checks when a turtle is out, when it is collected and how it looks on entering the board and at
 * rest. The first test calls UseMove itself, since blasts use no move and a turtle's state depends
 * on how many have passed. The others watch the material during a fall and the idle events over a
 * longer time.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class TurtleTests
{
    public static readonly ObstacleCase Case = new("...", static level => level.AddObstacle("turtle", 0));

    [Fact]
    public void A_turtle_stays_out_through_the_next_move_and_counts_when_it_has_flown()
    {
        using TestBoard board = TestBoard.From(".g.", setUp: static level => level.AddObstacle("turtle", 0, 2));
        Item slow = board[0, 0];
        Assert.True(ObstacleGraphics.TryGet(slow, out SkeletalAnimatorHelper? puppet));
        board.Session.MoveCounter.UseMove();
        board.Blast(0, damage: 3);
        board.Blast(2);
        board.Step(90);
        // Damage 3 counts as one hit, so the turtle is still there. While it is out its propeller
        // priority is 3 and animator layer 2 has full weight.
        Assert.Equal((3f, 1f), Look());

        board.Session.MoveCounter.UseMove();
        board.Blast(2);
        board.Step(45);
        Assert.Equal(("?g.", 2), (board.ToString(), board.GoalLeft("turtle")));
        board.Step(60);
        Assert.Equal(1, board.GoalLeft("turtle"));
        // The turtle in slot 0 wasn't hit again during the second move, so it has gone back in,
        // with priority 1.5 and the layer's weight at 0.
        Assert.Equal((1.5f, 0f), Look());

        (float Priority, float OpenWeight) Look() =>
            (board.Session.ItemManager.GetComponent<MultiLevelPropellerData>(slow).Value.Value, puppet.Animator.GetLayerWeight(2));
    }

    [Fact]
    public void A_turtle_that_falls_into_the_board_is_cut_at_its_edge_until_it_lands()
    {
        using TestBoard board = TestBoard.From("g", setUp: static level =>
            level.Spawns![0] = new SpawnEntry([new SpawnQueueItem(new Tile(IsGroup: false, ObstacleLevelExtensions.TemplateOf("turtle").Guid), Count: 1)]));
        board.Blast(0);
        SkeletalAnimatorHelper? puppet = null;
        // Stops at the first frame in which slot 0 has an item with a graphic, because the mask
        // must be checked before the turtle lands. After 60 frames without one puppet is still
        // null and the next line throws.
        for (int frame = 0; frame < 60 && !(board.Session.BoardManager.TryGetItem(0, Layer.Default, out Item item) && ObstacleGraphics.TryGet(item, out puppet)); frame++)
            board.Step(1);
        Assert.Same(SpawnManager.SpawnMaskMaterial, puppet!.Renderer.Material);

        board.Settle();
        Assert.NotSame(SpawnManager.SpawnMaskMaterial, puppet.Renderer.Material);
    }

    [Fact]
    public void A_turtle_idles_again_and_again()
    {
        using TestBoard board = TestBoard.From("...", setUp: Case.SetUp);
        board.Record<TurtleIdleStartEvent>();
        board.FrameSeconds = 1 / 20.0;
        // Twenty frames a second for 12 seconds make 240 steps, long enough for a second idle.
        board.Step(20 * 12);
        Assert.InRange(board.TakeEvents().Length, 2, 5);
    }
}
