using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Flow;

/// <summary>Tells the player that the board is about to be shuffled.</summary>
public sealed class NoPossibleMovesView : BoardSceneComponent<NoPossibleMovesView>
{
    public bool IsActive => throw new NotImplementedException();

    public Promise ShowAsync(Vector3 boardTop, float slotSize) => throw new NotImplementedException();
}
