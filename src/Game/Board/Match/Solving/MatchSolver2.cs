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

    /// <summary>
    /// Finds shapes that share no cells, those of the list's first shape first, until the span is full. Their cells become -1.
    /// </summary>
    /// <returns>How many there are.</returns>
    /// <inheritdoc cref="ShapeExists"/>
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
