using Tallbrook.Board.Match;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Board.Model;

/// <summary>
/// Fills the open cells of a start board at random until no match is ready and the player has a move. A board has a template's
/// id for each slot, or -1.
/// </summary>
public sealed class StartBoardSearch
{
    /// <summary>How many times the attempts may be exceeded while no board is good enough.</summary>
    private const int Patience = 16;

    public required int Width { get; init; }

    public required int Height { get; init; }

    /// <summary>The board with the items that have their places already.</summary>
    public required IReadOnlyList<int> PlacedItems { get; init; }

    /// <summary>1 for each slot whose item can be matched.</summary>
    public required IReadOnlyList<byte> Mask { get; init; }

    /// <summary>The slots to fill, each with its place in the tile groups.</summary>
    public required IReadOnlyList<(int Slot, int Group)> OpenCells { get; init; }

    public required IReadOnlyList<TileGroup> TileGroups { get; init; }

    /// <summary>No such shape may be on the board.</summary>
    public required IReadOnlyList<MatchShape> Matches { get; init; }

    /// <summary>One of these must be on the board.</summary>
    public required IReadOnlyList<MatchShape> Moves { get; init; }

    /// <summary>The more of these, and the higher their scores, the easier is the board.</summary>
    public IReadOnlyList<MatchShape> RatedMoves { get; init; } = [];

    public int MaxAttempts { get; init; } = 1024;

    /// <summary>How many good boards to choose from.</summary>
    public int MaxBoards { get; init; } = 256;

    /// <inheritdoc cref="TileDraw(TileGroup, int, float, Random?)"/>
    public float Tolerance { get; init; } = 0.4f;

    /// <summary>Decides in place of the numbers that the game shares.</summary>
    public Random? Random { get; init; }

    /// <summary>Whether one attempt of <see cref="MaxAttempts"/> gives a good board.</summary>
    public bool CanFind()
    {
        Dictionary<int, TileDraw> draws = CreateDraws();
        for (int attempts = 0; attempts < MaxAttempts; attempts++)
        {
            int[] matchable = HideUnmatchable(Fill(draws));
            if (!HasAny(Matches, matchable) && HasAny(Moves, matchable))
                return true;
        }

        return false;
    }

    /// <summary>The whole board.</summary>
    /// <param name="ease">From 0 for the hardest of the good boards to 1 for the easiest, or null for the first one.</param>
    /// <exception cref="InvalidOperationException">There is no good board, or it is too rare.</exception>
    public int[] Find(float? ease)
    {
        Dictionary<int, TileDraw> draws = CreateDraws();
        List<(int[] Board, float Score)> found = [];
        int wantedCount = ease is null ? 1 : MaxBoards;
        int attempts = 0;
        int readyCount = 0;
        while (found.Count < wantedCount && attempts < (found.Count > 0 ? MaxAttempts : Patience * MaxAttempts))
        {
            attempts++;
            int[] board = Fill(draws);
            int[] matchable = HideUnmatchable(board);
            if (HasAny(Matches, matchable))
                readyCount++;
            else if (HasAny(Moves, matchable))
                found.Add((board, MatchSolver2.GetScore(matchable, Width, Height, RatedMoves, disallowExtensions: false)));
        }

        EngineLog.Info(
            $"Total visited states: {attempts}, valid: {found.Count}, auto-match: {readyCount}, no-move: {attempts - found.Count - readyCount}");
        if (found.Count == 0)
            throw new InvalidOperationException($"No valid states found in {MaxAttempts} iterations");
        return found.OrderBy(board => board.Score).ElementAt(Math.Min((int)((ease ?? 0f) * found.Count), found.Count - 1)).Board;
    }

    private Dictionary<int, TileDraw> CreateDraws() => OpenCells
        .CountBy(cell => cell.Group)
        .ToDictionary(cells => cells.Key, cells => new TileDraw(TileGroups[cells.Key], cells.Value, Tolerance, Random));

    private int[] HideUnmatchable(int[] board) => [.. board.Select((item, slot) => Mask[slot] == 1 ? item : -1)];

    private bool HasAny(IReadOnlyList<MatchShape> shapes, int[] board) => MatchSolver2.ShapeExists(board, Width, Height, shapes, disallowExtensions: false);

    private int[] Fill(Dictionary<int, TileDraw> draws)
    {
        int[] board = [.. PlacedItems];
        foreach ((int group, TileDraw draw) in draws)
        {
            ReadOnlySpan<int> tiles = draw.Draw();
            foreach ((int slot, int cellGroup) in OpenCells)
            {
                if (cellGroup != group)
                    continue;
                board[slot] = tiles[0];
                tiles = tiles[1..];
            }
        }

        return board;
    }
}
