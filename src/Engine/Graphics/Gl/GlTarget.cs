using Silk.NET.OpenGL;

namespace Tallbrook.Engine.Graphics.Gl;

/// <summary>
/// A picture to draw into, with and without a stencil: software draws several times faster where there is none.
/// </summary>
internal sealed class GlTarget : GlObject
{
    private readonly uint m_color;
    private readonly uint m_stencil;

    /// <param name="texture">Takes the picture; 0 keeps it in the target, to be copied from there.</param>
    /// <param name="samples">Samples a pixel; a texture takes none.</param>
    public GlTarget(GL gl, Graveyard graveyard, int width, int height, uint texture = 0, uint samples = 0)
        : base(graveyard)
    {
        Width = width;
        Height = height;
        m_color = texture == 0 ? CreateBuffer(InternalFormat.Rgba8) : 0;
        m_stencil = CreateBuffer(InternalFormat.Depth24Stencil8);
        Framebuffer = CreateFramebuffer();
        MaskedFramebuffer = CreateFramebuffer();
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, m_stencil);

        uint CreateBuffer(InternalFormat format)
        {
            uint buffer = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples, format, (uint)width, (uint)height);
            return buffer;
        }

        uint CreateFramebuffer()
        {
            uint framebuffer = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
            if (texture == 0)
                gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, m_color);
            else
                gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
            return framebuffer;
        }
    }

    public int Width { get; }

    public int Height { get; }

    public uint Framebuffer { get; }

    /// <summary>Draws the same picture with a stencil.</summary>
    public uint MaskedFramebuffer { get; }

    protected override void Bury(Graveyard graveyard)
    {
        graveyard.Add(static (gl, id) => gl.DeleteFramebuffer(id), Framebuffer);
        graveyard.Add(static (gl, id) => gl.DeleteFramebuffer(id), MaskedFramebuffer);
        graveyard.Add(static (gl, id) => gl.DeleteRenderbuffer(id), m_stencil);
        // Deleting 0 does nothing.
        graveyard.Add(static (gl, id) => gl.DeleteRenderbuffer(id), m_color);
    }
}
