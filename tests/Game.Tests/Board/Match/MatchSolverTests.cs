/*
 * Checks match finding on small boards: how an island of equal cells splits into matches, which
 * move shape fits around a slot, and whether the derived move shapes agree with brute force.
 * Orientations turns a drawn pattern into its orientations, FillMoves derives moves from those,
 * and the solvers search plain integer arrays without a session. Slot 0 is the lowest row's left
 * cell, although the board strings start with the top row.
 */
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Match;

public sealed class MatchSolverTests
{
    private static readonly MatchShape[] s_matches =
    [
        .. Orientations("XXXXX"), .. Orientations("XOO XOO XXX"), .. Orientations("XXXX"), .. Orientations("XX XX"), .. Orientations("XXX"),
    ];

    /// <summary>Each case asks for the lowest row's leftmost 'a'. Its matches are numbered in the order in which they are found.</summary>
    [Theory]
    [InlineData("aaaaa", "11111")]
    [InlineData("aabaa", "aabaa")]
    [InlineData("aa#aa", "aa#aa")]
    [InlineData("aaba aaab", "11ba 111b")] // a square takes what prolongs its sides
    [InlineData("abb abb aaa", "1bb 1bb 111")]
    [InlineData("bbba bbba aaaa", "bbb1 bbb1 1111")]
    [InlineData("bbaaa aaabb aabbb", "bb222 111bb 11bbb")] // lines of three get what is left
    [InlineData("bba bba aaa", "bb1 bb1 111")]
    public void An_island_splits_into_matches_that_share_no_cell(string board, string matches)
    {
        ChainMap map = new(board);
        List<MatchSolution> solutions = [];
        bool found = MatchSolver.SolveMatches(map.Values, map.Width, Array.IndexOf(map.Values, 'a'), s_matches, solutions);

        Assert.Equal(solutions.Count > 0, found);
        Assert.All(solutions, solution => Assert.Equal(solution.AllCells.AsSpan().ToArray().Order(), solution.AllCells.AsSpan().ToArray()));
        // Cells are drawn with the digit of their solution, so a wrong split, a missing cell or a
        // wrong order of discovery shows up as a different string.
        Assert.Equal(matches, map.Draw(solutions.SelectMany((solution, i) => solution.AllCells.AsSpan().ToArray().Select(cell => (cell, (char)('1' + i))))));
        MatchSolver.DisposeSolutions(solutions);
    }

    [Theory]
    [InlineData("aaba", "XXOX\n", "0,0")]
    [InlineData("aa#a", null, null)]
    [InlineData("bba aac", "XXO\nOOX\n", "0,0")]
    [InlineData("cab aca", "XOX\nOXO\n", "0,0")]
    [InlineData("a c a a", "X\nX\nO\nX\n", "0,0")]
    public void A_move_reaches_across_the_cell_that_an_item_enters(string board, string? move, string? place)
    {
        ChainMap map = new(board);
        List<MatchShape> moves = [];
        MatchShapeUtility.FillMoves(s_matches, moves);
        bool found = MatchSolver.FitShape(
            map.Values, map.Width, slot: 0, moves, allowLeap: true, exactMatch: true, out MatchShape? shape, out UList<int> cells, out RectInt rect);

        // A shape prints its lowest row first, the reverse of the board string: "bba aac" has
        // "aac" at the bottom and gives "XXO" before "OOX".
        Assert.Equal(move, shape?.ToString());
        Assert.Equal(place, found ? $"{rect.X},{rect.Y}" : null);
        // The cell list is handed to the caller when a shape fits, and the caller has to dispose
        // it.
        if (found)
            cells.Dispose();
    }

    [Fact]
    public void Every_swap_that_makes_a_match_is_known_as_a_move()
    {
        List<MatchShape> lines = [.. Orientations("XXX")];
        List<MatchShape> moves = [];
        MatchShapeUtility.FillMoves(lines, moves);
        Random random = new(3);
        int stuckBoards = 0;
        for (int i = 0; i < 2000; i++)
        {
            int[] board = [.. Enumerable.Range(0, 20).Select(_ => random.Next(8) == 0 ? -1 : random.Next(3, 7))];
            // A board that already holds a line is skipped, because nearly any swap elsewhere
            // would leave that line standing and count as a move.
            if (MatchSolver2.ShapeExists(board, 5, 4, lines, disallowExtensions: false))
                continue;
            bool hasMove = HasSwapWithMatch(board, 5, lines);
            stuckBoards += hasMove ? 0 : 1;

            // The swap search is the reference. The scan of the whole board and the fit tried slot
            // by slot must both give its answer.
            Assert.Equal(hasMove, MatchSolver2.ShapeExists(board, 5, 4, moves, disallowExtensions: false));
            Assert.Equal(hasMove, Enumerable.Range(0, board.Length).Any(slot => FitsMove(board, 5, slot, moves)));
        }

        // Guards the test itself: with too few stuck boards, a solver that reports a move
        // everywhere would hardly be caught.
        Assert.InRange(stuckBoards, 50, 1000);
    }

    private static IEnumerable<MatchShape> Orientations(string rows)
    {
        List<MatchShape> shapes = [];
        MatchShapeUtility.FillOrientations([MatchShapeTests.Shape(rows)], shapes);
        return shapes;
    }

    private static bool FitsMove(int[] board, int width, int slot, List<MatchShape> moves)
    {
        bool fits = MatchSolver.FitShape(board, width, slot, moves, allowLeap: true, exactMatch: true, out _, out UList<int> cells, out _);
        if (fits)
            cells.Dispose();
        return fits;
    }

    private static bool HasSwapWithMatch(int[] board, int width, List<MatchShape> matches)
    {
        for (int slot = 0; slot < board.Length; slot++)
        {
            // Looking right and up is enough, since the pair to the left or below was tried from
            // the other cell.
            foreach (int other in new[] { slot + 1, slot + width })
            {
                // In a board 5 wide, slot 4 has no right neighbour: 4 + 1 = 5 is the start of the
                // next row, and 5 % 5 == 0 gives it away. Negative values are holes and cannot be
                // swapped.
                if (other >= board.Length || (other == slot + 1 && other % width == 0) || board[slot] < 0 || board[other] < 0)
                    continue;
                int[] swapped = [.. board];
                (swapped[slot], swapped[other]) = (board[other], board[slot]);
                if (MatchSolver2.ShapeExists(swapped, width, board.Length / width, matches, disallowExtensions: false))
                    return true;
            }
        }

        return false;
    }
}
