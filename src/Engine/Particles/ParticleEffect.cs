using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Particles;

/// <summary>
/// How one particle system looks, and the effects that play along with it. Lengths are in world units, times in
/// seconds, angles in degrees. Ranges for new particles change along the duration, those over the life along the age.
/// </summary>
[Designer]
public sealed class ParticleEffect : DataAsset
{
    /// <summary>How long the effect emits, or how long one of its rounds is.</summary>
    [Designer(Min = 0.01)]
    public float Duration { get; set; } = 1f;

    public bool IsLooping { get; set; }

    /// <summary>Starts a looping effect as if it had played for one round already.</summary>
    public bool IsPrewarmed { get; set; }

    public MinMaxCurve StartDelay { get; set; } = 0f;

    /// <summary>Lets particles stay where they are when the emitter moves on.</summary>
    public bool IsInWorldSpace { get; set; }

    [Designer(Min = 0)]
    public int MaxCount { get; set; } = 1000;

    public MinMaxCurve Lifetime { get; set; } = 1f;

    public MinMaxCurve Speed { get; set; } = 1f;

    /// <summary>Length of the sprite's longer side.</summary>
    public MinMaxCurve Size { get; set; } = 0.25f;

    public MinMaxCurve Rotation { get; set; } = 0f;

    /// <summary>Each particle takes a colour from somewhere on the gradient.</summary>
    public Gradient Color { get; set; } = Gradient.White;

    /// <summary>Downward acceleration.</summary>
    public float Gravity { get; set; }

    /// <summary>How quickly the air brakes: the share of speed lost at first in a second.</summary>
    [Designer(Min = 0)]
    public float Drag { get; set; }

    /// <summary>Particles a second.</summary>
    public MinMaxCurve RateOverTime { get; set; } = 0f;

    /// <summary>Particles for each unit that the emitter moves.</summary>
    public MinMaxCurve RateOverDistance { get; set; } = 0f;

    public ParticleBurst[] Bursts { get; set; } = [];

    public ParticleShape Shape { get; set; } = new();

    public MinMaxCurve SizeOverLife { get; set; } = 1f;

    public Gradient ColorOverLife { get; set; } = Gradient.White;

    /// <summary>Sideways speed on top of the particle's own.</summary>
    public MinMaxCurve DriftX { get; set; } = 0f;

    /// <summary>Upward speed on top of the particle's own.</summary>
    public MinMaxCurve DriftY { get; set; } = 0f;

    /// <summary>Degrees a second.</summary>
    public MinMaxCurve Spin { get; set; } = 0f;

    /// <summary>Each particle shows one of them.</summary>
    public Sprite[] Sprites { get; set; } = [];

    /// <summary>Lets each particle run through all sprites during its life instead.</summary>
    public bool IsAnimated { get; set; }

    /// <summary>Brightens what lies behind instead of covering it.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>Turns the sprites' upward side to where the particles fly.</summary>
    public bool FacesFlight { get; set; }

    /// <summary>Lengthens sprites that face their flight by this share of the way that they make in a second.</summary>
    public float Stretch { get; set; }

    /// <summary>Effects on objects of their own below this one.</summary>
    public ParticleEffect[] Children { get; set; } = [];

    /// <summary>Place and turn as a child of another effect.</summary>
    public Vector2 Offset { get; set; }

    /// <inheritdoc cref="Offset"/>
    public float Angle { get; set; }

    /// <summary>Added to the sorting order of the effect above.</summary>
    public int SortingOrder { get; set; }
}
