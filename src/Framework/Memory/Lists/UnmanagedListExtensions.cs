using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Memory;

/// <summary>What needs a list that can grow and shrink, and the sorts that find the element type by themselves.</summary>
public static class UnmanagedListExtensions
{
    public static void Sort<T>(this UList<T> list)
        where T : unmanaged => SpanExtensions.Sort(list.AsSpan());

    public static void Sort<T, TComparer>(this UList<T> col, TComparer comparer)
        where T : unmanaged
        where TComparer : struct, IComparer<T> => SpanExtensions.Sort(col.AsSpan(), comparer);

    public static void OrderBy<T, TKey>(this UList<T> list, Func<T, TKey> selector)
        where T : unmanaged
        where TKey : IComparable<TKey> => UnmanagedIndexableExtensions.OrderBy(list, selector);

    /// <inheritdoc cref="UnmanagedIndexableExtensions.OrderBy{TList, T, TKey1, TKey2}"/>
    public static void OrderBy<T, TKey1, TKey2>(this UList<T> list, Func<T, TKey1> selector1, Func<T, TKey2> selector2)
        where T : unmanaged
        where TKey1 : IComparable<TKey1>
        where TKey2 : IComparable<TKey2> => UnmanagedIndexableExtensions.OrderBy(list, selector1, selector2);

    public static void Shuffle<T>(this UList<T> list)
        where T : unmanaged
    {
        Span<T> span = list.AsSpan();
        for (int i = 0; i < span.Length - 1; i++)
            span.Swap(i, (int)(i + (RandomCache.NextDouble() * (span.Length - i))));
    }

    /// <summary>The first element with the greatest key. The list must not be empty.</summary>
    public static T Max<T, TKey>(this UList<T> list, Func<T, TKey> argSelector)
        where T : unmanaged
        where TKey : IComparable<TKey>
    {
        T best = list[0];
        TKey bestKey = argSelector(best);
        for (int i = 1; i < list.Count; i++)
        {
            TKey key = argSelector(list[i]);
            if (key.CompareTo(bestKey) > 0)
                (best, bestKey) = (list[i], key);
        }

        return best;
    }

    /// <returns>Whether the element was there.</returns>
    public static bool Remove<T>(this UList<T> list, T item)
        where T : unmanaged
    {
        int index = list.IndexOf(item);
        if (index >= 0)
            list.RemoveAt(index);
        return index >= 0;
    }

    /// <inheritdoc cref="Remove{T}(UList{T}, T)"/>
    public static bool Remove<T>(this ref UnsafeList<T> list, T item)
        where T : unmanaged
    {
        int index = list.IndexOf(item);
        if (index >= 0)
            list.RemoveAt(index);
        return index >= 0;
    }

    /// <summary>Moves the last element into the gap.</summary>
    /// <inheritdoc cref="Remove{T}(UList{T}, T)"/>
    public static bool RemoveSwapBack<T>(this UList<T> list, T item)
        where T : unmanaged
    {
        int index = list.IndexOf(item);
        if (index >= 0)
            list.RemoveAtSwapBack(index);
        return index >= 0;
    }

    /// <summary>Removes from an ascending list.</summary>
    public static void RemoveBS<T>(this UList<T> list, T item)
        where T : unmanaged, IComparable<T>
    {
        int index = list.BinarySearch(item);
        if (index >= 0)
            list.RemoveAt(index);
    }

    public static T RemoveLast<T>(this UList<T> list)
        where T : unmanaged
    {
        int last = list.Count - 1;
        T item = list[last];
        list.RemoveAt(last);
        return item;
    }

    /// <summary>The element before the first is the last, the one behind the last the first.</summary>
    public static ref T GetWrapped<T>(this UList<T> list, int index)
        where T : unmanaged => ref list[(index + list.Count) % list.Count];

    public static UList<T> GetRange<T>(this UList<T> list, int index, int count, Allocator allocator)
        where T : unmanaged
    {
        if (count > 0)
        {
            list.ThrowIfOutOfRange(index);
            list.ThrowIfOutOfRange(index + count - 1);
        }

        return new UList<T>(list.AsSpan().Slice(index, count), allocator);
    }

    /// <returns>Whether the element was added.</returns>
    public static bool AddIfDoesNotExist<T>(this UList<T> list, T item)
        where T : unmanaged
    {
        if (list.Contains(item))
            return false;
        list.Add(item);
        return true;
    }

    /// <inheritdoc cref="AddIfDoesNotExist{T}(UList{T}, T)"/>
    public static bool AddIfDoesNotExist<T>(this ref UnsafeList<T> list, T item)
        where T : unmanaged
    {
        if (list.Contains(item))
            return false;
        list.Add(item);
        return true;
    }

    public static UList<T> ToUnmanagedList<T>(this IEnumerable<T> collection, Allocator allocator)
        where T : unmanaged
    {
        UList<T> list = new(collection.Count(), allocator);
        foreach (T item in collection)
            list.Add(item);
        return list;
    }

    /// <summary>Disposes the elements, then the list.</summary>
    public static void DisposeWithContent<T>(this UList<T> list)
        where T : unmanaged, IDisposable
    {
        foreach (ref T element in list)
            element.Dispose();
        list.Dispose();
    }

    /// <summary>Disposes the elements; the list stays, empty.</summary>
    public static void DisposeContentAndClear<T>(this UList<T> list)
        where T : unmanaged, IDisposable
    {
        foreach (ref T element in list)
            element.Dispose();
        list.Clear();
    }

    /// <summary>Replaces the other list's elements by this one's.</summary>
    public static void CopyTo<T>(this UnsafeList<T> list, ref UnsafeList<T> other)
        where T : unmanaged
    {
        other.Clear();
        other.AddRange(list.AsSpan());
    }
}
