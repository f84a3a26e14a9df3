/*
 * Readies the context for a draw: textures, scissor, blending and stencil. Draw calls these
 * methods after choosing the target and before it draws triangles. ProgramOf and TextureOf make a
 * driver copy at first use and keep it in DeviceCopy, while m_pixels remembers the last pixel
 * state so that an equal one costs no driver calls.
 */
using Silk.NET.OpenGL;

namespace Tallbrook.Engine.Graphics.Gl;

public sealed unsafe partial class GlDevice
{
    /// <summary>
    /// What SetPixels last handed to the context. Blending, color mask or stencil changed elsewhere
    /// would go unnoticed here.
    /// </summary>
    private PixelState m_pixels;

    public void Upload(Texture texture) => TextureOf(texture).Bind(texture);

    private void SetTextures(Texture texture, ReadOnlySpan<Texture?> others)
    {
        // Extra texture i goes to unit i + 1, as GlProgram assigned it. White replaces null, or
        // the unit would keep an earlier draw's texture.
        for (int i = 0; i < others.Length; i++)
        {
            m_gl.ActiveTexture(TextureUnit.Texture1 + i);
            Texture other = others[i] ?? Texture.White;
            TextureOf(other).Bind(other);
        }

        // Unit 0 comes last and stays active, since DrawInSteps then changes the texture bound
        // there.
        m_gl.ActiveTexture(TextureUnit.Texture0);
        TextureOf(texture).Bind(texture);
    }

    private void SetScissor(in Rect rect)
    {
        (int left, int bottom) = ((int)MathF.Round(rect.Min.X), (int)MathF.Round(rect.Min.Y));
        // Both edges are rounded and the size is their difference, so neighbors share an edge:
        // 10.4 to 20.6 gives left 10 and width 11.
        m_gl.Scissor(left, bottom, (uint)((int)MathF.Round(rect.Max.X) - left), (uint)((int)MathF.Round(rect.Max.Y) - bottom));
    }

    private void SetPixels(PixelState pixels)
    {
        if (pixels == m_pixels)
            return;
        m_pixels = pixels;
        // Alpha adds up by its own rule, so that a picture in a texture stays opaque where it was.
        m_gl.BlendFuncSeparate(
            Factor(pixels.Source), Factor(pixels.Destination),
            pixels.Source == BlendFactor.SourceAlpha ? BlendingFactor.One : Factor(pixels.Source), Factor(pixels.Destination));
        // The bits 8, 4, 2 and 1 are red, green, blue and alpha: 14 writes all but alpha.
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
        // A copy from another device fails IsOf and is replaced, since its number belongs to
        // another context.
        if (shader.DeviceCopy is not GlProgram program || !program.IsOf(m_graveyard))
            shader.DeviceCopy = program = new GlProgram(m_gl, m_graveyard, shader);
        return program;
    }

    private GlTexture TextureOf(Texture texture)
    {
        // A new copy gets bound to the active unit, but has no pixels until Bind.
        if (texture.DeviceCopy is not GlTexture copy || !copy.IsOf(m_graveyard))
            texture.DeviceCopy = copy = new GlTexture(m_gl, m_graveyard, texture, m_isSoftware);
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
