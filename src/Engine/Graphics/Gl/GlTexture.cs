using Silk.NET.OpenGL;

namespace Tallbrook.Engine.Graphics.Gl;

/// <summary>The uploaded form of a <see cref="Texture"/>.</summary>
internal sealed class GlTexture : GlObject
{
    /// <summary>
    /// The edges of a stretched panel are shrunken in one direction only, and would be blurred in the other too. Drivers
    /// without the feature ignore it. Those of software have it, but it takes them several times as long.
    /// </summary>
    private const float SharpestStretch = 4f;

    private readonly GL m_gl;
    private readonly Graveyard m_graveyard;
    private readonly uint m_texture;
    private readonly bool m_mayBeShrunken;
    private readonly bool m_isSoftware;
    private GlTarget? m_target;
    private bool m_lacksSmallerCopies;
    private bool m_usesSmallerCopies;
    private int m_version = -1;

    public GlTexture(GL gl, Graveyard graveyard, Texture texture, bool isSoftware)
        : base(graveyard)
    {
        m_gl = gl;
        m_graveyard = graveyard;
        m_isSoftware = isSoftware;
        m_texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, m_texture);
        GLEnum filter = texture.Filter == TextureFilter.Smooth ? GLEnum.Linear : GLEnum.Nearest;
        m_mayBeShrunken = filter == GLEnum.Linear && texture is not RenderTexture;
        Set(TextureParameterName.TextureMinFilter, filter);
        Set(TextureParameterName.TextureMagFilter, filter);
        Set(TextureParameterName.TextureWrapS, texture.IsRepeating ? GLEnum.Repeat : GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, texture.IsRepeating ? GLEnum.Repeat : GLEnum.ClampToEdge);
        if (m_mayBeShrunken && !isSoftware)
            gl.TexParameter(TextureTarget.Texture2D, (TextureParameterName)GLEnum.TextureMaxAnisotropy, SharpestStretch);
        // The driver makes room for them if they are asked for before the picture comes.
        UseSmallerCopies(texture.HasSmallerCopies);
    }

    /// <summary>Binds the texture to the active unit, with the pixels as they are now.</summary>
    public void Bind(Texture texture)
    {
        m_gl.BindTexture(TextureTarget.Texture2D, m_texture);
        if (m_version == texture.Version)
            return;
        m_version = texture.Version;
        int level = 0;
        ReadOnlySpan<byte> pixels = texture.PixelsToUpload;
        foreach ((int width, int height) in Texture.GetLevels(texture.Width, texture.Height))
        {
            // Software draws faster from and to pictures in the order of bytes that is asked for here.
            m_gl.TexImage2D(
                TextureTarget.Texture2D, level, (InternalFormat)GLEnum.Rgba, (uint)width, (uint)height, border: 0,
                PixelFormat.Bgra, PixelType.UnsignedByte, ReadOnlySpan<byte>.Empty);
            if (!pixels.IsEmpty)
            {
                m_gl.TexSubImage2D(
                    TextureTarget.Texture2D, level, 0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
            }

            pixels = pixels[Math.Min(width * height * 4, pixels.Length)..];
            level++;
            if (pixels.IsEmpty || !m_mayBeShrunken)
                break;
        }

        texture.ForgetPixels();
        if (level > 1)
            return;
        // Software would take long to make them, and rarely needs them.
        UseSmallerCopies(false);
        m_lacksSmallerCopies = true;
        UseSmallerCopies(!m_isSoftware);
    }

    /// <summary>Whether the bound texture is read from its smaller copies where it is shrunken.</summary>
    public void UseSmallerCopies(bool uses)
    {
        if (!m_mayBeShrunken || m_usesSmallerCopies == uses)
            return;
        m_usesSmallerCopies = uses;
        if (uses && m_lacksSmallerCopies)
            m_gl.GenerateMipmap(TextureTarget.Texture2D);
        m_lacksSmallerCopies &= !uses;
        Set(TextureParameterName.TextureMinFilter, uses ? GLEnum.LinearMipmapLinear : GLEnum.Linear);
    }

    /// <summary>Makes the texture something to draw into.</summary>
    public GlTarget TargetFor(RenderTexture texture)
    {
        if (m_target is null)
        {
            Bind(texture);
            m_target = new GlTarget(m_gl, m_graveyard, texture.Width, texture.Height, m_texture);
        }

        return m_target;
    }

    public override void Dispose()
    {
        m_target?.Dispose();
        base.Dispose();
    }

    protected override void Bury(Graveyard graveyard) => graveyard.Add(static (gl, id) => gl.DeleteTexture(id), m_texture);

    private void Set(TextureParameterName name, GLEnum value) => m_gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
}
