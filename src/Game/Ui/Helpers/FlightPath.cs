using System.Numerics;
using JetBrains.Annotations;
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
        using UList<Vector3> samples = Bezier.GenerateSamples(controlPoints, sampleCount);
        foreach (ref Vector3 sample in samples.AsSpan())
            sample.Z = 0f;
        return new TweenPathData(samples, durationMode);
    }

    /// <param name="bend">Moves the point that the curve is drawn towards away from the middle of the straight way.</param>
    [PublicAPI]
    public static TweenPathData Arc(Vector3 from, Vector3 to, Vector3 bend) => Through([from, ((from + to) / 2f) + bend, to]);
}
