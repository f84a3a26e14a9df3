/*
 * Stores unmanaged elements in one block from UnmanagedMemory and keeps the block's address,
 * capacity and count in the struct. Adding to a full list goes through Resize, which fetches the
 * address again under the same handle. A capacity of 0 marks a default or disposed list, which
 * cannot grow. Debug builds also compare the kept address with the handle's when elements are
 * reached through the indexer, Add or AsSpan.
 */
using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// A list with its address and count in the value itself, the fastest to read. It lives in one place, a field of its
/// owner: after a change there, every copy is stale. A default list can't be added to.
/// </summary>
public unsafe struct UnsafeList<T> : IUnmanagedIndexable<T>, IDisposable
    where T : unmanaged
{
    private readonly MemoryHandle m_handle;
    private T* m_ptr;
    private int m_capacity;
    private int m_count;

    public UnsafeList(int capacity, Allocator allocator)
    {
        UnmanagedMemory.Allocate(allocator, (long)capacity * sizeof(T), UUtility.AlignOf<T>(), out m_handle, out byte* pointer);
        m_ptr = (T*)pointer;
        m_capacity = capacity;
    }

    public UnsafeList(UnsafeList<T> other, Allocator allocator)
        : this(other.m_count, allocator)
    {
        // The count is still 0 here, so AsSpan would be empty; the target span is built from the
        // capacity instead.
        other.AsSpan().CopyTo(new Span<T>(m_ptr, m_capacity));
        m_count = other.m_count;
    }

    public readonly int Capacity => m_capacity;

    public readonly int Count => m_count;

    public readonly int Length => m_count;

    public readonly bool IsValid => m_capacity > 0;

    public readonly ref T this[int index]
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get
        {
            // As uint, a negative index becomes huge, so one comparison covers both ends.
            if ((uint)index >= (uint)m_count)
                ThrowOutOfRange(index);
            ThrowIfStale();
            return ref m_ptr[index];
        }
    }

    /// <summary>Reads without any check.</summary>
    public readonly T GetUnsafe(int index) => m_ptr[index];

    /// <summary>Writes without any check.</summary>
    public readonly void SetUnsafe(int index, T value) => m_ptr[index] = value;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Add(T item)
    {
        if (m_count >= m_capacity)
            Resize(m_count + 1);
        ThrowIfStale();
        m_ptr[m_count++] = item;
    }

    public void AddRange(ReadOnlySpan<T> items)
    {
        if (items.IsEmpty)
            return;
        ThrowIfInvalid();
        int count = checked(m_count + items.Length);
        if (count >= m_capacity)
        {
            // The elements may be the list's own, which move with it.
            bool areOwn = items.Overlaps(AsSpan(), out int offset);
            Resize(count);
            // Overlaps measures from the items to the list, so items that start at element 2 give
            // -2, and Slice(2) finds them in the moved block.
            if (areOwn)
                items = AsSpan().Slice(-offset, items.Length);
        }

        items.CopyTo(new Span<T>(m_ptr + m_count, items.Length));
        m_count = count;
    }

    public void Insert(int index, T item)
    {
        ThrowIfInvalid();
        if ((uint)index > (uint)m_count)
            ThrowOutOfRange(index);
        // Add makes room and raises the count first. Inserting x at 1 into a, b, c gives a, b, c,
        // x; then the tail b, c, x becomes b, b, c and finally x, b, c. CopyTo copes with the
        // overlap.
        Add(item);
        Span<T> moved = AsSpan()[index..];
        moved[..^1].CopyTo(moved[1..]);
        moved[0] = item;
    }

    public void RemoveAt(int index) => RemoveRange(index, 1);

    /// <summary>Moves the last element into the gap.</summary>
    public void RemoveAtSwapBack(int index)
    {
        ThrowIfInvalid();
        // The indexer on the left runs first, so an empty list throws before element -1 is read.
        this[index] = m_ptr[m_count - 1];
        m_count--;
    }

    public void RemoveRange(int index, int count)
    {
        ThrowIfInvalid();
        if ((uint)index >= (uint)m_count)
            ThrowOutOfRange(index);
        // Comparing with what is left avoids a sum that could overflow; a negative count fails as
        // a huge uint.
        if ((uint)count > (uint)(m_count - index))
            ThrowOutOfRange(index + count);
        Span<T> elements = AsSpan();
        elements[(index + count)..].CopyTo(elements[index..]);
        m_count -= count;
    }

    public readonly void Swap(int i, int j)
    {
        ThrowIfInvalid();
        (this[i], this[j]) = (this[j], this[i]);
    }

    /// <summary>At least doubles the capacity.</summary>
    public void Resize(int newCapacity)
    {
        ThrowIfInvalid();
        // A list of capacity 8 that is asked for 9 gets 16; asked for 20, it gets 20.
        long capacity = Math.Max(newCapacity, 2L * m_capacity);
        UnmanagedMemory.Reallocate(m_handle, capacity * sizeof(T), UUtility.AlignOf<T>());
        // The block may have moved, so the address is read again; other copies of the struct keep
        // the old one.
        m_ptr = (T*)UnmanagedMemory.GetAccess(m_handle);
        m_capacity = (int)capacity;
    }

    public void EnsureCapacityForAddition(int addition)
    {
        ThrowIfInvalid();
        int capacity = checked(m_count + addition);
        if (m_capacity < capacity)
            Resize(capacity);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly Span<T> AsSpan()
    {
        ThrowIfStale();
        return new Span<T>(m_ptr, m_count);
    }

    public readonly UList<T> ToList(Allocator allocator)
    {
        ThrowIfInvalid();
        return new UList<T>(AsSpan(), allocator);
    }

    /// <summary>Keeps the capacity.</summary>
    public void Clear()
    {
        ThrowIfInvalid();
        // Zeroes the whole capacity, not only the counted elements.
        new Span<T>(m_ptr, m_capacity).Clear();
        m_count = 0;
    }

    /// <summary>Only logs when the list has ended already.</summary>
    public void Dispose()
    {
        UnmanagedMemory.Free(m_handle);
        // Resets this copy to capacity 0, so that later additions throw; other copies keep their
        // old address.
        this = default;
    }

    private readonly void ThrowIfInvalid()
    {
        if (m_capacity <= 0)
            throw new InvalidOperationException("UnsafeList is invalid.");
    }

    [Conditional("DEBUG")]
    private readonly void ThrowIfStale()
    {
        // A list without a block has nothing to compare. Only the address is checked, not the
        // count.
        if (m_capacity > 0 && UnmanagedMemory.GetAccess(m_handle) != m_ptr)
            throw new UnmanagedMemoryException("The list was changed through another copy.");
    }

    [DoesNotReturn]
    private readonly void ThrowOutOfRange(int index) =>
        throw new IndexOutOfRangeException($"Index {index} is out of range. Length: {m_count}");
}
