using System.Numerics;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>The ways on which icons fly, for <see cref="JobTweenExt.JTPath"/>.</summary>
public static class FlightPath
{
    /// <summary>One Bezier curve from the first point to the last, drawn towards those between. It lies at z = 0.</summary>
    public static TweenPathData Through(
        ReadOnlySpan<Vector3> controlPoints, int sampleCount = 64, TweenPathDurationMode durationMode = TweenPathDurationMode.DistanceBased)
    {
        Span<Vector3> samples = stackalloc Vector3[sampleCount];
        Sample(controlPoints, samples);
        using UList<Vector3> list = new(samples, Allocator.Temp);
        return new TweenPathData(list, durationMode);
    }

    /// <param name="bend">Moves the point that the curve is drawn towards away from the middle of the straight way.</param>
    public static TweenPathData Arc(Vector3 from, Vector3 to, Vector3 bend) => Through([from, ((from + to) / 2f) + bend, to]);

    /// <summary>Fills the span with points of the curve, both ends included.</summary>
    public static void Sample(ReadOnlySpan<Vector3> controlPoints, Span<Vector3> samples)
    {
        Span<Vector3> points = stackalloc Vector3[controlPoints.Length];
        for (int i = 0; i < samples.Length; i++)
        {
            controlPoints.CopyTo(points);
            for (int count = points.Length - 1; count > 0; count--)
            {
                for (int j = 0; j < count; j++)
                    points[j] = Vector3.Lerp(points[j], points[j + 1], i / (samples.Length - 1f));
            }

            samples[i] = points[0] with { Z = 0f };
        }
    }
}
