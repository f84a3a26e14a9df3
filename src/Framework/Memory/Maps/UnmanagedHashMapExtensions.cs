/*
 * Ends a map together with what its values or keys own. Both methods dispose the entries while the
 * map's memory still lives, then the map, then reset the caller's variable through the ref
 * parameter.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Memory;

public static class UnmanagedHashMapExtensions
{
    /// <summary>Disposes the values, then the map.</summary>
    public static void DisposeWithValues<TKey, TValue, TComparer>(this ref UHashMap<TKey, TValue, TComparer> map)
        where TKey : unmanaged
        where TValue : unmanaged, IDisposable
        where TComparer : unmanaged, IEqualityComparer<TKey>
    {
        foreach (RefKeyValue<TKey, TValue> entry in map.ByRef)
            entry.Value.Dispose();
        map.Dispose();
        // Only the caller's variable is reset; other copies of the map still hold the ended
        // handle.
        map = default;
    }

    /// <summary>Disposes the keys, then the map.</summary>
    public static void DisposeWithKeys<TKey, TValue, TComparer>(this ref UHashMap<TKey, TValue, TComparer> map)
        where TKey : unmanaged, IDisposable
        where TValue : unmanaged
        where TComparer : unmanaged, IEqualityComparer<TKey>
    {
        foreach (KeyValue<TKey, TValue> entry in map)
            entry.Key.Dispose();
        map.Dispose();
        map = default;
    }
}
