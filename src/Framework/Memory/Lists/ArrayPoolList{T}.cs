using System.Buffers;
using System.Collections;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// A scratch list on an array from the shared pool. It lives in one place, whose owner disposes it, normally in the same
/// method.
/// </summary>
public struct ArrayPoolList<T>(int capacity) : IList<T>, IDisposable
{
    private T[] m_arr = ArrayPool<T>.Shared.Rent(capacity);
    private int m_count;

    /// <summary>True from construction to disposal.</summary>
    public bool IsCreated { get; private set; } = true;

    public readonly int Count => m_count;

    public readonly bool IsReadOnly => false;

    public readonly ref T this[int index] => ref AsSpan()[index];

    readonly T IList<T>.this[int index]
    {
        get => this[index];
        set => this[index] = value;
    }

    public void Add(T item)
    {
        if (m_count == m_arr.Length)
            IncreaseCapacity();
        AddNoResize(item);
    }

    /// <summary>The caller has made room.</summary>
    public void AddNoResize(T item) => m_arr[m_count++] = item;

    /// <inheritdoc cref="AddNoResize"/>
    public void AddRangeNoResize<TItem>(IReadOnlyList<TItem> items)
        where TItem : T
    {
        for (int i = 0; i < items.Count; i++)
            AddNoResize(items[i]);
    }

    public void Insert(int index, T item)
    {
        if (m_count == m_arr.Length)
            IncreaseCapacity();
        InsertNoResize(index, item);
    }

    /// <inheritdoc cref="AddNoResize"/>
    public void InsertNoResize(int index, T item)
    {
        Array.Copy(m_arr, index, m_arr, index + 1, m_count - index);
        m_arr[index] = item;
        m_count++;
    }

    /// <param name="newCapacity">Negative for a little more than twice the room.</param>
    public void IncreaseCapacity(int newCapacity = -1)
    {
        T[] larger = ArrayPool<T>.Shared.Rent(newCapacity < 0 ? (2 * m_arr.Length) + 2 : Math.Max(newCapacity, m_count));
        AsSpan().CopyTo(larger);
        ArrayPool<T>.Shared.Return(m_arr, clearArray: true);
        m_arr = larger;
    }

    public bool Remove(T item)
    {
        int index = IndexOf(item);
        if (index >= 0)
            RemoveAt(index);
        return index >= 0;
    }

    public void RemoveAt(int index)
    {
        Span<T> moved = AsSpan()[index..];
        moved[1..].CopyTo(moved);
        moved[^1] = default!;
        m_count--;
    }

    /// <summary>-1 when there is none, and for null.</summary>
    public readonly int IndexOf(T item) => item is null ? -1 : Array.IndexOf(m_arr, item, 0, m_count);

    public readonly bool Contains(T item) => IndexOf(item) >= 0;

    public void Clear()
    {
        AsSpan().Clear();
        m_count = 0;
    }

    public readonly Span<T> AsSpan() => m_arr.AsSpan(0, m_count);

    public readonly Span<T>.Enumerator GetEnumerator() => AsSpan().GetEnumerator();

    public readonly void CopyTo(T[] array, int arrayIndex) => AsSpan().CopyTo(array.AsSpan(arrayIndex));

    readonly IEnumerator<T> IEnumerable<T>.GetEnumerator() => m_arr.Take(m_count).GetEnumerator();

    readonly IEnumerator IEnumerable.GetEnumerator() => m_arr.Take(m_count).GetEnumerator();

    /// <summary>The array goes back cleared in any case, so that the pool keeps nothing alive.</summary>
    public void Dispose(bool clear) => Dispose();

    /// <summary>A second call does nothing.</summary>
    public void Dispose()
    {
        if (!IsCreated)
            return;
        ArrayPool<T>.Shared.Return(m_arr, clearArray: true);
        this = default;
    }
}
