/*
 * Searches ascending spans by halving, and tests spans for their order or for a condition. The
 * public searches wrap the value in a SoughtValue and pass it to the internal BinarySearch, which
 * only asks on which side of the sought thing an element lies. The searches rely on ascending
 * values and don't check them; the two Assert methods do, and throw.
 */
namespace Tallbrook.Framework.Memory;

public static partial class SpanExtensions
{
    /// <summary>Where an element stands towards what is sought: negative in front of it, positive behind it.</summary>
    internal interface ISought<T>
    {
        /// <summary>
        /// Zero ends the search at this element. The sign is that of the element compared with the
        /// sought value: when 7 is sought, 5 gives a negative number.
        /// </summary>
        int Place(in T element);
    }

    /// <summary>Searches ascending values from min to max, both included.</summary>
    /// <returns>The place of an equal value, or the complement of the place where it would belong.</returns>
    public static int BinarySearch<T>(this ReadOnlySpan<T> values, T value, int min, int max)
        where T : IComparable<T> => BinarySearch(values, new SoughtValue<T>(value), min, max);

    /// <summary>Like <see cref="BinarySearch{T}(ReadOnlySpan{T}, T, int, int)"/>, but finds the first of equal values.</summary>
    public static int BinarySearchMin<T>(this ReadOnlySpan<T> values, T value, int min, int max)
        where T : IComparable<T>
    {
        int index = BinarySearch(values, value, min, max);
        // The search may hit any of several equal values, so this steps back to the first, but not
        // past min. For 3 in [3, 3, 3, 5] the search hits place 1 and the loop goes to 0. A
        // complement is negative and skips the loop.
        while (index > min && values[index - 1].CompareTo(value) == 0)
            index--;
        return index;
    }

    /// <summary>Whether ascending values hold this one.</summary>
    public static bool ContainsBS<T>(this ReadOnlySpan<T> span, T item)
        where T : IComparable<T> => BinarySearch(span, item, 0, span.Length - 1) >= 0;

    public static void AssertIncreasing<T>(this ReadOnlySpan<T> span)
        where T : IComparable<T>
    {
        for (int i = 1; i < span.Length; i++)
        {
            // Equal neighbours pass here, unlike in the strict version.
            if (span[i - 1].CompareTo(span[i]) > 0)
                throw new InvalidOperationException("Span is not increasing");
        }
    }

    public static void AssertStrictlyIncreasing<T>(this ReadOnlySpan<T> span)
        where T : IComparable<T>
    {
        for (int i = 1; i < span.Length; i++)
        {
            if (span[i - 1].CompareTo(span[i]) >= 0)
                throw new InvalidOperationException("Span is not strictly increasing");
        }
    }

    /// <summary>
    /// The predicate travels as the context, so the static lambda captures nothing and needs no
    /// closure.
    /// </summary>
    public static bool Any<T>(this ReadOnlySpan<T> span, Func<T, bool> predicate) =>
        Any(span, predicate, static (predicate, element) => predicate(element));

    public static bool Any<T, TContext>(this ReadOnlySpan<T> span, TContext context, Func<TContext, T, bool> predicate)
    {
        foreach (T element in span)
        {
            if (predicate(context, element))
                return true;
        }

        return false;
    }

    public static bool All<T>(this ReadOnlySpan<T> span, Func<T, bool> predicate) =>
        All(span, predicate, static (predicate, element) => predicate(element));

    public static bool All<T, TContext>(this ReadOnlySpan<T> span, TContext context, Func<TContext, T, bool> predicate)
    {
        foreach (T element in span)
        {
            if (!predicate(context, element))
                return false;
        }

        // An empty span ends here too, so it counts as true, while Any gives false for it.
        return true;
    }

    internal static int BinarySearch<T, TSought>(ReadOnlySpan<T> values, TSought sought, int min, int max)
        where TSought : struct, ISought<T>
    {
        // An empty range, such as 0 to -1 for an empty span, skips the loop and gives ~0 = -1,
        // which means not found.
        while (min <= max)
        {
            // The sum of two large places may overflow int, but read as uint it is still right and
            // halves correctly.
            int middle = (int)((uint)(min + max) / 2);
            int place = sought.Place(values[middle]);
            if (place == 0)
                return middle;
            if (place < 0)
                min = middle + 1;
            else
                max = middle - 1;
        }

        // Here min is the place where the value would belong. For 4 in [1, 3, 5], min goes to 2,
        // then max to 1, and the result is ~2 = -3; applying ~ again gives 2.
        return ~min;
    }

    private readonly struct SoughtValue<T>(T value) : ISought<T>
        where T : IComparable<T>
    {
        public int Place(in T element) => element.CompareTo(value);
    }
}
