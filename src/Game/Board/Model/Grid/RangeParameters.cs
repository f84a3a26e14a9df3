/*
 * Holds a ring shape with its first and last distance, which IndexIterationUtility turns into
 * offsets and uses as part of its cache key, so that equal ranges share one array.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>The slots that lie from one distance to another around a centre.</summary>
[Designer]
public record struct RangeParameters(DistanceType DistanceType, int MinDistance, int MaxDistance)
{
    public static RangeParameters Empty => new(DistanceType.Empty, 0, 0);

    public static RangeParameters Single => new(DistanceType.Single, 0, 0);

    public static RangeParameters Manhattan_0_1 => new(DistanceType.Manhattan, 0, 1);

    public static RangeParameters Square_0_1 => new(DistanceType.Square, 0, 1);

    public static RangeParameters Square_0_2 => new(DistanceType.Square, 0, 2);

    public static RangeParameters Square_0_12 => new(DistanceType.Square, 0, 12);

    /// <summary>
    /// Distances from 0 to 31 never mix: Square_0_12 gives 0 + 1024 + 12 = 1036.
    /// </summary>
    public override readonly int GetHashCode() => (MinDistance * 32) + ((int)DistanceType * 1024) + MaxDistance;

    public override readonly string ToString() => $"{{{DistanceType}, {MinDistance}->{MaxDistance}}}";
}
