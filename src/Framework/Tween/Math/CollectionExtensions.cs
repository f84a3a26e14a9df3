using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Tween;

/// <summary>Random picks don't follow the seeds of levels.</summary>
public static class CollectionExtensions
{
    /// <summary>The index at which the value keeps a sorted list sorted.</summary>
    public static int BinarySearchInsertIndex<T>(this List<T> list, T value)
    {
        int index = list.BinarySearch(value);
        return index < 0 ? ~index : index;
    }

    /// <summary>Appends everything to the list and returns it.</summary>
    public static List<T> CopyTo<T>(this IEnumerable<T> source, List<T> list)
    {
        list.AddRange(source);
        return list;
    }

    /// <returns>-1 if no element fits.</returns>
    public static int FirstIndexOf<T>(this IEnumerable<T> source, Func<T, bool> condition)
    {
        int index = 0;
        foreach (T item in source)
        {
            if (condition(item))
                return index;
            index++;
        }

        return -1;
    }

    /// <param name="context">Handed to the condition, so that it needs no closure.</param>
    public static T? FirstOrDefault<T, TContext>(this IEnumerable<T> source, TContext context, Func<TContext, T, bool> condition)
    {
        foreach (T item in source)
        {
            if (condition(context, item))
                return item;
        }

        return default;
    }

    public static T GetAndRemoveAt<T>(this IList<T> source, int index)
    {
        T item = source[index];
        source.RemoveAt(index);
        return item;
    }

    /// <returns>-1 if no element equals the item.</returns>
    public static int IndexOf<T>(this T[] source, T item) => Array.IndexOf(source, item);

    public static IEnumerable<T> NotNull<T>(this IEnumerable<T?> source)
        where T : class => source.OfType<T>();

    /// <summary>The default value if there is nothing to choose from, or the source fails. Lazy shuffling is the library's <c>Shuffle</c>.</summary>
    public static T? RandomSelectOne<T>(this IEnumerable<T>? source)
    {
        try
        {
            return source is null ? default : source.Shuffle().FirstOrDefault();
        }
        catch (Exception)
        {
            return default;
        }
    }

    /// <summary>Removes in constant time by moving the last element into the gap.</summary>
    public static void RemoveAtSwapBack<T>(this IList<T> source, int index)
    {
        int last = source.Count - 1;
        source[index] = source[last];
        source.RemoveAt(last);
    }

    public static void ShuffleInPlace<T>(this IList<T> source)
    {
        for (int i = 0; i < source.Count; i++)
        {
            int other = Chance.Shared.Next(i, source.Count);
            (source[i], source[other]) = (source[other], source[i]);
        }
    }

    /// <summary>At most so many elements from the beginning.</summary>
    public static IEnumerable<T> TakeMax<T>(this IEnumerable<T> source, int maxCount) => source.Take(maxCount);
}
