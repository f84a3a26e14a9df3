/*
 * Checks which moves the solver offers on a real board and how flags on cells rule them out.
 */
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;

namespace Tallbrook.Game.Tests.Board.Match;

public sealed class MatchSolverModuleTests
{
    [Fact]
    public void All_moves_that_the_player_may_make_are_found_the_best_first()
    {
        using TestBoard board = TestBoard.From("""
            byrbbgyb
            rrgrgybg
            ygbyppgp
            """);
        MatchSolverModule solver = board.Session.GetSystem<MatchManager>()!.Solver;
        BoardManager cells = board.Session.BoardManager;
        int bestTarget = board.SlotOf((2, 1));
        int lastSource = board.SlotOf((7, 0));
        // The r at (2, 2) moves down for rrrr, and the p at (7, 0) moves left for ppp.
        Assert.Equal(["4", "3"], GetMoves());
        Assert.Equal((board.SlotOf((2, 2)), bestTarget), (solver.GetAllSolutions()[0].SrcCell, solver.GetAllSolutions()[0].DstCell));

        // Each flag lasts until its using ends, so the next check starts from the full list.
        using (cells.AddFlags(bestTarget, BoardFlags.SpecialItem))
            Assert.Equal(["3"], GetMoves());
        using (cells.AddFlags(lastSource, BoardFlags.DisableDefaultAction))
            Assert.Equal(["4"], GetMoves());
        using (cells.AddFlags(bestTarget, BoardFlags.DisableLink))
        {
            // The move for ppp is left; blocking its source as well leaves none.
            Assert.True(solver.AnySolutionExists());
            using (cells.AddFlags(lastSource, BoardFlags.DisableLink))
                Assert.False(solver.AnySolutionExists());
        }

        IEnumerable<string> GetMoves() => solver.GetAllSolutions().Select(move => move.Shape.Name);
    }
}
