using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Traces the outlines of cells.</summary>
public static class PathUtility
{
    private static readonly Vector2Int[] s_sides = [new(0, -1), new(0, 1), new(-1, 0), new(1, 0)];
    private static readonly Vector2Int[] s_sidesAndCorners = [.. s_sides, new(-1, -1), new(1, -1), new(-1, 1), new(1, 1)];

    /// <summary>The outlines of what the player sees of a level's board.</summary>
    /// <inheritdoc cref="FindPaths(BoardViewManager, ReadOnlySpan{bool}, int, int)"/>
    public static List<BorderPath> FindPaths(BoardManager boardManager, BoardViewManager viewManager, LevelV2 level)
    {
        var mask = new bool[level.SlotCount];
        for (int slot = 0; slot < mask.Length; slot++)
        {
            mask[slot] = level.Shape?[slot] == LevelShapeEntry.Enabled
                && !boardManager.AnyFlags(slot, BoardFlags.RenderOutsideBoard | BoardFlags.EmptyCell);
        }

        return FindPaths(viewManager, mask, level.Width, level.Height);
    }

    /// <summary>
    /// The outlines of all groups of cells, each followed by those of the holes in it. Cells that touch at a corner hang
    /// together. An outline keeps its cells to the right and has a point at every corner of a cell where it turns; the first
    /// point isn't repeated.
    /// </summary>
    /// <param name="mask">One entry a slot: whether the cell counts.</param>
    public static List<BorderPath> FindPaths(BoardViewManager viewManager, ReadOnlySpan<bool> mask, int width, int height)
    {
        List<BorderPath> paths = [];
        foreach (bool[] island in FindIslands(mask, width, height, s_sidesAndCorners))
        {
            paths.Add(new BorderPath(Trace(viewManager, island, width, height), IsHole: false));
            bool[] gaps = Array.ConvertAll(island, static isLand => !isLand);
            foreach (bool[] gap in FindIslands(gaps, width, height, s_sides))
            {
                if (!ReachesEdge(gap, width, height))
                    paths.Add(new BorderPath(Trace(viewManager, gap, width, height), IsHole: true));
            }
        }

        return paths;
    }

    /// <summary>The groups of cells that hang together side by side, each as a mask of its own, in the order of their first cells.</summary>
    /// <inheritdoc cref="FindPaths(BoardViewManager, ReadOnlySpan{bool}, int, int)" path="/param"/>
    public static List<bool[]> FindIslandsFloodFill(ReadOnlySpan<bool> mask, int width, int height)
    {
        List<bool[]> islands = FindIslands(mask, width, height, s_sides);
        if (islands.Count == 0)
            EngineLog.Warning("Flood fill failed");
        return islands;
    }

    private static List<bool[]> FindIslands(ReadOnlySpan<bool> mask, int width, int height, Vector2Int[] neighbours)
    {
        List<bool[]> islands = [];
        bool[] open = mask.ToArray();
        Stack<int> found = new();
        for (int first = 0; first < open.Length; first++)
        {
            if (!open[first])
                continue;
            var island = new bool[open.Length];
            Take(first, island);
            while (found.TryPop(out int cell))
            {
                foreach (Vector2Int step in neighbours)
                {
                    if (TryGetCell(new Vector2Int((cell % width) + step.X, (cell / width) + step.Y), width, height, out int next) && open[next])
                        Take(next, island);
                }
            }

            islands.Add(island);
        }

        return islands;

        void Take(int cell, bool[] island)
        {
            open[cell] = false;
            island[cell] = true;
            found.Push(cell);
        }
    }

    private static bool ReachesEdge(bool[] cells, int width, int height)
    {
        for (int i = 0; i < cells.Length; i++)
        {
            if (cells[i] && (i % width == 0 || i % width == width - 1 || i < width || i >= width * (height - 1)))
                return true;
        }

        return false;
    }

    /// <summary>Walks around the cells clockwise, from the lower left corner of the first one.</summary>
    private static List<Vector3> Trace(BoardViewManager viewManager, bool[] cells, int width, int height)
    {
        int first = Array.IndexOf(cells, true);
        Vector2Int cell = new(first % width, first / width);
        Vector2Int start = cell;
        Vector2Int direction = new(0, 1);
        List<Vector3> path = [viewManager.GetCornerWorldPosition(start)];
        while (true)
        {
            Vector2Int ahead = new(cell.X + direction.X, cell.Y + direction.Y);
            // The corner between the cell and what lies ahead, on the outer side.
            Vector2Int corner = new(
                ahead.X + (direction.X < 0 || direction.Y < 0 ? 1 : 0),
                ahead.Y + (direction.X > 0 || direction.Y < 0 ? 1 : 0));
            Vector2Int left = new(ahead.X - direction.Y, ahead.Y + direction.X);
            if (IsSet(left))
            {
                cell = left;
                direction = new Vector2Int(-direction.Y, direction.X);
            }
            else if (IsSet(ahead))
            {
                cell = ahead;
                continue;
            }
            else
            {
                direction = new Vector2Int(direction.Y, -direction.X);
            }

            if (corner == start)
                return path;
            path.Add(viewManager.GetCornerWorldPosition(corner));
        }

        bool IsSet(Vector2Int place) => TryGetCell(place, width, height, out int index) && cells[index];
    }

    private static bool TryGetCell(Vector2Int place, int width, int height, out int cell)
    {
        cell = place.X + (place.Y * width);
        return (uint)place.X < (uint)width && (uint)place.Y < (uint)height;
    }
}
