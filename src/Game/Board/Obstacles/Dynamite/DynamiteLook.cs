using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.Obstacles;

/// <summary>What a case of dynamite is made of. Places and sizes are shares of its width.</summary>
[Designer]
public sealed class DynamiteLook : DataAsset
{
    public Sprite Case { get; set; } = null!;

    /// <summary>Lies under each piece.</summary>
    public Sprite Shadow { get; set; } = null!;

    /// <summary>In the order of the template's chains, and in their colours.</summary>
    public DynamitePiece[] Pieces { get; set; } = [];

    public float PieceSize { get; set; }

    public ParticleSystemReference BlastParticle { get; set; } = null!;

    public ParticleSystemReference LargeBlastParticle { get; set; } = null!;

    /// <summary>The seconds from the blast to the large one.</summary>
    public float DestroyEffectDelay { get; set; }

    /// <summary>The least and most seconds between the shudders of a case with one piece left.</summary>
    public Vector2 IdleAnimationInterval { get; set; }

    /// <summary>Moves the object "body", and calls <see cref="DynamiteBehaviour.OnExplosionAnimationTrigger"/>.</summary>
    public AnimatorController Motions { get; set; } = null!;

    /// <summary>Moves the object "stick" of one piece.</summary>
    public AnimatorController PieceMotions { get; set; } = null!;
}

[Designer]
public sealed class DynamitePiece
{
    public Sprite Sprite { get; set; } = null!;

    public Vector2 Place { get; set; }

    /// <summary>Played when the piece goes.</summary>
    public ParticleSystemReference Particle { get; set; } = null!;
}
