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

    /// <summary>The share of the first point in the place at that time; the next two are those of the others.</summary>
    public static Vector3 QuadraticBezierP0(float t, Vector3 p) => (1f - t) * (1f - t) * p;

    public static Vector3 QuadraticBezierP1(float t, Vector3 p) => 2f * (1f - t) * t * p;

    public static Vector3 QuadraticBezierP2(float t, Vector3 p) => t * t * p;

    /// <param name="t">May lie outside 0 to 1.</param>
    public Vector3 Evaluate(float t) => QuadraticBezierP0(t, P0) + QuadraticBezierP1(t, P1) + QuadraticBezierP2(t, P2);
}
