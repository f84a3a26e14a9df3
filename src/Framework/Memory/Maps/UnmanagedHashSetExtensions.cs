/*
 * Disposes each key of a set while the set's memory still lives, then the set, and resets the
 * caller's variable.
 */
namespace Tallbrook.Framework.Memory;

public static class UnmanagedHashSetExtensions
{
    /// <summary>Disposes the keys, then the set.</summary>
    public static void DisposeWithContent<TKey, TComparer>(this ref UHashSet<TKey, TComparer> set)
        where TKey : unmanaged, IDisposable
        where TComparer : unmanaged, IEqualityComparer<TKey>
    {
        foreach (TKey key in set)
            key.Dispose();
        set.Dispose();
        set = default;
    }
}
