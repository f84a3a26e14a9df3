using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.Obstacles;

/// <summary>What cardboard boxes are made of.</summary>
[Designer]
public sealed class CardBoardLook : DataAsset
{
    /// <summary>Seen where pieces are gone.</summary>
    public Sprite Inside { get; set; } = null!;

    /// <summary>Holds a closed box together.</summary>
    public Sprite Wrapping { get; set; } = null!;

    /// <summary>One for each hit after the first. The last one goes first.</summary>
    public CardBoardPiece[] Pieces { get; set; } = [];

    /// <summary>Played where a piece is torn off.</summary>
    public ParticleSystemReference CardParticle { get; set; } = null!;

    public ParticleSystemReference DestroyParticle { get; set; } = null!;

    /// <summary>
    /// Moves the object "body" and hides "body/wrapping". Has the number "Level", which is 11 for a closed box, and the triggers
    /// "ReceiveDamage", "Tap" and "Destroy".
    /// </summary>
    public AnimatorController Motions { get; set; } = null!;
}
