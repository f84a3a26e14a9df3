namespace Tallbrook.Board.View;

/// <summary>Traces the outlines of cells.</summary>
public static class PathUtility
{
    /// <summary>The outlines of all groups of cells and of the holes in them.</summary>
    /// <param name="mask">One entry a slot: whether the cell counts.</param>
    public static List<BorderPath> FindPaths(BoardViewManager viewManager, ReadOnlySpan<bool> mask, int width, int height) =>
        throw new NotImplementedException();

    /// <summary>The groups of cells that hang together side by side, each as a mask of its own, in the order of their first cells.</summary>
    /// <inheritdoc cref="FindPaths"/>
    public static List<bool[]> FindIslandsFloodFill(ReadOnlySpan<bool> mask, int width, int height) => throw new NotImplementedException();
}
