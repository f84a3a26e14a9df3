using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Splits cells into groups that hang together.</summary>
/// <param name="mask">One entry a slot: whether the cell counts. It is used up.</param>
public sealed class FloodFill(bool[] mask, int width, int height)
{
    private static readonly Vector2Int[] s_sides = [new(0, -1), new(0, 1), new(-1, 0), new(1, 0)];
    private static readonly Vector2Int[] s_sidesAndCorners = [.. s_sides, new(-1, -1), new(1, -1), new(-1, 1), new(1, 1)];

    /// <summary>Each group as a mask of its own, in the order of their first cells.</summary>
    /// <param name="isDiagonal">Whether cells that touch at a corner hang together.</param>
    public List<bool[]> FillArray(bool isDiagonal)
    {
        List<bool[]> islands = [];
        for (int first = 0; first < mask.Length; first++)
        {
            if (!mask[first])
                continue;

            islands.Add(new bool[mask.Length]);
            Fill(first, islands[^1], mask, isDiagonal);
        }

        return islands;
    }

    /// <summary>Moves the group of a cell from the search mask to the island.</summary>
    public void Fill(int index, Span<bool> island, Span<bool> searchMask, bool isDiagonal)
    {
        Stack<int> found = new([index]);
        while (found.TryPop(out int cell))
        {
            if (cell < 0 || !searchMask[cell])
                continue;

            (searchMask[cell], island[cell]) = (false, true);
            foreach (Vector2Int step in isDiagonal ? s_sidesAndCorners : s_sides)
                found.Push(PathUtility.MoveInDirection(cell, step, width, height));
        }
    }
}
