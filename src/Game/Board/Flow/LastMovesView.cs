using Tallbrook.Board.View;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Flow;

/// <summary>Warns the player when few moves are left.</summary>
public sealed class LastMovesView : BoardSceneComponent<LastMovesView>
{
    public Promise ShowAsync() => throw new NotImplementedException();
}
