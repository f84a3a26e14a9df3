using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// A list that adds each element in its place. Among equal ones that place is any. Copies of the value are the same list.
/// </summary>
public readonly struct UOrderedList<T, TComparer> : IDisposable
    where T : unmanaged, IEquatable<T>
    where TComparer : struct, IComparer<T>
{
    private readonly UList<T> m_list;
    private readonly TComparer m_sortingComparer;

    public UOrderedList(int capacity, Allocator allocator, TComparer sortingComparer)
    {
        m_list = new UList<T>(capacity, allocator);
        m_sortingComparer = sortingComparer;
    }

    /// <summary>Copies the other list, which must be in this comparer's order.</summary>
    public UOrderedList(UOrderedList<T, TComparer> other, Allocator allocator, TComparer sortingComparer)
    {
        m_list = new UList<T>(other.m_list, allocator);
        m_sortingComparer = sortingComparer;
    }

    public bool IsValid => m_list.IsValid;

    public int Count => m_list.Count;

    /// <summary>Writing doesn't restore the order.</summary>
    public T this[int index]
    {
        get => m_list[index];
        set => m_list[index] = value;
    }

    public void Add(T item)
    {
        ThrowIfInvalid();
        int index = BinarySearch(item);
        m_list.Insert(index >= 0 ? index : ~index, item);
    }

    public void AddRange(UList<T> items) => AddRange(items.AsSpan());

    public void AddRange(ReadOnlySpan<T> span)
    {
        ThrowIfInvalid();
        foreach (T item in span)
            Add(item);
    }

    /// <summary>The caller answers for the order.</summary>
    public void Insert(int i, T item) => m_list.Insert(i, item);

    /// <summary>Removes by equality, not by order.</summary>
    public bool Remove(T item) => m_list.Remove(item);

    public void RemoveAt(int index) => m_list.RemoveAt(index);

    /// <summary>Searches by equality, not by order.</summary>
    /// <returns>-1 when there is none.</returns>
    public int IndexOf(T item) => m_list.IndexOf(item);

    /// <inheritdoc cref="IndexOf"/>
    public bool Contains(T item) => m_list.Contains(item);

    public bool ContainsBinarySearch(T item) => BinarySearch(item) >= 0;

    /// <returns>The place of an element of the same rank, or the complement of the place where it would belong.</returns>
    public int BinarySearch(T item) => BinarySearch(item, 0, Count - 1);

    /// <inheritdoc cref="BinarySearch(T)"/>
    public int BinarySearch(T item, int low, int high) => m_list.BinarySearch(item, m_sortingComparer, low, high);

    /// <summary>Searches by a key that follows the list's order.</summary>
    /// <inheritdoc cref="BinarySearch(T)"/>
    public int BinarySearch<TArg>(TArg arg, Func<T, TArg> selector)
        where TArg : IComparable<TArg> => BinarySearch(arg, selector, 0, Count - 1);

    /// <inheritdoc cref="BinarySearch{TArg}(TArg, Func{T, TArg})"/>
    public int BinarySearch<TArg>(TArg arg, Func<T, TArg> selector, int low, int high)
        where TArg : IComparable<TArg>
    {
        ThrowIfInvalid();
        return m_list.BinarySearch(arg, selector, low, high);
    }

    /// <summary>The element with a key that follows the list's order, or the default one.</summary>
    public T FindBySortedArg<TArg>(TArg arg, Func<T, TArg> selector)
        where TArg : IComparable<TArg>
    {
        ThrowIfInvalid();
        int index = BinarySearch(arg, selector);
        return index >= 0 ? m_list[index] : default;
    }

    public Span<T> AsSpan() => m_list.AsSpan();

    public void Clear() => m_list.Clear();

    /// <summary>Only logs when the list has ended already.</summary>
    public void Dispose()
    {
        if (IsValid)
            m_list.Dispose();
        else
            EngineLog.Error($"Cannot dispose invalid UOrderedList<{typeof(T).FullName}>");
    }

    public void ThrowIfInvalid()
    {
        if (!IsValid)
            throw new InvalidOperationException($"Cannot access invalid UOrderedList<{typeof(T).FullName}>");
    }
}
