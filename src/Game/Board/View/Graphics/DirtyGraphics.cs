namespace Tallbrook.Board.View;

/// <summary>Graphics that are to be shown anew, each once and in the order in which they were marked.</summary>
internal sealed class DirtyGraphics
{
    private bool[] m_isMarked = [];
    private int[] m_ids = [];
    private int m_count;

    /// <summary>Forgets all marks.</summary>
    public void Prepare(int capacity)
    {
        m_isMarked = new bool[capacity];
        m_ids = new int[capacity];
        m_count = 0;
    }

    public void Mark(int id)
    {
        if (m_isMarked[id])
            return;
        m_isMarked[id] = true;
        m_ids[m_count++] = id;
    }

    public void Unmark(int id)
    {
        if (!m_isMarked[id])
            return;
        m_isMarked[id] = false;
        int place = m_ids.AsSpan(0, m_count).IndexOf(id);
        m_ids.AsSpan(place + 1, --m_count - place).CopyTo(m_ids.AsSpan(place));
    }

    /// <summary>Takes all marks back.</summary>
    /// <returns>What was marked, until the next mark.</returns>
    public ReadOnlySpan<int> Take()
    {
        ReadOnlySpan<int> ids = m_ids.AsSpan(0, m_count);
        foreach (int id in ids)
            m_isMarked[id] = false;
        m_count = 0;
        return ids;
    }
}
