using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Draws areas of cells that look like one piece. No template is drawn this way by itself.</summary>
public sealed class RuleTileGraphicController : BaseGraphicController<RuleTileGraphicController>
{
    private TilemapPool m_tilemapPool = null!;

    public override int ControllerId => 3;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_tilemapPool = sceneContainer.Resolve<TilemapPool>();
    }

    public override ref Graphic CreateGraphic(ItemTemplate template, out GraphicHandle gHandle, Item item) => throw new NotSupportedException();

    /// <summary>The area stays where it is put: the graphic can't be moved or scaled. The caller releases it.</summary>
    /// <param name="origin">The lower left corner of cell (0, 0).</param>
    /// <param name="layer">So many layers before the board's background.</param>
    /// <param name="scale">The width of a cell in slots.</param>
    public ref Graphic CreateGraphic(
        RuleTile? ruleTile,
        out GraphicHandle gHandle,
        Vector3 origin,
        ReadOnlySpan<Vector2Int> cells,
        int layer,
        float scale,
        Material? overrideMaterial = null)
    {
        TileMap map = m_tilemapPool.Rent();
        if (overrideMaterial is not null)
            map.Material = overrideMaterial;
        map.Transform.Position = origin;
        map.Transform.LocalScale = new Vector3(scale);
        foreach (Vector2Int cell in cells)
            map.SetTile(cell, ruleTile);

        ref Graphic graphic = ref Allocate(map, map.Transform, out gHandle);
        // Without it no change of the graphic's place is shown.
        graphic.Controller = null;
        Manager.SetSorting(gHandle, layer, 0);
        return ref graphic;
    }

    /// <param name="ruleTile">Null to empty the cell.</param>
    public void UpdateGraphic(GraphicHandle gHandle, RuleTile? ruleTile, Vector2Int cell) => GetMap(gHandle).SetTile(cell, ruleTile);

    /// <summary>Tints the area; the graphic doesn't keep the colour.</summary>
    public override void SetColor(GraphicHandle handle, Color color) => GetMap(handle).Color = color;

    public override void UpdateSorting(GraphicHandle handle)
    {
        TileMap map = GetMap(handle);
        (map.SortingLayer, map.SortingOrder) = CalculateFinalSorting(handle);
    }

    public override void ReleaseGraphicContent(ref Graphic graphic)
    {
        base.ReleaseGraphicContent(ref graphic);
        m_tilemapPool.Release((TileMap)graphic.Target!);
        graphic.Transform = null;
        graphic.Target = null;
    }

    private TileMap GetMap(GraphicHandle handle) => (TileMap)Manager.GetGraphic(handle).Target!;
}
