/*
 * Covers birds, the houses that release them and the stumps that throw mushrooms. The tests damage
 * chosen cells, run enough frames for the flights and then read the board and the goals. Birds and
 * mushrooms reach the board or the goal some frames after the damage, so the number of frames
 * before an assertion matters.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Obstacles;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class ThrowerTests
{
    /// <summary>
    /// Blasts don't break a bird, so the hit clears the cell below and lets it drop to the bottom.
    /// </summary>
    public static readonly ObstacleCase Bird = new(".\ng", static level => level.AddObstacle("bird", 1)) { Hit = static board => board.Blast(0) };
    public static readonly ObstacleCase BirdHouse = new(".gb", static level => level.AddObstacle("bird_house", 0));
    public static readonly ObstacleCase Stump = new(".gby", static level => AddStump(level, mushrooms: 3));

    [Fact]
    public void A_bird_survives_blasts_and_counts_when_it_has_flown_from_the_bottom_to_its_goal()
    {
        using TestBoard board = TestBoard.From(".\nb\ng", setUp: static level => level.AddObstacle("bird", 2));
        board.Blast(2);
        board.Blast(1);
        board.Settle();
        Assert.Equal(".\n?\ng", board.ToString());

        board.Blast(0);
        board.Step(50);
        // The board is already empty while the bird is on its way, and the goal counts it on
        // arrival.
        Assert.Equal((".\n.\n.", 1), (board.ToString(), board.GoalLeft("bird")));
        board.Step(120);
        Assert.Equal(0, board.GoalLeft("bird"));
    }

    [Fact]
    public void Propellers_are_drawn_to_what_lies_under_birds()
    {
        using TestBoard board = TestBoard.From("by.g\n..by\n2gyb", setUp: static level => Array.ForEach([4, 5, 10], slot => level.AddObstacle("bird", slot)));
        BeforePropellerHitEvent evt = new(4, 3, isCombo: false, isRetake: false, 0, null, null);
        board.Session.GetSystem<ReachBottomDestroyComponentManager>()!.OnEventReceived(ref evt);
        // Slots 6 and 2, both under the bird in slot 10, get 1. A cell that is alone under its
        // bird gets 0.05 more, as slot 1 does with 1.05, but the 2 in slot 0 gets just the 0.05.
        Assert.Equal([0.05f, 1.05f, 1f, 0f, 0f, 0f, 1f, 0f, 0f, 0f, 0f, 0f], evt.AdditionalPriorities.AsSpan().ToArray());
        evt.Dispose();
    }

    [Fact]
    public void A_broken_house_sends_its_birds_to_the_top_row()
    {
        using TestBoard board = TestBoard.From("#gb\n.by", setUp: static level => level.AddObstacle("bird_house", 0));
        board.Blast(0, damage: 2);
        board.Step(5);
        // The house survives a blast of 2, and both birds are still owed. The single blast that
        // follows breaks it.
        Assert.Equal((2, 2), (board[0, 0].Level, board.GoalLeft("bird")));

        board.Blast(0);
        board.Step(300);
        board.Settle();
        // Birds on the board plus birds collected must make 2, wherever they are by now. With one
        // of each the sum is 1 + 2 - 1.
        Assert.Equal(2, board.Session.GetSystem<ReachBottomDestroyComponentManager>()!.AliveItemCount + 2 - board.GoalLeft("bird"));
        // The g was in the top row, where the birds land, and had to make room. The y is in the
        // bottom row and stays.
        Assert.DoesNotContain('g', board.ToString());
        Assert.Contains('y', board.ToString());
    }

    [Fact]
    public void Birds_that_find_no_cell_count_all_the_same()
    {
        using TestBoard board = TestBoard.From(".1", setUp: static level => level.AddObstacle("bird_house", 0));
        board.Blast(0, damage: 3);
        board.Step(600);
        Assert.Equal(0, board.GoalLeft("bird"));
        // The other cell holds a 1 and can't take a bird, so the search for slots reports this
        // error, yet the goal is met.
        Assert.Contains("Cant collect enough slots for spawn items", board.TakeErrors());
    }

    [Fact]
    public void A_stump_throws_no_more_than_the_goal_asks_for_and_then_closes()
    {
        using TestBoard board = TestBoard.From(".gbygby", setUp: static level => AddStump(level, mushrooms: 4));
        // Three hits make a throw of three: 2 hits give none, the blast of 5 completes one throw
        // and no second, and the goal of 4 leaves one mushroom for the third blast and none for
        // the fourth.
        Assert.Equal([0, 3, 4, 4], new[] { 2, 5, 3, 3 }.Select(MushroomsAfter));
        Assert.True(board.Session.BoardManager.GetItem(0, Layer.Foreground).Flags.ContainsAny(BoardFlags.DisableBombDamageDestroy));

        int MushroomsAfter(int damage)
        {
            board.Blast(0, damage);
            board.Step(120);
            return Enumerable.Range(1, 6).Count(x => board[x, 0].Flags.ContainsAny(BoardFlags.Obstacle));
        }
    }

    private static void AddStump(LevelV2 level, int mushrooms)
    {
        level.AddObstacle("mushroom_thrower", 0);
        // The goal must be added by hand, and its count also limits how many mushrooms the stump
        // throws.
        level.Goals!.Add(new LevelGoalV2(EngineHost.Current.Assets.Get<ItemTemplate>("items/obstacles/mushroom").ChainId, mushrooms, GoalFlags.None));
    }
}
