using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Traces the outlines of cells.</summary>
public static class PathUtility
{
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
        foreach (bool[] island in new FloodFill(mask.ToArray(), width, height).FillArray(isDiagonal: true))
        {
            paths.Add(new BorderPath(FindPathNew(viewManager, island, width, height), IsHole: false));
            bool[] holes = new bool[island.Length];
            for (int cell = 0; cell < holes.Length; cell++)
                CheckAndAddHoles(cell, width, height, island, holes);
            foreach (bool[] hole in new FloodFill(holes, width, height).FillArray(isDiagonal: false))
                paths.Add(new BorderPath(FindPathNew(viewManager, hole, width, height), IsHole: true));
        }

        return paths;
    }

    /// <summary>The groups of cells that hang together side by side, each as a mask of its own, in the order of their first cells.</summary>
    /// <inheritdoc cref="FindPaths(BoardViewManager, ReadOnlySpan{bool}, int, int)" path="/param"/>
    public static List<bool[]> FindIslandsFloodFill(ReadOnlySpan<bool> mask, int width, int height)
    {
        List<bool[]> islands = new FloodFill(mask.ToArray(), width, height).FillArray(isDiagonal: false);
        if (islands.Count == 0)
            EngineLog.Warning("Flood fill failed");
        return islands;
    }

    /// <summary>Moves the cells that hang together with one, side by side, from the search mask to the island.</summary>
    public static void FloodFill(int index, Span<bool> island, bool[] searchMask, int width, int height) =>
        new FloodFill(searchMask, width, height).Fill(index, island, searchMask, isDiagonal: false);

    /// <summary>Adds the gap around a cell to the holes if the island encloses it.</summary>
    public static void CheckAndAddHoles(int startIndex, int width, int height, bool[] island, bool[] holesArray)
    {
        if (island[startIndex] || holesArray[startIndex] || !HasLandInAll4Ways(startIndex, width, height, island))
            return;

        bool[] gap = new bool[island.Length];
        FloodFill(startIndex, gap, Array.ConvertAll(island, static isLand => !isLand), width, height);
        int[] cells = [.. Enumerable.Range(0, gap.Length).Where(cell => gap[cell])];
        if (!cells.All(cell => HasLandInAll4Ways(cell, width, height, island)))
            return;

        foreach (int cell in cells)
            holesArray[cell] = true;
    }

    /// <summary>Whether there is land somewhere to the left, to the right, below and above.</summary>
    public static bool HasLandInAll4Ways(int index, int width, int height, bool[] mask)
    {
        return Meets(new(-1, 0)) && Meets(new(1, 0)) && Meets(new(0, -1)) && Meets(new(0, 1));

        bool Meets(Vector2Int direction)
        {
            int cell = MoveInDirection(index, direction, width, height);
            while (cell >= 0 && !mask[cell])
                cell = MoveInDirection(cell, direction, width, height);
            return cell >= 0;
        }
    }

    public static void ToXY(int slot, int width, out int x, out int y) => (y, x) = Math.DivRem(slot, width);

    public static bool ToXYInRange(int slot, int width, int height, out int x, out int y)
    {
        ToXY(slot, width, out x, out y);
        return InRange(x, y, width, height);
    }

    public static bool InRange(int x, int y, int width, int height) => x >= 0 && x < width && y >= 0 && y < height;

    [PublicAPI]
    public static bool InRange(int index, int width, int height) => width > 0 && ToXYInRange(index, width, height, out _, out _);

    /// <param name="index">-1 beside the grid.</param>
    public static bool ToIndex(int x, int y, int width, int height, out int index)
    {
        index = InRange(x, y, width, height) ? x + (y * width) : -1;
        return index >= 0;
    }

    /// <summary>The cell one step further, or -1 beside the grid.</summary>
    public static int MoveInDirection(int index, Vector2Int direction, int width, int height)
    {
        ToIndex((index % width) + direction.X, (index / width) + direction.Y, width, height, out int next);
        return next;
    }

    /// <summary>Walks around the cells clockwise, from the lower left corner of the first one.</summary>
    public static List<Vector3> FindPathNew(BoardViewManager viewManager, bool[] cells, int width, int height)
    {
        int first = Array.IndexOf(cells, true);
        if (first < 0)
            return [];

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

        bool IsSet(Vector2Int place) => ToIndex(place.X, place.Y, width, height, out int index) && cells[index];
    }
}
