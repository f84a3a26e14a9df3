/*
 * Reads and writes unmanaged elements through a raw pointer kept beside the handle of their
 * allocation. The constructor gets both from UnmanagedMemory; Resize and Dispose work on the
 * handle and then update only the copy they are called on. Code that resizes or disposes the
 * caller's array should therefore take it by reference.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// An array with its address and length in the value itself, the fastest to read. After it is resized or disposed through
/// one copy, the others are stale.
/// </summary>
public unsafe struct UnsafeArray<T> : IUnmanagedIndexable<T>, IDisposable
    where T : unmanaged
{
    private readonly MemoryHandle m_handle;
    private T* m_ptr;
    private int m_length;

    public UnsafeArray(int capacity, Allocator allocator)
    {
        UnmanagedMemory.Allocate(allocator, (long)capacity * sizeof(T), UUtility.AlignOf<T>(), out m_handle, out byte* pointer);
        m_ptr = (T*)pointer;
        m_length = capacity;
    }

    public UnsafeArray(UnsafeArray<T> other, Allocator allocator)
        : this(other.m_length, allocator) => other.AsSpan().CopyTo(AsSpan());

    /// <summary>False for an array without elements.</summary>
    public readonly bool IsValid => m_length > 0;

    public readonly int Count => m_length;

    public readonly int Length => m_length;

    public readonly Allocator Allocator => UnmanagedMemory.GetAllocInfo(m_handle).AllocatorType;

    public readonly ref T this[int index]
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get
        {
            // As unsigned numbers, negative indexes become huge, -1 being 4294967295, so one
            // comparison covers both ends.
            if ((uint)index >= (uint)m_length)
                ThrowOutOfRange(index);
            ThrowIfStale();
            return ref m_ptr[index];
        }
    }

    public readonly T GetUnsafe(int index) => this[index];

    public readonly void SetUnsafe(int index, T value) => this[index] = value;

    public readonly void Swap(int i, int j)
    {
        ThrowIfInvalid();
        (this[i], this[j]) = (this[j], this[i]);
    }

    public readonly Span<T> AsSpan()
    {
        // An empty array throws here instead of giving an empty span, so callers check IsValid or
        // Count first.
        ThrowIfInvalid();
        ThrowIfStale();
        return new Span<T>(m_ptr, m_length);
    }

    public readonly void Fill(T value) => AsSpan().Fill(value);

    /// <summary>Doubles the length. New elements are zero.</summary>
    public void Resize()
    {
        // Checked, so that a length beyond the range of int throws before the memory is touched.
        int length = checked(m_length * 2);
        UnmanagedMemory.Reallocate(m_handle, (long)length * sizeof(T), UUtility.AlignOf<T>());
        // Reallocation may move the elements, so the pointer is read again from the handle, which
        // stays the same.
        m_ptr = (T*)UnmanagedMemory.GetAccess(m_handle);
        m_length = length;
    }

    /// <summary>Does nothing when this copy was never made or is disposed.</summary>
    public void Dispose()
    {
        // Tests the pointer rather than IsValid, which is false for a zero length even if memory
        // is held.
        if (m_ptr is not null)
            UnmanagedMemory.Free(m_handle);
        this = default;
    }

    private readonly void ThrowIfInvalid()
    {
        if (!IsValid)
            throw new InvalidOperationException("Array is invalid.");
    }

    /// <summary>
    /// Calls to this are left out of builds without DEBUG, where the indexer pays only for its
    /// bounds check.
    /// </summary>
    [Conditional("DEBUG")]
    private readonly void ThrowIfStale()
    {
        if (UnmanagedMemory.GetAccess(m_handle) != m_ptr)
            throw new UnmanagedMemoryException("The array was resized through another copy.");
    }

    private readonly void ThrowOutOfRange(int index) =>
        throw new IndexOutOfRangeException($"Index {index} is out of range. Length: {m_length}");
}
