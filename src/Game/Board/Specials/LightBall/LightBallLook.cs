using System.Numerics;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials;

/// <summary>What light balls and their sparks are made of.</summary>
[Designer]
public sealed class LightBallLook : DataAsset
{
    public Sprite Body { get; set; } = null!;

    /// <summary>Plays as long as the ball is at work.</summary>
    public ParticleEffect Action { get; set; } = null!;

    /// <summary>The end of the ball.</summary>
    public ParticleEffect Explosion { get; set; } = null!;

    /// <summary>The end of two balls at once.</summary>
    public ParticleEffect LargeExplosion { get; set; } = null!;

    /// <summary>
    /// Moves the object "body". Has the triggers "Spawn", "Idle", "StartAction", "StopAction" and "Burst". The clips of the last
    /// three say when the game goes on: OnExplosionStarted, OnExplosionCompleted, OnLargeExplosionCompleted.
    /// </summary>
    public AnimatorController Motions { get; set; } = null!;

    /// <summary>The seconds between fidgets, from and to.</summary>
    public Vector2 IdleIntervalRange { get; set; } = new(3f, 10f);

    /// <summary>Tinted in the colour of its target, like its trail.</summary>
    public Sprite SparkHead { get; set; } = null!;

    public ParticleEffect SparkHit { get; set; } = null!;

    /// <summary>The seconds that a spark flies, however far.</summary>
    public float SparkDuration { get; set; } = 0.6f;

    public EaseSelector SparkEase { get; set; } = EaseSelector.Default;

    public ProjectileMaterialData DefaultMaterial { get; set; }

    public List<ProjectileMaterialData> ColorList { get; set; } = [];

    /// <summary>The chains that have gradients, in their order.</summary>
    public List<ChainId> Chains { get; set; } = [];

    public List<Gradient> Gradients { get; set; } = [Gradient.White];

    public List<Gradient> Gradients2 { get; set; } = [Gradient.White];

    /// <summary>The seconds that the ball's last clip may take.</summary>
    public float ExplosionDuration { get; set; } = 0.75f;

    /// <summary>Stays on each special piece that the ball has made until the ball is gone.</summary>
    public ParticleEffect Conversion { get; set; } = null!;

    /// <summary>How the knots of a spark's way are spaced.</summary>
    public float SparkChordality { get; set; } = 0.9f;

    public float SparkTension { get; set; } = -0.2f;

    /// <summary>The seconds that a spark stays after it has arrived, for its trail to fade.</summary>
    public float ReleaseAfterReachTargetDelay { get; set; } = 1.5f;

    /// <summary>How far an item that was hit trembles.</summary>
    public float PosShakeStrength { get; set; } = 0.02f;

    public float PosShakePeriod { get; set; } = 0.025f;

    /// <summary>Heard as long as the ball is at work.</summary>
    public AudioClip? SpinSound { get; set; }

    public float SpinVolume { get; set; } = 1f;

    public BoosterCreationEffectPlayer? SpawnEffect { get; set; }

    public Feedback? SpawnFeedback { get; set; }

    public Feedback? StartFeedback { get; set; }

    public Feedback? ItemHitFeedback { get; set; }

    public Feedback? EndFeedback { get; set; }

    public Feedback? ExplosionFeedback { get; set; }

    public Feedback? LargeStartFeedback { get; set; }

    public Feedback? LargeExplosionFeedback { get; set; }
}
