using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <content>The shapes of ranges around a single slot, ring by ring.</content>
public static partial class IndexIterationUtility
{
    /// <summary>How far a range without an end goes, and how far the thick lines reach: across any board.</summary>
    private const int Farthest = 15;

    /// <summary>The offsets of one shape around a single slot, in the shape's own order.</summary>
    /// <param name="min">The first ring. One beyond the last leaves only that.</param>
    /// <param name="max">The last ring; below 0 for all.</param>
    public static IEnumerable<Vector2Int> GetIterator<T>(int min, int max)
        where T : IIndexIterator
    {
        int first = Math.Max(0, Math.Min(min, max));
        int last = max < 0 ? Farthest : max;
        return T.GetOffsets(Enumerable.Range(first, last - first + 1));
    }

    /// <summary>Walks around the centre against the clock, along four edges.</summary>
    internal static IEnumerable<Vector2Int> GetRing(Vector2Int corner, Vector2Int step, int edgeLength)
    {
        if (edgeLength == 0)
            yield return corner;
        (int x, int y) = corner;
        for (int i = 0; i < 4 * edgeLength; i++)
        {
            yield return new Vector2Int(x, y);
            x += step.X;
            y += step.Y;
            if ((i + 1) % edgeLength == 0)
                step = new Vector2Int(-step.Y, step.X);
        }
    }

    /// <summary>Goes outwards on all arms by turns. The centre counts as a turn.</summary>
    internal static IEnumerable<Vector2Int> GetArms(IEnumerable<int> rings, Vector2Int[] arms)
    {
        int turn = 0;
        foreach (int r in rings)
        {
            for (int i = 0; i < (r == 0 ? 1 : arms.Length); i++)
            {
                Vector2Int arm = arms[turn++ % arms.Length];
                yield return new Vector2Int(arm.X * r, arm.Y * r);
            }
        }
    }

    /// <summary>Crosses the board from the centre to both sides, on several lines at once.</summary>
    internal static IEnumerable<(int Along, int Across)> GetBand(IEnumerable<int> rings)
    {
        for (int i = 0; i <= 2 * Farthest; i++)
        {
            int along = i % 2 == 1 ? (i + 1) / 2 : -i / 2;
            foreach (int r in rings)
            {
                yield return (along, r);
                if (r != 0)
                    yield return (along, -r);
            }
        }
    }

    private static IEnumerable<Vector2Int> GetOffsets(RangeParameters range)
    {
        (DistanceType type, int min, int max) = range;
        return type switch
        {
            DistanceType.Manhattan => GetIterator<ManhattanIndexIterator>(min, max),
            DistanceType.Square => GetIterator<SquareIndexIterator>(min, max),
            DistanceType.Vertical => GetIterator<VerticalIndexIterator>(min, max),
            DistanceType.Horizontal => GetIterator<HorizontalIndexIterator>(min, max),
            DistanceType.Plus => GetIterator<PlusIndexIterator>(min, max),
            DistanceType.Single => GetIterator<SingleIndexIterator>(min, max),
            DistanceType.ThickHorizontal => GetIterator<ThickHorizontalIndexIterator>(min, max),
            DistanceType.ThickVertical => GetIterator<ThickVerticalIndexIterator>(min, max),
            DistanceType.Empty => GetIterator<EmptyIndexIterator>(min, max),
            _ => throw new InvalidOperationException($"Unknown distance type: {type}"),
        };
    }
}
