/*
 * Picks a tile's sprite for one cell of a number grid. GetSprite turns away cells that are outside
 * or empty, then returns the sprite of the first rule that Fits accepts, or the default one. A
 * rule is a small picture made of strings, laid with its middle on the cell.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

public static class TilemapExtensions
{
    /// <summary>What the tile shows in a cell, or null for an empty one.</summary>
    /// <param name="grid">Rows from the bottom up. Neighbours are alike if their numbers are; 0 and less is empty, as is everything around the grid.</param>
    public static Sprite? GetSprite(this RuleTile tile, ReadOnlySpan<int> grid, int width, int height, Vector2Int coord)
    {
        // As uint a negative number becomes huge, so one comparison checks both ends.
        if ((uint)coord.X >= (uint)width || (uint)coord.Y >= (uint)height)
        {
            EngineLog.Error($"Coord {coord} is out of range");
            return null;
        }

        if (grid[coord.X + (coord.Y * width)] <= 0)
            return null;
        foreach (TilingRule rule in tile.TilingRules)
        {
            if (Fits(rule.Neighbors, grid, width, height, coord))
                return rule.Sprite;
        }

        return tile.DefaultSprite;
    }

    private static bool Fits(string[] neighbors, ReadOnlySpan<int> grid, int width, int height, Vector2Int coord)
    {
        int value = grid[coord.X + (coord.Y * width)];
        for (int row = 0; row < neighbors.Length; row++)
        {
            for (int column = 0; column < neighbors[row].Length; column++)
            {
                int x = coord.X + column - (neighbors[row].Length / 2);
                // Row 0 is the top of the picture, while the grid counts upwards: in a 3 by 3
                // picture, row 0 and column 0 mean the cell at (-1, +1).
                int y = coord.Y - row + (neighbors.Length / 2);
                if ((x, y) == (coord.X, coord.Y))
                    continue;
                int neighbor = (uint)x < (uint)width && (uint)y < (uint)height ? grid[x + (y * width)] : 0;
                // Outside the grid the neighbour is 0, which meets 'x' but not '#', as the cell's
                // own number is above 0. An unknown sign fails the rule.
                bool holds = neighbors[row][column] switch
                {
                    ' ' => true,
                    '#' => neighbor == value,
                    'x' => neighbor != value,
                    _ => false,
                };
                if (!holds)
                    return false;
            }
        }

        return true;
    }
}
