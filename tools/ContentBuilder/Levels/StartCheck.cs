using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>
/// Makes sure that a level can begin: colours reach every cell, and random colours soon give a board with a move to make and
/// no match ready. The game searches its first board in the same way.
/// </summary>
internal sealed class StartCheck
{
    private const int MaxTries = 1024;
    private const int Empty = -1;

    private readonly LevelV2 m_level;
    private readonly IReadOnlySet<int> m_specials;

    /// <summary>The template in each slot. Special pieces match nothing, so each has a number of its own.</summary>
    private readonly int[] m_board;

    private StartCheck(LevelV2 level, IReadOnlySet<int> specials)
    {
        m_level = level;
        m_specials = specials;
        m_board = new int[level.SlotCount];
    }

    /// <param name="specials">The items that can't be matched.</param>
    /// <param name="map">The rows from the top.</param>
    /// <exception cref="ContentException">The level can't begin.</exception>
    public static void Run(LevelV2 level, IReadOnlySet<int> specials, IReadOnlyList<LevelLine> map)
    {
        StartCheck check = new(level, specials);
        int dry = check.FindDryCell();
        if (dry >= 0)
            throw map[^((dry / level.Width) + 1)].Fault($"Nothing can fall into cell {(dry % level.Width) + 1} of this row.");
        // Always the same boards, so that a build doesn't fail by chance.
        Random random = new(1);
        for (int i = 0; i < MaxTries; i++)
        {
            check.Fill(random);
            if (!check.HasMatch() && check.HasMove())
                return;
        }

        throw map[0].Fault($"None of {MaxTries} random boards has a move and no match.");
    }

    /// <returns>A cell that stays empty once its item has gone, or -1.</returns>
    private int FindDryCell()
    {
        bool[] isWet = [.. m_level.Spawns!.Select(spawn => spawn.Queue is not null)];
        for (int slot = m_level.SlotCount - 1; slot >= 0; slot--)
        {
            if (m_level.Shape![slot] == LevelShapeEntry.Disabled || isWet[slot])
                continue;
            int x = slot % m_level.Width;
            int above = slot + m_level.Width;
            isWet[slot] = above < m_level.SlotCount
                && (isWet[above] || (x > 0 && isWet[above - 1]) || (x < m_level.Width - 1 && isWet[above + 1]));
            if (!isWet[slot])
                return slot;
        }

        return -1;
    }

    private void Fill(Random random)
    {
        Array.Fill(m_board, Empty);
        WeightedItem[] colors = m_level.TileGroups![0].Items;
        foreach (LevelItemEntry entry in m_level.Items!)
        {
            int item = entry.IsGroup ? colors[random.Next(colors.Length)].ItemId : entry.Id;
            m_board[entry.Slot] = m_specials.Contains(item) ? Empty - 1 - entry.Slot : item;
        }
    }

    /// <summary>Squares count as well: they are matches to the search of the game.</summary>
    private bool HasMatch()
    {
        for (int slot = 0; slot < m_board.Length; slot++)
        {
            if (HasLine(slot) || (IsSame(slot, 1, 0) && IsSame(slot, 0, 1) && IsSame(slot, 1, 1)))
                return true;
        }

        return false;
    }

    private bool HasMove()
    {
        for (int slot = 0; slot < m_board.Length; slot++)
        {
            if (HasMove(slot, 1, 0) || HasMove(slot, 0, 1))
                return true;
        }

        return false;
    }

    private bool HasMove(int slot, int dx, int dy)
    {
        int other = SlotAt(slot, dx, dy);
        if (other < 0 || m_board[slot] == Empty || m_board[other] == Empty)
            return false;
        Swap();
        bool hasMove = Enumerable.Range(0, m_board.Length).Any(HasLine);
        Swap();
        return hasMove;

        void Swap() => (m_board[slot], m_board[other]) = (m_board[other], m_board[slot]);
    }

    /// <summary>Whether three of a kind begin here.</summary>
    private bool HasLine(int slot) => (IsSame(slot, 1, 0) && IsSame(slot, 2, 0)) || (IsSame(slot, 0, 1) && IsSame(slot, 0, 2));

    private bool IsSame(int slot, int dx, int dy) => m_board[slot] != Empty && SlotAt(slot, dx, dy) is >= 0 and int other && m_board[other] == m_board[slot];

    private int SlotAt(int slot, int dx, int dy)
    {
        int x = (slot % m_level.Width) + dx;
        int y = (slot / m_level.Width) + dy;
        return x < m_level.Width && y < m_level.Height ? x + (y * m_level.Width) : -1;
    }
}
