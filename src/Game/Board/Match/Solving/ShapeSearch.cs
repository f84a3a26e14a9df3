using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <summary>
/// Goes through the places of a shape on a board of numbers, row by row from the bottom left. It sees what changes on the
/// board meanwhile.
/// </summary>
internal ref struct ShapeSearch(ReadOnlySpan<int> values, int width, int height, MatchShape shape, bool disallowExtensions)
{
    private readonly ReadOnlySpan<int> m_values = values;
    private readonly ReadOnlySpan<int> m_offsets = shape.GetOffsets(width);
    private readonly int m_lastCorner = width - shape.Width + ((height - shape.Height) * width);

    /// <summary>The slot of the box's lowest row and leftmost column.</summary>
    private int m_corner = -1;

    public readonly Vector2Int Position => new(m_corner % width, m_corner / width);

    /// <summary>Passes over the places in front of this one.</summary>
    public void SkipTo(int x, int y) => m_corner = Math.Clamp(x, 0, width) + (Math.Max(y, 0) * width) - 1;

    public bool MoveNext()
    {
        while (++m_corner <= m_lastCorner)
        {
            // Few places get past the first test, so those that reach over the right edge are only sorted out by the second.
            if (HasEqualCells() && Position.X <= width - shape.Width && CanEnterTarget() && !(disallowExtensions && IsExtended()))
                return true;
        }

        return false;
    }

    /// <summary>Writes a number into the cells of the place that was found.</summary>
    public readonly void Fill(Span<int> board, int value)
    {
        foreach (int offset in m_offsets)
            board[m_corner + offset] = value;
    }

    private readonly bool HasEqualCells()
    {
        int first = m_offsets.IsEmpty ? 0 : m_values[m_corner + m_offsets[0]];
        if (first <= 0)
            return false;
        foreach (int offset in m_offsets[1..])
        {
            if (m_values[m_corner + offset] != first)
                return false;
        }

        return true;
    }

    private readonly bool CanEnterTarget() => shape.TargetIndex < 0 || m_values[GetSlot(shape.TargetIndex)] >= 0;

    /// <summary>Whether a gap holds the same number. Gaps in front of the first cell don't count.</summary>
    private readonly bool IsExtended()
    {
        int first = m_corner + m_offsets[0];
        for (int i = 0; i < shape.Width * shape.Height; i++)
        {
            int slot = GetSlot(i);
            if (slot > first && m_values[slot] == m_values[first] && !m_offsets.Contains(slot - m_corner))
                return true;
        }

        return false;
    }

    private readonly int GetSlot(int index) => m_corner + shape.GetOffset(index, width);
}
