/*
 * Checks when a level is won or lost and what has to happen before its end is announced. Play sets
 * up a board on which one swipe matches three red items, so the goal and the number of moves
 * decide how it ends. RecordEnd turns the events of both outcomes into short texts and has to be
 * called before the swipe. The tests then step past the settling of the board, because the end
 * comes with a delay.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.Game.Tests.Board.Flow;

public sealed class LevelEndTests
{
    /// <summary>One move matches three red items in the lowest row.</summary>
    private const string OneMoveFromMatch = """
        gbgb
        bgrg
        rrby
        """;

    /// <summary>
    /// With a goal of 3 and a single move, the win and the last move coincide, and the win takes
    /// precedence. A goal of 2 is passed by the third item and still wins once. A goal of 4 misses
    /// one item, which loses with 1 move and goes on with 2.
    /// </summary>
    [Theory]
    [InlineData(3, GoalFlags.Animated, 1, "won with 0 moves left")]
    [InlineData(3, GoalFlags.None, 1, "won with 0 moves left")]
    [InlineData(2, GoalFlags.Animated, 5, "won with 4 moves left")]
    [InlineData(4, GoalFlags.Animated, 1, "lost")]
    [InlineData(4, GoalFlags.Animated, 2, "")]
    public void The_last_goal_wins_and_the_last_move_loses(int goal, GoalFlags flags, int moves, string end)
    {
        using TestBoard board = Play(goal, flags, moves);
        RecordEnd(board);

        board.Swipe((2, 0), (2, 1));
        board.Settle();
        board.Step(120);

        Assert.Equal(end, string.Join(", ", board.TakeEvents()));
        // Input stays open exactly as long as the level has not ended.
        Assert.Equal(end.Length == 0, board.Session.InputManager.InputEnabled);
        Assert.Equal(moves - 1, board.Session.MoveCounter.MovesLeft);
        if (end == "lost")
            Assert.Equal(["Level Failed"], board.TakeErrors());
    }

    /// <summary>
    /// Either way 5 of 6 moves are left. Three matched items meet a goal of 3, so no warning
    /// appears, while a goal of 4 still needs one more.
    /// </summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void Nobody_is_warned_of_his_last_moves_once_he_needs_none(int goal, bool isWarned)
    {
        using TestBoard board = Play(goal, GoalFlags.Animated, moves: 6);
        board.Swipe((2, 0), (2, 1));
        board.Step(90);
        Assert.Equal(isWarned, board.Session.SceneDependencyContainer.Resolve<LastMovesView>().SceneObject.ActiveSelf);
    }

    [Fact]
    public void A_lost_level_goes_on_with_more_moves()
    {
        using TestBoard board = Play(goal: 4, GoalFlags.Animated, moves: 1);
        RecordEnd(board);
        board.Swipe((2, 0), (2, 1));
        board.Settle();
        board.Step(120);
        Assert.Equal(["lost"], board.TakeEvents());
        board.TakeErrors();

        // The new moves add to 0 and open the input again. Completing the goal by hand then wins
        // with all 5, as no move is used for it.
        board.Session.EventManager.SendEvent(new LevelFail_AddMovesEvent(5));
        Assert.True(board.Session.InputManager.InputEnabled);
        Assert.Equal(5, board.Session.MoveCounter.MovesLeft);
        board.Session.WinConditionManager.TryCompleteGoal(TestBoard.TemplateOf('r').ChainId);
        board.Step(120);
        Assert.Equal(["won with 5 moves left"], board.TakeEvents());
    }

    [Fact]
    public void The_end_waits_for_blockers_but_not_for_ever()
    {
        using TestBoard board = Play(goal: 1, GoalFlags.None, moves: 5);
        RecordEnd(board);
        LevelCompletionManager completion = board.Session.CompletionManager;
        // Nothing removes this blocker, while the letter leaves by itself after a second.
        completion.AddBlocker("parcel");
        completion.AddBlocker("letter", removeAfterMs: 1000);
        board.Session.WinConditionManager.SetAllConditionsSatisfied();

        // After 180 frames the letter is gone, but the parcel still holds up the end, without an
        // error so far. Its time runs out within the next 120.
        board.Step(3 * 60);
        Assert.Empty(board.TakeEvents());
        Assert.Empty(board.TakeErrors());
        board.Step(2 * 60);
        Assert.Equal(["won with 5 moves left"], board.TakeEvents());
        // A single error, for the parcel, shows that the letter left in good order.
        Assert.Contains("Blocker parcel timed out", Assert.Single(board.TakeErrors()), StringComparison.Ordinal);
    }

    private static TestBoard Play(int goal, GoalFlags flags, int moves) => TestBoard.From(OneMoveFromMatch, setUp: level =>
    {
        level.Goals = [new LevelGoalV2(TestBoard.TemplateOf('r').ChainId, goal, flags)];
        level.Moves = moves;
    });

    private static void RecordEnd(TestBoard board)
    {
        board.Record<LevelFailEvent>(_ => "lost");
        // The win is taken from the pop-up event, which is sent globally and carries the moves
        // left, unlike the loss.
        board.RecordGlobally<TriggerLevelCompletedPopUpEvent>(e => $"won with {e.LeftMoves} moves left");
    }
}
