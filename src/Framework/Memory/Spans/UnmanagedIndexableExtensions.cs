namespace Tallbrook.Framework.Memory;

/// <summary>
/// What can be done with every unmanaged list and array. Elements are compared by their own equality and order where
/// nothing else is given; sorts are those of <see cref="SpanExtensions"/>.
/// </summary>
public static class UnmanagedIndexableExtensions
{
    /// <returns>-1 when there is none.</returns>
    public static int IndexOf<TList, T>(this TList list, T item)
        where TList : IUnmanagedIndexable<T>
        where T : unmanaged => MemoryExtensions.IndexOf(list.AsSpan(), item, null);

    public static bool Contains<TList, T>(this TList list, T item)
        where TList : IUnmanagedIndexable<T>
        where T : unmanaged => IndexOf(list, item) >= 0;

    public static void Reverse<TList>(this TList list)
        where TList : IUnmanagedIndexable
    {
        int count = list.Count;
        for (int i = 0; i < count / 2; i++)
            list.Swap(i, count - 1 - i);
    }

    /// <summary>Writes the value into every element.</summary>
    public static void Initialize<TList, T>(this TList col, T value)
        where TList : IUnmanagedIndexable<T>
        where T : unmanaged => col.AsSpan().Fill(value);

    public static void QuickSort<TList, T>(this TList list, Comparison<T> comparer)
        where TList : IUnmanagedIndexable<T>
        where T : unmanaged => SpanExtensions.Sort(list.AsSpan(), comparer);

    public static void QuickSort<TList, T, TContext>(this TList list, TContext context, Func<TContext, T, T, int> comparer)
        where TList : IUnmanagedIndexable<T>
        where T : unmanaged => SpanExtensions.Sort(list.AsSpan(), context, comparer, 0, list.Count - 1);

    public static void OrderBy<TList, T, TKey>(this TList list, Func<T, TKey> selector)
        where TList : IUnmanagedIndexable<T>
        where T : unmanaged
        where TKey : IComparable<TKey> =>
        SpanExtensions.Sort(list.AsSpan(), selector, static (selector, a, b) => selector(a).CompareTo(selector(b)), 0, list.Count - 1);

    /// <summary>The second key decides where the first ones are equal.</summary>
    public static void OrderBy<TList, T, TKey1, TKey2>(this TList list, Func<T, TKey1> selector1, Func<T, TKey2> selector2)
        where TList : IUnmanagedIndexable<T>
        where T : unmanaged
        where TKey1 : IComparable<TKey1>
        where TKey2 : IComparable<TKey2> =>
        SpanExtensions.Sort(
            list.AsSpan(),
            (selector1, selector2),
            static (selectors, a, b) =>
            {
                int order = selectors.selector1(a).CompareTo(selectors.selector1(b));
                return order != 0 ? order : selectors.selector2(a).CompareTo(selectors.selector2(b));
            },
            0,
            list.Count - 1);

    /// <summary>Searches an ascending list.</summary>
    /// <returns>The place of an equal element, or the complement of the place where it would belong.</returns>
    public static int BinarySearch<TList, T>(this TList list, T item)
        where TList : IUnmanagedIndexable<T>
        where T : unmanaged, IComparable<T> => BinarySearch(list, item, 0, list.Count - 1);

    /// <inheritdoc cref="BinarySearch{TList, T}(TList, T)"/>
    public static int BinarySearch<TList, T>(this TList list, T item, int min, int max)
        where TList : IUnmanagedIndexable<T>
        where T : unmanaged, IComparable<T> => SpanExtensions.BinarySearch(list.AsSpan(), item, min, max);

    /// <inheritdoc cref="BinarySearch{TList, T}(TList, T)"/>
    public static int BinarySearch<TList, T, TComparer>(this TList list, T item, TComparer comparer, int min, int max)
        where TList : IUnmanagedIndexable<T>
        where T : unmanaged
        where TComparer : struct, IComparer<T> =>
        SpanExtensions.BinarySearch(list.AsSpan(), new SoughtItem<T, TComparer>(item, comparer), min, max);

    /// <summary>Searches a list in ascending order of a key.</summary>
    /// <inheritdoc cref="BinarySearch{TList, T}(TList, T)"/>
    public static int BinarySearch<TList, T, TKey>(this TList list, TKey arg, Func<T, TKey> selector)
        where TList : IUnmanagedIndexable<T>
        where T : unmanaged
        where TKey : IComparable<TKey> => BinarySearch(list, arg, selector, 0, list.Count - 1);

    /// <inheritdoc cref="BinarySearch{TList, T, TKey}(TList, TKey, Func{T, TKey})"/>
    public static int BinarySearch<TList, T, TKey>(this TList list, TKey arg, Func<T, TKey> selector, int min, int max)
        where TList : IUnmanagedIndexable<T>
        where T : unmanaged
        where TKey : IComparable<TKey> =>
        SpanExtensions.BinarySearch(list.AsSpan(), new SoughtKey<T, TKey>(arg, selector), min, max);

    private readonly struct SoughtItem<T, TComparer>(T item, TComparer comparer) : SpanExtensions.ISought<T>
        where TComparer : struct, IComparer<T>
    {
        public int Place(in T element) => comparer.Compare(element, item);
    }

    private readonly struct SoughtKey<T, TKey>(TKey key, Func<T, TKey> selector) : SpanExtensions.ISought<T>
        where TKey : IComparable<TKey>
    {
        public int Place(in T element) => selector(element).CompareTo(key);
    }
}
