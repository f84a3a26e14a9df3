using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Specials;

/// <summary>How a bomb looks, from its creation until it has gone off.</summary>
public sealed class MatchTntBehaviour : Component, IItemInitializer, ISorting, IScalable
{
    public void InitializeForItem(GameSession session, ItemTemplate template, Item item) => throw new NotImplementedException();

    public void SetSorting(int layerId, int orderInLayer) => throw new NotImplementedException();

    public void SetScale(Vector3 scale) => throw new NotImplementedException();

    /// <summary>Ends when nothing more is to be seen.</summary>
    public Promise ExplodeSmallAsync(FXQuality fxQuality) => throw new NotImplementedException();
}
