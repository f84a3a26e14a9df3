using Tallbrook.Board.Model;

namespace Tallbrook.Player;

/// <summary>
/// Plays on when the moves run out, and leaves as soon as the goals are met: one game tells both whether it was won and by how many
/// moves it was missed. The moves are added one by one, since what falls depends on how many are left.
/// </summary>
/// <param name="mostMoves">The game is lost after so many.</param>
public sealed class Overtime(IPlayStyle style, int mostMoves) : IPlayStyle
{
    public bool Leaves(GameSession session, Random random) => session.CompletionManager.AreGoalsDone;

    public Gesture? Interrupt(GameSession session, Random random) => null;

    public Gesture? Choose(GameSession session, Random random)
    {
        // What is still flying to its goal may make another move needless.
        if (session.CompletionManager.HasBlockers)
            return null;
        if (session.MoveCounter is { MovesLeft: 1 } moves && moves.MovesUsed + 1 < mostMoves)
            moves.MovesLeft++;
        return style.Choose(session, random);
    }
}
