/*
 * Checks that a TileMap picks its sprites by neighbouring cells and picks again when one of them
 * changes. The test fills a block, empties a cell and then the whole map, and compares sprite
 * names and bounds after each step.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Render;

public sealed class TileMapTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Neighbours_choose_again_when_a_cell_is_emptied()
    {
        RuleTile tile = new()
        {
            DefaultSprite = MakeSprite("inside"),
            TilingRules = [new TilingRule { Neighbors = ["x", " ", " "], Sprite = MakeSprite("top") }],
        };
        TileMap map = new SceneObject("Map").AddComponent<TileMap>();
        // Fills x from -1 to 1 and y from 0 to 2, so negative cells are covered too.
        for (int i = 0; i < 9; i++)
            map.SetTile(new Vector2Int((i % 3) - 1, i / 3), tile);
        map.SetTile(new Vector2Int(1, 3), new RuleTile());
        // The cell at (1, 2) has a different tile above it and still shows the top, so only the
        // same tile counts as a neighbour.
        Assert.Equal(("inside", "top"), (ShownAt(0, 1), ShownAt(1, 2)));
        Assert.Equal((-1f, 4f), (map.LocalBounds.Min.X, map.LocalBounds.Max.Y));

        map.SetTile(new Vector2Int(0, 2), null);
        Assert.Equal(("top", null), (ShownAt(0, 1), ShownAt(0, 2)));
        map.ClearAllTiles();
        Assert.Equal(default, map.LocalBounds);

        string? ShownAt(int x, int y) => map.GetSprite(new Vector2Int(x, y))?.Name;
    }

    private static Sprite MakeSprite(string name) => new(name, null, new Rect(0f, 0f, 100f, 100f));
}
