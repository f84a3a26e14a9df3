/*
 * Draws lists of triangles into an offscreen window or a render texture. BeginFrame clears the
 * window, and recreates it when its size changed; each pass then goes through Draw, and EndFrame
 * copies the window to framebuffer 0. On software drivers the window is a texture drawn upside
 * down and turned back by that copy; elsewhere it is a multisampled target. Vertex array and
 * buffers stay bound from the constructor on, and the scissor test is off only during copies.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Tallbrook.Engine.Graphics.Gl;

/// <summary>Draws with the OpenGL 3.3 context that is current on the main thread.</summary>
public sealed unsafe partial class GlDevice : IGraphicsDevice
{
    private const uint SamplesPerPixel = 4;

    private static readonly string[] s_softwareDrivers = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "GDI Generic", "Basic Render"];

    private readonly GL m_gl;
    private readonly GlObject.Graveyard m_graveyard;
    private readonly uint m_vertexBuffer;
    private readonly uint m_indexBuffer;
    private readonly bool m_isSoftware;
    /// <summary>
    /// Zero until the first BeginFrame, whose size then differs and makes ResizeWindow create the
    /// window.
    /// </summary>
    private int m_width;
    private int m_height;
    private RenderTexture? m_softwareWindow;
    private GlTarget? m_smoothWindow;

    /// <param name="getProcAddress">Finds the functions of the context.</param>
    public GlDevice(Func<string, nint> getProcAddress)
    {
        m_gl = GL.GetApi(getProcAddress);
        m_graveyard = new GlObject.Graveyard(m_gl);
        Info = new GraphicsInfo(
            m_gl.GetStringS(StringName.Renderer),
            m_gl.GetStringS(StringName.Vendor),
            "OpenGL",
            m_gl.GetStringS(StringName.Version),
            m_gl.GetInteger(GetPName.MaxTextureSize));
        m_isSoftware = s_softwareDrivers.Any(d => Info.Name.Contains(d, StringComparison.OrdinalIgnoreCase));
        if (m_isSoftware)
            NativeHeap.KeepLargeBlocksApart();

        // The core profile draws only with a vertex array bound. It also remembers the index
        // buffer and the layout below.
        m_gl.BindVertexArray(m_gl.GenVertexArray());
        m_vertexBuffer = m_gl.GenBuffer();
        m_indexBuffer = m_gl.GenBuffer();
        m_gl.BindBuffer(BufferTargetARB.ArrayBuffer, m_vertexBuffer);
        m_gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, m_indexBuffer);
        uint place = 0;
        nint offset = 0;
        // Floats of position, color and two texture coordinates, for locations 0 to 3 of the
        // vertex shader. They start at bytes 0, 12, 28 and 36, so the fields of Vertex must keep
        // this order.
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
        FinishBatch();
        m_graveyard.Clear();
        if ((m_width, m_height) != (width, height))
            ResizeWindow(width, height);
        BeginPass(TargetOf(null), new Rect(0f, 0f, width, height), Color.Black);
    }

    public void Draw(in DrawPass pass, DrawList list)
    {
        GlTarget target = TargetOf(pass.Target);
        bool isTurned = m_isSoftware && pass.Target is null;
        Rect viewport = isTurned ? Turn(pass.Viewport) : pass.Viewport;
        // The flip comes after the projection, and viewport and scissor have to turn with it.
        Matrix4x4 worldToClip = isTurned ? pass.WorldToClip * Matrix4x4.CreateScale(1f, -1f, 1f) : pass.WorldToClip;
        // Clip space is 2 wide and 2 high, hence the 4. A view of 20 by 10 units on 800 by 400
        // pixels has the determinant 0.1 * 0.2, and the root of 0.02 * 320000 / 4 is 40 pixels a
        // unit.
        float pixelsPerUnit = MathF.Sqrt(
            MathF.Abs((worldToClip.M11 * worldToClip.M22) - (worldToClip.M12 * worldToClip.M21)) * viewport.Width * viewport.Height / 4f);
        BeginPass(target, viewport, pass.Background);

        m_gl.BufferData(BufferTargetARB.ArrayBuffer, list.Vertices, BufferUsageARB.StreamDraw);
        m_gl.BufferData(BufferTargetARB.ElementArrayBuffer, list.Indices, BufferUsageARB.StreamDraw);
        (bool hasStencil, bool isStencilStale) = (false, true);
        GlProgram? program = null;
        for (int i = 0; i < list.Calls.Length; i++)
        {
            DrawCall call = list.Calls[i];
            // A mask that no later draw looks at needs no stencil: without color it is skipped,
            // otherwise only its color is drawn.
            if (call.Pixels is { StencilComparison: StencilComparison.Always, WritesStencil: true } && !IsLookedAt(call, list.Calls[(i + 1)..]))
            {
                if (call.Pixels.ColorMask == 0)
                    continue;
                call.Pixels = call.Pixels with { StencilWriteMask = 0 };
                call.Shader = call.Shader == Shaders.SpriteMask ? Shaders.Sprite : call.Shader;
            }

            // Only the draws that need the stencil get it, since it slows software down.
            if (call.Pixels.UsesStencil != hasStencil)
            {
                hasStencil = !hasStencil;
                FinishBatch();
                m_gl.BindFramebuffer(FramebufferTarget.Framebuffer, hasStencil ? target.MaskedFramebuffer : target.Framebuffer);
                // Cleared at the first draw of the pass that needs it, so later switches keep the
                // masks. This changes scissor and pixel state, which are set again below.
                if (isStencilStale)
                    ClearStencil(viewport);
                isStencilStale = false;
            }

            GlProgram next = ProgramOf(call.Shader);
            // The matrix holds for the whole pass and stays in the program, so only a change of
            // program needs Use.
            if (next != program)
                next.Use(worldToClip);
            program = next;
            program.Set(list.ValuesOf(call));
            SetTextures(call.Texture, list.TexturesOf(call));
            SetPixels(call.Pixels);
            if (call.Clip is { } clip)
            {
                // The clip counts from the viewport's corner: with the viewport at (100, 50), a
                // clip at (10, 10) starts at (110, 60). Turning comes last, as pass.Viewport is
                // not turned.
                clip = pass.Viewport.Intersect(clip with { Min = clip.Min + pass.Viewport.Min });
                SetScissor(isTurned ? Turn(clip) : clip);
            }
            else
            {
                SetScissor(viewport);
            }

            if (m_isSoftware)
                DrawInSteps(list, call, pixelsPerUnit);
            else
                DrawTriangles(call.FirstIndex, call.IndexCount);
        }
    }

    public void EndFrame()
    {
        // Copies obey the scissor, and the last draw may have left a small one.
        m_gl.Disable(EnableCap.ScissorTest);
        m_gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, TargetOf(null).Framebuffer);
        m_gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        (int bottom, int top) = m_isSoftware ? (m_height, 0) : (0, m_height);
        // Source and destination have equal sizes, as a multisampled source requires. Swapping
        // bottom and top turns the software window upright.
        m_gl.BlitFramebuffer(0, 0, m_width, m_height, 0, bottom, m_width, top, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        m_gl.Enable(EnableCap.ScissorTest);
    }

    public byte[] Read(RenderTexture? texture)
    {
        (int width, int height) = texture is null ? (m_width, m_height) : (texture.Width, texture.Height);
        // Rows are multiples of four bytes, so the driver's default row alignment adds no padding.
        byte[] pixels = new byte[width * height * 4];
        m_gl.BindFramebuffer(FramebufferTarget.Framebuffer, texture is null ? 0 : TargetOf(texture).Framebuffer);
        m_gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels.AsSpan());
        return pixels;
    }

    public void Copy(RenderTexture? source, in Rect area, RenderTexture target)
    {
        (uint from, uint to) = (source is null ? 0 : TargetOf(source).Framebuffer, TargetOf(target).Framebuffer);
        m_gl.Disable(EnableCap.ScissorTest);
        // Both framebuffers were looked up before this, since creating a target binds its own.
        m_gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        m_gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        m_gl.BlitFramebuffer(
            (int)area.Min.X, (int)area.Min.Y, (int)area.Max.X, (int)area.Max.Y, 0, 0, target.Width, target.Height,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
        // macOS shows a frame only while the window itself is what is drawn into.
        m_gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        m_gl.Enable(EnableCap.ScissorTest);
    }

    public void Dispose()
    {
        m_softwareWindow?.DestroyNow();
        m_smoothWindow?.Dispose();
        // Comes after the windows, so that what they bury is still deleted. Objects finalized
        // later only queue their numbers.
        m_graveyard.Close();
        m_gl.DeleteBuffer(m_vertexBuffer);
        m_gl.DeleteBuffer(m_indexBuffer);
        m_gl.Dispose();
    }

    private void ResizeWindow(int width, int height)
    {
        (m_width, m_height) = (width, height);
        if (m_isSoftware)
        {
            m_softwareWindow?.DestroyNow();
            m_softwareWindow = new RenderTexture("window", width, height);
        }
        else
        {
            m_smoothWindow?.Dispose();
            m_smoothWindow = new GlTarget(m_gl, m_graveyard, width, height, samples: SamplesPerPixel);
        }
    }

    private void BeginPass(GlTarget target, in Rect viewport, Color? background)
    {
        m_gl.BindFramebuffer(FramebufferTarget.Framebuffer, target.Framebuffer);
        m_gl.Viewport((int)viewport.Min.X, (int)viewport.Min.Y, (uint)viewport.Width, (uint)viewport.Height);
        // Without a background the picture stays. Clearing obeys scissor and color mask, so both
        // are set before it.
        if (background is not { } color)
            return;
        SetScissor(viewport);
        SetPixels(PixelState.Default);
        m_gl.ClearColor(color.R, color.G, color.B, color.A);
        m_gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>Whether a later draw asks for what the mask leaves in the stencil.</summary>
    private static bool IsLookedAt(in DrawCall mask, ReadOnlySpan<DrawCall> later)
    {
        foreach (ref readonly DrawCall call in later)
        {
            // The draw must test the stencil, read a bit that the mask writes, and overlap it. A
            // mask writing 2 doesn't matter to a draw reading 1, as 2 & 1 is 0.
            if (call.Pixels.StencilComparison != StencilComparison.Always
                && (call.Pixels.StencilReadMask & mask.Pixels.StencilWriteMask) != 0
                && call.Area.OverlapsInPlane(mask.Area))
            {
                return true;
            }
        }

        return false;
    }

    private void ClearStencil(in Rect viewport)
    {
        // Clearing obeys scissor and write mask, and 255 lets it reach all eight bits.
        SetScissor(viewport);
        SetPixels(PixelState.Default with { StencilWriteMask = 255, StencilPass = StencilOperation.Replace });
        m_gl.Clear(ClearBufferMask.StencilBufferBit);
    }

    /// <summary>The same place in the software window, which is drawn upside down.</summary>
    private Rect Turn(in Rect rect) => rect with { Min = new Vector2(rect.Min.X, m_height - rect.Max.Y) };

    /// <summary>
    /// The pointer is a byte offset into the bound index buffer: index 6 lies at byte 24.
    /// </summary>
    private void DrawTriangles(int first, int count) =>
        m_gl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)(first * sizeof(int)));

    /// <summary>
    /// Null means the window, which exists only after the first BeginFrame. The lookup may create
    /// and bind driver objects, so callers do it before they bind a framebuffer.
    /// </summary>
    private GlTarget TargetOf(RenderTexture? texture) =>
        (texture ?? m_softwareWindow) is { } target ? TextureOf(target).TargetFor(target) : m_smoothWindow!;
}
