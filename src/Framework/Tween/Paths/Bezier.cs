using System.Numerics;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tween;

/// <summary>Bézier curves with any number of control points.</summary>
public static class Bezier
{
    /// <summary>Points at steps of 1 / <paramref name="pointCount"/> from the start, of which the last is moved to the curve's end.</summary>
    public static UList<Vector3> GenerateSamples(ReadOnlySpan<Vector3> controls, int pointCount, Allocator allocator = Allocator.Temp)
    {
        UList<Vector3> samples = new(Math.Max(pointCount, 1), allocator);
        if (controls.IsEmpty)
            return samples;

        Span<Vector3> points = stackalloc Vector3[controls.Length];
        for (int i = 0; i < pointCount - 1; i++)
        {
            controls.CopyTo(points);
            for (int last = points.Length - 1; last > 0; last--)
            {
                for (int k = 0; k < last; k++)
                    points[k] = Vector3.Lerp(points[k], points[k + 1], (float)i / pointCount);
            }

            samples.Add(points[0]);
        }

        samples.Add(controls[^1]);
        return samples;
    }
}
