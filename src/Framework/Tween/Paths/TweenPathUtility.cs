using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tween;

/// <summary>Makes paths and moves things along them.</summary>
public static class TweenPathUtility
{
    private const int BentPathSampleCount = 32;

    /// <summary>Hands points of the path to the setter.</summary>
    /// <param name="ctx">Handed to the setter; its fourth context is taken.</param>
    /// <param name="start">The share of the way at which the tween begins.</param>
    /// <param name="disposePathOnKill">Disposes the path when the tween has ended, however it ends.</param>
    public static TweenHandle JTPath(
        TweenPathData data, float duration, JTEase ease, ContextParams ctx, TweenSetter setter, float start, float end, bool disposePathOnKill)
    {
        ctx.Context4 = setter;
        ctx.SetInternalRawData(data);
        TweenHandle handle = DI.Resolve<TweenManager>().Add(
            new Vector4(start), new Vector4(end), duration, ease, JTInterpolation.Lerp, ctx, static (in cp, in tween, prev, current) =>
            {
                TweenPathData path = cp.GetInternalRawData<TweenPathData>();
                ((TweenSetter)cp.Context4!)(cp, tween, path.Evaluate(prev.X), path.Evaluate(current.X));
            });
        return disposePathOnKill ? handle.DisposeAfterwards(data) : handle;
    }

    /// <summary>A new list with the points, which the caller disposes.</summary>
    public static UList<Vector4> Convert(UList<Vector3> list)
    {
        UList<Vector4> converted = new(list.Count, Allocator.Persistent);
        foreach (Vector3 point in list.AsSpan())
            converted.Add(point.ToFloat4());
        return converted;
    }

    /// <inheritdoc cref="GetBentPathArray"/>
    /// <param name="type">How long the list of the points lives.</param>
    public static UList<Vector3> GetBentPath(
        Vector3 a, Vector3 b, float curveStrength, Allocator type, bool normalizeBend, bool randomizeCurveDirection) =>
        new([a, GetBend(a, b, curveStrength, normalizeBend, randomizeCurveDirection), b], type);

    /// <summary>The two points and one between them that lies to the right of the way.</summary>
    /// <param name="curveStrength">How far to the right, as a share of half the way.</param>
    /// <param name="normalizeBend">Counts half units in place of half the way.</param>
    /// <param name="randomizeCurveDirection">Takes the left as often.</param>
    public static Vector3[] GetBentPathArray(
        Vector3 a, Vector3 b, float curveStrength, bool normalizeBend, bool randomizeCurveDirection) =>
        [a, GetBend(a, b, curveStrength, normalizeBend, randomizeCurveDirection), b];

    /// <summary>A path through all three points of <see cref="GetBentPathArray"/>.</summary>
    /// <inheritdoc cref="GetBentPathArray"/>
    public static TweenPathData GetSampledBentPath(
        Vector3 a,
        Vector3 b,
        float curveStrength,
        bool normalizeBend,
        bool randomizeCurveDirection,
        TweenPathDurationMode durationMode,
        SampleDistributionMode sampleDistributionMode) =>
        GetPathFromPoints(
            GetBentPath(a, b, curveStrength, Allocator.Temp, normalizeBend, randomizeCurveDirection),
            BentPathSampleCount, durationMode, sampleDistributionMode, tension: 0f);

    /// <summary>A smooth path through the points, whose list is disposed.</summary>
    /// <inheritdoc cref="CatmullRom.GenerateSamples"/>
    public static TweenPathData GetPathFromPoints(
        UList<Vector3> points, int sampleCount, TweenPathDurationMode durationMode, SampleDistributionMode sampleDistributionMode, float tension)
    {
        UList<Vector3> samples = CatmullRom.GenerateSamples(points, sampleCount, Allocator.Temp, closed: false, sampleDistributionMode, tension);
        points.Dispose();
        TweenPathData path = new(samples, durationMode);
        samples.Dispose();
        return path;
    }

    /// <summary>A smooth path through the points.</summary>
    public static TweenPathData GetPathFromPoints(
        Vector3 p0,
        Vector3 p1,
        Vector3 p2,
        Vector3 p3,
        int sampleCount,
        TweenPathDurationMode durationMode,
        SampleDistributionMode sampleDistributionMode) =>
        GetPathFromPoints(new UList<Vector3>([p0, p1, p2, p3], Allocator.Temp), sampleCount, durationMode, sampleDistributionMode, tension: 0f);

    /// <summary>A smooth path through the points with the same speed everywhere.</summary>
    public static TweenPathData GetPathFrom3Points(Vector3 p0, Vector3 p1, Vector3 p2, int sampleCount) =>
        GetPathFromPoints(
            new UList<Vector3>([p0, p1, p2], Allocator.Temp),
            sampleCount, TweenPathDurationMode.DistanceBased, SampleDistributionMode.TreatEqual, tension: 0f);

    private static Vector3 GetBend(Vector3 a, Vector3 b, float curveStrength, bool normalizeBend, bool randomizeCurveDirection)
    {
        Vector3 axis = randomizeCurveDirection && Chance.Shared.NextSingle() <= 0.5f ? -Vector3.UnitZ : Vector3.UnitZ;
        Vector3 way = normalizeBend ? (b - a).NormalizeOrZero() : b - a;
        return 0.5f * (a + b + (curveStrength * Vector3.Cross(way, axis)));
    }
}
