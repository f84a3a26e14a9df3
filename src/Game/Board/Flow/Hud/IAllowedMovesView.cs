using System.Numerics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Shows the moves that are left.</summary>
[DefaultBinding(typeof(HiddenMovesView))]
public interface IAllowedMovesView
{
    Vector3 ViewPosition { get; }

    void SetMoves(int moves);
}
