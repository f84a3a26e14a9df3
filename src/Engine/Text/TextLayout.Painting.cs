/*
 * Draws the built quads up to three times: as underlay, as outline, then as the face from Mesh
 * itself. PaintLayer copies the face into the shared s_layer at each paint, so what effects did to
 * Mesh shows in the layers too. Paint needs a font and a finished build, which WorldText sees to
 * before calling it.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Text;

public sealed partial class TextLayout
{
    /// <summary>
    /// Added to Uv1.Y, where a bold glyph already has 0.15: its outline gets 1.15 and its underlay
    /// 2.15, while the face stays below 1.
    /// </summary>
    private const int OutlineLayer = 1;
    private const int UnderlayLayer = 2;

    private static readonly int s_outlineWidth = ShaderProperty.Id("_OutlineWidth");
    private static readonly int s_underlayColor = ShaderProperty.Id("_UnderlayColor");
    private static readonly int s_underlayOffsetX = ShaderProperty.Id("_UnderlayOffsetX");
    private static readonly int s_underlayOffsetY = ShaderProperty.Id("_UnderlayOffsetY");
    private static readonly QuadMesh s_layer = new();

    /// <summary>
    /// Paints the quads as last built. Underlays and outlines of the whole text come first, so that none covers the
    /// face of its neighbour.
    /// </summary>
    internal void Paint(Painter painter, in PaintState state)
    {
        if (state.Material.Shader == Shaders.Text)
        {
            if (Get(state, s_underlayColor).W > 0f)
            {
                // An offset of 1 moves by half the distance range: with a range of 0.2 and size
                // 40, by 4 units.
                float reach = Font!.Metrics.DistanceRange / 2f * BuiltFontSize;
                PaintLayer(painter, state, UnderlayLayer, reach * new Vector2(Get(state, s_underlayOffsetX).X, Get(state, s_underlayOffsetY).X));
            }

            if (Get(state, s_outlineWidth).X > 0f)
                PaintLayer(painter, state, OutlineLayer, Vector2.Zero);
        }

        Mesh.Paint(painter, state);
    }

    /// <summary>
    /// A property set on the object wins over the material's.
    /// </summary>
    private static Vector4 Get(in PaintState state, int property) =>
        state.Properties?.TryGet(property, out Vector4 value) == true ? value : state.Material.GetVector(property);

    private void PaintLayer(Painter painter, in PaintState state, int layer, Vector2 offset)
    {
        s_layer.Clear();
        ReadOnlySpan<Vertex> face = Mesh.Vertices;
        for (int i = 0; i < face.Length; i += 4)
        {
            // Pictures among the glyphs have a face only.
            if (face[i].Uv1.X == 0f)
                continue;
            Span<Vertex> quad = s_layer.Add();
            face.Slice(i, 4).CopyTo(quad);
            foreach (ref Vertex vertex in quad)
            {
                vertex.Position += new Vector3(offset, 0f);
                vertex.Uv1 += new Vector2(0f, layer);
            }
        }

        s_layer.Paint(painter, state);
    }
}
