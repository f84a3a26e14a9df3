/*
 * Reads and changes a hash map inside one memory block, at the offsets its layout gives. A key's
 * hash picks a bucket, the bucket names the first entry, and Next links the rest; the value lies
 * at the entry's index in a second array. Removed entries form a list of their own, which Insert
 * uses up before it takes fresh ones. Copies of this view share the block, so a change through one
 * shows in the others.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// Direct access to a map's storage for hot callers. It never grows: <see cref="UHashMap{TKey, TValue, TComparer}"/> makes
/// room first and gives a new view when it had to.
/// </summary>
public readonly unsafe struct UHashMapData<TKey, TValue, TComparer>
    where TKey : unmanaged
    where TValue : unmanaged
    where TComparer : unmanaged, IEqualityComparer<TKey>
{
    /// <summary>
    /// Stays default in a view built from a raw block, as when the layout copies a map.
    /// </summary>
    private readonly MemoryGuard m_guard;
    private readonly UHashMapMemoryLayout<TKey, TValue, TComparer>* m_layout;

    internal UHashMapData(MemoryHandle handle)
        : this(UnmanagedMemory.GetAccess(handle)) => m_guard = new MemoryGuard(handle);

    /// <param name="memory">The map's block, which starts with its layout.</param>
    internal UHashMapData(void* memory) => m_layout = (UHashMapMemoryLayout<TKey, TValue, TComparer>*)memory;

    /// <summary>The number of keys.</summary>
    public int Count => Fixed.Count - Fixed.FreeCount;

    public int Capacity => m_layout->Entries.Length;

    internal ref UHashMapFixedData<TComparer> Fixed => ref m_layout->Fixed.AsRef((byte*)m_layout);

    internal UHashEntry<TKey>* Entries => (UHashEntry<TKey>*)m_layout->Entries.GetArrayAddress((byte*)m_layout);

    internal TValue* Values => (TValue*)m_layout->Values.GetArrayAddress((byte*)m_layout);

    private int* Buckets
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get
        {
            m_guard.Check();
            return (int*)m_layout->Buckets.GetArrayAddress((byte*)m_layout);
        }
    }

    /// <summary>The key's entry, or -1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public int FindEntry(TKey key) => FindEntry(key, HashOf(key));

    public bool ContainsKey(TKey key) => FindEntry(key) >= 0;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool TryGetValue(TKey key, out TValue value)
    {
        int index = FindEntry(key);
        value = index < 0 ? default : Values[index];
        return index >= 0;
    }

    /// <summary>Adds the key or replaces its value. There must be room for one more key.</summary>
    /// <returns>Whether the key is new.</returns>
    public bool Set(TKey key, TValue value)
    {
        int hash = HashOf(key);
        int index = FindEntry(key, hash);
        if (index >= 0)
        {
            Values[index] = value;
            return false;
        }

        Insert(key, hash, value);
        return true;
    }

    public bool Remove(TKey key, out TValue value)
    {
        int hash = HashOf(key);
        // Held by reference, so that removing the first entry can rewrite the bucket.
        ref int bucket = ref Buckets[hash % m_layout->Buckets.Length];
        UHashEntry<TKey>* entries = Entries;
        int previous = -1;
        for (int i = bucket - 1; i >= 0; previous = i, i = entries[i].Next)
        {
            if (entries[i].Hash != hash || !Fixed.Comparer.Equals(entries[i].Key, key))
                continue;
            if (previous < 0)
                bucket = entries[i].Next + 1;
            else
                entries[previous].Next = entries[i].Next;
            // The unlinking above must come first, since Next now leads to the entry removed
            // before. After removing entry 4 and then 2, FreeList is 2 and its Next is 4. The
            // value's slot isn't touched, so it can still be read below.
            entries[i] = new UHashEntry<TKey> { Hash = UHashEntry<TKey>.Removed, Next = Fixed.FreeList };
            Fixed.FreeList = i;
            Fixed.FreeCount++;
            value = Values[i];
            return true;
        }

        value = default;
        return false;
    }

    public void Clear()
    {
        // Buckets count from 1, so zeros mean empty. Old entries stay in memory but are out of
        // reach once Count is 0.
        m_layout->Buckets.AsSpan<int>((byte*)m_layout).Clear();
        Fixed = new UHashMapFixedData<TComparer> { Comparer = Fixed.Comparer };
    }

    /// <summary>Fills a new map with the keys of another one, in the order of its entries.</summary>
    internal void AddAll(UHashMapData<TKey, TValue, TComparer> other)
    {
        Fixed.Comparer = other.Fixed.Comparer;
        UHashEntry<TKey>* entries = other.Entries;
        for (int i = 0; i < other.Fixed.Count; i++)
        {
            // Kept hashes are reused, and no search for duplicates is needed, as the source holds
            // each key once.
            if (entries[i].Hash != UHashEntry<TKey>.Removed)
                Insert(entries[i].Key, entries[i].Hash, other.Values[i]);
        }
    }

    /// <summary>
    /// Without its sign a hash gives a valid remainder and can't equal Removed: -1 becomes
    /// 2147483647.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private int HashOf(TKey key) => Fixed.Comparer.GetHashCode(key) & int.MaxValue;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private int FindEntry(TKey key, int hash)
    {
        UHashEntry<TKey>* entries = Entries;
        // An empty bucket holds 0, which gives -1 and ends the search at once. Hashes are compared
        // first, so the comparer runs only when they agree.
        int i = Buckets[hash % m_layout->Buckets.Length] - 1;
        while (i >= 0 && (entries[i].Hash != hash || !Fixed.Comparer.Equals(entries[i].Key, key)))
            i = entries[i].Next;
        return i;
    }

    private void Insert(TKey key, int hash, TValue value)
    {
        UHashEntry<TKey>* entries = Entries;
        int index;
        // FreeCount decides, because a FreeList of 0 may be unset or mean entry 0.
        if (Fixed.FreeCount < 1)
        {
            if (Fixed.Count == Capacity)
                ThrowFull();
            index = Fixed.Count++;
        }
        else
        {
            index = Fixed.FreeList;
            Fixed.FreeList = entries[index].Next;
            Fixed.FreeCount--;
        }

        ref int bucket = ref Buckets[hash % m_layout->Buckets.Length];
        // The new entry goes to the front of its bucket. With 7 buckets, hash 12 falls into bucket
        // 5; if that held 0, Next becomes -1, and entry 3 is stored there as 4.
        entries[index] = new UHashEntry<TKey> { Key = key, Hash = hash, Next = bucket - 1 };
        bucket = index + 1;
        Values[index] = value;
    }

    [DoesNotReturn]
    private static void ThrowFull() => throw new InvalidOperationException("There is no room for another key.");
}
