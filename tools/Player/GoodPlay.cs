using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Specials;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Player;

/// <summary>
/// Plays as people do who know the game: it makes special pieces, goes for the goals and overlooks the best move now and then.
/// </summary>
/// <param name="slipShare">How often he takes any move instead of the best.</param>
public sealed class GoodPlay(double slipShare = 0.2) : IPlayStyle
{

    /// <summary>What a special piece is worth for each point of the match that makes it, in collected items.</summary>
    private const double ItemsPerMatchScore = 1.5;

    /// <summary>What it is worth to set off another special piece.</summary>
    private const double ItemsPerSpecial = 4;

    /// <summary>What a propeller is worth where it comes down.</summary>
    private const double ItemsPerLanding = 3;

    /// <summary>What two special pieces are worth together, besides their hits, for each point of their combination.</summary>
    private const double ItemsPerComboScore = 2;

    private const double NewcomersSlipShare = 0.6;

    private const BoardFlags Held = BoardFlags.DisableDefaultAction | BoardFlags.DisableInput | BoardFlags.DisableMove;

    /// <summary>Where nothing can be swapped to, such as a gift's cell.</summary>
    private const BoardFlags Fixed = Held | BoardFlags.DisableLink | BoardFlags.DisableSlotFall;

    private static readonly Vector2Int[] s_directions = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];

    /// <summary>Somebody who has yet to find out what is good.</summary>
    public static GoodPlay Newcomer { get; } = new(NewcomersSlipShare);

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
            if (board.AnyFlags(slot, BoardFlags.Booster) && !board.AnyFlags(slot, Held))
                choices.AddRange(RateUses(session, slot, obstacles));
        }

        foreach ((Item item, ObstacleSense sense) in obstacles)
        {
            if (sense.RateTap(session, item) is { } worth)
                choices.Add((worth, new Gesture(board.ToCoord(item.Address.Slot), board.ToCoord(item.Address.Slot))));
        }

        if (choices.Count == 0)
            return null;
        return random.NextDouble() < slipShare ? choices[random.Next(choices.Count)].Gesture : choices.MaxBy(choice => choice.Worth).Gesture;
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

    /// <summary>A special piece can be tapped, swapped with another one, or moved by a cell to aim it.</summary>
    private static IEnumerable<(double, Gesture)> RateUses(GameSession session, int slot, List<(Item Item, ObstacleSense Sense)> obstacles)
    {
        BoardManager board = session.BoardManager;
        MatchManager match = session.GetSystem<MatchManager>()!;
        Item item = board.GetItem(slot, Layer.Default);
        Vector2Int from = board.ToCoord(slot);
        yield return (RateSpecial(session, item, slot, obstacles), new Gesture(from, from));
        foreach (Vector2Int to in s_directions.Select(step => new Vector2Int(from.X + step.X, from.Y + step.Y)))
        {
            if (!match.ToIndex(to.X, to.Y, out int target) || !board.GetSlotEnabled(target) || board.AnyFlags(target, Fixed)
                || !board.TryGetItem(target, Layer.Default, out Item other))
            {
                continue;
            }

            if (session.GetSystem<MatchComboModule>()!.TryGetCombo(item, other, out ComboBehaviour? combo))
                yield return ((ItemsPerComboScore * (combo.Score + 2)) + RateHits(session, combo, item, other), new Gesture(from, to));
            else if (!other.Flags.ContainsAny(BoardFlags.Booster))
                yield return (RateSpecial(session, item, target, obstacles), new Gesture(from, to));
        }
    }

    /// <summary>The game rates its cells only once a move has been made.</summary>
    private static float RateHits(GameSession session, ComboBehaviour combo, Item item, Item other) =>
        session.BoardManager.GetCachedPropellerState().IsValid ? combo.GetPotentialHitScore(session, item, other) : 0f;

    /// <param name="slot">Where it goes off.</param>
    private static double RateSpecial(GameSession session, Item item, int slot, List<(Item Item, ObstacleSense Sense)> obstacles)
    {
        if (session.ItemManager.HasComponent<LightBallData>(item))
            return RateLightBall(session, slot, obstacles);
        (int x, int y) = session.BoardManager.ToCoord(slot);
        List<int> cells = [slot];
        double worth = session.ItemManager.HasComponent<MatchPropellerData>(item) ? ItemsPerLanding : 0;
        for (int other = 0; other < session.Level.SlotCount; other++)
        {
            (int otherX, int otherY) = session.BoardManager.ToCoord(other);
            if (other == slot || other == item.Address.Slot || !Hits(session, item, Math.Abs(otherX - x), Math.Abs(otherY - y)))
                continue;
            cells.Add(other);
            if (session.BoardManager.AnyFlags(other, BoardFlags.Booster))
                worth += ItemsPerSpecial;
            else if (IsWanted(session, other))
                worth++;
        }

        return worth + obstacles.Sum(o => o.Sense.RateBlast(session, o.Item, cells));
    }

    /// <summary>It takes the colour that it is swapped with, like one great match.</summary>
    private static double RateLightBall(GameSession session, int slot, List<(Item Item, ObstacleSense Sense)> obstacles)
    {
        BoardManager board = session.BoardManager;
        int chain = board.GetItem(slot, Layer.Default).Chain;
        int[] cells = [.. Enumerable.Range(0, board.SlotCount).Where(cell => board.TryGetItem(cell, Layer.Default, out Item item) && item.Chain == chain)];
        return (cells.Length * (IsWanted(session, slot) ? 1 : 0.25)) + obstacles.Sum(o => o.Sense.RateMatch(session, o.Item, cells, chain));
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
        ObstacleSense.GetTopItem(session, slot) is { IsValid: true } item
        && ObstacleSense.Of(item) is null
        && session.WinConditionManager.IsIncompleteGoal(item.Chain);
}
