using System.Numerics;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Flow;

/// <summary>Makes the curved ways of what flies over the screen.</summary>
public static class PathGenerator
{
    /// <summary>The points of a curve that bows to one side.</summary>
    /// <param name="detourDistance">How far it bows; a negative one bows to the other side.</param>
    /// <param name="crossDir">The axis around which it bows: (0, 0, -1) lets a positive distance bow to the left.</param>
    /// <param name="midPoint">Where it bows most, from 0 at the end to 1 at the start.</param>
    public static UList<Vector3> GeneratePathBezier(
        Vector3 start, Vector3 end, float detourDistance, Vector3 crossDir, Allocator allocator, int sampleCount, float midPoint = 0.5f) =>
        throw new NotImplementedException();
}
