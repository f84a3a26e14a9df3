using System.Numerics;

namespace Tallbrook.Engine.Graphics.Gl;

// Software drivers have a faster way for pictures that are laid on straight: without a stencil, without smaller copies of
// the texture, and only in short draws do they take it.
public sealed unsafe partial class GlDevice
{
    private const int IndicesPerRectangle = 6;
    private const int IndicesPerStep = 20 * IndicesPerRectangle;

    /// <summary>From this many texels a pixel on, some would be left out without the smaller copies.</summary>
    private const float MostTexelsPerPixel = 2f;

    /// <summary>
    /// Has the driver end what it draws before it gets a new target. Otherwise the new batch takes another place in its queue, and those keep
    /// their pictures, even deleted ones, until they are used again.
    /// </summary>
    private void FinishBatch()
    {
        if (m_isSoftware)
            m_gl.Finish();
    }

    private void DrawInSteps(DrawList list, in DrawCall call, float pixelsPerUnit)
    {
        GlTexture texture = TextureOf(call.Texture);
        Vector2 texelsPerUv = new(call.Texture.Width, call.Texture.Height);
        int end = call.FirstIndex + call.IndexCount;
        for (int first = call.FirstIndex, next; first < end; first = next)
        {
            bool usesSmallerCopies = UsesSmallerCopies(first);
            for (next = first + IndicesPerRectangle; next < Math.Min(first + IndicesPerStep, end) && UsesSmallerCopies(next) == usesSmallerCopies;)
                next += IndicesPerRectangle;
            texture.UseSmallerCopies(usesSmallerCopies);
            DrawTriangles(first, Math.Min(next, end) - first);
        }

        bool UsesSmallerCopies(int first)
        {
            ReadOnlySpan<int> triangle = list.Indices.Slice(first, 3);
            Vector3 side = list.Vertices[triangle[1]].Position - list.Vertices[triangle[0]].Position;
            // What is slanted is off the fast way anyhow.
            return (side.X != 0f && side.Y != 0f) || CountTexels(list.Vertices, triangle, texelsPerUv) > MostTexelsPerPixel * pixelsPerUnit;
        }
    }

    /// <summary>
    /// How many texels the triangle shows along one unit of the world: across or upward, whichever are fewer. The edge of a panel
    /// may be squeezed along itself, and the smaller copies would blur it in the other direction too.
    /// </summary>
    private static float CountTexels(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<int> triangle, Vector2 texelsPerUv)
    {
        ref readonly Vertex corner = ref vertices[triangle[0]];
        ref readonly Vertex second = ref vertices[triangle[1]];
        ref readonly Vertex third = ref vertices[triangle[2]];
        Vector3 a = second.Position - corner.Position;
        Vector3 b = third.Position - corner.Position;
        Vector2 s = (second.Uv - corner.Uv) * texelsPerUv;
        Vector2 t = (third.Uv - corner.Uv) * texelsPerUv;
        float area = MathF.Abs((a.X * b.Y) - (a.Y * b.X));
        return area > 0f ? Math.Min(((s * b.Y) - (t * a.Y)).Length(), ((t * a.X) - (s * b.X)).Length()) / area : 0f;
    }
}
