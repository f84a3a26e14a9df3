using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Engine.Particles;

/// <summary>Particles that an effect emits at one moment.</summary>
[Designer]
public sealed class ParticleBurst
{
    /// <summary>Seconds after the start of the effect, or of each of its rounds.</summary>
    public float Time { get; set; }

    public MinMaxCurve Count { get; set; } = 10f;

    /// <summary>How often the burst is repeated.</summary>
    public int Cycles { get; set; } = 1;

    /// <summary>Seconds from one repetition to the next.</summary>
    public float Interval { get; set; } = 0.1f;
}
