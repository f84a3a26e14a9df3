/*
 * Draws a sprite for each cell whose tile picks one by comparing the cell with its neighbours.
 * Changes to the tiles only set the stale flag; the next Paint or read of LocalBounds rebuilds the
 * sprite list and the bounds through Refresh. GetSprite works from the tiles themselves and not
 * from that list, so Refresh can use it to fill the list.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>Draws areas of cells, each one unit wide. Cell (0, 0) has its lower left corner at the origin.</summary>
public sealed class TileMap : Renderer
{
    private readonly Dictionary<Vector2Int, RuleTile> m_tiles = [];

    /// <summary>
    /// Made from m_tiles by Refresh and out of date while m_isStale is set. Cells without a sprite
    /// are left out.
    /// </summary>
    private readonly List<(Vector2Int Cell, Sprite Sprite)> m_sprites = [];

    private Bounds m_bounds;
    private bool m_isStale;

    public TileMap() => Material = SpriteRenderer.DefaultMaterial;

    public Color Color { get; set; } = Color.White;

    public override Bounds LocalBounds
    {
        get
        {
            Refresh();
            return m_bounds;
        }
    }

    /// <param name="tile">Null to empty the cell.</param>
    public void SetTile(Vector2Int cell, RuleTile? tile)
    {
        if (tile is null)
            m_tiles.Remove(cell);
        else
            m_tiles[cell] = tile;
        m_isStale = true;
    }

    public void ClearAllTiles()
    {
        m_tiles.Clear();
        m_isStale = true;
    }

    /// <summary>What the cell shows, or null.</summary>
    public Sprite? GetSprite(Vector2Int cell)
    {
        if (!m_tiles.TryGetValue(cell, out RuleTile? tile))
            return null;
        // One flag for each neighbour index, set where that cell holds the same tile. An empty
        // neighbour is looked up as null and doesn't match.
        Span<bool> isSame = stackalloc bool[9];
        for (int i = 0; i < isSame.Length; i++)
            isSame[i] = m_tiles.GetValueOrDefault(RuleTile.GetNeighbour(cell, i)) == tile;
        return tile.GetSprite(isSame);
    }

    protected override void Paint(Painter painter, int materialIndex)
    {
        Refresh();
        foreach ((Vector2Int cell, Sprite sprite) in m_sprites)
        {
            if (sprite.Texture is null)
                continue;
            // A sprite goes to the middle of its cell: cell (2, 3) is placed at (2.5, 3.5) before
            // the map's own transform.
            Matrix4x4 place = Matrix4x4.CreateTranslation(cell.X + 0.5f, cell.Y + 0.5f, 0f) * Transform.LocalToWorld;
            painter.Paint(new PaintState(Materials[materialIndex], place, Color, sprite.Texture, PropertyBlock), sprite.Vertices, sprite.Triangles);
        }
    }

    private void Refresh()
    {
        if (!m_isStale)
            return;
        m_isStale = false;
        m_sprites.Clear();
        // Starts as null so that the first sprite sets the bounds; an all-zero box would pull the
        // origin into them.
        Bounds? bounds = null;
        foreach (Vector2Int cell in m_tiles.Keys)
        {
            if (GetSprite(cell) is not { } sprite)
                continue;
            m_sprites.Add((cell, sprite));
            Bounds own = new(cell.ToVector3(), new Vector3(cell.X + 1f, cell.Y + 1f, 0f));
            bounds = bounds?.Include(own) ?? own;
        }

        m_bounds = bounds ?? default;
    }
}
