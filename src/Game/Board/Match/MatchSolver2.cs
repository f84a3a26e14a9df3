namespace Tallbrook.Board.Match;

/// <summary>
/// Looks for shapes on a whole board of numbers, one a slot: equal numbers above 0 match, and -1 is a cell that no item can
/// enter.
/// </summary>
public static class MatchSolver2
{
    /// <param name="disallowExtensions">Whether cells that prolong a shape spoil it.</param>
    public static bool ShapeExists(ReadOnlySpan<int> values, int width, int height, IReadOnlyList<MatchShape> shapes, bool disallowExtensions) =>
        throw new NotImplementedException();

    /// <summary>The scores of all shapes on the board together. Their cells are overwritten.</summary>
    /// <inheritdoc cref="ShapeExists"/>
    public static float GetScore(Span<int> values, int width, int height, IReadOnlyList<MatchShape> shapes, bool disallowExtensions) =>
        throw new NotImplementedException();
}
