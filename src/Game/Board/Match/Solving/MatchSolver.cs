using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Match;

/// <summary>Finds the matches that a cell of the running board belongs to.</summary>
public static class MatchSolver
{
    private const int MaxSolutionCount = 32;

    /// <summary>Boards of the game are far smaller; files may hold others.</summary>
    private const int MaxStackSlots = 1024;

    /// <summary>Fills the list with the matches around the slot; the caller disposes them.</summary>
    /// <param name="shapes">The most wanted first.</param>
    /// <param name="cachedBoardMask">
    /// The chains of the board, for callers that ask about many slots. The flags count only without it.
    /// </param>
    /// <param name="visited">If given, gets a 1 for each slot of the island around the slot, whether it matches or not.</param>
    public static bool SolveMatches(
        GameSession session, int slot, BoardFlags ignoreFlags, IReadOnlyList<MatchShape> shapes, List<MatchSolution> solutions,
        UArray<int> cachedBoardMask = default, Span<int> visited = default)
    {
        solutions.Clear();
        return HasLinkItem(session, slot)
            && SolveMatches(GetChains(session, ignoreFlags, cachedBoardMask), session.BoardManager.Width, slot, shapes, solutions, visited);
    }

    /// <param name="chains">The chain of each slot's item; no match reaches across a number below 0.</param>
    /// <param name="width">The board's columns.</param>
    /// <inheritdoc cref="SolveMatches(GameSession, int, BoardFlags, IReadOnlyList{MatchShape}, List{MatchSolution}, UArray{int}, Span{int})"/>
    public static bool SolveMatches(
        ReadOnlySpan<int> chains, int width, int slot, IReadOnlyList<MatchShape> shapes, List<MatchSolution> solutions,
        Span<int> visited = default)
    {
        solutions.Clear();
        Span<int> owners = chains.Length <= MaxStackSlots ? stackalloc int[chains.Length] : new int[chains.Length];
        MatchIsland island = new(chains, width, slot, leaps: 0, owners);
        for (int i = 0; i < Math.Min(visited.Length, owners.Length); i++)
        {
            if (owners[i] != 0)
                visited[i] = 1;
        }

        if (island.Count < 3)
            return false;

        // Large matches take the cells that prolong them before the small ones get what is left.
        if (!CutOut(island, shapes, 4, int.MaxValue, solutions))
            EngineLog.Error($"Solved count exceeded {MaxSolutionCount} (1)");
        for (int i = 0; i < solutions.Count; i++)
            island.Extend(solutions[i].AllCells, owner: i + 1);
        if (!CutOut(island, shapes, 1, 3, solutions))
            EngineLog.Error($"Solved count exceeded {MaxSolutionCount} (2)");

        foreach (MatchSolution solution in solutions)
            MemoryExtensions.Sort(solution.AllCells.AsSpan());
        return solutions.Count > 0;
    }

    /// <summary>Finds the first of the shapes that fits items around the slot.</summary>
    /// <param name="chains">The chain of each slot's item; no shape reaches across a number below 0.</param>
    /// <param name="width">The board's columns.</param>
    /// <param name="shapes">The most wanted first.</param>
    /// <param name="allowLeap">Whether one item of another chain may stand between.</param>
    /// <param name="exactMatch">Whether the cell that an item has to enter must hold another chain.</param>
    /// <param name="cellIndices">The caller disposes the list.</param>
    public static bool FitShape(
        ReadOnlySpan<int> chains, int width, int slot, IReadOnlyList<MatchShape> shapes, bool allowLeap, bool exactMatch,
        [NotNullWhen(true)] out MatchShape? bestShape, out UList<int> cellIndices, out RectInt rect)
    {
        Span<int> owners = chains.Length <= MaxStackSlots ? stackalloc int[chains.Length] : new int[chains.Length];
        MatchIsland island = new(chains, width, slot, allowLeap ? 1 : 0, owners);
        if (!island.TryFit(shapes, 1, int.MaxValue, exactMatch, out bestShape, out int corner))
        {
            (cellIndices, rect) = (default, default);
            return false;
        }

        cellIndices = island.Take(bestShape, corner, owner: 1);
        rect = new RectInt(corner % width, corner / width, bestShape.Width, bestShape.Height);
        return true;
    }

    /// <summary>Finds the first of the shapes that fits items around a slot of the running board.</summary>
    /// <param name="cellIndices">The caller disposes the list.</param>
    [PublicAPI]
    public static bool FitShape(
        GameSession session, int slot, BoardFlags ignoreFlags, IReadOnlyList<MatchShape> shapes, bool allowLeap, bool exactMatch,
        [NotNullWhen(true)] out MatchShape? bestShape, out UList<int> cellIndices, out RectInt rect, UArray<int> cachedBoardMask = default)
    {
        bestShape = null;
        cellIndices = default;
        rect = default;
        return HasLinkItem(session, slot) && FitShape(
            GetChains(session, ignoreFlags, cachedBoardMask), session.BoardManager.Width, slot, shapes, allowLeap, exactMatch,
            out bestShape, out cellIndices, out rect);
    }

    /// <summary>Fills the list with the cells of all solutions, each once and in ascending order.</summary>
    [PublicAPI]
    public static void GetAllIncludedCells(List<MatchSolution> solutions, UList<int> cellIndices)
    {
        cellIndices.Clear();
        foreach (MatchSolution solution in solutions)
        {
            foreach (int cell in solution.AllCells)
            {
                if (!cellIndices.Contains(cell))
                    cellIndices.Add(cell);
            }
        }

        MemoryExtensions.Sort(cellIndices.AsSpan());
    }

    /// <summary>Disposes the solutions and leaves them in the list.</summary>
    public static void DisposeSolutions(List<MatchSolution> solutions)
    {
        foreach (MatchSolution solution in solutions)
            solution.Dispose();
    }

    private static bool HasLinkItem(GameSession session, int slot) =>
        session.BoardManager.TryGetItem(slot, Layer.Default, out Item item) && item.Flags.ContainsAny(BoardFlags.LinkItem);

    private static ReadOnlySpan<int> GetChains(GameSession session, BoardFlags ignoreFlags, UArray<int> cachedBoardMask) =>
        (cachedBoardMask.IsValid ? cachedBoardMask : session.BoardManager.GetDefaultLayerChainMask(ignoreFlags, BoardFlags.None)).AsSpan();

    /// <summary>Takes matches of the given sizes from the island until no shape fits any more.</summary>
    /// <returns>False if it gave up before.</returns>
    private static bool CutOut(
        in MatchIsland island, IReadOnlyList<MatchShape> shapes, int minCount, int maxCount, List<MatchSolution> solutions)
    {
        for (int i = 0; i < MaxSolutionCount; i++)
        {
            if (!island.TryFit(shapes, minCount, maxCount, exact: false, out MatchShape? shape, out int corner))
                return true;
            solutions.Add(new MatchSolution(shape, 0, 0, island.Take(shape, corner, owner: solutions.Count + 1)));
        }

        return false;
    }
}
