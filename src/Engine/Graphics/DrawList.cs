using System.Numerics;
using System.Runtime.CompilerServices;

namespace Tallbrook.Engine.Graphics;

/// <summary>The geometry of one pass in world space, with the draws that it is split into. It keeps its memory.</summary>
public sealed class DrawList
{
    private Vertex[] m_vertices = new Vertex[1024];
    private int[] m_indices = new int[1536];
    private DrawCall[] m_calls = new DrawCall[16];
    private Vector4[] m_values = new Vector4[16];
    private Texture?[] m_textures = new Texture?[4];
    private int m_vertexCount;
    private int m_indexCount;
    private int m_callCount;
    private int m_valueCount;
    private int m_textureCount;

    public ReadOnlySpan<Vertex> Vertices => m_vertices.AsSpan(0, m_vertexCount);

    public ReadOnlySpan<int> Indices => m_indices.AsSpan(0, m_indexCount);

    public ReadOnlySpan<DrawCall> Calls => m_calls.AsSpan(0, m_callCount);

    public ReadOnlySpan<Vector4> ValuesOf(in DrawCall call) => m_values.AsSpan(call.FirstValue, call.Shader.ValueIds.Length);

    /// <summary>The textures besides the main one.</summary>
    public ReadOnlySpan<Texture?> TexturesOf(in DrawCall call) => m_textures.AsSpan(call.FirstTexture, call.Shader.TextureIds.Length);

    internal void Clear()
    {
        // Nothing that was drawn once may be kept alive by an old call.
        Array.Clear(m_calls, 0, m_callCount);
        Array.Clear(m_textures, 0, m_textureCount);
        m_vertexCount = 0;
        m_indexCount = 0;
        m_callCount = 0;
        m_valueCount = 0;
        m_textureCount = 0;
    }

    internal void CopyFrom(DrawList other)
    {
        Clear();
        other.Vertices.CopyTo(Add(ref m_vertices, ref m_vertexCount, other.m_vertexCount));
        other.Indices.CopyTo(Add(ref m_indices, ref m_indexCount, other.m_indexCount));
        other.Calls.CopyTo(Add(ref m_calls, ref m_callCount, other.m_callCount));
        other.m_values.AsSpan(0, other.m_valueCount).CopyTo(Add(ref m_values, ref m_valueCount, other.m_valueCount));
        other.m_textures.AsSpan(0, other.m_textureCount).CopyTo(Add(ref m_textures, ref m_textureCount, other.m_textureCount));
    }

    /// <summary>Makes what follows part of the last draw if that looks the same, and of a new one otherwise.</summary>
    internal void Continue(MaterialState state, Texture texture, Rect? clip)
    {
        if (m_callCount > 0)
        {
            ref readonly DrawCall last = ref m_calls[m_callCount - 1];
            if (last.Shader == state.Shader && last.Texture == texture && last.Pixels == state.Pixels && last.Clip == clip
                && ValuesOf(last).SequenceEqual(state.Values) && TexturesOf(last).SequenceEqual(state.Textures))
            {
                return;
            }
        }

        Add(ref m_calls, ref m_callCount, 1)[0] =
            new DrawCall(state.Shader, texture, state.Pixels, clip, m_valueCount, m_textureCount, m_indexCount, 0);
        state.Values.CopyTo(Add(ref m_values, ref m_valueCount, state.Values.Length));
        state.Textures.CopyTo(Add(ref m_textures, ref m_textureCount, state.Textures.Length));
    }

    /// <summary>Room in the last draw, to be filled by the caller.</summary>
    /// <returns>The number of the first new vertex, which the new indices count from.</returns>
    internal int AddTriangles(int vertexCount, int indexCount, out Span<Vertex> vertices, out Span<int> indices)
    {
        int first = m_vertexCount;
        vertices = Add(ref m_vertices, ref m_vertexCount, vertexCount);
        indices = Add(ref m_indices, ref m_indexCount, indexCount);
        m_calls[m_callCount - 1].IndexCount += indexCount;
        return first;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Span<T> Add<T>(ref T[] array, ref int count, int added)
    {
        int first = count;
        count += added;
        if (count > array.Length)
            Array.Resize(ref array, Math.Max(count, 2 * array.Length));
        return array.AsSpan(first, added);
    }
}
