using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Obstacles;

/// <summary>
/// Draws cells as one area with edges and corners. Each cell is four pictures, which a rule tile chooses by a mask of twice the
/// board's resolution.
/// </summary>
/// <param name="material">Null for the usual one.</param>
public sealed class QuarterTiles(GameSession session, RuleTile ruleTile, SortingData place, Material? material)
{
    public const int PerCell = 4;

    private readonly GraphicHandle[] m_graphics = new GraphicHandle[PerCell * session.Level.SlotCount];
    private readonly int m_width = session.Level.Width;
    private readonly int m_height = session.Level.Height;

    public int GraphicCount => m_graphics.Count(static handle => handle.IsValid);

    /// <param name="quarter">0 is the lower left one, 1 the lower right, 2 the upper left and 3 the upper right.</param>
    public static int IndexOf(int cell, int quarter, int width) =>
        (2 * (cell % width)) + (quarter & 1) + (((2 * (cell / width)) + (quarter >> 1)) * 2 * width);

    /// <param name="value">1 covers the cell, 0 frees it.</param>
    public static void MarkMask(int cell, int value, Span<int> mask, int width)
    {
        for (int quarter = 0; quarter < PerCell; quarter++)
            mask[IndexOf(cell, quarter, width)] = value;
    }

    /// <summary>The cell's pictures show nothing until they are chosen.</summary>
    public void CreateGraphic(int cell)
    {
        StaticSpriteGraphicController sprites = session.GetSystem<StaticSpriteGraphicController>()!;
        for (int quarter = 0; quarter < PerCell; quarter++)
        {
            ref Graphic graphic = ref sprites.CreateGraphic(ruleTile.TilingRules[0].Sprite!, size: 1, 1f, usesShadow: false, out GraphicHandle handle);
            m_graphics[IndexOf(cell, quarter, m_width)] = handle;
            graphic.BaseSortingLayerValue = place.LayerId;
            graphic.BaseOrderInLayer = place.OrderInLayer;
            SpriteMeshRenderer renderer = (SpriteMeshRenderer)graphic.Target!;
            renderer.TemplateMaterial = material;
            renderer.Sprite = null;
            session.GraphicManager.UpdateSorting(handle);
        }
    }

    public void DestroyGraphic(int cell)
    {
        for (int quarter = 0; quarter < PerCell; quarter++)
        {
            ref GraphicHandle handle = ref m_graphics[IndexOf(cell, quarter, m_width)];
            session.GraphicManager.ReleaseGraphic(handle);
            handle = default;
        }
    }

    /// <param name="handles">Has room for four.</param>
    /// <returns>Its beginning, with the pictures that the cell has.</returns>
    public Span<GraphicHandle> GetGraphics(int cell, Span<GraphicHandle> handles)
    {
        int count = 0;
        for (int quarter = 0; quarter < PerCell; quarter++)
        {
            if (m_graphics[IndexOf(cell, quarter, m_width)] is { IsValid: true } handle)
                handles[count++] = handle;
        }

        return handles[..count];
    }

    /// <summary>Chooses the pictures of the cell and its eight neighbours anew. It follows every change of the mask.</summary>
    public void UpdateAroundCell(int cell, ReadOnlySpan<int> mask)
    {
        foreach (int near in IndexIterationUtility.GetIterator(cell, RangeParameters.Square_0_1, m_width, m_height))
            HandleCell(near, mask);
    }

    private void HandleCell(int cell, ReadOnlySpan<int> mask)
    {
        GraphicManager graphics = session.GraphicManager;
        for (int quarter = 0; quarter < PerCell; quarter++)
        {
            int index = IndexOf(cell, quarter, m_width);
            if (m_graphics[index] is not { IsValid: true } handle)
                continue;
            (int y, int x) = Math.DivRem(index, 2 * m_width);
            Sprite? sprite = ruleTile.GetSprite(mask, 2 * m_width, 2 * m_height, new Vector2Int(x, y));
            graphics.SetScale(handle, new Vector2(0.5f));
            ((SpriteMeshRenderer)graphics.GetGraphic(handle).Target!).Sprite = sprite;
            if (sprite is not null)
                graphics.SetPosition(handle, new Vector3((x / 2f) - 0.25f, (y / 2f) - 0.25f, 0f));
        }
    }
}
