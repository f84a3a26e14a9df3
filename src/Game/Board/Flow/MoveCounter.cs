using System.Numerics;
using Tallbrook.Board.Model;

namespace Tallbrook.Board.Flow;

/// <summary>Counts the moves.</summary>
public sealed class MoveCounter : GameSystem<MoveCounter>
{
    /// <summary>Setting it shows it but doesn't end the level.</summary>
    public int MovesLeft
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public int MovesUsed { get; private set; }

    /// <summary>Where the number of moves stands on the screen.</summary>
    public Vector3 ViewPosition => throw new NotImplementedException();

    public void UseMove() => throw new NotImplementedException();
}
