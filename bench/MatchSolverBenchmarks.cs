/*
 * Benchmarks the match solvers on one board and one set of shapes, which SetUp prepares once
 * before the measuring. Two benchmarks go through all 81 slots, and the third asks a single
 * question of the whole board. They return their results so that the measured work can't be
 * optimised away.
 */
using BenchmarkDotNet.Attributes;
using Tallbrook.Board.Match;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Bench;

/// <summary>Matches and moves on a full board of 9 x 9 cells in five colours, as they lie in the middle of a cascade.</summary>
[InProcess]
[MemoryDiagnoser]
public class MatchSolverBenchmarks
{
    private const int Size = 9;

    private readonly int[] m_board = new int[Size * Size];
    private readonly List<MatchShape> m_matches = [];
    private readonly List<MatchShape> m_moves = [];
    private readonly List<MatchSolution> m_solutions = [];

    [GlobalSetup]
    public void SetUp()
    {
        string[][] shapes = [["XXXXX"], ["XOO", "XOO", "XXX"], ["XXX", "OXO", "OXO"], ["XXXX"], ["XXX"]];
        MatchShapeUtility.FillOrientations([.. shapes.Select(rows => new MatchShape { Rows = rows })], m_matches);
        // Moves are derived from the matches, so m_matches must be filled first.
        MatchShapeUtility.FillMoves(m_matches, m_moves);
        // A fixed seed gives the same board in each run, which keeps results comparable.
        Random random = new(1);
        // The upper bound is excluded, so the values are 10 to 14.
        for (int slot = 0; slot < m_board.Length; slot++)
            m_board[slot] = random.Next(10, 15);
    }

    [Benchmark]
    public int MatchesOfAllCells()
    {
        int count = 0;
        for (int slot = 0; slot < m_board.Length; slot++)
        {
            // The list is reused for each slot, so its solutions are counted and then disposed
            // before the next call.
            MatchSolver.SolveMatches(m_board, Size, slot, m_matches, m_solutions);
            count += m_solutions.Count;
            MatchSolver.DisposeSolutions(m_solutions);
        }

        return count;
    }

    [Benchmark]
    public int MovesOfAllCells()
    {
        int count = 0;
        for (int slot = 0; slot < m_board.Length; slot++)
        {
            if (!MatchSolver.FitShape(m_board, Size, slot, m_moves, allowLeap: true, exactMatch: true, out _, out UList<int> cells, out _))
                continue;
            // Cells are handed over only with a fit, and the caller has to dispose them.
            cells.Dispose();
            count++;
        }

        return count;
    }

    [Benchmark]
    public bool AnyMatch() => MatchSolver2.ShapeExists(m_board, Size, Size, m_matches, disallowExtensions: false);
}
