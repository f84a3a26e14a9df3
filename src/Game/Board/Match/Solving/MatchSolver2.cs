using JetBrains.Annotations;

namespace Tallbrook.Board.Match;

/// <summary>
/// Looks for shapes on a whole board of numbers, one a slot: equal numbers above 0 match, and no item can enter a cell below 0.
/// </summary>
public static class MatchSolver2
{
    /// <param name="disallowExtensions">Whether a shape is spoiled by the same number in its gaps.</param>
    public static bool ShapeExists(ReadOnlySpan<int> values, int width, int height, IReadOnlyList<MatchShape> shapes, bool disallowExtensions)
    {
        for (int i = 0; i < shapes.Count; i++)
        {
            if (new ShapeSearch(values, width, height, shapes[i], disallowExtensions).MoveNext())
                return true;
        }

        return false;
    }

    /// <summary>Finds the first place of a shape from (x0, y0) on, row by row.</summary>
    /// <param name="visitedMark">If given, it is written into the cells of the place.</param>
    [PublicAPI]
    public static bool ShapeExists(
        Span<int> values, int width, int height, MatchShape shape, out int x, out int y, bool disallowExtensions,
        int? visitedMark = null, int x0 = 0, int y0 = 0)
    {
        ShapeSearch search = new(values, width, height, shape, disallowExtensions);
        search.SkipTo(x0, y0);
        bool isFound = search.MoveNext();
        (x, y) = isFound ? (search.Position.X, search.Position.Y) : (-1, y0);
        if (isFound && visitedMark is { } mark)
            search.Fill(values, mark);
        return isFound;
    }

    /// <summary>Whether a shape fits at (x0, y0) of a mask in which 1 is a cell of the island and 2 one that a match has taken.</summary>
    /// <param name="disallowExtensions">Whether the cell that an item has to enter must lie beside the island.</param>
    /// <param name="target">If given, the number that all cells of the shape must have.</param>
    [PublicAPI]
    public static bool ShapeExists(
        ReadOnlySpan<int> values, int width, int height, MatchShape shape, int x0, int y0, bool disallowExtensions, int? target)
    {
        const int Taken = 2;
        if (x0 < 0 || y0 < 0 || x0 + shape.Width > width || y0 + shape.Height > height)
            return false;

        int corner = x0 + (y0 * width);
        foreach (int offset in shape.GetOffsets(width))
        {
            int value = values[corner + offset];
            if (value is < 1 or Taken || value != (target ?? value))
                return false;
        }

        return shape.TargetIndex < 0 || values[corner + shape.GetOffset(shape.TargetIndex, width)] switch
        {
            -1 or Taken => false,
            1 => !disallowExtensions,
            _ => true,
        };
    }

    /// <summary>Sets the cells of the first place of each shape to 0. The places may overlap.</summary>
    [PublicAPI]
    public static void ClearShapes(Span<int> board, int width, int height, IReadOnlyList<MatchShape> shapes)
    {
        Span<int> clearMask = new int[board.Length];
        foreach (MatchShape shape in shapes)
            ClearShape(board, width, height, shape, clearMask);

        for (int slot = 0; slot < board.Length; slot++)
        {
            if (clearMask[slot] == 1)
                board[slot] = 0;
        }
    }

    /// <summary>Writes 1 into the mask for the cells of the shape's first place.</summary>
    public static void ClearShape(ReadOnlySpan<int> board, int width, int height, MatchShape shape, Span<int> clearMask)
    {
        ShapeSearch search = new(board, width, height, shape, disallowExtensions: true);
        if (search.MoveNext())
            search.Fill(clearMask, 1);
    }

    /// <summary>
    /// Finds shapes that share no cells, those of the list's first shape first, until the span is full. Their cells become -1.
    /// </summary>
    /// <returns>How many there are.</returns>
    /// <param name="disallowExtensions">Whether a shape is spoiled by the same number in its gaps.</param>
    public static int FindShapes(
        Span<int> values, int width, int height, IReadOnlyList<MatchShape> shapes, Span<ShapeMatch> matches, bool disallowExtensions)
    {
        int count = 0;
        for (int i = 0; i < shapes.Count; i++)
        {
            ShapeSearch search = new(values, width, height, shapes[i], disallowExtensions);
            while (count < matches.Length && search.MoveNext())
            {
                matches[count++] = new ShapeMatch(i, search.Position);
                search.Fill(values, -1);
            }
        }

        return count;
    }

    /// <summary>The scores of all shapes on the board together. Their cells become -1.</summary>
    /// <inheritdoc cref="FindShapes"/>
    public static float GetScore(Span<int> values, int width, int height, IReadOnlyList<MatchShape> shapes, bool disallowExtensions)
    {
        Span<ShapeMatch> matches = stackalloc ShapeMatch[128];
        float score = 0f;
        foreach (ShapeMatch match in matches[..FindShapes(values, width, height, shapes, matches, disallowExtensions)])
            score += shapes[match.ShapeIndex].Score;
        return score;
    }
}
