using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <summary>Finds the slots around a place. All effects on a range visit them in this order, the nearest first.</summary>
public static partial class IndexIterationUtility
{
    private static readonly Dictionary<(RangeParameters Range, int AreaWidth, int AreaHeight), Vector2Int[]> s_offsets = [];

    /// <summary>The slots of the board that lie in the range around an item. Some of them may be missing in the level.</summary>
    /// <param name="origin">The item's slot.</param>
    /// <param name="width">The board's columns.</param>
    /// <param name="height">The board's rows.</param>
    /// <param name="areaWidth">The columns that the item covers.</param>
    /// <param name="areaHeight">The rows that the item covers.</param>
    public static CachedIndexIterator GetIterator(
        int origin, RangeParameters range, int width, int height, int areaWidth = 1, int areaHeight = 1, bool log = false) =>
        GetIterator(origin % width, origin / width, range, width, height, areaWidth, areaHeight, log);

    /// <summary>As the other, around a place that may lie beside the board.</summary>
    public static CachedIndexIterator GetIterator(
        int x, int y, RangeParameters range, int width, int height, int areaWidth = 1, int areaHeight = 1, bool log = false)
    {
        if (!s_offsets.TryGetValue((range, areaWidth, areaHeight), out Vector2Int[]? offsets))
        {
            if (log)
                EngineLog.Info($"Calculating range: {areaWidth}x{areaHeight}, {range}");
            offsets = CalculateOffsets(range, areaWidth, areaHeight, log);
            s_offsets.Add((range, areaWidth, areaHeight), offsets);
        }

        if (log)
            EngineLog.Info($"Cached iterator index count: {offsets.Length}");
        return new CachedIndexIterator(offsets, x, y, width, height);
    }

    /// <summary>What the range covers around an item, as seen from its slot. The array is the caller's.</summary>
    public static Vector2Int[] CalculateOffsets(RangeParameters range, int areaWidth, int areaHeight, bool log = false)
    {
        IEnumerable<Vector2Int> offsets =
            from cell in Enumerable.Range(0, areaWidth * areaHeight)
            from offset in GetOffsets(range)
            select new Vector2Int(offset.X + (cell % areaWidth), offset.Y + (cell / areaWidth));
        Vector2Int[] sorted = [.. offsets.Distinct()];
        foreach (Vector2Int offset in log ? sorted : [])
            EngineLog.Info($"Calculated offset: {offset}  ({range} @{areaWidth}x{areaHeight})");

        // Effects happen in this order, so slots of equal distance must keep the one that this sort leaves.
        SpanExtensions.Sort(sorted, default(Vector2IntOriginDistanceComparer).Compare);
        return sorted;
    }
}

/// <summary>Orders offsets by the steps along rows and columns that they lie from (0, 0).</summary>
public readonly struct Vector2IntOriginDistanceComparer : IComparer<Vector2Int>
{
    public int Compare(Vector2Int x, Vector2Int y) => GetDistance(x) - GetDistance(y);

    private static int GetDistance(Vector2Int offset) => Math.Abs(offset.X) + Math.Abs(offset.Y);
}
