/*
 * Hands out references into one growing array, so that struct items can be changed without being
 * written back. Add and EnsureCapacity may replace that array; writes through older references or
 * spans then reach the old array and are lost to the list. Removal resets the slots it frees, so
 * the array keeps no dropped object alive.
 */
using System.Collections;

namespace Tallbrook.Framework.Memory;

/// <summary>A list whose items are changed in place. A reference is good until the list grows.</summary>
public sealed class RefList<T>(int capacity) : IEnumerable<T>
{
    private T[] m_array = new T[capacity];

    public int Count { get; private set; }

    public bool IsReadOnly => false;

    public ref T this[int index]
    {
        get
        {
            ThrowIfOutOfRange(index);
            return ref m_array[index];
        }
    }

    public void EnsureCapacity(int capacity)
    {
        // Taking the larger of the two lets a list of capacity 0 grow, as doubling alone would
        // stay at 0.
        if (m_array.Length < capacity)
            Array.Resize(ref m_array, Math.Max(2 * m_array.Length, capacity));
    }

    /// <returns>The item in its place.</returns>
    public ref T Add(T item)
    {
        EnsureCapacity(Count + 1);
        ref T place = ref m_array[Count++];
        place = item;
        return ref place;
    }

    public void RemoveAt(int index)
    {
        ThrowIfOutOfRange(index);
        // With Count lowered first, Count - index is the number of items behind the gap: removing
        // index 1 of 4 moves 2.
        Count--;
        Array.Copy(m_array, index + 1, m_array, index, Count - index);
        m_array[Count] = default!;
    }

    public void Clear()
    {
        Array.Clear(m_array, 0, Count);
        Count = 0;
    }

    public Span<T> AsSpan() => m_array.AsSpan(0, Count);

    public Span<T>.Enumerator GetEnumerator() => AsSpan().GetEnumerator();

    public void ThrowIfOutOfRange(int index)
    {
        if ((uint)index >= (uint)Count)
            throw new IndexOutOfRangeException($"Index {index} is out of range (0, {Count})");
    }

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => m_array.Take(Count).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => m_array.Take(Count).GetEnumerator();
}
