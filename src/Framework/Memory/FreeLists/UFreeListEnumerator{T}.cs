/*
 * Visits the slots below the count taken at the start, skips those whose entry is not marked
 * occupied, and gives out references into the list's block, so writing through Current changes the
 * stored value.
 */
namespace Tallbrook.Framework.Memory;

/// <summary>Walks the values by slot. Until it is done, the list must not change.</summary>
public unsafe ref struct UFreeListEnumerator<T>
    where T : unmanaged
{
    private readonly MemoryGuard m_guard;
    private readonly UFreeListData m_data;
    private readonly int m_count;
    /// <summary>
    /// Stands before slot 0, so Current may be read only after MoveNext has returned true.
    /// </summary>
    private int m_index = -1;

    internal UFreeListEnumerator(CompositeMemory<UFreeListMemoryLayout> memory)
    {
        m_guard = new MemoryGuard(memory.Handle);
        m_data = new UFreeListData(memory);
        m_count = m_data.Count;
    }

    public readonly ref T Current => ref ((T*)m_data.Address)[m_index];

    public bool MoveNext()
    {
        m_guard.Check();
        while (++m_index < m_count)
        {
            if (!m_data.IsEmpty(m_index))
                return true;
        }

        return false;
    }

    public void Reset() => m_index = -1;
}
