/*
 * Each enabling starts an async loop that turns the transforms by one step, rests and begins
 * again, until the component stops running or a later enabling takes over.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>A wheel that turns in steps while it is enabled.</summary>
public sealed class LoadingScreenDumen : Component
{
    private int m_enabledCount;

    /// <summary>In degrees.</summary>
    public float Step { get; set; } = 90f;

    /// <summary>Seconds of rest between two turns.</summary>
    public float Interval { get; set; } = 0.65f;

    public float Duration { get; set; } = 0.35f;

    public JTEase Ease { get; set; } = JTEase.OutBack;

    /// <summary>All follow the first.</summary>
    public Transform[] Transforms { get; set; } = [];

    protected override void OnEnabled() => Turn(++m_enabledCount).Forget();

    private async Promise Turn(int enabledCount)
    {
        // A new enabling raises the count, so an older loop ends at its next check instead of
        // turning the wheel alongside the new one.
        while (IsRunning && enabledCount == m_enabledCount)
        {
            // Needs at least one transform. With the defaults a round takes 0.35 + 0.65 = 1
            // second, and four make a full circle.
            Quaternion target = Transforms[0].Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(Step));
            TweenHandle last = default;
            foreach (Transform transform in Transforms)
                last = transform.JTRotate(target, Duration, Ease);
            // All tweens share one target and duration, so the last stands for all.
            await last;
            await Promise.Wait(Interval);
        }
    }
}
