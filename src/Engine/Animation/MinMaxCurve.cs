namespace Tallbrook.Engine.Animation;

/// <summary>
/// A range that changes along x: a blend factor, mostly a random one, picks the value between a lower and an upper
/// curve. Constants and plain curves are ranges without width. It never changes, so anybody may share it.
/// </summary>
public sealed class MinMaxCurve(Curve lower, Curve upper, float multiplier = 1f)
{
    public static readonly MinMaxCurve Zero = new(Curve.Empty, Curve.Empty);

    // Most ranges don't change along x, and particles read several for each of thousands in a frame.
    private readonly bool m_isLevel = lower.Keys.Length < 2 && upper.Keys.Length < 2;
    private readonly float m_lowerStart = lower.Evaluate(0f) * multiplier;
    private readonly float m_upperStart = upper.Evaluate(0f) * multiplier;

    public Curve Lower { get; } = lower;

    public Curve Upper { get; } = upper;

    public float Multiplier { get; } = multiplier;

    /// <summary>The highest value at a key of the upper curve.</summary>
    public float Max
    {
        get
        {
            float max = Upper.Keys.Length == 0 ? 0f : float.NegativeInfinity;
            foreach (Keyframe key in Upper.Keys)
                max = Math.Max(max, key.Value);
            return max * Multiplier;
        }
    }

    public static implicit operator MinMaxCurve(float constant) => new(Curve.Constant(constant), Curve.Constant(constant));

    public static implicit operator MinMaxCurve(Curve curve) => new(curve, curve);

    public static MinMaxCurve Between(float min, float max) => new(Curve.Constant(min), Curve.Constant(max));

    /// <param name="blend">0 for the lower curve, 1 for the upper one.</param>
    public float Evaluate(float x, float blend) => m_isLevel
        ? float.Lerp(m_lowerStart, m_upperStart, blend)
        : float.Lerp(Lower.Evaluate(x), Upper.Evaluate(x), blend) * Multiplier;
}
