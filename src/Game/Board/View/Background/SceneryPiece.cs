using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

[Designer]
public sealed class SceneryPiece
{
    public Sprite Sprite { get; set; } = null!;

    /// <summary>Where the sprite's pivot is, in pixels from the top left corner of the background.</summary>
    public Vector2 Place { get; set; }

    public float Scale { get; set; } = 1f;

    public Color Color { get; set; } = Color.White;

    /// <summary>Pixels of the background a second, to the right. What has left the picture comes back on the other side.</summary>
    public float Drift { get; set; }

    /// <summary>Moves the object "body", which shows the sprite. Its trigger "tap", if any, answers the player's touch.</summary>
    public AnimatorController? Motions { get; set; }
}
