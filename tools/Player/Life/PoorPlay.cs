/*
 * Plays badly on purpose: it takes the solver's match with the lowest shape score, and leaves the
 * choice to GoodPlay when the solver finds none.
 */
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;

namespace Tallbrook.Player;

/// <summary>Makes the smallest and highest match, which sets the least in motion, and mostly loses.</summary>
internal sealed class PoorPlay : IPlayStyle
{
    private readonly GoodPlay m_whenForced = new();

    public Gesture? Interrupt(GameSession session, Random random) => null;

    public Gesture? Choose(GameSession session, Random random)
    {
        IReadOnlyList<MatchSolution> moves = session.GetSystem<MatchManager>()!.Solver.GetAllSolutions();
        if (moves.Count == 0)
            return m_whenForced.Choose(session, random);
        // Equal scores are settled by the greater DstCell: of cells 12 and 40, 40 is taken.
        MatchSolution move = moves.OrderBy(static move => move.Shape.Score).ThenByDescending(static move => move.DstCell).First();
        return new Gesture(session.BoardManager.ToCoord(move.SrcCell), session.BoardManager.ToCoord(move.DstCell), IsMove: true);
    }
}
