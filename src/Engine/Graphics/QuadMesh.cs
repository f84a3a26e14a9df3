using System.Numerics;

namespace Tallbrook.Engine.Graphics;

/// <summary>
/// Quads that are built anew often and drawn from memory, so whatever is written to <see cref="Vertices"/> shows in
/// the next picture. Each has four vertices in a row: bottom left, top left, top right, bottom right.
/// </summary>
public sealed class QuadMesh
{
    private const int QuadsPerPaint = 1024;

    private static readonly ushort[] s_indices = MakeIndices();

    private Vertex[] m_vertices = [];
    private int m_count;

    public Span<Vertex> Vertices => m_vertices.AsSpan(0, m_count);

    public int QuadCount => m_count / 4;

    public void Clear() => m_count = 0;

    /// <summary>Adds a quad and returns its vertices to be filled in; the next call may move them.</summary>
    public Span<Vertex> Add()
    {
        if (m_count == m_vertices.Length)
            Array.Resize(ref m_vertices, Math.Max(4, 2 * m_count));
        m_count += 4;
        return m_vertices.AsSpan(m_count - 4, 4);
    }

    public void Add(in Rect place, in Rect uv, Color color, Vector2 uv1 = default)
    {
        Span<Vertex> quad = Add();
        quad[0] = new Vertex(new Vector3(place.Min, 0f), color, uv.Min, uv1);
        quad[1] = new Vertex(new Vector3(place.Min.X, place.Max.Y, 0f), color, new Vector2(uv.Min.X, uv.Max.Y), uv1);
        quad[2] = new Vertex(new Vector3(place.Max, 0f), color, uv.Max, uv1);
        quad[3] = new Vertex(new Vector3(place.Max.X, place.Min.Y, 0f), color, new Vector2(uv.Max.X, uv.Min.Y), uv1);
    }

    public void Paint(Painter painter, in PaintState state)
    {
        for (int first = 0; first < m_count; first += 4 * QuadsPerPaint)
        {
            int count = Math.Min(m_count - first, 4 * QuadsPerPaint);
            painter.Paint(state, m_vertices.AsSpan(first, count), s_indices.AsSpan(0, count / 4 * 6));
        }
    }

    private static ushort[] MakeIndices()
    {
        ReadOnlySpan<ushort> corners = [0, 1, 2, 2, 3, 0];
        var indices = new ushort[6 * QuadsPerPaint];
        for (int i = 0; i < indices.Length; i++)
            indices[i] = (ushort)((i / 6 * 4) + corners[i % 6]);
        return indices;
    }
}
