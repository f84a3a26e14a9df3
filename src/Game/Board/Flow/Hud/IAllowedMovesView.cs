using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Shows the moves that are left.</summary>
[PublicAPI]
[DefaultBinding(typeof(HiddenMovesView))]
public interface IAllowedMovesView
{
    Vector3 ViewPosition { get; }

    void SetMoves(int moves);
}
