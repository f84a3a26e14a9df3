using System.Numerics;

namespace Tallbrook.Board.Flow;

/// <summary>Shows the moves that are left.</summary>
public interface IAllowedMovesView
{
    Vector3 ViewPosition { get; }

    void SetMoves(int moves);
}
