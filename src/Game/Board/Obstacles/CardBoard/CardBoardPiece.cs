using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.Obstacles;

/// <summary>A piece that can be torn off a cardboard box. Lengths are parts of the box.</summary>
[Designer]
public sealed class CardBoardPiece
{
    public Sprite Sprite { get; set; } = null!;

    /// <summary>From the middle of the box.</summary>
    public Vector2 Place { get; set; }

    public float AngleDegrees { get; set; }

    /// <summary>Of the longer side.</summary>
    public float Size { get; set; } = 0.3f;
}
