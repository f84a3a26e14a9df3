using Silk.NET.OpenGL;

namespace Tallbrook.Engine.Graphics.Gl;

/// <summary>The uploaded form of a <see cref="Texture"/>.</summary>
internal sealed class GlTexture : GlObject
{
    private readonly GL m_gl;
    private readonly Graveyard m_graveyard;
    private readonly uint m_texture;
    private GlTarget? m_target;
    private int m_version = -1;

    public GlTexture(GL gl, Graveyard graveyard, Texture texture)
        : base(graveyard)
    {
        m_gl = gl;
        m_graveyard = graveyard;
        m_texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, m_texture);
        bool isSmooth = texture.Filter == TextureFilter.Smooth;
        Set(TextureParameterName.TextureMinFilter, isSmooth && texture is not RenderTexture ? GLEnum.LinearMipmapLinear : isSmooth ? GLEnum.Linear : GLEnum.Nearest);
        Set(TextureParameterName.TextureMagFilter, isSmooth ? GLEnum.Linear : GLEnum.Nearest);
        Set(TextureParameterName.TextureWrapS, texture.IsRepeating ? GLEnum.Repeat : GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, texture.IsRepeating ? GLEnum.Repeat : GLEnum.ClampToEdge);
    }

    /// <summary>Binds the texture to the active unit, with the pixels as they are now.</summary>
    public void Bind(Texture texture)
    {
        m_gl.BindTexture(TextureTarget.Texture2D, m_texture);
        if (m_version == texture.Version)
            return;
        m_version = texture.Version;
        int levels = 0;
        ReadOnlySpan<byte> pixels = texture.Pixels;
        foreach ((int width, int height) in Texture.GetLevels(texture.Width, texture.Height))
        {
            m_gl.TexImage2D(TextureTarget.Texture2D, levels++, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
            pixels = pixels[Math.Min(width * height * 4, pixels.Length)..];
            if (pixels.IsEmpty)
                break;
        }

        texture.ForgetPixels();
        if (levels == 1 && texture.Filter == TextureFilter.Smooth && texture is not RenderTexture)
            m_gl.GenerateMipmap(TextureTarget.Texture2D);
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
