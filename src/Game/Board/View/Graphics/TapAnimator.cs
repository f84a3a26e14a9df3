using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>Answers taps with the animator's trigger "Tap" and a burst.</summary>
public sealed class TapAnimator : Component, ITapAnimator
{
    private static readonly int s_tap = AnimatorHash.Of("Tap");

    public Animator Animator { get; set; } = null!;

    public ParticleSystem TapParticle { get; set; } = null!;

    public void OnTapped()
    {
        TapParticle.Play();
        Animator.SetTrigger(s_tap);
    }

    protected override void OnEnabled() => Animator.ResetTrigger(s_tap);
}
