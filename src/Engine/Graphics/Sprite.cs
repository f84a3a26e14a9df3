using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>A part of a texture with the size and the pivot at which it is drawn.</summary>
public sealed class Sprite : EngineObject
{
    /// <param name="pixelRect">The sprite's place in the texture, from the texture's bottom left corner.</param>
    /// <param name="pivot">The origin of the sprite as a share of its size.</param>
    /// <param name="border">Widths in pixels of the edges that nine-slicing keeps: left, bottom, right, top.</param>
    public Sprite(string name, Texture? texture, Rect pixelRect, float pixelsPerUnit = 100f, Vector2? pivot = null, Vector4 border = default)
    {
        Name = name;
        Texture = texture;
        PixelRect = pixelRect;
        PixelsPerUnit = pixelsPerUnit;
        Pivot = pivot ?? new Vector2(0.5f);
        Border = border;
    }

    /// <summary>Null until the atlas that holds the sprite is loaded.</summary>
    public Texture? Texture { get; internal set; }

    public Rect PixelRect { get; }

    public float PixelsPerUnit { get; }

    public Vector2 Pivot { get; }

    public Vector4 Border { get; }

    /// <summary>Size in world units.</summary>
    public Vector2 Size => PixelRect.Size / PixelsPerUnit;

    /// <summary>The sprite's rectangle around its pivot, in world units.</summary>
    public Rect LocalRect => new(-Pivot * Size, Size);

    /// <summary>The sprite's place in the texture as shares of the texture's size.</summary>
    public Rect UvRect
    {
        get
        {
            if (Texture is null)
                return default;
            Vector2 size = new(Texture.Width, Texture.Height);
            return new Rect(PixelRect.Min / size, PixelRect.Size / size);
        }
    }
}
