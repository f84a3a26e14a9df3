/*
 * Steps through the entries by index and skips removed ones. Current copies the key and value,
 * while the internal properties refer to them in place. MoveNext must succeed before the first
 * read, since the index starts at -1.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Memory;

/// <summary>Walks a map by entry. Until it is done, keys may be removed but not set.</summary>
public unsafe ref struct UHashMapIterator<TKey, TValue>
    where TKey : unmanaged
    where TValue : unmanaged
{
    private readonly MemoryGuard m_guard;
    private readonly UHashEntry<TKey>* m_entries;
    private readonly TValue* m_values;
    /// <summary>
    /// Must count removed entries too, as they are passed over one by one. By reference, so
    /// MoveNext sees the current number.
    /// </summary>
    private readonly ref int m_count;
    private int m_index = -1;

    internal UHashMapIterator(MemoryHandle owner, UHashEntry<TKey>* entries, TValue* values, ref int count)
    {
        m_guard = new MemoryGuard(owner);
        m_entries = entries;
        m_values = values;
        m_count = ref count;
    }

    public readonly KeyValue<TKey, TValue> Current => new(Key, Value);

    internal readonly ref TKey Key => ref m_entries[m_index].Key;

    internal readonly ref TValue Value => ref m_values[m_index];

    public bool MoveNext()
    {
        m_guard.Check();
        while (++m_index < m_count)
        {
            if (m_entries[m_index].Hash != UHashEntry<TKey>.Removed)
                return true;
        }

        return false;
    }

    public void Reset() => m_index = -1;
}
