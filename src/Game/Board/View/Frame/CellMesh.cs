using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>The floor tiles of all cells in one mesh.</summary>
public sealed class CellMesh(Sprite tile)
{
    private const int VerticesPerCell = 4;

    /// <summary>Every other cell is a little darker, which guides the eye along rows and columns.</summary>
    private static readonly Color s_darkTile = new(0.93f, 0.93f, 0.95f);

    private int[] m_quads = [];

    public Mesh Mesh { get; } = new("BoardMesh");

    /// <param name="mask">One entry a slot: whether the cell has a tile.</param>
    public void Build(BoardViewManager viewManager, ReadOnlySpan<bool> mask, int width)
    {
        Mesh.Clear();
        m_quads = new int[mask.Length];
        int count = 0;
        for (int slot = 0; slot < mask.Length; slot++)
        {
            m_quads[slot] = mask[slot] ? count++ : -1;
            if (mask[slot])
                AddTile(viewManager, slot % width, slot / width);
        }

        Mesh.MarkChanged();
    }

    /// <summary>Lets one see through a cell, or no more.</summary>
    public void SetTransparent(int slot, bool isTransparent)
    {
        if ((uint)slot >= (uint)m_quads.Length || m_quads[slot] < 0)
            return;
        int first = m_quads[slot] * VerticesPerCell;
        for (int i = first; i < first + VerticesPerCell; i++)
            Mesh.Vertices[i] = Mesh.Vertices[i] with { Color = Mesh.Vertices[i].Color.WithAlpha(isTransparent ? 0f : 1f) };
        Mesh.MarkChanged();
    }

    private void AddTile(BoardViewManager viewManager, int x, int y)
    {
        int first = Mesh.Vertices.Count;
        Color color = (x + y) % 2 == 0 ? s_darkTile : Color.White;
        Rect uv = tile.UvRect;
        for (int i = 0; i < VerticesPerCell; i++)
        {
            Vector2Int corner = new(i & 1, i >> 1);
            Vector3 position = viewManager.GetCornerWorldPosition(new Vector2Int(x + corner.X, y + corner.Y));
            Mesh.Vertices.Add(new Vertex(position, color, uv.Min + (new Vector2(corner.X, corner.Y) * uv.Size)));
        }

        Mesh.Indices.AddRange([first, first + 2, first + 1, first + 1, first + 2, first + 3]);
    }
}
