using System.Numerics;

namespace Tallbrook.Board.Composite;

/// <summary>Covers that touch by their sides, or one line along their edge.</summary>
/// <param name="isClosed">Otherwise the line begins and ends at the board's border.</param>
public readonly struct Island(int capacity, bool isClosed)
{
    public bool IsClosed => isClosed;

    public List<int> Cells { get; } = new(capacity);

    /// <summary>In the world, one for each corner of a cell that the line passes.</summary>
    public List<Vector3> ConnectionPoints { get; } = new(capacity);
}
