using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Match;

/// <summary>Finds the matches that a cell of the running board belongs to.</summary>
public static class MatchSolver
{
    /// <summary>Fills the list with the matches around the slot; the caller disposes them.</summary>
    /// <param name="shapes">The most wanted first.</param>
    /// <param name="cachedBoardMask">
    /// The chains of the board, for callers that ask about many slots. The flags count only without it.
    /// </param>
    public static bool SolveMatches(
        GameSession session, int slot, BoardFlags ignoreFlags, IReadOnlyList<MatchShape> shapes, List<MatchSolution> solutions,
        UArray<int> cachedBoardMask = default) => throw new NotImplementedException();

    /// <summary>Finds the first of the shapes that fits items around the slot.</summary>
    /// <param name="allowLeap">Whether one item of another chain may stand between.</param>
    /// <param name="exactMatch">Whether items that prolong the shape spoil it.</param>
    /// <param name="cellIndices">The caller disposes the list.</param>
    /// <inheritdoc cref="SolveMatches"/>
    public static bool FitShape(
        GameSession session, int slot, BoardFlags ignoreFlags, IReadOnlyList<MatchShape> shapes, bool allowLeap, bool exactMatch,
        [NotNullWhen(true)] out MatchShape? bestShape, out UList<int> cellIndices, out RectInt rect, UArray<int> cachedBoardMask = default) =>
        throw new NotImplementedException();

    /// <summary>Fills the list with every cell of the solutions, in ascending order.</summary>
    public static void GetAllIncludedCells(IReadOnlyList<MatchSolution> solutions, UList<int> cellIndices) => throw new NotImplementedException();

    /// <summary>Disposes the solutions and leaves them in the list.</summary>
    public static void DisposeSolutions(IReadOnlyList<MatchSolution> solutions)
    {
        foreach (MatchSolution solution in solutions)
            solution.Dispose();
    }
}
