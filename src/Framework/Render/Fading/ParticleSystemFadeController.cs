/*
 * Tints the materials of particle systems towards an enabled or a disabled colour while the
 * systems play on. OnCreated gives each referenced system a material of its own, and FadeIn and
 * FadeOut then differ only in the colour they let Fade pick from each reference.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>Fades particle effects that go on playing.</summary>
public sealed class ParticleSystemFadeController : Component
{
    public ParticleSystemFadeReference[] FadeReferences { get; set; } = [];

    public float FadeDuration { get; set; } = 1f;

    public EaseSelector ParticleFadeEase { get; set; } = EaseSelector.Default;

    public Promise FadeIn() => Fade(static r => r.EnabledParticleColor);

    public Promise FadeOut() => Fade(static r => r.DisabledParticleColor);

    /// <summary>Other systems may share the materials.</summary>
    protected override void OnCreated()
    {
        // The fade changes the material itself, so without a copy it would tint each system that
        // shares it.
        foreach (ParticleSystemFadeReference reference in FadeReferences)
            reference.ParticleSystem.Material = new Material(reference.ParticleSystem.Material!);
    }

    private Promise Fade(Func<ParticleSystemFadeReference, Color> target)
    {
        foreach (ParticleSystemFadeReference reference in FadeReferences)
            reference.ParticleSystem.Material!.JTColor(ShaderProperty.Color, target(reference), FadeDuration, ParticleFadeEase);
        // The promise follows the clock and not the tweens, so it takes FadeDuration even when
        // there are no references.
        return Promise.Wait(FadeDuration);
    }
}
