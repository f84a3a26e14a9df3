using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Plays several particle systems as one.</summary>
public sealed class ParticleSystemController : Component
{
    public IReadOnlyList<ParticleSystem> Systems { get; set; } = [];

    /// <summary>With which the particles of the first system start.</summary>
    public Gradient Color => Systems[0].Effect.Color;

    public void Play()
    {
        foreach (ParticleSystem system in Systems)
        {
            system.Play();
            system.IsEmissionEnabled = true;
        }
    }

    /// <summary>Lets live particles go on and emits no new ones.</summary>
    public void Pause()
    {
        foreach (ParticleSystem system in Systems)
        {
            system.Play();
            system.IsEmissionEnabled = false;
        }
    }

    public void Stop()
    {
        foreach (ParticleSystem system in Systems)
            system.Stop();
    }

    public void EnableEmission() => SetEmissionEnabled(true);

    public void DisableEmission() => SetEmissionEnabled(false);

    public void SetEmissionEnabled(bool enabled)
    {
        foreach (ParticleSystem system in Systems)
            system.IsEmissionEnabled = enabled;
    }

    /// <param name="speed">Factor on what the effects emit by time and by way.</param>
    public void SetEmissionMultiplier(float speed)
    {
        foreach (ParticleSystem system in Systems)
        {
            if (!system.IsPlaying)
                system.Play();
            system.RateOverTimeFactor = speed;
            system.RateOverDistanceFactor = speed;
        }
    }
}
