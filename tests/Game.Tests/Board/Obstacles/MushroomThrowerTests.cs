/*
 * Hits a stump until it has thrown as many mushrooms as the level's goal asks for, then checks the
 * flag that closes it to bombs.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class MushroomThrowerTests
{
    public static readonly ObstacleCase Case = new(".gby", static level => AddStump(level, mushrooms: 3));

    [Fact]
    public void A_stump_throws_no_more_than_the_goal_asks_for_and_then_closes()
    {
        using TestBoard board = TestBoard.From(".gbygby", setUp: static level => AddStump(level, mushrooms: 4));
        // Three hits make a throw of three. The first 2 give none, the next blast completes the
        // throw and its surplus is lost, and of the following throw the goal of 4 lets out one.
        Assert.Equal([0, 3, 4, 4], new[] { 2, 5, 3, 3 }.Select(MushroomsAfter));
        Assert.True(board.Session.BoardManager.GetItem(0, Layer.Foreground).Flags.ContainsAny(BoardFlags.DisableBombDamageDestroy));

        int MushroomsAfter(int damage)
        {
            board.Blast(0, damage);
            board.Step(120);
            // Counting starts at x = 1 because the stump is in slot 0.
            return Enumerable.Range(1, 6).Count(x => board[x, 0].Flags.ContainsAny(BoardFlags.Obstacle));
        }
    }

    private static void AddStump(LevelV2 level, int mushrooms)
    {
        level.AddObstacle("mushroom_thrower", 0);
        level.Goals!.Add(new LevelGoalV2(EngineHost.Current.Assets.Get<ItemTemplate>("items/obstacles/mushroom").ChainId, mushrooms, GoalFlags.None));
    }
}
