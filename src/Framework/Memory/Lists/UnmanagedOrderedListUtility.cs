/*
 * Combines ordered lists that share a comparer type, and converts between ordered and plain lists.
 * The allocating Intersect sizes a result and hands it to the other one, which compares the
 * lengths and then either searches the longer list or walks both. Inputs must be in the comparer's
 * order. A result passed in is added to, not cleared.
 */
namespace Tallbrook.Framework.Memory;

public static class UnmanagedOrderedListUtility
{
    /// <summary>How many times longer a list must be for searching it to beat walking it.</summary>
    private const float BinarySearchRatio = 16f;

    public static UOrderedList<T, TComparer> Intersect<T, TComparer>(
        UOrderedList<T, TComparer> list1, UOrderedList<T, TComparer> list2, Allocator allocator)
        where T : unmanaged, IEquatable<T>
        where TComparer : struct, IComparer<T>
    {
        // No intersection is longer than the shorter list, so this capacity is enough. Passing the
        // result on by value relies on copies of an ordered list sharing their elements.
        UOrderedList<T, TComparer> result = new(Math.Min(list1.Count, list2.Count), allocator, default);
        Intersect(list1, list2, result);
        return result;
    }

    /// <summary>Adds the elements that both lists hold.</summary>
    public static void Intersect<T, TComparer>(
        UOrderedList<T, TComparer> list1, UOrderedList<T, TComparer> list2, UOrderedList<T, TComparer> result)
        where T : unmanaged, IEquatable<T>
        where TComparer : struct, IComparer<T>
    {
        // Lengths 100 and 5 give 20, so the longer list is searched; 100 and 10 give 10, so both
        // are walked. One empty list gives infinity and two give NaN, which fails the comparison;
        // either way the chosen loop has nothing to do.
        float ratio = (float)Math.Max(list1.Count, list2.Count) / Math.Min(list1.Count, list2.Count);
        if (ratio >= BinarySearchRatio)
            IntersectBinary(list1, list2, result);
        else
            IntersectLinear(list1, list2, result);
    }

    /// <summary>Searches the longer list for each element of the shorter one.</summary>
    public static void IntersectBinary<T, TComparer>(
        UOrderedList<T, TComparer> list1, UOrderedList<T, TComparer> list2, UOrderedList<T, TComparer> result)
        where T : unmanaged, IEquatable<T>
        where TComparer : struct, IComparer<T>
    {
        (UOrderedList<T, TComparer> smaller, UOrderedList<T, TComparer> larger) = list1.Count < list2.Count ? (list1, list2) : (list2, list1);
        int low = 0;
        foreach (T item in smaller.AsSpan())
        {
            int index = larger.BinarySearch(item, low, larger.Count - 1);
            if (index < 0)
                continue;
            result.Add(item);
            // The shorter list ascends too, so the next element can't lie before this match, and
            // the searched part shrinks.
            low = index + 1;
        }
    }

    /// <summary>Walks both lists side by side.</summary>
    public static void IntersectLinear<T, TComparer>(
        UOrderedList<T, TComparer> list1, UOrderedList<T, TComparer> list2, UOrderedList<T, TComparer> result)
        where T : unmanaged, IEquatable<T>
        where TComparer : struct, IComparer<T>
    {
        TComparer comparer = default;
        int i = 0;
        int j = 0;
        while (i < list1.Count && j < list2.Count)
        {
            int order = comparer.Compare(list1[i], list2[j]);
            if (order == 0)
                result.Add(list1[i]);
            // Equal elements advance both lists, which pairs duplicates one to one: 1, 3, 3 and 3,
            // 3, 4 give 3, 3.
            if (order <= 0)
                i++;
            if (order >= 0)
                j++;
        }
    }

    /// <summary>Adds the elements of both lists; equal ones all stay.</summary>
    public static void Union<T, TComparer>(
        UOrderedList<T, TComparer> list1, UOrderedList<T, TComparer> list2, UOrderedList<T, TComparer> result)
        where T : unmanaged, IEquatable<T>
        where TComparer : struct, IComparer<T>
    {
        result.AddRange(list1.AsSpan());
        result.AddRange(list2.AsSpan());
    }

    public static UOrderedList<T, TComparer> ToOrdered<T, TComparer>(this UList<T> list, Allocator allocator)
        where T : unmanaged, IEquatable<T>
        where TComparer : struct, IComparer<T>
    {
        // The new list orders with a default comparer; the source list keeps its own order.
        UOrderedList<T, TComparer> ordered = new(list.Count, allocator, default);
        ordered.AddRange(list);
        return ordered;
    }

    public static UList<T> ToList<T, TComparer>(this UOrderedList<T, TComparer> orderedList, Allocator allocator)
        where T : unmanaged, IEquatable<T>
        where TComparer : struct, IComparer<T> =>
        orderedList.IsValid ? new UList<T>(orderedList.AsSpan(), allocator) : throw new InvalidOperationException("Invalid ordered list");
}
