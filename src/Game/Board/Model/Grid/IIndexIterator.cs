using Tallbrook.Framework.Tween;
using static Tallbrook.Board.Model.IndexIterationUtility;

namespace Tallbrook.Board.Model;

/// <summary>The shape of a range. Each <see cref="DistanceType"/> has one.</summary>
public interface IIndexIterator
{
    /// <param name="rings">The distances from the centre, ascending.</param>
    static abstract IEnumerable<Vector2Int> GetOffsets(IEnumerable<int> rings);
}

/// <summary>Diamonds.</summary>
public readonly struct ManhattanIndexIterator : IIndexIterator
{
    public static IEnumerable<Vector2Int> GetOffsets(IEnumerable<int> rings) => rings.SelectMany(r => GetRing(new(r, 0), new(-1, 1), r));
}

public readonly struct SquareIndexIterator : IIndexIterator
{
    public static IEnumerable<Vector2Int> GetOffsets(IEnumerable<int> rings) => rings.SelectMany(r => GetRing(new(r, -r), new(0, 1), 2 * r));
}

/// <summary>The column.</summary>
public readonly struct VerticalIndexIterator : IIndexIterator
{
    public static IEnumerable<Vector2Int> GetOffsets(IEnumerable<int> rings) => GetArms(rings, [new(0, 1), new(0, -1)]);
}

/// <summary>The row.</summary>
public readonly struct HorizontalIndexIterator : IIndexIterator
{
    public static IEnumerable<Vector2Int> GetOffsets(IEnumerable<int> rings) => GetArms(rings, [new(1, 0), new(-1, 0)]);
}

/// <summary>Row and column.</summary>
public readonly struct PlusIndexIterator : IIndexIterator
{
    public static IEnumerable<Vector2Int> GetOffsets(IEnumerable<int> rings) => GetArms(rings, [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)]);
}

/// <summary>The centre, whatever the rings.</summary>
public readonly struct SingleIndexIterator : IIndexIterator
{
    public static IEnumerable<Vector2Int> GetOffsets(IEnumerable<int> rings) => [new(0, 0)];
}

/// <summary>Whole rows; a ring is the two at that distance.</summary>
public readonly struct ThickHorizontalIndexIterator : IIndexIterator
{
    public static IEnumerable<Vector2Int> GetOffsets(IEnumerable<int> rings) =>
        GetBand(rings).Select(cell => new Vector2Int(cell.Along, cell.Across));
}

/// <summary>Whole columns; a ring is the two at that distance.</summary>
public readonly struct ThickVerticalIndexIterator : IIndexIterator
{
    public static IEnumerable<Vector2Int> GetOffsets(IEnumerable<int> rings) =>
        GetBand(rings).Select(cell => new Vector2Int(-cell.Across, cell.Along));
}

public readonly struct EmptyIndexIterator : IIndexIterator
{
    public static IEnumerable<Vector2Int> GetOffsets(IEnumerable<int> rings) => [];
}
