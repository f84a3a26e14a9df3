/*
 * Checks how matched items count towards the goals of a level, how they fly to the goal's slot,
 * and when a goal is complete. Play builds a board from rows parted by slashes and gives each
 * letter in its goals the same count and flags. The tests then swipe, let the board settle and
 * step on so that flights can arrive, and read the counter and checkmark of the first slot. Others
 * talk to the WinConditionManager directly.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Board.Flow;

public sealed class GoalTests
{
    private static int Red => TestBoard.TemplateOf('r').ChainId;

    private static GoalSlot FirstSlot => BoardScene.Container.Resolve<GoalViewManager>().Slots[0];

    /// <summary>
    /// Three red items take the counter from 9 to 6 with either flag. Only the animated goal
    /// reports arrivals, one for each item.
    /// </summary>
    [Theory]
    [InlineData(GoalFlags.Animated, "GoalReachedUITargetEvent GoalReachedUITargetEvent GoalReachedUITargetEvent")]
    [InlineData(GoalFlags.None, "")]
    public void Matched_items_count_and_fly_if_their_goal_wants_it(GoalFlags flags, string arrivals)
    {
        using TestBoard board = Play("gbgb/bgrg/rrby", "r", 9, flags);
        board.Record<GoalReachedUITargetEvent>();
        Assert.Equal("9", FirstSlot.Counter.Text);

        board.Swipe((2, 0), (2, 1));
        board.Settle();
        board.Step(120);

        Assert.Equal("6", FirstSlot.Counter.Text);
        Assert.Equal(arrivals, string.Join(' ', board.TakeEvents()));
    }

    /// <summary>Their graphics go into the special piece, so it is copies that are counted.</summary>
    [Theory]
    [InlineData(GoalFlags.Animated)]
    [InlineData(GoalFlags.None)]
    public void Items_that_make_a_special_piece_can_be_the_last_ones(GoalFlags flags)
    {
        using TestBoard board = Play("gbgbg/bgrgb/rrbrp", "r", 4, flags);
        board.Record<LevelSuccessEvent>();
        // The swipe brings a red one down between the others, which makes four in the lowest row:
        // enough for a special piece and for the goal of 4.
        board.Swipe((2, 0), (2, 1));
        board.Settle();
        board.Step(5 * 60);
        Assert.Equal(["LevelSuccessEvent"], board.TakeEvents());
        Assert.True(FirstSlot.Checkmark.Enabled);
    }

    [Fact]
    public void Hidden_items_keep_their_goal_open()
    {
        using TestBoard board = Play("gbgb/bgrg/rrby", "r", 1, GoalFlags.None);
        WinConditionManager goals = board.Session.WinConditionManager;
        Assert.True(goals.TryCreateLateActivatedGoal(Red, GoalFlags.None));
        // The answer is false because the goal is known already, yet this second hidden item
        // counts too: it takes two removals to close the goal.
        Assert.False(goals.TryCreateLateActivatedGoal(Red, GoalFlags.None));
        goals.TryCompleteGoal(Red);
        // The count has run down to 0, but without a checkmark, as hidden items are still to come.
        Assert.Equal(("0", false), (FirstSlot.Counter.Text, FirstSlot.Checkmark.Enabled));

        goals.TryRemoveLateActivatedGoal(Red);
        Assert.False(goals.CheckAllConditions());
        board.Record<WinConditionsSatisfiedEvent>();
        // The last hidden item is gone, and this call itself reports that the goals are met.
        goals.TryRemoveLateActivatedGoal(Red);
        Assert.Equal(["WinConditionsSatisfiedEvent"], board.TakeEvents());
    }

    [Fact]
    public void Row_holds_five_goals()
    {
        using TestBoard board = Play("rgbyp", "rgbyp", 1, GoalFlags.None);
        WinConditionManager goals = board.Session.WinConditionManager;
        Assert.Equal(5, goals.Targets.Count);
        // A sixth goal gets the index -1 and an error in the log instead of an exception.
        // GetCounter doesn't accept that index, so callers have to check for it.
        Assert.Equal(-1, goals.GetOrAllocateIndex(TestBoard.TemplateOf('*').ChainId, GoalFlags.None));
        Assert.Contains(" 5 goals limit reached", Assert.Single(board.TakeErrors()), StringComparison.Ordinal);
        Assert.Throws<ArgumentOutOfRangeException>(() => goals.GetCounter(-1));
    }

    [Fact]
    public void Items_on_their_way_do_not_count_in_the_next_session()
    {
        using TestBoard board = Play("gbgb/bgrg/rrby", "r", 9, GoalFlags.Animated);
        LevelV2 level = board.Session.Level;
        board.Swipe((2, 0), (2, 1));
        // The rounds wait 0, 10, 20, 30 and 40 frames after a swipe before the level starts again,
        // so the restart catches the items at different points of their way.
        for (int frame = 0; frame < 50; frame += 10)
        {
            board.Step(frame);
            board.Runner.StartLevel(level, GameSessionTriggerType.PlayTest);
            board.Step(10);
            board.Swipe((2, 0), (2, 1));
        }

        // The swipe of the last round is cut off at once, and the 120 frames that follow give a
        // stray item time to arrive and spoil the 9.
        board.Runner.StartLevel(level, GameSessionTriggerType.PlayTest);
        board.Step(120);
        Assert.Equal("9", FirstSlot.Counter.Text);
    }

    [Fact]
    public void Flights_bow_to_the_left_of_their_way()
    {
        SimpleTweenPathData path = PathGenerator.GeneratePathBezierArray(new Vector3(0f, 1f, 0f), new Vector3(3f, 5f, 0f), 0.3f, -Vector3.UnitZ);
        // The middle of the way is (1.5, 3). Its direction is (0.6, 0.8), so left of it is (-0.8,
        // 0.6), and 0.3 of that leads to (1.26, 3.18). The bow is thus a distance and not a share
        // of the length, which is 5.
        Assert.Equal(0f, Vector3.Distance(new Vector3(1.26f, 3.18f, 0f), path.P1), 1e-5f);
        using UList<Vector3> samples = PathGenerator.GeneratePathBezier(path.P0, path.P2, 0.3f, -Vector3.UnitZ, Allocator.Persistent, sampleCount: 4);
        // Four samples go in steps of a quarter, but the last one is the end of the way and not
        // the point at 0.75.
        Vector3[] expected = [path.P0, path.Evaluate(0.25f), path.Evaluate(0.5f), path.P2];
        Assert.Equal(expected.Length, samples.Count);
        Assert.All(expected, (point, i) => Assert.Equal(0f, Vector3.Distance(point, samples[i]), 1e-5f));
    }

    private static TestBoard Play(string rows, string goals, int count, GoalFlags flags) =>
        TestBoard.From(rows.Replace('/', '\n'), setUp: level =>
            level.Goals = [.. goals.Select(letter => new LevelGoalV2(TestBoard.TemplateOf(letter).ChainId, count, flags))]);
}
