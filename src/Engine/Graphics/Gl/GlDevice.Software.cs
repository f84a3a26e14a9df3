using System.Numerics;
using System.Runtime.InteropServices;

namespace Tallbrook.Engine.Graphics.Gl;

// Software drivers have a faster way for pictures that are laid on straight: without a stencil, without smaller copies of
// the texture, and only in short draws do they take it.
public sealed unsafe partial class GlDevice
{
    private const int IndicesPerStep = 20 * 6;

    /// <summary>From this many texels a pixel on, some would be left out without the smaller copies.</summary>
    private const float MostTexelsPerPixel = 4f;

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
        GlTexture texture = TextureOf(call.Texture);
        float texelsPerArea = call.Texture.Width * call.Texture.Height / (pixelsPerArea * MostTexelsPerPixel);
        int end = call.FirstIndex + call.IndexCount;
        for (int first = call.FirstIndex; first < end; first += IndicesPerStep)
        {
            int count = Math.Min(IndicesPerStep, end - first);
            texture.UseSmallerCopies(HasShrunken(list.Vertices, list.Indices.Slice(first, count), texelsPerArea));
            DrawTriangles(first, count);
        }
    }

    /// <summary>Whether a rectangle shows a larger part of the texture than its own size allows.</summary>
    private static bool HasShrunken(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<int> indices, float scale)
    {
        for (int i = 0; i < indices.Length; i += 6)
        {
            ref readonly Vertex corner = ref vertices[indices[i]];
            ref readonly Vertex second = ref vertices[indices[i + 1]];
            ref readonly Vertex third = ref vertices[indices[i + 2]];
            Vector3 a = second.Position - corner.Position;
            Vector3 b = third.Position - corner.Position;
            Vector2 s = second.Uv - corner.Uv;
            Vector2 t = third.Uv - corner.Uv;
            if (MathF.Abs((s.X * t.Y) - (s.Y * t.X)) * scale > MathF.Abs((a.X * b.Y) - (a.Y * b.X)))
                return true;
        }

        return false;
    }
}
