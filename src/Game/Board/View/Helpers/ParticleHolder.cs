using JetBrains.Annotations;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>Colours and fires several particle systems as one.</summary>
public sealed class ParticleHolder : Component
{
    public List<ParticleSystem> ParticleSystems { get; } = [];

    /// <summary>Whether colours are given as linear light and have to be encoded for the material.</summary>
    public bool UseGamma { get; set; }

    /// <summary>Takes the active systems on the object and below.</summary>
    [PublicAPI]
    public void SetData()
    {
        ParticleSystems.Clear();
        SceneObject.GetComponentsInChildren(ParticleSystems);
    }

    [PublicAPI]
    public void SetColor(Color color)
    {
        Color tint = UseGamma ? new Color(ToGamma(color.R), ToGamma(color.G), ToGamma(color.B), color.A) : color;
        foreach (ParticleSystem system in ParticleSystems)
        {
            system.OwnEffect().Color = Gradient.Constant(color);
            (system.PropertyBlock ??= new PropertyBlock()).Set(ShaderProperty.BaseColor, tint);
        }
    }

    [PublicAPI]
    public void SetColorOverLifetimeGradient(Gradient gradient)
    {
        foreach (ParticleSystem system in ParticleSystems)
            system.OwnEffect().ColorOverLife = gradient;
    }

    [DesignerCallable]
    public void Play()
    {
        foreach (ParticleSystem system in ParticleSystems)
            system.Play();
    }

    /// <summary>Says how many particles the first system starts with.</summary>
    [DesignerCallable]
    public void SetBurst(int burstCount)
    {
        ParticleEffect effect = ParticleSystems[0].OwnEffect();
        effect.Bursts = [new ParticleBurst { Count = burstCount }, .. effect.Bursts.Skip(1)];
    }

    private static float ToGamma(float linear) => linear <= 0.0031308f ? linear * 12.92f : (1.055f * MathF.Pow(linear, 1f / 2.4f)) - 0.055f;
}
