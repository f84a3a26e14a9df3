using System.Collections;

namespace Tallbrook.Framework.Core;

/// <summary>Items from the lowest priority to the highest. Equal ones stay in the order in which they were added.</summary>
public readonly struct PriorityList<T>(int capacity) : IReadOnlyList<T>
{
    private readonly List<(T Item, long Priority)> m_entries = new(capacity);

    public int Count => m_entries.Count;

    public T this[int index] => m_entries[index].Item;

    /// <summary>The first place from <paramref name="i0"/> on with a greater priority, at the latest <paramref name="i1"/>.</summary>
    public int FindInsertIndex(long priority, int i0, int i1)
    {
        while (i0 < i1)
        {
            int mid = (i0 + i1) / 2;
            (i0, i1) = priority < m_entries[mid].Priority ? (i0, mid) : (mid + 1, i1);
        }

        return i0;
    }

    public void Add(T item, long priority) => m_entries.Insert(FindInsertIndex(priority, 0, Count), (item, priority));

    public void RemoveAt(int index) => m_entries.RemoveAt(index);

    public void Clear() => m_entries.Clear();

    public IEnumerator<T> GetEnumerator() => m_entries.Select(static entry => entry.Item).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
