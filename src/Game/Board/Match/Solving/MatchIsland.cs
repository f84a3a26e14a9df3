using System.Diagnostics.CodeAnalysis;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Match;

/// <summary>
/// The items of one chain that hang together around a slot. Matches are cut out of it one after the other, so no two of them
/// share a cell.
/// </summary>
internal ref struct MatchIsland
{
    private const int Free = -1;

    private readonly ReadOnlySpan<int> m_chains;
    private readonly int m_width;
    private readonly int m_chain;

    /// <summary>0 beside the island, <see cref="Free"/> on it, and the match's number once a match has taken the cell.</summary>
    private readonly Span<int> m_owners;

    private int m_minX = int.MaxValue;
    private int m_minY = int.MaxValue;
    private int m_maxX = -1;
    private int m_maxY = -1;

    /// <param name="chains">The chain of each slot's item; no island goes on where it is below 0.</param>
    /// <param name="width">The board's columns.</param>
    /// <param name="leaps">How many cells of other chains a way across the island may pass.</param>
    /// <param name="owners">Room for a number a slot, all 0.</param>
    public MatchIsland(ReadOnlySpan<int> chains, int width, int slot, int leaps, Span<int> owners)
    {
        m_chains = chains;
        m_width = width;
        m_chain = chains[slot];
        m_owners = owners;
        if (m_chain > 0)
            Spread(slot % width, slot / width, leaps);
    }

    public int Count { get; private set; }

    /// <summary>Finds the first of the shapes for which there are free cells, and its lowest and then leftmost place.</summary>
    /// <param name="exact">Whether the cell that an item has to enter must lie beside the island.</param>
    /// <param name="corner">The slot of the box's lowest row and leftmost column.</param>
    public readonly bool TryFit(
        IReadOnlyList<MatchShape> shapes, int minCount, int maxCount, bool exact, [NotNullWhen(true)] out MatchShape? shape, out int corner)
    {
        for (int i = 0; i < shapes.Count; i++)
        {
            shape = shapes[i];
            if (shape.EnabledCount < minCount || shape.EnabledCount > maxCount)
                continue;
            for (int y = m_minY; y <= m_maxY + 1 - shape.Height; y++)
            {
                for (int x = m_minX; x <= m_maxX + 1 - shape.Width; x++)
                {
                    corner = x + (y * m_width);
                    if (IsMatch(shape, corner, exact))
                        return true;
                }
            }
        }

        shape = null;
        corner = -1;
        return false;
    }

    /// <summary>Gives a match the cells of its shape. The caller owns the list, which is in ascending order.</summary>
    public readonly UList<int> Take(MatchShape shape, int corner, int owner)
    {
        UList<int> cells = new(shape.EnabledCount, Allocator.Persistent);
        foreach (int offset in shape.GetOffsets(m_width))
            Take(corner + offset, owner, cells);
        return cells;
    }

    /// <summary>Adds free cells to a match that prolong its cells to straight lines of three or more.</summary>
    public readonly void Extend(UList<int> cells, int owner)
    {
        int count = cells.Count;
        for (int i = 0; i < count; i++)
        {
            Extend(cells, owner, cells[i], 1, 0);
            Extend(cells, owner, cells[i], 0, -1);
            Extend(cells, owner, cells[i], -1, 0);
            Extend(cells, owner, cells[i], 0, 1);
        }
    }

    private readonly void Extend(UList<int> cells, int owner, int slot, int stepX, int stepY)
    {
        (int y, int x) = Math.DivRem(slot, m_width);
        int length = 1;
        while (length < 3 && GetOwner(x - (length * stepX), y - (length * stepY)) == owner)
            length++;

        int free = 0;
        while (GetOwner(x + ((free + 1) * stepX), y + ((free + 1) * stepY)) == Free)
            free++;
        if (length + free < 3)
            return;
        for (int i = 1; i <= free; i++)
            Take(slot + (i * (stepX + (stepY * m_width))), owner, cells);
    }

    private readonly void Take(int slot, int owner, UList<int> cells)
    {
        m_owners[slot] = owner;
        cells.Add(slot);
    }

    private readonly int GetOwner(int x, int y) => IsOnBoard(x, y) ? m_owners[x + (y * m_width)] : 0;

    private readonly bool IsOnBoard(int x, int y) => (uint)x < (uint)m_width && (uint)y < (uint)(m_chains.Length / m_width);

    private readonly bool IsMatch(MatchShape shape, int corner, bool exact)
    {
        foreach (int offset in shape.GetOffsets(m_width))
        {
            if (m_owners[corner + offset] != Free)
                return false;
        }

        if (shape.TargetIndex < 0)
            return true;
        int target = corner + shape.GetOffset(shape.TargetIndex, m_width);
        return m_chains[target] >= 0 && (m_owners[target] == 0 || (m_owners[target] == Free && !exact));
    }

    private void Spread(int x, int y, int leaps)
    {
        if (!IsOnBoard(x, y))
            return;
        int slot = x + (y * m_width);
        if (m_chains[slot] < 0 || m_owners[slot] == Free)
            return;
        if (m_chains[slot] == m_chain)
        {
            m_owners[slot] = Free;
            Count++;
        }
        else if (--leaps < 0)
        {
            return;
        }

        m_minX = Math.Min(m_minX, x);
        m_minY = Math.Min(m_minY, y);
        m_maxX = Math.Max(m_maxX, x);
        m_maxY = Math.Max(m_maxY, y);

        // With leaps, the order of the ways decides how far the island reaches.
        Spread(x - 1, y, leaps);
        Spread(x + 1, y, leaps);
        Spread(x, y - 1, leaps);
        Spread(x, y + 1, leaps);
    }
}
