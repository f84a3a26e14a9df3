using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;

namespace Tallbrook.Board.Flow;

/// <summary>The number of moves above the board.</summary>
public sealed class MoveCounterView : BoardSceneComponent<MoveCounterView>
{
    public Vector3 ViewPosition => throw new NotImplementedException();

    public void PrepareForSession(GameSession session) => throw new NotImplementedException();

    public void SetMoves(int moves) => throw new NotImplementedException();

    /// <summary>The number stays calm for the rest of the session.</summary>
    public void StopAnimation() => throw new NotImplementedException();
}
