/*
 * Addresses the goals of a row by index and takes a goal's position from the transform found for
 * that same index, so the two lookups can't disagree.
 */
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.Flow;

/// <summary>The row of goals above the board.</summary>
public sealed class GoalViewManager : BoardSceneComponent<GoalViewManager>
{
    public void SetGoalCount(int count) => throw new NotImplementedException();

    public void SetIcon(int index, Sprite? icon) => throw new NotImplementedException();

    /// <param name="isBlocked">Whether the items can't be collected yet.</param>
    public void SetCounter(int index, int counter, bool isBlocked) => throw new NotImplementedException();

    public void DecrementCounter(int index, bool isBlocked) => throw new NotImplementedException();

    public Transform GetGoalTransform(int index) => throw new NotImplementedException();

    /// <summary>
    /// Asks GetGoalTransform anew on each call, so whatever that throws reaches the caller. The
    /// result is a value: one kept from earlier doesn't follow a goal that has moved since.
    /// </summary>
    public Vector3 GetPosition(int index) => GetGoalTransform(index).Position;

    public RectTransform GetGoalContainer() => throw new NotImplementedException();
}
