using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.App.Toybox;

/// <summary>A view of the town and what moves in it.</summary>
[Designer]
internal sealed class TownPlace : DataAsset
{
    public Sprite Background { get; set; } = null!;

    public SceneryPiece[] Scenery { get; set; } = [];
}
