using System.Numerics;

namespace Tallbrook.Framework.Tween;

/// <summary>A bow from the first point to the last that leans towards the one between without reaching it.</summary>
public readonly record struct SimpleTweenPathData(Vector3 P0, Vector3 P1, Vector3 P2)
{
    /// <summary>Takes the first three points.</summary>
    public SimpleTweenPathData(ReadOnlySpan<Vector3> points)
        : this(points[0], points[1], points[2])
    {
    }

    /// <param name="t">May lie outside 0 to 1.</param>
    public Vector3 Evaluate(float t)
    {
        float rest = 1f - t;
        return (rest * rest * P0) + (2f * rest * t * P1) + (t * t * P2);
    }
}
