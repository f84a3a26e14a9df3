using System.Numerics;
using JetBrains.Annotations;

namespace Tallbrook.Board.View;

/// <summary>The closed outline of cells that hang together, or of a hole among them.</summary>
public readonly record struct BorderPath(List<Vector3> Path, bool IsHole)
{
    /// <summary>In the world.</summary>
    [PublicAPI]
    public IReadOnlyList<Vector3> GetPositions() => Path;
}
