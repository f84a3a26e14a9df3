/*
 * Sets two mailboxes against one goal of three letters and checks that both close once it is met.
 * Damage comes first and then the frames in which the letters fly, so the counter is read before
 * and after they arrive.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Simulation;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class MailBoxTests
{
    public static readonly ObstacleCase Case = new(".g.", SetUp);

    [Fact]
    public void Mailboxes_share_the_letters_of_their_goal_and_close_when_the_last_has_arrived()
    {
        using TestBoard board = TestBoard.From(".g.", setUp: SetUp);
        board.Record<ObstacleDamagedEvent>();
        board.MatchAt('g', 1);
        board.Blast(0, damage: 5);
        board.Blast(2);
        board.Step(15);
        // Three hits are reported by now, but a letter counts on arrival, so the goal still reads
        // 3 and the blockers below are still there.
        Assert.Equal((3, 3), (board.TakeEvents().Length, board.GoalLeft("letter")));
        Assert.True(board.Session.CompletionManager.HasBlockers);

        board.Step(120);
        Assert.Equal(0, board.GoalLeft("letter"));
        board.Blast(0);
        Assert.Empty(board.TakeEvents());
        Assert.All([board[0, 0], board[2, 0]], box => Assert.False(box.Flags.ContainsAny(BoardFlags.Obstacle)));
        Assert.All([0, 2], slot => Assert.False(board.Session.GetSystem<BombDamageDealer>()!.CanHurt(slot)));
    }

    private static void SetUp(LevelV2 level)
    {
        level.AddObstacle("mailbox", 0);
        level.AddObstacle("mailbox", 2);
        // AddObstacle puts an item on the board but no goal, so the letters must be asked for
        // here.
        level.Goals!.Add(new LevelGoalV2(ObstacleLevelExtensions.TemplateOf("letter").ChainId, Count: 3, GoalFlags.None));
    }
}
