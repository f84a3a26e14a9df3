using System.Numerics;
using System.Runtime.InteropServices;

namespace Tallbrook.Engine.Graphics.Gl;

// Software drivers have a faster way for pictures that are laid on straight: without a stencil, without smaller copies of
// the texture, and only in short draws do they take it. They draw tile by tile, and one slanted piece keeps all others in its tiles off it.
public sealed unsafe partial class GlDevice
{
    private const int IndicesPerRectangle = 6;
    private const int IndicesPerStep = 20 * IndicesPerRectangle;

    /// <summary>From this many texels a pixel on, some would be left out without the smaller copies.</summary>
    private const float MostTexelsPerPixel = 4f;

    private bool m_drawsSlanted;

    /// <summary>
    /// A software driver keeps its textures on the C library's heap. That of GNU would hold on to those that were deleted, unless
    /// large blocks stay apart from the small ones.
    /// </summary>
    private static void KeepLargeBlocksApart()
    {
        const int TrimThreshold = -1;
        const int MapThreshold = -3;
        if (!NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint address))
            return;
        var setOption = (delegate* unmanaged<int, int, int>)address;
        setOption(MapThreshold, 2 << 20);
        setOption(TrimThreshold, 8 << 20);
    }

    private void DrawInSteps(DrawList list, in DrawCall call, float pixelsPerArea)
    {
        if (call.IsSlanted != m_drawsSlanted)
        {
            // Ends the driver's tiles.
            m_gl.Flush();
            m_drawsSlanted = call.IsSlanted;
        }

        GlTexture texture = TextureOf(call.Texture);
        float texelsPerArea = call.Texture.Width * call.Texture.Height / (pixelsPerArea * MostTexelsPerPixel);
        int end = call.FirstIndex + call.IndexCount;
        for (int first = call.FirstIndex, next; first < end; first = next)
        {
            bool isShrunken = IsShrunken(first);
            for (next = first + IndicesPerRectangle; next < Math.Min(first + IndicesPerStep, end) && IsShrunken(next) == isShrunken;)
                next += IndicesPerRectangle;
            texture.UseSmallerCopies(isShrunken);
            DrawTriangles(first, Math.Min(next, end) - first);
        }

        bool IsShrunken(int first) => MeasureTexture(list.Vertices, list.Indices.Slice(first, 3)) * texelsPerArea > 1f;
    }

    /// <summary>How much of the texture the triangle shows for its own size.</summary>
    private static float MeasureTexture(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<int> triangle)
    {
        ref readonly Vertex corner = ref vertices[triangle[0]];
        ref readonly Vertex second = ref vertices[triangle[1]];
        ref readonly Vertex third = ref vertices[triangle[2]];
        Vector3 a = second.Position - corner.Position;
        Vector3 b = third.Position - corner.Position;
        Vector2 s = second.Uv - corner.Uv;
        Vector2 t = third.Uv - corner.Uv;
        float area = MathF.Abs((a.X * b.Y) - (a.Y * b.X));
        return area > 0f ? MathF.Abs((s.X * t.Y) - (s.Y * t.X)) / area : 0f;
    }
}
