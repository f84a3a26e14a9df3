/*
 * Keeps records in one allocation and their entries in a second, both indexed by slot. Add reuses
 * the slot freed last, else takes the next unused one and grows when none is left; RemoveAt links
 * a slot into the chain of free ones. Get checks range, occupancy, version and record size before
 * it reads, while Set leaves the version out. Addresses, counts and the head of the chain are
 * fields of the struct, so a change made through one copy doesn't reach another. The static throw
 * helpers also serve UFreeList.
 */
using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// A free list of records whose type is known only when the game runs, with its addresses and counts in the value itself.
/// It lives in one place; copies are for reading, until the next change. Versions move on with every addition and removal.
/// </summary>
public unsafe struct UnsafeFreeList : IDisposable
{
    private readonly int m_stride;
    private readonly int m_align;
    private readonly MemoryHandle m_handle;
    private readonly MemoryHandle m_entriesHandle;
    private int m_capacity;
    /// <summary>
    /// Like m_entries, a kept address that Resize replaces; a copy taken before that still holds
    /// the old one.
    /// </summary>
    private byte* m_ptr;
    private UFreeListEntry* m_entries;
    /// <summary>
    /// Has a meaning only while m_freeCount is above 0. After the last free slot is taken it holds
    /// EndOfChain, and after Clear whatever was there before.
    /// </summary>
    private int m_freeIndex;
    private int m_count;
    private int m_freeCount;

    /// <param name="stride">Bytes a record.</param>
    public UnsafeFreeList(int capacity, int stride, int align, Allocator allocator)
    {
        m_stride = stride;
        m_align = align;
        m_capacity = capacity;
        UnmanagedMemory.Allocate(allocator, (long)capacity * stride, align, out m_handle, out m_ptr);
        UnmanagedMemory.Allocate(allocator, (long)capacity * sizeof(UFreeListEntry), sizeof(int), out m_entriesHandle, out byte* entries);
        m_entries = (UFreeListEntry*)entries;
    }

    public readonly bool IsValid => UnmanagedMemory.IsValid(m_handle);

    public void Add<T>(T value, out int index, out int version)
        where T : unmanaged
    {
        // Comes first, so that a record of the wrong size leaves the list as it was.
        ThrowIfOtherStride<T>();
        if (m_freeCount < 1)
        {
            EnsureCapacityForAddition(1);
            index = m_count++;
        }
        else
        {
            index = m_freeIndex;
            // The link must be read before the entry is marked occupied below, or the rest of the
            // chain would be lost.
            m_freeIndex = m_entries[index].Next;
            m_freeCount--;
        }

        m_entries[index].Next = UFreeListEntry.Occupied;
        // Removal moves the version on as well: a record named with version 5 leaves 6 behind, and
        // the next one in that slot gets 7, so the old name fails in between and afterwards.
        version = ++m_entries[index].Version;
        ((T*)m_ptr)[index] = value;
    }

    public readonly void Get<T>(int index, int version, out T value)
        where T : unmanaged
    {
        ThrowIfUnassigned(index);
        ThrowIfOtherVersion(index, version, m_entries[index].Version);
        value = Slot<T>(index);
    }

    public readonly void Set<T>(int index, T value)
        where T : unmanaged
    {
        ThrowIfUnassigned(index);
        Slot<T>(index) = value;
    }

    public void RemoveAt(int index)
    {
        ThrowIfUnassigned(index);
        ref UFreeListEntry entry = ref m_entries[index];
        entry.Version++;
        // With no other free slot m_freeIndex is out of date and must not be linked. Removing 2
        // and then 5 gives entry 2 the end mark and entry 5 the link 2, so the next additions take
        // 5, then 2.
        entry.Next = m_freeCount > 0 ? m_freeIndex : UFreeListEntry.EndOfChain;
        m_freeIndex = index;
        m_freeCount++;
    }

    /// <inheritdoc cref="UFreeList{T}.IsEntryValid"/>
    public readonly bool IsValidVersion(int index, int version) =>
        (uint)index < (uint)m_count && m_entries[index].Version == version;

    public readonly int GetVersion(int index)
    {
        ThrowIfOutOfRange(index, m_count);
        return m_entries[index].Version;
    }

    public readonly bool IsEmpty(int index) => (uint)index >= (uint)m_count || m_entries[index].Next != UFreeListEntry.Occupied;

    public void EnsureCapacityForAddition(int addition)
    {
        // Free slots count as room. With capacity 4, count 4 and one free slot, one addition fits
        // (4 < 4 is false), while two need 5 and double the capacity to 8.
        while (m_capacity < m_count - m_freeCount + addition)
            Resize();
    }

    /// <summary>At least doubles the capacity.</summary>
    public void Resize()
    {
        // Capacity 0 becomes 1, since doubling alone would never leave 0. Overflow throws here,
        // before either allocation is touched.
        int capacity = checked(Math.Max(2 * m_capacity, 1));
        UnmanagedMemory.Reallocate(m_handle, (long)capacity * m_stride, m_align);
        UnmanagedMemory.Reallocate(m_entriesHandle, (long)capacity * sizeof(UFreeListEntry), sizeof(int));
        m_capacity = capacity;
        // The handles stay the same but the blocks may have moved, so both addresses are fetched
        // again.
        m_ptr = UnmanagedMemory.GetAccess(m_handle);
        m_entries = (UFreeListEntry*)UnmanagedMemory.GetAccess(m_entriesHandle);
    }

    /// <summary>Removes every record; no name given before matches again. Keeps the capacity.</summary>
    public void Clear()
    {
        // Links may stay as they are: slots at or past m_count read as empty, and Add marks each
        // one again when it hands it out.
        for (int i = 0; i < m_capacity; i++)
            m_entries[i].Version++;
        new StrideSpan(m_ptr, m_capacity, m_stride).Clear();
        m_count = 0;
        m_freeCount = 0;
    }

    public void Dispose()
    {
        if (IsValid)
        {
            UnmanagedMemory.Free(m_handle);
            UnmanagedMemory.Free(m_entriesHandle);
        }

        this = default;
    }

    internal static void ThrowIfOutOfRange(int index, int count)
    {
        // The cast turns a negative index into a huge one, so a single comparison rejects both
        // ends; -1 becomes 4294967295.
        if ((uint)index >= (uint)count)
            throw new IndexOutOfRangeException($"Index {index} is out of range for UFreeList of length {count}");
    }

    internal static void ThrowIfOtherVersion(int index, int expected, int version)
    {
        if (version != expected)
            throw new InvalidOperationException($"Version mismatch for index {index}. Expected {expected}, got {version}");
    }

    [DoesNotReturn]
    internal static void ThrowUnassigned(int index, int count) =>
        throw new IndexOutOfRangeException($"Index {index} is unassigned in UFreeList of length {count}");

    private readonly void ThrowIfUnassigned(int index)
    {
        ThrowIfOutOfRange(index, m_count);
        if (IsEmpty(index))
            ThrowUnassigned(index, m_count);
    }

    private readonly ref T Slot<T>(int index)
        where T : unmanaged
    {
        ThrowIfOtherStride<T>();
        ThrowIfStale();
        return ref ((T*)m_ptr)[index];
    }

    private readonly void ThrowIfOtherStride<T>()
        where T : unmanaged
    {
        if (sizeof(T) != m_stride)
            throw new ArgumentException($"{typeof(T)} has {sizeof(T)} bytes, the records of this list {m_stride}.");
    }

    /// <summary>
    /// Calls to this are left out of builds that don't define DEBUG.
    /// </summary>
    [Conditional("DEBUG")]
    private readonly void ThrowIfStale()
    {
        if (UnmanagedMemory.GetAccess(m_handle) != m_ptr)
            throw new UnmanagedMemoryException("The list was changed through another copy.");
    }
}
