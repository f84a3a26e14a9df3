using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <content>The shapes of ranges around a single slot, ring by ring.</content>
public static partial class IndexIterationUtility
{
    /// <summary>How far a range without an end goes, and how far the thick lines reach: across any board.</summary>
    private const int Farthest = 15;

    private static IEnumerable<Vector2Int> GetOffsets(RangeParameters range)
    {
        int first = Math.Max(0, Math.Min(range.MinDistance, range.MaxDistance));
        int last = range.MaxDistance < 0 ? Farthest : range.MaxDistance;
        IEnumerable<int> rings = Enumerable.Range(first, last - first + 1);
        return range.DistanceType switch
        {
            DistanceType.Manhattan => rings.SelectMany(r => GetRing(new(r, 0), new(-1, 1), r)),
            DistanceType.Square => rings.SelectMany(r => GetRing(new(r, -r), new(0, 1), 2 * r)),
            DistanceType.Vertical => GetArms(rings, [new(0, 1), new(0, -1)]),
            DistanceType.Horizontal => GetArms(rings, [new(1, 0), new(-1, 0)]),
            DistanceType.Plus => GetArms(rings, [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)]),
            DistanceType.Single => [new(0, 0)],
            DistanceType.ThickHorizontal => GetBand(rings).Select(cell => new Vector2Int(cell.Along, cell.Across)),
            DistanceType.ThickVertical => GetBand(rings).Select(cell => new Vector2Int(-cell.Across, cell.Along)),
            DistanceType.Empty => [],
            _ => throw new InvalidOperationException($"Unknown distance type: {range.DistanceType}"),
        };
    }

    /// <summary>Walks around the centre against the clock, along four edges.</summary>
    private static IEnumerable<Vector2Int> GetRing(Vector2Int corner, Vector2Int step, int edgeLength)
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
    private static IEnumerable<Vector2Int> GetArms(IEnumerable<int> rings, Vector2Int[] arms)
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
    private static IEnumerable<(int Along, int Across)> GetBand(IEnumerable<int> rings)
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
}
