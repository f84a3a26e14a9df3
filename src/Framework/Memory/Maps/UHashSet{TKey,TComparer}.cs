using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// A hash set outside the garbage collector. Its keys come in the order in which they were added, except that a new key
/// takes the place of the one removed last. Copies of the value are the same set, and one of them disposes it. Enumerators
/// end when it grows.
/// </summary>
public readonly struct UHashSet<TKey, TComparer> : IDisposable
    where TKey : unmanaged
    where TComparer : unmanaged, IEqualityComparer<TKey>
{
    private readonly UHashMap<TKey, Nothing, TComparer> m_map;

    public UHashSet(int capacity, Allocator allocator, TComparer comparer = default) => m_map = new(capacity, allocator, comparer);

    /// <summary>Copies the other set, the order of its keys included.</summary>
    public UHashSet(UHashSet<TKey, TComparer> other, Allocator allocator) => m_map = new(other.m_map, allocator);

    public bool IsValid => m_map.IsValid;

    public int Count => m_map.Count;

    public int Capacity => m_map.Data.Capacity;

    /// <summary>Makes room for more keys. Unlike a map, a set uses its whole capacity.</summary>
    public void EnsureCapacityForAddition(int addition)
    {
        int needed = checked(Count + addition);
        while (needed > Capacity)
            Resize();
    }

    /// <summary>At least doubles the capacity.</summary>
    public void Resize() => m_map.Resize(2 * Capacity);

    /// <summary>The key's entry, or -1.</summary>
    public int FindEntry(TKey key) => m_map.FindEntry(key);

    public bool Contains(TKey key) => m_map.ContainsKey(key);

    /// <inheritdoc cref="Contains"/>
    public bool ContainsKey(TKey key) => m_map.ContainsKey(key);

    /// <returns>Whether the key is new.</returns>
    public bool Add(TKey key)
    {
        EnsureCapacityForAddition(1);
        return m_map.Data.Set(key, default);
    }

    public void AddRange(ReadOnlySpan<TKey> span)
    {
        EnsureCapacityForAddition(span.Length);
        UHashMapData<TKey, Nothing, TComparer> data = m_map.Data;
        foreach (TKey key in span)
            data.Set(key, default);
    }

    /// <summary>Allowed in a loop over the set.</summary>
    public bool Remove(TKey key) => m_map.Remove(key);

    /// <summary>Replaces the other set's keys by this one's.</summary>
    public void CopyTo(UHashSet<TKey, TComparer> other)
    {
        other.Clear();
        foreach (TKey key in this)
            other.Add(key);
    }

    /// <summary>Keeps the capacity.</summary>
    public void Clear() => m_map.Clear();

    /// <summary>The keys, for this frame.</summary>
    public Span<TKey> AsSpan()
    {
        Span<TKey> keys = new UList<TKey>(Count, Allocator.Temp).AsSpan(Count);
        AsSpan(keys);
        return keys;
    }

    /// <summary>Writes the keys to the start of the span.</summary>
    public void AsSpan(Span<TKey> span)
    {
        int count = 0;
        foreach (TKey key in this)
            span[count++] = key;
    }

    public UHashSetIterator<TKey> GetEnumerator() => new(m_map.GetEnumerator());

    /// <summary>Only logs when the set has ended already.</summary>
    public void Dispose()
    {
        if (IsValid)
            m_map.Dispose();
        else
            EngineLog.Error($"UHashSet<{typeof(TKey).Name}, {typeof(TComparer).Name}> is invalid");
    }

    public void ThrowIfInvalid()
    {
        if (!IsValid)
            throw new InvalidOperationException("UHashSet is invalid");
    }
}
