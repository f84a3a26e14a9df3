using System.Numerics;
using Tallbrook.Board.Match;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials;

/// <summary>What bombs are made of.</summary>
[Designer]
public sealed class MatchTntLook : DataAsset
{
    public Sprite Body { get; set; } = null!;

    /// <summary>Burns at the end of the fuse.</summary>
    public ParticleEffect Spark { get; set; } = null!;

    /// <summary>In cells from the middle of the bomb.</summary>
    public Vector2 SparkPlace { get; set; }

    /// <summary>The explosion in a cell, and a cheaper one for when there are many.</summary>
    public ParticleEffect SmallExplosion { get; set; } = null!;

    /// <inheritdoc cref="SmallExplosion"/>
    public ParticleEffect SmallExplosionLowQuality { get; set; } = null!;

    /// <summary>The explosion of two bombs at once.</summary>
    public ParticleEffect LargeExplosion { get; set; } = null!;

    /// <summary>The end of a bomb and the rocket that circled it.</summary>
    public ParticleEffect RocketComboExplosion { get; set; } = null!;

    /// <summary>Circles a bomb that it was swapped with.</summary>
    public Sprite OrbitingRocket { get; set; } = null!;

    /// <summary>
    /// Moves the objects "body" and "rocket/orbit". Has the triggers "Spawn", whose end calls OnSpawnAnimationEnd, "Idle", "Spin",
    /// "ExplodeLarge" and "RocketOrbit". The clips of the last two say when the game goes on: OnLargeExplosionCompleted, OnRocketComboAnimationCompleted.
    /// </summary>
    public AnimatorController Motions { get; set; } = null!;

    /// <summary>The seconds between fidgets, from and to.</summary>
    public Vector2 IdleIntervalRange { get; set; } = new(3f, 10f);

    public BoosterCreationEffectPlayer? SpawnEffect { get; set; }

    public Feedback? SpawnFeedback { get; set; }

    public Feedback? SmallExplosionFeedback { get; set; }

    public Feedback? LargeExplosionFeedback { get; set; }

    public Feedback? LargeExplosionEndFeedback { get; set; }

    public Feedback? RocketComboExplosionFeedback { get; set; }
}
