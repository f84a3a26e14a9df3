using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Specials;

namespace Tallbrook.Player;

/// <summary>
/// Plays as people do who know the game: it makes special pieces, goes for the goals and overlooks the best move now and then.
/// </summary>
public sealed class GoodPlay : IPlayStyle
{
    private const double SlipShare = 0.2;

    /// <summary>What a special piece is worth for each point of the match that makes it, in collected items.</summary>
    private const double ItemsPerMatchScore = 1.5;

    /// <summary>What it is worth to set off another special piece.</summary>
    private const double ItemsPerSpecial = 4;

    public Gesture? Interrupt(GameSession session, Random random) => null;

    public Gesture? Choose(GameSession session, Random random)
    {
        BoardManager board = session.BoardManager;
        List<(Item Item, ObstacleSense Sense)> obstacles = FindObstacles(board);
        List<(double Worth, Gesture Gesture)> choices = [];
        foreach (MatchSolution move in session.GetSystem<MatchManager>()!.Solver.GetAllSolutions())
            choices.Add((RateMove(session, move, obstacles), new Gesture(board.ToCoord(move.SrcCell), board.ToCoord(move.DstCell), IsMove: true)));
        for (int slot = 0; slot < session.Level.SlotCount; slot++)
        {
            if (board.AnyFlags(slot, BoardFlags.Booster) && !board.AnyFlags(slot, BoardFlags.DisableDefaultAction | BoardFlags.DisableInput))
                choices.Add((RateSpecial(session, slot, obstacles), new Gesture(board.ToCoord(slot), board.ToCoord(slot))));
        }

        foreach ((Item item, ObstacleSense sense) in obstacles)
        {
            if (sense.RateTap(session, item) is { } worth)
                choices.Add((worth, new Gesture(board.ToCoord(item.Address.Slot), board.ToCoord(item.Address.Slot))));
        }

        if (choices.Count == 0)
            return null;
        return random.NextDouble() < SlipShare ? choices[random.Next(choices.Count)].Gesture : choices.MaxBy(choice => choice.Worth).Gesture;
    }

    private static double RateMove(GameSession session, MatchSolution move, List<(Item Item, ObstacleSense Sense)> obstacles)
    {
        List<int> cells = [];
        foreach (int cell in move.AllCells)
            cells.Add(cell == move.SrcCell ? move.DstCell : cell);
        int chain = session.BoardManager.GetItem(move.SrcCell, Layer.Default).Chain;
        double worth = (move.Shape.Score * ItemsPerMatchScore) + obstacles.Sum(o => o.Sense.RateMatch(session, o.Item, cells, chain));
        return IsWanted(session, move.SrcCell) ? worth + move.Shape.EnabledCount : worth;
    }

    private static List<(Item Item, ObstacleSense Sense)> FindObstacles(BoardManager board)
    {
        List<(Item, ObstacleSense)> obstacles = [];
        for (int slot = 0; slot < board.SlotCount; slot++)
        {
            foreach (Item item in board.GetSlotItems(slot))
            {
                if (item.Address.Slot == slot && ObstacleSense.Of(item) is { } sense)
                    obstacles.Add((item, sense));
            }
        }

        return obstacles;
    }

    private static double RateSpecial(GameSession session, int slot, List<(Item Item, ObstacleSense Sense)> obstacles)
    {
        Item item = session.BoardManager.GetItem(slot, Layer.Default);
        (int x, int y) = session.BoardManager.ToCoord(slot);
        List<int> cells = [slot];
        double worth = 0;
        for (int other = 0; other < session.Level.SlotCount; other++)
        {
            (int otherX, int otherY) = session.BoardManager.ToCoord(other);
            if (other == slot || !Hits(session, item, Math.Abs(otherX - x), Math.Abs(otherY - y)))
                continue;
            cells.Add(other);
            if (session.BoardManager.AnyFlags(other, BoardFlags.Booster))
                worth += ItemsPerSpecial;
            else if (IsWanted(session, other))
                worth++;
        }

        return worth + obstacles.Sum(o => o.Sense.RateBlast(session, o.Item, cells));
    }

    private static bool Hits(GameSession session, Item item, int columns, int rows)
    {
        if (session.ItemManager.TryGetComponent(item, out ComponentAccess<MatchRocketData> rocket))
            return (rocket.Value.Orientation == Orientation.Horizontal ? rows : columns) == 0;
        if (session.ItemManager.TryGetComponent(item, out ComponentAccess<MatchTntData> bomb))
            return Math.Max(columns, rows) <= bomb.Value.Range.MaxDistance;
        return columns + rows <= 1;
    }

    private static bool IsWanted(GameSession session, int slot) =>
        session.BoardManager.GetSlotItems(slot) is [.., Item item] && ObstacleSense.Of(item) is null && session.WinConditionManager.IsIncompleteGoal(item.Chain);
}
