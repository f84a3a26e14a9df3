using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Specials;

/// <summary>How a rocket looks, from its creation until its halves have left the board.</summary>
public sealed class MatchRocketBehaviour : Component, IItemInitializer, ISorting
{
    public void InitializeForItem(GameSession session, ItemTemplate template, Item item) => throw new NotImplementedException();

    public void SetSorting(int layerId, int orderInLayer) => throw new NotImplementedException();

    /// <summary>Ends when the halves set out.</summary>
    /// <param name="speed">In cells a second.</param>
    /// <param name="singleRocketItem">Whether the rocket gathers itself first.</param>
    public Promise AnimateRocketAsync(float speed, Vector2Int direction, bool singleRocketItem) => throw new NotImplementedException();
}
