using System.Numerics;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Tween;

/// <summary>Where a shake is on its way between random targets.</summary>
public struct TweenShakeData(
    Vector4 p0, Vector4 p1, float randomization, float period, JTEase strengthEase, JTInterpolation interpolation)
{
    /// <summary>Keeps the end inside the last period.</summary>
    private const float InnerShare = 0.99999f;

    private readonly Vector4 m_origin = JTNativeInterpolationFunctions.Interpolate(p0, p1, 0.5f, interpolation);

    private int m_stepIndex;
    private Vector4 m_previousTarget;
    private Vector4 m_currentTarget = JTNativeInterpolationFunctions.Interpolate(p0, p1, 0.5f, interpolation);

    /// <summary>Zero before the first move.</summary>
    public Vector4 PreviousValue { get; private set; }

    /// <summary>Draws the next target, near one of the extremes.</summary>
    public void RecalculateTarget()
    {
        m_previousTarget = m_currentTarget;
        m_currentTarget = interpolation == JTInterpolation.Slerp ? DrawRotation() : DrawValue();
        m_stepIndex++;
    }

    /// <summary>Makes the place of rest the next target.</summary>
    public void ReturnToOrigin()
    {
        (m_previousTarget, m_currentTarget) = (m_currentTarget, m_origin);
        m_stepIndex++;
    }

    /// <param name="progress">The share of the shake that is over, as its frequency ease counts.</param>
    /// <returns>The new value.</returns>
    internal Vector4 Move(float progress, in NativeTweenData tween)
    {
        float steps = progress * InnerShare / tween.InverseDuration / period;
        int step = (int)steps;
        // Of the targets that a long frame passed, only the last two matter.
        m_stepIndex = Math.Max(m_stepIndex, step - 1);
        for (int i = 0; i < 2 && step >= m_stepIndex; i++)
            RecalculateTarget();
        Vector4 value = JTNativeInterpolationFunctions.Interpolate(m_previousTarget, m_currentTarget, steps - MathF.Floor(steps), interpolation);
        float strength = JTNativeEaseFunctions.Evaluate(strengthEase, tween.NormalizedTime);
        return PreviousValue = JTNativeInterpolationFunctions.Interpolate(m_origin, value, strength, interpolation);
    }

    /// <summary>Each component goes to one side or the other on its own.</summary>
    private readonly Vector4 DrawValue()
    {
        Vector4 share = default;
        for (int i = 0; i < 4; i++)
        {
            float shortfall = Chance.Shared.NextSingle() * randomization * 0.5f;
            share[i] = Chance.Shared.Next(2) == 0 ? shortfall : 1f - shortfall;
        }

        return p0 + (share * (p1 - p0));
    }

    /// <summary>Rotations change sides at each step.</summary>
    private readonly Vector4 DrawRotation()
    {
        Vector4 extreme = m_stepIndex % 2 == 0 ? p0 : p1;
        Vector4 drawn = JTNativeInterpolationFunctions.Slerp(m_origin, extreme, Chance.Shared.NextSingle());
        return JTNativeInterpolationFunctions.Slerp(extreme, drawn, randomization);
    }
}
