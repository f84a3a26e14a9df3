using System.Numerics;
using System.Runtime.CompilerServices;

namespace Tallbrook.Engine.Graphics;

/// <summary>The geometry of one pass in world space, with the draws that it is split into. It keeps its memory.</summary>
public sealed class DrawList
{
    /// <summary>Of how many pieces a new one may get ahead to join an earlier draw. Each costs a comparison.</summary>
    private const int MostPiecesOvertaken = 256;

    private Vertex[] m_vertices = new Vertex[1024];
    private int[] m_indices = new int[1536];
    private int[] m_spareIndices = [];
    private Piece[] m_pieces = new Piece[256];
    private DrawCall[] m_calls = new DrawCall[16];
    private Vector4[] m_values = new Vector4[16];
    private Texture?[] m_textures = new Texture?[4];
    private int m_vertexCount;
    private int m_indexCount;
    private int m_pieceCount;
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
        m_pieceCount = 0;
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

    /// <summary>Room for a piece, which the caller fills and then gives to <see cref="Place"/>.</summary>
    /// <returns>The number of the first new vertex, which the new indices count from.</returns>
    internal int AddTriangles(int vertexCount, int indexCount, out Span<Vertex> vertices, out Span<int> indices)
    {
        int first = m_vertexCount;
        vertices = Add(ref m_vertices, ref m_vertexCount, vertexCount);
        indices = Add(ref m_indices, ref m_indexCount, indexCount);
        return first;
    }

    /// <summary>Gives the piece to the first draw that looks the same and comes after all that the piece lies on, or else to a new one.</summary>
    /// <param name="area">What it covers of the picture.</param>
    internal void Place(int indexCount, in Bounds area, MaterialState state, Texture texture, Rect? clip)
    {
        int call = FindEarliestCall(area);
        while (call < m_callCount && !LooksLike(m_calls[call], state, texture, clip))
            call++;
        if (call == m_callCount)
        {
            Add(ref m_calls, ref m_callCount, 1)[0] = new DrawCall(state.Shader, texture, state.Pixels, clip, m_valueCount, m_textureCount, 0, 0, area);
            state.Values.CopyTo(Add(ref m_values, ref m_valueCount, state.Values.Length));
            state.Textures.CopyTo(Add(ref m_textures, ref m_textureCount, state.Textures.Length));
        }

        m_calls[call].IndexCount += indexCount;
        m_calls[call].Area = m_calls[call].Area.Include(area);
        Add(ref m_pieces, ref m_pieceCount, 1)[0] = new Piece(area, indexCount, call, m_callCount - 1);
    }

    /// <summary>Brings the indices of each draw together, after the last piece.</summary>
    internal void Finish()
    {
        if (m_spareIndices.Length < m_indexCount)
            m_spareIndices = new int[m_indices.Length];
        int end = 0;
        foreach (ref DrawCall call in m_calls.AsSpan(0, m_callCount))
            call.FirstIndex = end += call.IndexCount;

        // From the back, so that each draw's mark ends at its beginning.
        for (int i = m_pieceCount - 1; i >= 0; i--)
        {
            (_, int count, int call, _) = m_pieces[i];
            end -= count;
            m_calls[call].FirstIndex -= count;
            m_indices.AsSpan(end, count).CopyTo(m_spareIndices.AsSpan(m_calls[call].FirstIndex));
        }

        (m_indices, m_spareIndices) = (m_spareIndices, m_indices);
    }

    private bool LooksLike(in DrawCall call, MaterialState state, Texture texture, Rect? clip) =>
        call.Texture == texture && call.Shader == state.Shader && call.Pixels == state.Pixels && call.Clip == clip
        && ValuesOf(call).SequenceEqual(state.Values) && TexturesOf(call).SequenceEqual(state.Textures);

    private int FindEarliestCall(in Bounds area)
    {
        int earliest = 0;
        for (int i = m_pieceCount - 1; i >= 0 && m_pieces[i].NewestCall > earliest; i--)
        {
            ref readonly Piece piece = ref m_pieces[i];
            if (m_pieceCount - i > MostPiecesOvertaken)
                return piece.NewestCall;
            if (piece.Call > earliest && piece.Area.OverlapsInPlane(area))
                earliest = piece.Call;
        }

        return earliest;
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

    /// <param name="NewestCall">The last draw that there was when the piece had been placed.</param>
    private readonly record struct Piece(Bounds Area, int IndexCount, int Call, int NewestCall);
}
