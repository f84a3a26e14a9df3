using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Simulation;

/// <summary>
/// Chooses what falls into a board: of many random fillings the one that is as easy as wanted. A board has the template's id for
/// each slot, 0 for what can't be matched and -1 where no item can be.
/// </summary>
internal sealed class DropSearch(int width, int height)
{
    private const int MaxAttempts = 85;
    private const int MaxMatches = 128;

    private readonly int[] m_scratch = new int[width * height];
    private readonly int[] m_fillings = new int[width * height * MaxAttempts];

    /// <summary>Matches that come by themselves.</summary>
    public required IReadOnlyList<MatchShape> Matches { get; init; }

    /// <summary>Patterns that one step turns into a match.</summary>
    public required IReadOnlyList<MatchShape> Moves { get; init; }

    /// <summary>Patterns that may become a move.</summary>
    public required IReadOnlyList<MatchShape> Beginnings { get; init; }

    /// <summary>Whether the level lacks the slot. One that is only locked for a while counts as there.</summary>
    public Func<int, bool> IsDisabled { get; init; } = static _ => false;

    /// <param name="openSlots">The slots to fill, at least one.</param>
    /// <param name="tiles">The items to choose from, at least one.</param>
    /// <param name="easiness">From 0 for the hardest filling to 1 for the easiest.</param>
    /// <param name="maxBoosters">How many special pieces may come of the filling by itself.</param>
    public void Fill(Span<int> board, ReadOnlySpan<int> openSlots, IReadOnlyList<WeightedItem> tiles, float easiness, int maxBoosters)
    {
        Span<float> scores = stackalloc float[MaxAttempts];
        Span<int> ranking = stackalloc int[MaxAttempts];
        int attempts = openSlots.Length > 3 ? MaxAttempts : 1 << (2 * openSlots.Length);
        int found = 0;
        for (int i = 0; i < attempts; i++)
        {
            Draw(found, openSlots.Length, tiles);
            Place(found, board, openSlots);
            if (!TryRate(board, easiness, maxBoosters, out scores[found]))
                continue;
            ranking[found] = found;
            found++;
        }

        if (found == 0)
        {
            Log.Warning("No drop solutions found, using random state");
            Draw(0, openSlots.Length, tiles);
            Place(0, board, openSlots);
            return;
        }

        scores[..found].Sort(ranking[..found]);
        Place(ranking[Math.Clamp((int)((easiness + 0.001f) * (found - 1)), 0, found - 1)], board, openSlots);
    }

    private void Draw(int filling, int length, IReadOnlyList<WeightedItem> tiles)
    {
        foreach (ref int item in m_fillings.AsSpan(filling * length, length))
            item = tiles[RandomCache.Next(0, tiles.Count)].ItemId;
    }

    private void Place(int filling, Span<int> board, ReadOnlySpan<int> openSlots)
    {
        for (int i = 0; i < openSlots.Length; i++)
            board[openSlots[i]] = m_fillings[(filling * openSlots.Length) + i];
    }

    /// <returns>Whether not too many special pieces come of it.</returns>
    private bool TryRate(ReadOnlySpan<int> board, float easiness, int maxBoosters, out float score)
    {
        score = 0f;
        int boosters = 0;
        Span<ShapeMatch> matches = stackalloc ShapeMatch[MaxMatches];
        foreach (ShapeMatch match in matches[..MatchSolver2.FindShapes(Copy(board), width, height, Matches, matches, disallowExtensions: false)])
        {
            MatchShape shape = Matches[match.ShapeIndex];
            boosters += shape.Reward.IsValid ? 1 : 0;
            // Nothing falls on a small match at the top that could go on with it, so it neither helps nor may it come by chance.
            int above = match.Position.X + ((match.Position.Y + 1) * width);
            bool isAtTop = shape.EnabledCount == 3 && (above >= board.Length || IsDisabled(above));
            score += !isAtTop ? shape.Score : easiness > 0.5f ? 0f : 100f;
        }

        if (boosters > maxBoosters)
            return false;
        score += MatchSolver2.GetScore(Copy(board), width, height, Moves, disallowExtensions: false);
        score += MatchSolver2.GetScore(Copy(board), width, height, Beginnings, disallowExtensions: false);
        return true;
    }

    /// <summary>Searches use up the board that they look at.</summary>
    private Span<int> Copy(ReadOnlySpan<int> board)
    {
        board.CopyTo(m_scratch);
        return m_scratch;
    }
}
