using JetBrains.Annotations;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <summary>Goes through slots, in a loop of its own or as the subject of a foreach.</summary>
public struct CachedIndexIterator
{
    private readonly Vector2Int[] m_offsets;
    private readonly int m_width;
    private readonly int m_height;
    private int m_next;

    /// <param name="offsets">Those that lead off the board are left out.</param>
    internal CachedIndexIterator(Vector2Int[] offsets, int x, int y, int width, int height)
    {
        m_offsets = offsets;
        (OriginX, OriginY) = (x, y);
        m_width = width;
        m_height = height;
    }

    public int OriginX { get; }

    public int OriginY { get; }

    public int Current { get; private set; } = -1;

    public bool MoveNext()
    {
        while (m_next < m_offsets.Length)
        {
            Vector2Int offset = m_offsets[m_next++];
            int x = offset.X + OriginX;
            int y = offset.Y + OriginY;
            if ((uint)x >= (uint)m_width || (uint)y >= (uint)m_height)
                continue;
            Current = x + (y * m_width);
            return true;
        }

        return false;
    }

    [PublicAPI]
    public void Reset() => (m_next, Current) = (0, -1);

    public readonly CachedIndexIterator GetEnumerator() => this;
}
