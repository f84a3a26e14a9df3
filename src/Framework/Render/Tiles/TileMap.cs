/*
 * Caches the sprite each filled cell picks by its neighbours, along with the bounds, and draws
 * from that cache. SetTile and ClearAllTiles only set the stale flag, so many changes in a row
 * cost one rebuild; GetSprite, Paint and LocalBounds call Refresh before they read. Refresh copies
 * the tiles as numbers into a grid just large enough for them, against which the rules are
 * matched.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>Draws areas of cells, each one unit wide. Cell (0, 0) has its lower left corner at the origin.</summary>
public sealed class TileMap : Renderer
{
    private readonly Dictionary<Vector2Int, RuleTile> m_tiles = [];
    private readonly Dictionary<Vector2Int, Sprite> m_sprites = [];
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
        Refresh();
        return m_sprites.GetValueOrDefault(cell);
    }

    protected override void Paint(Painter painter, int materialIndex)
    {
        Refresh();
        foreach ((Vector2Int cell, Sprite sprite) in m_sprites)
        {
            if (sprite.Texture is null)
                continue;
            // The half unit takes the sprite from the cell's lower left corner to its middle.
            Matrix4x4 place = Matrix4x4.CreateTranslation(cell.X + 0.5f, cell.Y + 0.5f, 0f) * Transform.LocalToWorld;
            painter.Paint(new PaintState(Materials[materialIndex], place, Color, sprite.Texture, PropertyBlock), sprite.Vertices, sprite.Triangles);
        }
    }

    /// <summary>Lets all cells choose their pictures again.</summary>
    private void Refresh()
    {
        if (!m_isStale)
            return;
        m_isStale = false;
        m_sprites.Clear();
        m_bounds = default;
        // Min and Max throw when there are no keys, so an empty map stops here with default
        // bounds.
        if (m_tiles.Count == 0)
            return;

        (int left, int right) = (m_tiles.Keys.Min(cell => cell.X), m_tiles.Keys.Max(cell => cell.X) + 1);
        (int bottom, int top) = (m_tiles.Keys.Min(cell => cell.Y), m_tiles.Keys.Max(cell => cell.Y) + 1);
        // Right and top lie one past the last cell: cells 2 to 4 give 2 and 5, a width of 3. A
        // tile that shows no sprite counts too.
        m_bounds = new Bounds(new Vector3(left, bottom, 0f), new Vector3(right, top, 0f));
        int width = right - left;
        // Tiles of one kind hang together, so each kind needs a number.
        int[] grid = new int[width * (top - bottom)];
        // With left 2, bottom 5 and width 3, cell (3, 7) lands at 1 + 2 * 3 = 7. Cells without a
        // tile stay 0.
        foreach ((Vector2Int cell, RuleTile tile) in m_tiles)
            grid[cell.X - left + ((cell.Y - bottom) * width)] = tile.InstanceId;
        // Needs a second loop, because a rule may look at any side and the whole grid has to be
        // filled first.
        foreach ((Vector2Int cell, RuleTile tile) in m_tiles)
        {
            if (tile.GetSprite(grid, width, top - bottom, new Vector2Int(cell.X - left, cell.Y - bottom)) is { } sprite)
                m_sprites.Add(cell, sprite);
        }
    }
}
