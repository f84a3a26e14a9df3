using System.Numerics;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tween;

/// <summary>
/// A smooth line through its nodes. Add all nodes, prepare, then evaluate. Copies are the same spline, and one of them
/// disposes it.
/// </summary>
public readonly struct CatmullRom(int capacity, Allocator allocator) : IDisposable
{
    private const float NodeMargin = 0.0001f;

    /// <summary>Keeps the parameter rising between nodes at one place.</summary>
    private const float ShortestStretch = 0.000001f;
    private const float SampleMargin = 0.001f;
    private const int FewestSamples = 2;
    private const int MostSamplesByDistance = 100;

    private readonly UList<Vector3> m_points = new(capacity, allocator);

    /// <summary>The parameter at each node, from 0 to 1.</summary>
    private readonly UList<float> m_lengths = new(capacity, allocator);

    /// <summary>A dense line of points along the smooth curve through the given ones. The caller disposes it.</summary>
    /// <param name="points">At least two.</param>
    /// <param name="sampleCount">About how many points come out.</param>
    /// <param name="closed">Leads from the last point back to the first.</param>
    /// <param name="tension">1 makes the stretches between the points straight.</param>
    public static UList<Vector3> GenerateSamples(
        UList<Vector3> points, int sampleCount, Allocator allocator, bool closed, SampleDistributionMode distributionMode, float tension)
    {
        ReadOnlySpan<Vector3> nodes = points.AsSpan();
        ThrowIfTooFew(nodes.Length);
        float totalLength = 0f;
        for (int i = 1; i < nodes.Length; i++)
            totalLength += Vector3.Distance(nodes[i - 1], nodes[i]);
        int segmentCount = closed ? nodes.Length : nodes.Length - 1;
        int samplesASegment = sampleCount / segmentCount;
        UList<Vector3> samples = new(Math.Max(2 * segmentCount * samplesASegment, 1), allocator);
        for (int segment = 0; segment < segmentCount; segment++)
        {
            Vector3 before = GetNode(nodes, segment - 1, closed);
            Vector3 start = nodes[segment];
            Vector3 end = GetNode(nodes, segment + 1, closed);
            Vector3 after = GetNode(nodes, segment + 2, closed);
            int count = distributionMode == SampleDistributionMode.TreatEqual
                ? Math.Max(samplesASegment, FewestSamples)
                : Math.Clamp(
                    (int)MathF.Ceiling(Vector3.Distance(start, end) / totalLength * (segmentCount * samplesASegment)),
                    FewestSamples, MostSamplesByDistance);
            Vector3 startTangent = (1f - tension) * 0.5f * (end - before);
            Vector3 endTangent = (1f - tension) * 0.5f * (after - start);
            // The next segment begins with the point at which this one ends.
            int usedCount = segment == segmentCount - 1 ? count : count - 1;
            for (int i = 0; i < usedCount; i++)
            {
                float t = SampleMargin + (i / (count - 1f) * (1f - (2f * SampleMargin)));
                samples.Add(Hermite.EvaluateSegmentInternal(start, end, startTangent, endTangent, t));
            }
        }

        return samples;
    }

    public void AddNode(Vector3 point) => m_points.Add(point);

    public void Clear() => m_points.Clear();

    /// <param name="chordality">How much longer stretches take more of the parameter: 0 not at all, 1 in full.</param>
    public void Prepare(float chordality)
    {
        ReadOnlySpan<Vector3> points = m_points.AsSpan();
        ThrowIfTooFew(points.Length);
        Span<float> lengths = m_lengths.AsSpan(points.Length);
        lengths[0] = 0f;
        for (int i = 1; i < points.Length; i++)
            lengths[i] = lengths[i - 1] + Math.Max(MathF.Pow(Vector3.Distance(points[i - 1], points[i]), chordality), ShortestStretch);
        float totalLength = lengths[^1];
        foreach (ref float length in lengths)
            length /= totalLength;
    }

    /// <param name="t">From 0 to 1; it stops just short of the ends.</param>
    /// <param name="tension">0 to 1; pulls the curve in at its turns.</param>
    public Vector3 Evaluate(float t, float tension)
    {
        ReadOnlySpan<Vector3> points = m_points.AsSpan();
        ReadOnlySpan<float> lengths = m_lengths.AsSpan();
        ThrowIfTooFew(points.Length);
        t = Math.Clamp(t, NodeMargin, 1f - NodeMargin);
        int segment = 0;
        while (lengths[segment + 1] < t)
            segment++;
        float u = (t - lengths[segment]) / (lengths[segment + 1] - lengths[segment]);
        Vector3 start = points[segment];
        Vector3 end = points[segment + 1];
        Vector3 before = Vector3.Lerp(points[Math.Max(segment - 1, 0)], start, tension);
        Vector3 after = Vector3.Lerp(points[Math.Min(segment + 2, points.Length - 1)], end, tension);
        return Hermite.EvaluateSegmentInternal(start, end, 0.5f * (end - before), 0.5f * (after - start), u);
    }

    public void Dispose()
    {
        m_points.Dispose();
        m_lengths.Dispose();
    }

    /// <summary>One node beyond the ends is allowed: on an open curve it mirrors the one on the other side.</summary>
    private static Vector3 GetNode(ReadOnlySpan<Vector3> nodes, int index, bool closed)
    {
        if (closed)
            return nodes[MathExtensions.WrapIndex(index, nodes.Length)];
        if (index < 0)
            return (2f * nodes[0]) - nodes[1];
        return index < nodes.Length ? nodes[index] : (2f * nodes[^1]) - nodes[^2];
    }

    private static void ThrowIfTooFew(int count)
    {
        if (count < 2)
            throw new InvalidOperationException("Catmull-Rom spline requires at least 2 nodes!");
    }
}
