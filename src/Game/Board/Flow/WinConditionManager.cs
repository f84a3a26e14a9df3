using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;

namespace Tallbrook.Board.Flow;

/// <summary>Counts what the player has to collect. Items count for the goal of their chain, whichever chain that is.</summary>
public sealed partial class WinConditionManager : GameSystem<WinConditionManager>
{
    /// <summary>The level's goals by their places in the row.</summary>
    public IReadOnlyList<LevelGoalV2> Targets => throw new NotImplementedException();

    public bool IsGoal(int chainId) => throw new NotImplementedException();

    public bool IsIncompleteGoal(int chainId) => throw new NotImplementedException();

    public bool IsCompletedGoal(int chainId) => throw new NotImplementedException();

    public bool TryGetItemIndex(int chainId, out int index) => throw new NotImplementedException();

    /// <summary>The goal's place in the row, which gets it if need be. -1 if the row is full.</summary>
    public int GetOrAllocateIndex(int chainId, GoalFlags flags) => throw new NotImplementedException();

    /// <summary>How many are still to be collected. After a change call <see cref="UpdateGoalView"/> and <see cref="OnGoalAdded"/>.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The row has no such place.</exception>
    public ref int GetCounter(int index) => throw new NotImplementedException();

    /// <summary>How many more are needed than there are.</summary>
    /// <exception cref="InvalidOperationException">The chain is no goal.</exception>
    public int GetCountRequired(int chainId) => throw new NotImplementedException();

    /// <summary>Counts one item.</summary>
    /// <param name="gHandle">Flies to the goal if it is valid. The goal releases it in any case.</param>
    public void TryCompleteGoal(int chainId, GraphicHandle gHandle = default, bool showShake = true, bool showShine = true) =>
        throw new NotImplementedException();

    /// <summary>Keeps the level open for items that can't be collected yet.</summary>
    public bool TryCreateLateActivatedGoal(int chainId, GoalFlags flags) => throw new NotImplementedException();

    /// <summary>The items can be collected from now on.</summary>
    public void TryRemoveLateActivatedGoal(int chainId) => throw new NotImplementedException();

    public bool IsLateActivatedGoal(int chainId) => throw new NotImplementedException();

    public void UpdateGoalView() => throw new NotImplementedException();

    /// <summary>The level has something to collect again.</summary>
    public void OnGoalAdded() => Session.CompletionManager.SetGoalsDone(false);

    /// <summary>Wins the level.</summary>
    public void SetAllConditionsSatisfied() => throw new NotImplementedException();

    public bool GetGoalsCompleted() => false;
}
