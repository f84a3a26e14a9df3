/*
 * Checks how a RuleTile chooses a sprite from the cells around it, first on a plain grid of
 * numbers and then through a TileMap.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Render;

public sealed class TileTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    /// <summary>
    /// A pattern shows the cell in its middle, with the row above first: # needs the same tile, a
    /// dot needs anything else, and ? takes both. No two of these rules can fit the same cell, so
    /// their order does not matter here; what fits none gets the default.
    /// </summary>
    private readonly RuleTile m_tile = new()
    {
        DefaultSprite = MakeSprite("rest"),
        Rules =
        [
            new TilingRule { Neighbours = ["?#?", "###", "?#?"], Sprite = MakeSprite("middle") },
            new TilingRule { Neighbours = ["?.?", "?#?", "?#?"], Sprite = MakeSprite("top") },
            new TilingRule { Neighbours = ["?#?", ".#?", "???"], Sprite = MakeSprite("left") },
        ],
    };

    public void Dispose() => m_host.Dispose();

    [Theory]
    [InlineData(1, 1, "middle")]
    [InlineData(1, 2, "top")]
    [InlineData(0, 1, "left")]
    [InlineData(2, 0, "rest")]
    [InlineData(3, 1, "left")]
    [InlineData(3, 2, "top")]
    [InlineData(3, 0, null)]
    public void Cells_get_the_picture_that_fits_their_neighbours(int x, int y, string? expected)
    {
        // The first row is y = 0, the bottom. Cells outside the grid count as different, and so do
        // other numbers: (3, 1) holds a 2 beside a 1 and becomes a left edge. A 0 has no picture
        // at all.
        int[] grid =
        [
            1, 1, 1, 0,
            1, 1, 1, 2,
            1, 1, 1, 2,
        ];
        Assert.Equal(expected, m_tile.GetSprite(grid, 4, 3, new Vector2Int(x, y))?.Name);
    }

    [Fact]
    public void Neighbours_choose_again_when_a_cell_is_emptied()
    {
        TileMap map = new SceneObject("Map").AddComponent<TileMap>();
        for (int i = 0; i < 9; i++)
            map.SetTile(new Vector2Int(i % 3, i / 3), m_tile);
        Assert.Equal("middle", map.GetSprite(new Vector2Int(1, 1))!.Name);
        Assert.Equal(3f, map.LocalBounds.Size.X);

        map.SetTile(new Vector2Int(1, 2), null);
        // With (1, 2) gone the middle cell has nothing above but still a neighbour below, which is
        // the rule for the top.
        Assert.Equal("top", map.GetSprite(new Vector2Int(1, 1))!.Name);
        Assert.Null(map.GetSprite(new Vector2Int(1, 2)));
        map.ClearAllTiles();
        Assert.Equal(default, map.LocalBounds);
    }

    private static Sprite MakeSprite(string name) => new(name, null, new Rect(0f, 0f, 100f, 100f));
}
