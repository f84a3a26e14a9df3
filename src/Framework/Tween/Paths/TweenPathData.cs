using System.Numerics;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tween;

/// <summary>A line from point to point. Copies are the same path, and one of them disposes it.</summary>
public readonly struct TweenPathData : IDisposable
{
    /// <summary>Keeps the end inside the last stretch.</summary>
    private const float InnerShare = 0.99999f;

    private readonly UList<Vector4> m_path;

    /// <summary>How far each point lies from the start, as the duration mode counts.</summary>
    private readonly UList<float> m_cumulativeLengths;

    /// <param name="path">At least two points; from now on the path's own.</param>
    public TweenPathData(UList<Vector4> path, TweenPathDurationMode durationMode)
    {
        m_path = path;
        m_cumulativeLengths = new UList<float>(path.Count, Allocator.Persistent);
        m_cumulativeLengths.Add(0f);
        for (int i = 1; i < path.Count; i++)
        {
            m_cumulativeLengths.Add(m_cumulativeLengths[i - 1] + durationMode switch
            {
                TweenPathDurationMode.DistanceBased => Vector4.Distance(path[i - 1], path[i]),
                TweenPathDurationMode.TreatEqual => 1f,
                _ => throw new ArgumentOutOfRangeException(nameof(durationMode), durationMode, "DurationMode is not supported"),
            });
        }
    }

    /// <param name="path">At least two points; they are copied.</param>
    public TweenPathData(UList<Vector3> path, TweenPathDurationMode durationMode)
        : this(TweenPathUtility.Convert(path), durationMode)
    {
    }

    /// <param name="t">The share of the way from 0 to 1; beyond the ends the path goes straight on.</param>
    public Vector4 Evaluate(float t)
    {
        ReadOnlySpan<Vector4> path = m_path.AsSpan();
        ReadOnlySpan<float> lengths = m_cumulativeLengths.AsSpan();
        float distance = t * InnerShare * lengths[^1];
        int end = 1;
        while (end < path.Length - 1 && distance >= lengths[end])
            end++;
        float start = lengths[end - 1];
        float length = lengths[end] - start;
        return length > 0f ? path[end - 1] + ((distance - start) / length * (path[end] - path[end - 1])) : path[end - 1];
    }

    public void Dispose()
    {
        m_path.Dispose();
        m_cumulativeLengths.Dispose();
    }
}
