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
        m_gl.TexImage2D<byte>(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, texture.Pixels);
        texture.ForgetPixels();
        if (texture.Filter == TextureFilter.Smooth)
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
