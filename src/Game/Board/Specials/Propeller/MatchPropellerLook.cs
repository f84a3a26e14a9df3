using Tallbrook.Board.Match;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials;

/// <summary>What propellers are made of.</summary>
[Designer]
public sealed class MatchPropellerLook : DataAsset
{
    public Sprite Body { get; set; } = null!;

    /// <summary>Left behind where the propeller starts.</summary>
    public ParticleEffect TakeOff { get; set; } = null!;

    /// <summary>Hangs on the flying propeller.</summary>
    public ParticleEffect Flight { get; set; } = null!;

    public ParticleEffect Explosion { get; set; } = null!;

    /// <summary>Moves the object "body". Has the triggers "Spawn" and "StartTurn", after which it turns for good.</summary>
    public AnimatorController Motions { get; set; } = null!;

    public Color TrailColor { get; set; } = Color.White;

    public MatchPropellerSettings Settings { get; set; } = new();

    public BoosterCreationEffectPlayer? SpawnEffect { get; set; }

    public Feedback? SpawnFeedback { get; set; }

    public Feedback? TakeOffFeedback { get; set; }

    public Feedback? HitFeedback { get; set; }
}
