using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>A part of a texture with the size and the pivot at which it is drawn.</summary>
public sealed class Sprite : EngineObject
{
    private static readonly ushort[] s_rectangle = [0, 1, 2, 2, 1, 3];

    private readonly Vertex[] m_vertices = new Vertex[4];
    private readonly Rect m_visibleRect;
    private Texture? m_texture;

    /// <param name="pixelRect">The sprite's place in the texture, from the texture's bottom left corner.</param>
    /// <param name="pivot">The origin of the sprite as a share of its size.</param>
    /// <param name="border">Widths in pixels of the edges that nine-slicing keeps: left, bottom, right, top.</param>
    /// <param name="visibleRect">The part in pixels that isn't clear and so is worth drawing, from the sprite's corner.</param>
    public Sprite(
        string name,
        Texture? texture,
        Rect pixelRect,
        float pixelsPerUnit = 100f,
        Vector2? pivot = null,
        Vector4 border = default,
        Rect? visibleRect = null)
    {
        Name = name;
        PixelRect = pixelRect;
        PixelsPerUnit = pixelsPerUnit;
        Pivot = pivot ?? new Vector2(0.5f);
        Border = border;
        m_visibleRect = visibleRect ?? new Rect(Vector2.Zero, pixelRect.Size);
        Texture = texture;
    }

    /// <summary>Null until the atlas that holds the sprite is loaded.</summary>
    public Texture? Texture
    {
        get => m_texture;
        internal set
        {
            m_texture = value;
            Rect place = LocalRect;
            Rect uv = UvRect;
            for (int i = 0; i < m_vertices.Length; i++)
            {
                Vector2 corner = (m_visibleRect.Min + (new Vector2(i & 1, i >> 1) * m_visibleRect.Size)) / PixelRect.Size;
                m_vertices[i] = new Vertex(new Vector3(place.Min + (corner * place.Size), 0f), Color.White, uv.Min + (corner * uv.Size));
            }
        }
    }

    public Rect PixelRect { get; }

    public float PixelsPerUnit { get; }

    public Vector2 Pivot { get; }

    public Vector4 Border { get; }

    /// <summary>Size in world units.</summary>
    public Vector2 Size => PixelRect.Size / PixelsPerUnit;

    /// <summary>The sprite's rectangle around its pivot, in world units.</summary>
    public Rect LocalRect => new(-Pivot * Size, Size);

    /// <summary>The part of the rectangle that is worth drawing, as shares of its size.</summary>
    public Rect VisiblePart => new(m_visibleRect.Min / PixelRect.Size, m_visibleRect.Size / PixelRect.Size);

    /// <summary>
    /// The sprite's place in the texture as shares of the texture's size. Outside of the <see cref="VisiblePart"/>, something else
    /// may lie there; not so with a sprite that has borders.
    /// </summary>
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

    /// <summary>The corners of the sprite's mesh around its pivot, with their places in the texture.</summary>
    public ReadOnlySpan<Vertex> Vertices => m_vertices;

    /// <summary>Three vertices each.</summary>
    public ReadOnlySpan<ushort> Triangles => s_rectangle;

    internal Bounds Bounds => new(m_vertices[0].Position, m_vertices[^1].Position);
}
