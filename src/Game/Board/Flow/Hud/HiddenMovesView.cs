using System.Numerics;

namespace Tallbrook.Board.Flow;

/// <summary>Stands in where no moves are shown.</summary>
public sealed class HiddenMovesView : IAllowedMovesView
{
    public Vector3 ViewPosition => Vector3.Zero;

    public void SetMoves(int moves)
    {
    }
}
