/*
 * Hands the four corners of a sprite to the painter, mirrored if asked, and reports its bounds and
 * texture to the render queue, which decides by them whether it is painted.
 */
using System.Numerics;

namespace Tallbrook.Engine.Graphics;

/// <summary>Draws a sprite at the place of its object.</summary>
public sealed class SpriteRenderer : Renderer, IPictured
{
    /// <summary>What every new sprite renderer draws with.</summary>
    public static readonly Material DefaultMaterial = new(Shaders.Sprite);

    /// <summary>
    /// The material is shared, so changing its values changes every renderer that still uses it.
    /// </summary>
    public SpriteRenderer() => Material = DefaultMaterial;

    public Sprite? Sprite { get; set; }

    public Color Color { get; set; } = Color.White;

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    public override Bounds LocalBounds => Sprite is null ? default : FlipX || FlipY ? Sprite.Bounds.Transform(Flip) : Sprite.Bounds;

    Texture? IPictured.Picture => Sprite?.Texture;

    private Matrix4x4 Flip => Matrix4x4.CreateScale(FlipX ? -1f : 1f, FlipY ? -1f : 1f, 1f);

    protected internal override void Paint(Painter painter, int materialIndex)
    {
        if (Sprite?.Texture is null)
            return;
        // Vectors are rows, so the left matrix applies first: the sprite is mirrored around its
        // pivot, X 2 becoming -2, before the object places it.
        Matrix4x4 localToWorld = FlipX || FlipY ? Flip * Transform.LocalToWorld : Transform.LocalToWorld;
        painter.Paint(
            new PaintState(Materials[materialIndex], localToWorld, Color, Sprite.Texture, PropertyBlock), Sprite.Vertices, Sprite.Triangles);
    }
}
