using System.Numerics;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tween;

/// <summary>
/// A line through nodes that says at each in which direction and how fast it passes. Add all nodes, prepare, then use the
/// arc length. Copies are the same line, and one of them disposes it.
/// </summary>
public readonly struct Hermite(int capacity) : IDisposable
{
    public const int LengthSampleCount = 256;

    private const float EndMargin = 0.00001f;
    private const float CurvatureReach = 1f / 128f;

    private readonly UList<Vector3> m_points = new(capacity, Allocator.Persistent);
    private readonly UList<Vector3> m_tangents = new(capacity, Allocator.Persistent);

    /// <summary>The way from the start to the end of each of the equal steps of the parameter.</summary>
    private readonly UList<float> m_lengths = new(LengthSampleCount, Allocator.Persistent);

    public ReadOnlySpan<Vector3> Points => m_points.AsSpan();

    public ReadOnlySpan<Vector3> Tangents => m_tangents.AsSpan();

    /// <summary>0 until the line is prepared.</summary>
    public float TotalLength => m_lengths.Count > 0 ? m_lengths[^1] : 0f;

    /// <summary>One stretch with the given tangents at its ends.</summary>
    public static Vector3 EvaluateSegmentInternal(Vector3 p0, Vector3 p1, Vector3 t0, Vector3 t1, float t)
    {
        float t2 = t * t;
        float t3 = t2 * t;
        float share = (3f * t2) - (2f * t3);
        return ((1f - share) * p0) + ((t3 - (2f * t2) + t) * t0) + (share * p1) + ((t3 - t2) * t1);
    }

    public void AddNode(Vector3 point, Vector3 tangent)
    {
        m_points.Add(point);
        m_tangents.Add(tangent);
    }

    public void Clear()
    {
        m_points.Clear();
        m_tangents.Clear();
        m_lengths.Clear();
    }

    /// <summary>Measures the line.</summary>
    public void Prepare()
    {
        m_lengths.Clear();
        float length = 0f;
        Vector3 previous = Evaluate(0f);
        for (int i = 1; i <= LengthSampleCount; i++)
        {
            Vector3 point = Evaluate(i / (float)LengthSampleCount);
            length += Vector3.Distance(previous, point);
            m_lengths.Add(length);
            previous = point;
        }
    }

    /// <param name="t">From 0 to 1; every stretch takes the same share.</param>
    public Vector3 Evaluate(float t)
    {
        ThrowIfTooFew();
        float place = Math.Clamp(t, EndMargin, 1f - EndMargin) * (m_points.Count - 1);
        int segment = (int)place;
        return EvaluateSegmentInternal(
            m_points[segment], m_points[segment + 1], m_tangents[segment], m_tangents[segment + 1], place - segment);
    }

    /// <summary>The parameter at which the line has the length; 1 beyond its end.</summary>
    public float ArcLengthToT(float arcLength)
    {
        ThrowIfTooFew();
        ReadOnlySpan<float> lengths = m_lengths.AsSpan();
        float start = 0f;
        for (int i = 0; i < lengths.Length; i++)
        {
            float length = lengths[i] - start;
            if (arcLength <= lengths[i])
                return (i + (length > 0f ? (arcLength - start) / length : 0f)) / LengthSampleCount;
            start = lengths[i];
        }

        return 1f;
    }

    public Vector3 EvaluateWithArcLength(float arcLength) => Evaluate(ArcLengthToT(arcLength));

    /// <summary>How little the line turns there: 100 on a straight stretch, near 0 in a sharp bend.</summary>
    public float GetCurvature(float arcLength)
    {
        Vector3 point = EvaluateWithArcLength(arcLength);
        Vector3 before = point - EvaluateWithArcLength(arcLength - CurvatureReach);
        Vector3 after = EvaluateWithArcLength(arcLength + CurvatureReach) - point;
        float lengths = before.Length() * after.Length();
        float degrees = lengths < 1e-15f ? 0f : float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(before, after) / lengths, -1f, 1f)));
        return 1f / Math.Max(degrees, 0.01f);
    }

    public void Dispose()
    {
        m_points.Dispose();
        m_tangents.Dispose();
        m_lengths.Dispose();
    }

    private void ThrowIfTooFew()
    {
        if (m_points.Count < 2)
            throw new InvalidOperationException("Hermite spline requires at least 2 nodes!");
    }
}
