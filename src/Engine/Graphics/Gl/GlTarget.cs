using Silk.NET.OpenGL;

namespace Tallbrook.Engine.Graphics.Gl;

/// <summary>Something besides the window to draw into: a picture and a stencil of one size.</summary>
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
        Framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        if (texture != 0)
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        else
            m_color = Attach(FramebufferAttachment.ColorAttachment0, InternalFormat.Rgba8);
        m_stencil = Attach(FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8);

        uint Attach(FramebufferAttachment attachment, InternalFormat format)
        {
            uint buffer = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples, format, (uint)width, (uint)height);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, attachment, RenderbufferTarget.Renderbuffer, buffer);
            return buffer;
        }
    }

    public int Width { get; }

    public int Height { get; }

    public uint Framebuffer { get; }

    protected override void Bury(Graveyard graveyard)
    {
        graveyard.Add(static (gl, id) => gl.DeleteFramebuffer(id), Framebuffer);
        graveyard.Add(static (gl, id) => gl.DeleteRenderbuffer(id), m_stencil);
        // Deleting 0 does nothing.
        graveyard.Add(static (gl, id) => gl.DeleteRenderbuffer(id), m_color);
    }
}
