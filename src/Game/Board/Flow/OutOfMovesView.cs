using Tallbrook.Board.View;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Flow;

/// <summary>Tells the player that he has run out of moves.</summary>
public sealed class OutOfMovesView : BoardSceneComponent<OutOfMovesView>
{
    public Promise ShowAsync() => throw new NotImplementedException();

    public Promise HideAsync() => throw new NotImplementedException();
}
