/*
 * Presents the allocation behind a MemoryHandle as elements of T. The element count is derived
 * from the byte length on each use, and the address is looked up each time, so Resize and
 * EnsureCapacity can swap the block while the handle and all copies of the struct stay usable.
 * AsRef and AsSpan are the checked ways to the elements. Spans, references and pointers taken
 * before a resize still point to the old block and must be fetched again.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>The elements of one allocation. Copies share it; one of them disposes it.</summary>
public struct UMemory<T>(MemoryHandle handle) : IDisposable
    where T : unmanaged
{
    /// <param name="align">0 for the element's own alignment.</param>
    public unsafe UMemory(int length, Allocator allocator, int align = 0)
        : this(default)
    {
        // The product is computed as long, so a size beyond int.MaxValue is rejected by
        // UnmanagedMemory instead of wrapping round.
        UnmanagedMemory.Allocate(allocator, (long)length * sizeof(T), align == 0 ? UUtility.AlignOf<T>() : align, out MemoryHandle allocated);
        Handle = allocated;
    }

    public MemoryHandle Handle { get; private set; } = handle;

    public readonly bool IsValid => UnmanagedMemory.IsValid(Handle);

    public readonly Allocator Allocator => AllocInfo.AllocatorType;

    public readonly int ByteLength => UnmanagedMemory.GetLength(Handle);

    public readonly int Align
    {
        get
        {
            ThrowIfInvalid();
            return UnmanagedMemory.GetAlign(Handle);
        }
    }

    /// <summary>The number of elements.</summary>
    public readonly int TLength => AsSpan().Length;

    internal readonly AllocInfo AllocInfo => UnmanagedMemory.GetAllocInfo(Handle);

    internal readonly unsafe T* UnsafePointer => (T*)UnmanagedMemory.GetAccess(Handle);

    /// <summary>
    /// The setter can be readonly because it writes to the allocation and not to the struct.
    /// </summary>
    public readonly T this[int index]
    {
        get => AsRef(index);
        set => AsRef(index) = value;
    }

    /// <summary>Copies elements from one allocation to another; at least one.</summary>
    public static void Copy(UMemory<T> dst, int dstIndex, UMemory<T> src, int srcIndex, int length)
    {
        dst.ThrowIfInvalid();
        src.ThrowIfInvalid();
        dst.ThrowIfOutOfRange(dstIndex);
        // Checking the first and last index covers the range: index 2 and length 3 test 2 and 4. A
        // length of 0 at index 0 tests -1 and throws.
        dst.ThrowIfOutOfRange(dstIndex + length - 1);
        src.ThrowIfOutOfRange(srcIndex);
        src.ThrowIfOutOfRange(srcIndex + length - 1);
        src.AsSpan().Slice(srcIndex, length).CopyTo(dst.AsSpan()[dstIndex..]);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly unsafe ref T AsRef(int index)
    {
        byte* pointer = UnmanagedMemory.GetAccess(Handle, out int byteLength);
        // The unsigned comparison rejects negative indices too. With 12 bytes of a 4-byte element,
        // indices 0 to 2 pass.
        if ((uint)index >= (uint)byteLength / (uint)sizeof(T))
            ThrowOutOfRange(index);
        return ref ((T*)pointer)[index];
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly unsafe Span<T> AsSpan()
    {
        byte* pointer = UnmanagedMemory.GetAccess(Handle, out int byteLength);
        // Integer division drops bytes at the end that don't fill a whole element.
        return new Span<T>(pointer, byteLength / sizeof(T));
    }

    public readonly void CopyTo(Span<T> span)
    {
        // The lengths must be equal; a longer span is refused as well.
        if (span.Length != TLength)
            throw new ArgumentException("Span length does not match memory length");
        AsSpan().CopyTo(span);
    }

    public readonly unsafe void Clear() => UUtility.MemClearT(UnsafePointer, TLength);

    public readonly unsafe void Fill(T value) => UUtility.MemSetT(UnsafePointer, TLength, value);

    public readonly UMemory<T> Clone(Allocator allocator)
    {
        ThrowIfInvalid();
        // The copy gets the element's own alignment, even if the source was allocated with another
        // one.
        UMemory<T> copy = new(TLength, allocator);
        AsSpan().CopyTo(copy.AsSpan());
        return copy;
    }

    public readonly unsafe void EnsureCapacity(int capacity)
    {
        // Growth at least doubles the length, so repeated small requests don't copy each time:
        // from 10 elements, a capacity of 12 gives 20 and a capacity of 50 gives 50. TLength then
        // reports the new size.
        int length = TLength;
        if (length < capacity)
            Resize(Math.Max(capacity, 2L * length) * sizeof(T));
    }

    /// <summary>Keeps the handle and the elements that fit in; new ones are zero.</summary>
    public readonly void Resize(long newByteLength)
    {
        ThrowIfInvalid();
        // The new block is taken before the old one is freed, so both need room for a moment. It
        // is aligned for T, whatever alignment the constructor was given.
        UnmanagedMemory.Reallocate(Handle, newByteLength, UUtility.AlignOf<T>());
    }

    public readonly UMemory AsTypeless()
    {
        ThrowIfInvalid();
        return new UMemory(Handle);
    }

    public void Dispose()
    {
        // Makes a late dispose throw; UnmanagedMemory.Free alone would only log it.
        ThrowIfInvalid();
        UnmanagedMemory.Free(Handle);
        Handle = default;
    }

    public readonly void ThrowIfInvalid()
    {
        if (!IsValid)
            throw new InvalidOperationException("Invalid memory");
    }

    public readonly void ThrowIfOutOfRange(int index)
    {
        if ((uint)index >= (uint)TLength)
            ThrowOutOfRange(index);
    }

    [DoesNotReturn]
    private readonly void ThrowOutOfRange(int index) =>
        throw new IndexOutOfRangeException($"Index {index} is out of range. Length {TLength}");
}
