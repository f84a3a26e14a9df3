/*
 * Supplies the base pool with tile maps and empties them on return, before the next renter fills
 * in its cells. Position isn't put back, so a renter has to set it.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>Lends the maps that areas of cells are drawn with.</summary>
public sealed class TilemapPool : RendererPool<TilemapPool, TileMap>
{
    private protected override string Description => "Tilemap";

    private protected override TileMap Create(SceneObject owner) => owner.AddComponent<TileMap>();

    private protected override void Reset(TileMap map)
    {
        map.ClearAllTiles();
        // Undoes the override material that RuleTileGraphicController may have set.
        map.Material = SpriteRenderer.DefaultMaterial;
        map.Color = Color.White;
        map.Transform.LocalScale = Vector3.One;
    }
}
