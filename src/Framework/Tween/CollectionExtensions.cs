namespace Tallbrook.Framework.Tween;

public static class CollectionExtensions
{
    /// <summary>Removes in constant time by moving the last element into the gap.</summary>
    public static void RemoveAtSwapBack<T>(this IList<T> list, int index)
    {
        int last = list.Count - 1;
        list[index] = list[last];
        list.RemoveAt(last);
    }

    public static T GetAndRemoveAt<T>(this IList<T> list, int index)
    {
        T item = list[index];
        list.RemoveAt(index);
        return item;
    }
}
