/*
 * Each enabling puts the object at its start scale and tweens it to the end scale; disabling kills
 * that tween.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Pops in whenever it is enabled.</summary>
public sealed class AnimateScaleOnEnable : Component
{
    private TweenHandle m_tweenHandle;

    public Vector3 StartScale { get; set; } = Vector3.One;

    public Vector3 EndScale { get; set; } = Vector3.One;

    public float Duration { get; set; } = 0.5f;

    public JTEase Ease { get; set; } = JTEase.OutBack;

    protected override void OnEnabled()
    {
        // Without this, enabling again would begin from the scale the last run left.
        Transform.LocalScale = StartScale;
        m_tweenHandle = Transform.JTScale(EndScale, Duration, Ease);
    }

    protected override void OnDisabled() => m_tweenHandle.Kill();
}
