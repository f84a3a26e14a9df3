namespace Tallbrook.Engine.Animation;

/// <summary>
/// A smooth line through keyframes: cubic Hermite stretches, and outside the keys the value of the nearest one. A curve
/// without keys is 0 everywhere. It never changes, so anybody may share it.
/// </summary>
public sealed class Curve
{
    public static readonly Curve Empty = new();

    private readonly Keyframe[] m_keys;

    /// <summary>Takes the keys in any order; the order of two at one time decides which way the curve jumps there.</summary>
    public Curve(params ReadOnlySpan<Keyframe> keys) => m_keys = [.. keys.ToArray().OrderBy(key => key.Time)];

    public ReadOnlySpan<Keyframe> Keys => m_keys;

    /// <summary>Time of the last key, or 0 without keys.</summary>
    public float LastTime => m_keys.Length > 0 ? m_keys[^1].Time : 0f;

    public static Curve Constant(float value) => new(new Keyframe(0f, value));

    /// <summary>Straight lines from point to point.</summary>
    public static Curve Linear(params ReadOnlySpan<(float Time, float Value)> points)
    {
        Keyframe[] keys = new Keyframe[points.Length];
        float slope = 0f;
        for (int i = 0; i < keys.Length; i++)
        {
            (float time, float value) = points[i];
            float nextSlope = i + 1 < points.Length && points[i + 1].Time != time
                ? (points[i + 1].Value - value) / (points[i + 1].Time - time)
                : 0f;
            keys[i] = new Keyframe(time, value, slope, nextSlope);
            slope = nextSlope;
        }

        return new Curve(keys);
    }

    /// <summary>Leaves the first value slowly and arrives slowly at the second.</summary>
    public static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue) =>
        new(new Keyframe(startTime, startValue), new Keyframe(endTime, endValue));

    public float Evaluate(float time)
    {
        Keyframe[] keys = m_keys;
        if (keys.Length == 0)
            return 0f;
        if (time <= keys[0].Time)
            return keys[0].Value;
        if (time >= keys[^1].Time)
            return keys[^1].Value;

        int next = 1;
        while (time >= keys[next].Time)
            next++;
        return Evaluate(keys[next - 1], keys[next], time);
    }

    private static float Evaluate(in Keyframe from, in Keyframe to, float time)
    {
        if (!float.IsFinite(from.OutSlope) || !float.IsFinite(to.InSlope))
            return from.Value;
        float length = to.Time - from.Time;
        float t = (time - from.Time) / length;
        float t2 = t * t;
        float t3 = t2 * t;
        float rise = (3f * t2) - (2f * t3);
        return ((1f - rise) * from.Value) + (rise * to.Value)
            + (length * (((t3 - (2f * t2) + t) * from.OutSlope) + ((t3 - t2) * to.InSlope)));
    }
}
