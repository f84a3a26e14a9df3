using Tallbrook.Board.Match;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials;

/// <summary>What the rockets of one orientation are made of.</summary>
[Designer]
public sealed class MatchRocketLook : DataAsset
{
    public Sprite Body { get; set; } = null!;

    /// <summary>Flies to the right or upwards.</summary>
    public Sprite Half1 { get; set; } = null!;

    public Sprite Half2 { get; set; } = null!;

    /// <summary>Its pivot is where it leaves the rocket, and it points to the left.</summary>
    public Sprite Flame { get; set; } = null!;

    public ParticleEffect Trail { get; set; } = null!;

    public ParticleEffect Blast { get; set; } = null!;

    /// <summary>Moves the object "body". Has the triggers "Spawn" and "Squash".</summary>
    public AnimatorController Motions { get; set; } = null!;

    /// <summary>Anything but a steady flight drifts apart from the damage.</summary>
    public EaseSelector FlightEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public BoosterCreationEffectPlayer? SpawnEffect { get; set; }

    public Feedback? SpawnFeedback { get; set; }

    public Feedback? FireFeedback { get; set; }
}
