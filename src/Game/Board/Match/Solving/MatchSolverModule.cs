using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Match;

/// <summary>Finds the moves that the player could make.</summary>
public sealed class MatchSolverModule : GameSystemModule<MatchManager>
{
    private readonly List<MatchShape> m_shapes = [];
    private readonly List<MatchShape> m_fundamentalShapes = [];
    private readonly List<MatchSolution> m_solutions = [];

    /// <summary>The smallest patterns that one step turns into a match, in all directions.</summary>
    public IReadOnlyList<MatchShape> FundamentalShapes => m_fundamentalShapes;

    public override void Initialize(GameSession session, MatchManager system)
    {
        base.Initialize(session, system);
        MatchShapeUtility.FillMoves(system.Logic.ShapeDb.Shapes, m_shapes);
        MatchShapeUtility.FillMoves(system.Logic.FundamentalShapes, m_fundamentalShapes);
    }

    public bool AnySolutionExists()
    {
        ReadOnlySpan<int> chains = GetChains();
        if (MatchSolver2.ShapeExists(chains, System.Width, System.Height, m_fundamentalShapes, disallowExtensions: false))
            return true;
        EngineLog.Info($"No solution exists ({GetValidCells(chains).Count})");
        return false;
    }

    /// <summary>Whether the two cells lie side by side and a swap of their items would make a match on a board that has none.</summary>
    public bool IsSolution(int cell0, int cell1)
    {
        System.ToXY(cell0, out int x0, out int y0);
        System.ToXY(cell1, out int x1, out int y1);
        Span<int> chains = Session.BoardManager.GetDefaultLayerChainMask(BoardFlags.DisableLink | BoardFlags.DisableMove, BoardFlags.LinkItem).AsSpan();
        if (Math.Abs(x0 - x1) + Math.Abs(y0 - y1) != 1 || chains[cell0] < 1 || chains[cell1] < 1)
            return false;
        (chains[cell0], chains[cell1]) = (chains[cell1], chains[cell0]);
        return MatchSolver2.ShapeExists(chains, System.Width, System.Height, System.Logic.FundamentalShapes, disallowExtensions: false);
    }

    /// <summary>All moves, the best first and equal ones in random order. The module owns them until the next search.</summary>
    public IReadOnlyList<MatchSolution> GetAllSolutions()
    {
        TryGetBestSolution(removeAfterFetch: false);
        return m_solutions;
    }

    /// <summary>The slots whose items can be matched, for this frame.</summary>
    [PublicAPI]
    public UList<int> GetValidCells() => GetValidCells(GetChains());

    /// <summary>Searches the board for all moves.</summary>
    /// <param name="removeAfterFetch">Whether the best one is left out of what the module keeps.</param>
    /// <returns>Whether there is a move.</returns>
    public bool TryGetBestSolution(bool removeAfterFetch)
    {
        ClearSolutions();
        ReadOnlySpan<int> chains = GetChains();
        UList<int> cells = GetValidCells(chains);
        cells.Shuffle();
        foreach (int cell in cells)
        {
            if (!MatchSolver.FitShape(
                chains, System.Width, cell, m_shapes, allowLeap: true, exactMatch: true, out MatchShape? shape, out UList<int> shapeCells, out RectInt rect))
            {
                continue;
            }

            int corner = rect.X + (rect.Y * System.Width);
            MatchSolution solution = new(
                shape, corner + shape.GetOffset(shape.SourceIndex, System.Width), corner + shape.GetOffset(shape.TargetIndex, System.Width), shapeCells);
            if (IsKnown(solution) || !IsAllowed(solution))
                solution.Dispose();
            else
                m_solutions.Add(solution);
        }

        m_solutions.Sort(static (a, b) => b.Shape.Score.CompareTo(a.Shape.Score));
        if (m_solutions.Count == 0)
            return false;

        if (removeAfterFetch)
        {
            m_solutions[0].Dispose();
            m_solutions.RemoveAt(0);
        }

        return true;
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        ClearSolutions();
    }

    /// <summary>The chains of the items that can be matched, for this frame.</summary>
    private ReadOnlySpan<int> GetChains() =>
        Session.BoardManager.GetDefaultLayerChainMask(BoardFlags.DisableLink, BoardFlags.LinkItem).AsSpan();

    private static UList<int> GetValidCells(ReadOnlySpan<int> chains)
    {
        UList<int> cells = new(chains.Length, Allocator.Temp);
        for (int slot = 0; slot < chains.Length; slot++)
        {
            if (chains[slot] > 0)
                cells.Add(slot);
        }

        return cells;
    }

    private bool IsKnown(MatchSolution solution)
    {
        foreach (MatchSolution known in m_solutions)
        {
            if (known.SrcCell == solution.SrcCell && known.DstCell == solution.DstCell)
                return true;
        }

        return false;
    }

    private bool IsAllowed(MatchSolution solution) =>
        !Refuses(solution.SrcCell) && !Refuses(solution.DstCell) && !Session.BoardManager.HasFlags(solution.DstCell, BoardFlags.SpecialItem);

    /// <summary>Whether the cell or what covers its item answers to no swipe.</summary>
    private bool Refuses(int cell) =>
        Session.BoardManager.HasFlags(cell, BoardFlags.DisableDefaultAction)
        || (Session.BoardManager.TryGetItem(cell, Layer.Foreground, out Item item) && item.Flags.ContainsAny(BoardFlags.DisableDefaultAction));

    private void ClearSolutions()
    {
        MatchSolver.DisposeSolutions(m_solutions);
        m_solutions.Clear();
    }
}
