using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tween;

/// <summary>Turns its object step by step like the hand of a clock. A step that has begun is finished.</summary>
public sealed class RotateIndefinitelyTick : Component
{
    private int m_enabledCount;

    /// <summary>Seconds of rest after each step.</summary>
    public float Interval { get; set; } = 0.65f;

    /// <summary>Seconds of a step.</summary>
    public float Duration { get; set; } = 0.35f;

    public EaseSelector Ease { get; set; }

    /// <summary>Degrees counter-clockwise.</summary>
    public float Step { get; set; } = 90f;

    protected override void OnEnabled()
    {
        m_enabledCount++;
        LoopAsync().Forget();
    }

    private async Promise LoopAsync()
    {
        // A loop that slept through a change of the switch must not go on beside the new one.
        int generation = m_enabledCount;
        while (IsRunning && m_enabledCount == generation)
        {
            Quaternion target = Transform.Rotation * Rotations.FromDegrees(Step);
            await Transform.JTRotate(target, Duration, Ease);
            await Promise.Wait(Interval);
        }
    }
}
