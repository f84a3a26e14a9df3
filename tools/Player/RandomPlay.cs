/*
 * Picks gestures at random for MachinePlayer, which asks Choose when the board is ready and
 * Interrupt while it is still busy. Choose tries a tool first, then nonsense, then a special
 * piece, then a move from the solver. All chance comes from the Random passed in, so adding,
 * dropping or reordering draws changes the game that a seed plays.
 */
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.PowerUps;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Player;

/// <summary>Plays any move, taps what can be tapped, and now and then does what makes no sense, at any time.</summary>
public sealed class RandomPlay : IPlayStyle
{
    /// <summary>
    /// Drawn once per call, so at 60 frames a second a busy board is interrupted about 0.6 times a
    /// second.
    /// </summary>
    private const double InterruptsPerFrame = 0.01;
    private const double LeavesPerFrame = 0.0007;
    private const double TapShare = 0.3;
    private const double NonsenseShare = 0.1;

    private static readonly (int X, int Y)[] s_directions = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    public void Prepare(Random random) => ToolPlay.Equip(random);

    /// <summary>Now and then he leaves with a power-up in his hand or at work.</summary>
    public bool Leaves(GameSession session, Random random) =>
        session.GetSystem<PowerUpManager>()!.ActivePowerUp is not null && random.NextDouble() < LeavesPerFrame;

    public Gesture? Interrupt(GameSession session, Random random)
    {
        if (random.NextDouble() > InterruptsPerFrame)
            return null;
        return random.Next(2) == 0 ? GetNonsense(session, random) : Choose(session, random);
    }

    public Gesture? Choose(GameSession session, Random random)
    {
        if (ToolPlay.Choose(session, random) is { } tool)
            return tool;
        if (random.NextDouble() < NonsenseShare)
            return GetNonsense(session, random);
        BoardManager board = session.BoardManager;
        int[] specials = [.. Enumerable.Range(0, session.Level.SlotCount).Where(slot => board.AnyFlags(slot, BoardFlags.Booster))];
        IReadOnlyList<MatchSolution> moves = session.GetSystem<MatchManager>()!.Solver.GetAllSolutions();
        // Without a move from the solver a special piece is used for certain, otherwise in three
        // cases out of ten.
        if (specials.Length > 0 && (moves.Count == 0 || random.NextDouble() < TapShare))
        {
            Vector2Int special = session.BoardManager.ToCoord(specials[random.Next(specials.Length)]);
            // Equal start and end make a tap, different ones a swipe.
            return random.Next(2) == 0 ? new Gesture(special, special) : new Gesture(special, Neighbour(special, random));
        }

        // On null the caller steps one frame and asks again.
        if (moves.Count == 0)
            return null;
        MatchSolution move = moves[random.Next(moves.Count)];
        // Only this gesture is marked as a move, because the caller notes a fault when a marked
        // one uses up no move on a ready board.
        return new Gesture(session.BoardManager.ToCoord(move.SrcCell), session.BoardManager.ToCoord(move.DstCell), IsMove: true);
    }

    private static Gesture GetNonsense(GameSession session, Random random)
    {
        Vector2Int cell = new(random.Next(session.Level.Width), random.Next(session.Level.Height));
        return new Gesture(cell, random.Next(4) == 0 ? cell : Neighbour(cell, random));
    }

    /// <summary>
    /// May lie off the board: from column 0 a step left gives -1.
    /// </summary>
    private static Vector2Int Neighbour(Vector2Int cell, Random random)
    {
        (int x, int y) = s_directions[random.Next(s_directions.Length)];
        return new Vector2Int(cell.X + x, cell.Y + y);
    }
}
