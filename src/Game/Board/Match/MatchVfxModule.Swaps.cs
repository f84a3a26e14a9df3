using Tallbrook.Board.Model;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <content>The animations of swaps. The first cell is always the one where the swipe began.</content>
public sealed partial class MatchVfxModule
{
    /// <summary>The items have changed places already.</summary>
    public Promise AnimateSwapSuccess(int cell0, int cell1) => throw new NotImplementedException();

    /// <summary>The items are back in their places already.</summary>
    public Promise AnimateSwapFail(int cell0, int cell1) => throw new NotImplementedException();

    /// <param name="x1">The column that the swipe points to, which may lie beside the board.</param>
    /// <param name="y1">The row that the swipe points to.</param>
    public Promise AnimateSwapBlocked(Item item0, int x1, int y1) => throw new NotImplementedException();

    /// <summary>Moves one special piece onto the other.</summary>
    public Promise AnimateSwapOneWay(Item item, int targetCell, JTEase? ease = null) => throw new NotImplementedException();
}
