using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// A hash map outside the garbage collector. Its keys come in the order in which they were added, except that a new key
/// takes the place of the one removed last. Copies of the value are the same map, and one of them disposes it. Views,
/// references and enumerators end when it grows; setting a key may let it grow, also one that is there already.
/// </summary>
public readonly unsafe struct UHashMap<TKey, TValue, TComparer> : IDisposable
    where TKey : unmanaged
    where TValue : unmanaged
    where TComparer : unmanaged, IEqualityComparer<TKey>
{
    private readonly CompositeMemory<UHashMapMemoryLayout<TKey, TValue, TComparer>> m_memory;

    public UHashMap(int capacity, Allocator allocator, TComparer comparer = default)
    {
        m_memory = new(new UHashMapMemoryLayout<TKey, TValue, TComparer>(HashExtensions.GetLargerPrimeSize(capacity)), allocator);
        Data.Fixed.Comparer = comparer;
    }

    /// <summary>Copies the other map, the order of its keys included.</summary>
    public UHashMap(UHashMap<TKey, TValue, TComparer> other, Allocator allocator) => m_memory = other.m_memory.Clone(allocator);

    /// <summary>The map that lives in this memory already.</summary>
    public UHashMap(MemoryHandle handle) => m_memory = new(handle);

    public bool IsValid => m_memory.IsValid;

    public MemoryHandle Handle => m_memory.Handle;

    /// <summary>The number of keys.</summary>
    public int Count => Data.Count;

    public UHashMapData<TKey, TValue, TComparer> Data => new(Handle);

    /// <summary>For loops that change the values.</summary>
    public UHashMapRefIterator<TKey, TValue> ByRef => new(GetEnumerator());

    public TValue this[TKey key]
    {
        get => TryGetValue(key, out TValue value) ? value : throw new ArgumentException($"Key {key} not found");
        set => Set(key, value);
    }

    public void EnsureCapacityForAddition(int additionCount)
    {
        UHashMapData<TKey, TValue, TComparer> data = Data;
        if (checked(data.Count + additionCount) >= data.Capacity)
            Resize(ref data, additionCount);
    }

    /// <summary>At least doubles the room, and renews the view.</summary>
    public void Resize(ref UHashMapData<TKey, TValue, TComparer> data, int addition)
    {
        Resize(Math.Max(2 * data.Capacity, checked(data.Capacity + addition)));
        data = Data;
    }

    /// <summary>Makes room for more keys and renews the view, since that may have moved the map.</summary>
    public void EnsureCapacityForAddition(ref UHashMapData<TKey, TValue, TComparer> data, int addition)
    {
        EnsureCapacityForAddition(addition);
        data = Data;
    }

    /// <summary>The key's entry, or -1.</summary>
    public int FindEntry(TKey key) => Data.FindEntry(key);

    public ref TValue GetValueRefInEntry(int entryIndex)
    {
        UHashMapData<TKey, TValue, TComparer> data = Data;
        if ((uint)entryIndex >= (uint)data.Capacity)
            throw new IndexOutOfRangeException($"Index {entryIndex} is out of range [0, {data.Capacity})");
        if (entryIndex >= data.Fixed.Count || data.Entries[entryIndex].Hash == UHashEntry<TKey>.Removed)
            throw new ArgumentException($"Entry {entryIndex} is not valid");
        return ref data.Values[entryIndex];
    }

    /// <summary>The value of a key that is there.</summary>
    public ref TValue GetValueRef(TKey key) => ref GetValueRefInEntry(FindEntry(key));

    public bool ContainsKey(TKey key) => Data.ContainsKey(key);

    public bool TryGetValue(TKey key, out TValue value) => Data.TryGetValue(key, out value);

    /// <summary>Adds the key or replaces its value.</summary>
    /// <returns>Whether the key is new.</returns>
    public bool Set(TKey key, TValue value)
    {
        EnsureCapacityForAddition(1);
        return Data.Set(key, value);
    }

    /// <summary>Allowed in a loop over the map.</summary>
    public bool Remove(TKey key) => Data.Remove(key, out _);

    /// <inheritdoc cref="Remove(TKey)"/>
    public bool Remove(TKey key, out TValue value) => Data.Remove(key, out value);

    /// <summary>Keeps the capacity.</summary>
    public void Clear() => Data.Clear();

    public UHashMapIterator<TKey, TValue> GetEnumerator()
    {
        UHashMapData<TKey, TValue, TComparer> data = Data;
        return new UHashMapIterator<TKey, TValue>(Handle, data.Entries, data.Values, ref data.Fixed.Count);
    }

    /// <summary>Only logs when the map has ended already.</summary>
    public void Dispose()
    {
        if (IsValid)
            m_memory.Dispose();
        else
            EngineLog.Error($"UHashMap<{typeof(TKey).Name}, {typeof(TValue).Name}, {typeof(TComparer).Name}> is invalid");
    }

    public void ThrowIfInvalid()
    {
        if (!IsValid)
            throw new InvalidOperationException("UHashMap is invalid");
    }

    internal void Resize(int newCapacity) => m_memory.Reinitialize(new(HashExtensions.GetLargerPrimeSize(newCapacity)));
}
