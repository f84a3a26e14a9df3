using Tallbrook.Board.Model;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Answers taps with the animator's trigger "Tap" and a burst.</summary>
public sealed class TapAnimator : Component, ITapAnimator
{
    private const int ArmedFrames = 3;

    private bool m_isPlaying;

    public Animator Animator { get; set; } = null!;

    public ParticleSystem TapParticle { get; set; } = null!;

    /// <summary>In seconds. The trigger stays set for three frames whatever this says.</summary>
    [Designer]
    public float TapTriggerDuration { get; set; }

    public void OnTapped() => AnimateTapAsync().Forget();

    /// <summary>A tap that the present state can't take is forgotten, so that it doesn't show much later.</summary>
    public async Promise AnimateTapAsync()
    {
        GameSession? session = GameSession.Current;
        TapParticle.Play();
        Animator.SetTrigger(AnimatorHashes.TapHash);
        if (m_isPlaying)
            return;
        m_isPlaying = true;
        Animator.Advance(0.001f);
        await Promise.WaitFrames(ArmedFrames);
        if (GameSession.Current == session)
            Disarm();
    }

    protected override void OnEnabled() => Disarm();

    private void Disarm()
    {
        m_isPlaying = false;
        Animator.ResetTrigger(AnimatorHashes.TapHash);
    }
}
