using Silk.NET.OpenGL;

namespace Tallbrook.Engine.Graphics.Gl;

/// <summary>Draws with the OpenGL 3.3 context that is current on the main thread.</summary>
public sealed unsafe class GlDevice : IGraphicsDevice
{
    private const uint SamplesPerPixel = 4;

    private static readonly string[] s_softwareDrivers = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "GDI Generic", "Basic Render"];

    private readonly GL m_gl;
    private readonly GlObject.Graveyard m_graveyard = new();
    private readonly uint m_vertexBuffer;
    private readonly uint m_indexBuffer;
    private readonly bool m_isSmoothingEdges;
    private GlTarget? m_smoothWindow;
    private int m_width;
    private int m_height;
    private PixelState m_pixels;

    /// <param name="getProcAddress">Finds the functions of the context.</param>
    public GlDevice(Func<string, nint> getProcAddress)
    {
        m_gl = GL.GetApi(getProcAddress);
        Info = new GraphicsInfo(
            m_gl.GetStringS(StringName.Renderer),
            m_gl.GetStringS(StringName.Vendor),
            "OpenGL",
            m_gl.GetStringS(StringName.Version),
            m_gl.GetInteger(GetPName.MaxTextureSize));
        // Software would pay for the smooth edges of a few meshes with most of its speed.
        m_isSmoothingEdges = !s_softwareDrivers.Any(d => Info.Name.Contains(d, StringComparison.OrdinalIgnoreCase));

        m_gl.BindVertexArray(m_gl.GenVertexArray());
        m_vertexBuffer = m_gl.GenBuffer();
        m_indexBuffer = m_gl.GenBuffer();
        m_gl.BindBuffer(BufferTargetARB.ArrayBuffer, m_vertexBuffer);
        m_gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, m_indexBuffer);
        uint place = 0;
        nint offset = 0;
        foreach (int floats in (ReadOnlySpan<int>)[3, 4, 2, 2])
        {
            m_gl.EnableVertexAttribArray(place);
            m_gl.VertexAttribPointer(place++, floats, VertexAttribPointerType.Float, false, (uint)sizeof(Vertex), offset);
            offset += floats * sizeof(float);
        }

        m_gl.Enable(EnableCap.Blend);
        m_gl.Enable(EnableCap.ScissorTest);
    }

    public GraphicsInfo Info { get; }

    public void BeginFrame(int width, int height)
    {
        m_graveyard.Clear(m_gl);
        (m_width, m_height) = (width, height);
        if (!m_isSmoothingEdges || (m_smoothWindow?.Width, m_smoothWindow?.Height) == (width, height))
            return;
        m_smoothWindow?.Dispose();
        m_smoothWindow = new GlTarget(m_gl, m_graveyard, width, height, samples: SamplesPerPixel);
    }

    public void Draw(in DrawPass pass, DrawList list)
    {
        m_gl.BindFramebuffer(FramebufferTarget.Framebuffer, FramebufferOf(pass.Target));
        m_gl.Viewport((int)pass.Viewport.Min.X, (int)pass.Viewport.Min.Y, (uint)pass.Viewport.Width, (uint)pass.Viewport.Height);
        Clear(pass);

        m_gl.BufferData(BufferTargetARB.ArrayBuffer, list.Vertices, BufferUsageARB.StreamDraw);
        m_gl.BufferData(BufferTargetARB.ElementArrayBuffer, list.Indices, BufferUsageARB.StreamDraw);
        GlProgram? program = null;
        foreach (ref readonly DrawCall call in list.Calls)
        {
            GlProgram next = ProgramOf(call.Shader);
            if (next != program)
                next.Use(pass.WorldToClip);
            program = next;
            program.Set(list.ValuesOf(call));
            SetTextures(call.Texture, list.TexturesOf(call));
            SetPixels(call.Pixels);
            SetScissor(call.Clip is { } clip ? pass.Viewport.Intersect(clip with { Min = clip.Min + pass.Viewport.Min }) : pass.Viewport);
            m_gl.DrawElements(PrimitiveType.Triangles, (uint)call.IndexCount, DrawElementsType.UnsignedInt, (void*)(call.FirstIndex * sizeof(int)));
        }
    }

    public void EndFrame()
    {
        if (m_smoothWindow is null)
            return;
        SetScissor(new Rect(0f, 0f, m_width, m_height));
        m_gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, m_smoothWindow.Framebuffer);
        m_gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        m_gl.BlitFramebuffer(0, 0, m_width, m_height, 0, 0, m_width, m_height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    public byte[] Read(RenderTexture? texture)
    {
        (int width, int height) = texture is null ? (m_width, m_height) : (texture.Width, texture.Height);
        byte[] pixels = new byte[width * height * 4];
        m_gl.BindFramebuffer(FramebufferTarget.Framebuffer, texture is null ? 0 : FramebufferOf(texture));
        m_gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels.AsSpan());
        return pixels;
    }

    public void Dispose()
    {
        m_smoothWindow?.Dispose();
        m_graveyard.Clear(m_gl);
        m_gl.DeleteBuffer(m_vertexBuffer);
        m_gl.DeleteBuffer(m_indexBuffer);
        m_gl.Dispose();
    }

    private uint FramebufferOf(RenderTexture? target) =>
        target is null ? m_smoothWindow?.Framebuffer ?? 0 : TextureOf(target).TargetFor(target).Framebuffer;

    private void Clear(in DrawPass pass)
    {
        SetScissor(pass.Viewport);
        SetPixels(PixelState.Default with { StencilWriteMask = 255, StencilPass = StencilOperation.Replace });
        ClearBufferMask buffers = ClearBufferMask.StencilBufferBit;
        if (pass.Background is { } color)
        {
            m_gl.ClearColor(color.R, color.G, color.B, color.A);
            buffers |= ClearBufferMask.ColorBufferBit;
        }

        m_gl.Clear(buffers);
    }

    private void SetTextures(Texture texture, ReadOnlySpan<Texture?> others)
    {
        for (int i = 0; i < others.Length; i++)
        {
            m_gl.ActiveTexture(TextureUnit.Texture1 + i);
            Texture other = others[i] ?? Texture.White;
            TextureOf(other).Bind(other);
        }

        m_gl.ActiveTexture(TextureUnit.Texture0);
        TextureOf(texture).Bind(texture);
    }

    private void SetScissor(in Rect rect) =>
        m_gl.Scissor((int)rect.Min.X, (int)rect.Min.Y, (uint)rect.Width, (uint)rect.Height);

    private void SetPixels(PixelState pixels)
    {
        if (pixels == m_pixels)
            return;
        m_pixels = pixels;
        // Alpha adds up by its own rule, so that a picture in a texture stays opaque where it was.
        m_gl.BlendFuncSeparate(
            Factor(pixels.Source), Factor(pixels.Destination),
            pixels.Source == BlendFactor.SourceAlpha ? BlendingFactor.One : Factor(pixels.Source), Factor(pixels.Destination));
        m_gl.ColorMask((pixels.ColorMask & 8) != 0, (pixels.ColorMask & 4) != 0, (pixels.ColorMask & 2) != 0, (pixels.ColorMask & 1) != 0);
        if (pixels.UsesStencil)
            m_gl.Enable(EnableCap.StencilTest);
        else
            m_gl.Disable(EnableCap.StencilTest);
        m_gl.StencilFunc(Comparison(pixels.StencilComparison), pixels.StencilReference, pixels.StencilReadMask);
        m_gl.StencilMask(pixels.StencilWriteMask);
        m_gl.StencilOp(Operation(pixels.StencilFail), Operation(pixels.StencilPass), Operation(pixels.StencilPass));
    }

    private GlProgram ProgramOf(Shader shader)
    {
        if (shader.DeviceCopy is not GlProgram program || !program.IsOf(m_graveyard))
            shader.DeviceCopy = program = new GlProgram(m_gl, m_graveyard, shader);
        return program;
    }

    private GlTexture TextureOf(Texture texture)
    {
        if (texture.DeviceCopy is not GlTexture copy || !copy.IsOf(m_graveyard))
            texture.DeviceCopy = copy = new GlTexture(m_gl, m_graveyard, texture);
        return copy;
    }

    private static BlendingFactor Factor(BlendFactor factor) => factor switch
    {
        BlendFactor.Zero => BlendingFactor.Zero,
        BlendFactor.One => BlendingFactor.One,
        BlendFactor.SourceAlpha => BlendingFactor.SrcAlpha,
        BlendFactor.OneMinusSourceAlpha => BlendingFactor.OneMinusSrcAlpha,
        _ => throw new ArgumentOutOfRangeException(nameof(factor), factor, "A material has an unknown blend factor."),
    };

    private static StencilFunction Comparison(StencilComparison comparison) => comparison switch
    {
        StencilComparison.Equal => StencilFunction.Equal,
        StencilComparison.NotEqual => StencilFunction.Notequal,
        StencilComparison.Always => StencilFunction.Always,
        _ => throw new ArgumentOutOfRangeException(nameof(comparison), comparison, "A material has an unknown stencil comparison."),
    };

    private static StencilOp Operation(StencilOperation operation) => operation switch
    {
        StencilOperation.Keep => StencilOp.Keep,
        StencilOperation.Replace => StencilOp.Replace,
        _ => throw new ArgumentOutOfRangeException(nameof(operation), operation, "A material has an unknown stencil operation."),
    };
}
