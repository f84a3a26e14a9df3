/*
 * Filters, maps, deduplicates, pairs and tests unmanaged lists, and draws random elements by
 * weight. Methods that build a list in a loop reserve room for the largest possible result first,
 * and those with disposeSrc end the source only after its last element has been read. Several
 * overloads pass their selector as the context of a static lambda, so no closure is allocated.
 * RemoveAll changes the list it is given. Both weighted draws rest on TotalWeight and FindWeight.
 */
using System.Globalization;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// Queries over unmanaged lists. Each makes a new list, which the caller disposes, and can dispose its source on the way,
/// so that queries can be chained.
/// </summary>
public static class UnmanagedLinq
{
    public static UList<T> Where<T>(this UList<T> list, Func<T, bool> selector, Allocator allocator, bool disposeSrc = false)
        where T : unmanaged => Where(list, selector, static (selector, item) => selector(item), allocator, disposeSrc);

    public static UList<T> Where<T, TContext>(
        this UList<T> list, TContext context, Func<TContext, T, bool> selector, Allocator allocator, bool disposeSrc = false)
        where T : unmanaged
    {
        // The filter reads through a span of the source, so the selector must not resize the list
        // meanwhile.
        UList<T> result = Filter(list.AsSpan(), context, selector, allocator);
        if (disposeSrc)
            list.Dispose();
        return result;
    }

    /// <summary>
    /// Gives a growable list rather than an array, since the number of matches is known only after
    /// the selector has been asked.
    /// </summary>
    public static UList<T> Where<T>(this UArray<T> array, Func<T, bool> selector, Allocator allocator, bool disposeSrc = false)
        where T : unmanaged
    {
        UList<T> result = Filter(array.AsSpan(), selector, static (selector, item) => selector(item), allocator);
        if (disposeSrc)
            array.Dispose();
        return result;
    }

    public static UList<TResult> Select<T, TResult>(this UList<T> list, Func<T, TResult> selector, Allocator allocator, bool disposeSrc = false)
        where T : unmanaged
        where TResult : unmanaged
    {
        list.ThrowIfInvalid();
        UList<TResult> result = new(list.Count, allocator);
        foreach (T item in list)
            result.Add(selector(item));
        if (disposeSrc)
            list.Dispose();
        return result;
    }

    public static int Count<T>(this UList<T> list, Func<T, bool> selector)
        where T : unmanaged
    {
        int count = 0;
        foreach (T item in list)
        {
            if (selector(item))
                count++;
        }

        return count;
    }

    /// <summary>Asks from the last element to the first.</summary>
    public static bool Any<T>(this UList<T> list, Func<T, bool> selector)
        where T : unmanaged => Any(list, selector, static (selector, item) => selector(item));

    /// <inheritdoc cref="Any{T}(UList{T}, Func{T, bool})"/>
    public static bool Any<T, TContext>(this UList<T> list, TContext context, Func<TContext, T, bool> selector)
        where T : unmanaged
    {
        list.ThrowIfInvalid();
        // Stops at the first match, so the selector may not be asked about earlier elements. An
        // empty list gives false.
        for (int i = list.Count - 1; i >= 0; i--)
        {
            if (selector(context, list[i]))
                return true;
        }

        return false;
    }

    /// <inheritdoc cref="Any{T}(UList{T}, Func{T, bool})"/>
    public static bool All<T, TContext>(this UList<T> list, TContext context, Func<TContext, T, bool> selector)
        where T : unmanaged
    {
        list.ThrowIfInvalid();
        // Stops at the first element refused. An empty list gives true.
        for (int i = list.Count - 1; i >= 0; i--)
        {
            if (!selector(context, list[i]))
                return false;
        }

        return true;
    }

    /// <inheritdoc cref="Any{T}(UList{T}, Func{T, bool})"/>
    public static void RemoveAll<T>(this UList<T> list, Func<T, bool> selector)
        where T : unmanaged => RemoveAll(list, selector, static (selector, item) => selector(item));

    /// <inheritdoc cref="Any{T}(UList{T}, Func{T, bool})"/>
    public static void RemoveAll<T, TContext>(this UList<T> list, TContext context, Func<TContext, T, bool> selector)
        where T : unmanaged
    {
        list.ThrowIfInvalid();
        // Going backwards keeps the indexes still to be visited valid: a removal at index 3 can
        // only move elements above it, which have been asked already. Going forwards would skip
        // the element that moves into the gap.
        for (int i = list.Count - 1; i >= 0; i--)
        {
            if (selector(context, list[i]))
                list.RemoveAt(i);
        }
    }

    /// <summary>The first element of each key.</summary>
    public static UList<T> Distinct<T, TKey>(this UList<T> list, Func<T, TKey> keySelector, Allocator allocator, bool disposeSrc = false)
        where T : unmanaged
        where TKey : unmanaged
    {
        list.ThrowIfInvalid();
        UList<TKey> keys = new(list.Count, Allocator.Temp);
        UList<T> result = new(list.Count, allocator);
        foreach (T item in list)
        {
            // A key is new only the first time, so the keys 1, 2, 1 let the first two items
            // through and drop the third.
            if (keys.AddIfDoesNotExist(keySelector(item)))
                result.Add(item);
        }

        keys.Dispose();
        if (disposeSrc)
            list.Dispose();
        return result;
    }

    /// <summary>The second list must be at least as long as the first.</summary>
    public static UList<(T1 First, T2 Second)> Zip<T1, T2>(this UList<T1> list1, UList<T2> list2, Allocator allocator)
        where T1 : unmanaged
        where T2 : unmanaged => Zip(list1, list2, static (first, second) => (first, second), allocator);

    /// <inheritdoc cref="Zip{T1, T2}(UList{T1}, UList{T2}, Allocator)"/>
    public static UList<TResult> Zip<T1, T2, TResult>(this UList<T1> list1, UList<T2> list2, Func<T1, T2, TResult> zipper, Allocator allocator)
        where T1 : unmanaged
        where T2 : unmanaged
        where TResult : unmanaged
    {
        // The first list alone sets the length, so with 2 and 3 elements the result has 2 and the
        // last of the second list is left out.
        UList<TResult> result = new(list1.Count, allocator);
        for (int i = 0; i < list1.Count; i++)
            result.Add(zipper(list1[i], list2[i]));
        return result;
    }

    public static UList<T> Copy<T>(this UList<T> list, Allocator allocator)
        where T : unmanaged => new(list, allocator);

    /// <summary>
    /// Picks an element in proportion to its weight. Without weights it is any element, without elements the default one;
    /// both are logged.
    /// </summary>
    public static T WeightedRandom<T>(this UList<T> list, Func<T, float> selector)
        where T : unmanaged
    {
        // Has to come first, because the fallback at the end needs at least one element to return.
        if (list.Count == 0)
        {
            Log.Exception(new InvalidOperationException("WeightedRandom failed to find a result. List is empty. Returning default"));
            return default;
        }

        float total = TotalWeight(list, selector, static (selector, item) => selector(item));
        // The selector is asked a second time here, so it must give an element the same weight as
        // when the total was summed, or the shares no longer match.
        int index = FindWeight(list, selector, static (selector, item) => selector(item), total * RandomCache.Next());
        if (index >= 0)
            return list[index];
        // Reached when no share holds the value. If all weights are zero the value is 0 too, and 0
        // < 0 is false for each element.
        Log.Exception(new InvalidOperationException(string.Create(
            CultureInfo.InvariantCulture,
            $"WeightedRandom failed to find a result. Total weight: {total}, count: {list.Count}, returning random")));
        return list[RandomCache.Next(0, list.Count)];
    }

    /// <summary>Picks an element in proportion to its weight; none if there are no weights.</summary>
    public static (int Index, T Item)? WeightedRandom<T, TContext>(this UList<T> list, TContext context, Func<TContext, T, float> selector)
        where T : unmanaged
    {
        list.ThrowIfInvalid();
        // An empty list, or one whose weights are all zero, ends as null without a log or a
        // substitute, so the caller must handle that case.
        int index = FindWeight(list, context, selector, RandomCache.Next(0f, TotalWeight(list, context, selector)));
        return index >= 0 ? (index, list[index]) : null;
    }

    private static UList<T> Filter<T, TContext>(Span<T> items, TContext context, Func<TContext, T, bool> selector, Allocator allocator)
        where T : unmanaged
    {
        UList<T> result = new(items.Length, allocator);
        foreach (T item in items)
        {
            if (selector(context, item))
                result.Add(item);
        }

        return result;
    }

    /// <summary>
    /// Weights are expected to be zero or more: a negative one would shrink the total without ever
    /// holding a share of it.
    /// </summary>
    private static float TotalWeight<T, TContext>(UList<T> list, TContext context, Func<TContext, T, float> selector)
        where T : unmanaged
    {
        float total = 0f;
        foreach (T item in list)
            total += selector(context, item);
        return total;
    }

    /// <summary>The element in whose share of the total weight the value lies, or -1.</summary>
    private static int FindWeight<T, TContext>(UList<T> list, TContext context, Func<TContext, T, float> selector, float value)
        where T : unmanaged
    {
        // Takes each weight off the value until the rest is below the next one. With the weights
        // 1, 2, 3 and the value 2.5, 2.5 is not below 1, which leaves 1.5; that is below 2, so the
        // index is 1. The strict comparison keeps a zero weight from being picked even at the
        // value 0, and a value as large as the total falls through to -1.
        for (int i = 0; i < list.Count; i++)
        {
            float weight = selector(context, list[i]);
            if (value < weight)
                return i;
            value -= weight;
        }

        return -1;
    }
}
