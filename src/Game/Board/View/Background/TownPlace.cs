using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>A view of the town and what moves in it.</summary>
[Designer]
public sealed class TownPlace : DataAsset
{
    public Sprite Background { get; set; } = null!;

    public SceneryPiece[] Scenery { get; set; } = [];
}
