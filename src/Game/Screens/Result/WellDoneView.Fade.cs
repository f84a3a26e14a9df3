using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Screens;

public sealed partial class WellDoneView
{
    private readonly List<TweenHandle> m_fadeTweenHandles = [];

    [Designer]
    private float m_fadeDuration = 0.5f;

    [Designer]
    private JTEase m_fadeEase = JTEase.Linear;

    /// <summary>Of the blue over the picture of the town.</summary>
    [Designer]
    private float m_tintAlpha = 0.9f;

    /// <summary>Brings in or takes away everything but the rewards.</summary>
    private void Fade(bool fadeIn, bool instant)
    {
        foreach (TweenHandle handle in m_fadeTweenHandles)
            handle.Kill();
        m_fadeTweenHandles.Clear();

        // The town itself lies behind the screen when it fades, and takes the pointer at once.
        m_bgImage.Enabled = m_canvasGroup.BlocksPointer = fadeIn;
        if (instant)
            m_tint.Color = m_tint.Color.WithAlpha(fadeIn ? m_tintAlpha : 0f);
        else
            m_fadeTweenHandles.Add(m_tint.JTAlpha(fadeIn ? m_tintAlpha : 0f, m_fadeDuration, m_fadeEase));

        m_prompt.CurrentTween.Kill();
        m_prompt.SetState(false);
        foreach (AnimationBase animation in m_animations)
        {
            animation.CurrentTween.Kill();
            animation.SetState(!fadeIn);
            animation.Animate(fadeIn);
        }

        foreach (ParticleSystem particles in m_confetti.Concat(m_slots.Select(static slot => slot.Vfx)))
        {
            particles.Stop();
            particles.Clear();
        }

        if (!fadeIn)
            return;
        m_otterAnimator.SceneObject.SetActive(true);
        foreach (ParticleSystem confetti in m_confetti)
            confetti.Play();
    }
}
