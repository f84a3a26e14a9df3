using System.Numerics;

namespace Tallbrook.Framework.Tween;

/// <summary>What the value of a tween depends on.</summary>
public struct NativeTweenData
{
    public TweenHandle Handle;
    public Vector4 StartValue;
    public Vector4 EndValue;

    /// <summary>Infinite for a tween that ends at once.</summary>
    public float InverseDuration;
    public JTEase Ease;
    public JTInterpolation Interpolation;

    /// <summary>Seconds since the start of the pass; negative while a delay runs.</summary>
    public float Time;

    /// <summary>The share of the pass that is over, before the ease.</summary>
    public float NormalizedTime;
    public Vector4 PreviousValue;
    public Vector4 CurrentValue;

    internal void Advance(float deltaTime)
    {
        Time += deltaTime;
        float progress = Time * InverseDuration;
        NormalizedTime = float.IsNaN(progress) ? 1f : Math.Clamp(progress, 0f, 1f);
        PreviousValue = CurrentValue;
        CurrentValue = JTNativeInterpolationFunctions.Interpolate(
            StartValue, EndValue, JTNativeEaseFunctions.Evaluate(Ease, NormalizedTime), Interpolation);
    }
}
