/*
 * Does the pointer arithmetic, filling, copying and comparing on which the allocators and the
 * memory structs build. The checked methods test their arguments and then hand over to a span or
 * to one of the f_ functions, which take pointers and sizes as they come. Overloads with indices
 * first move the pointers through At and then use the plain overloads. The Align methods compute
 * addresses only and touch no memory; UnmanagedMemory.AllocUnsafe relies on their padding to find
 * room for a byte in front of a block.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// Raw memory helpers. Copies and fills log bad arguments and touch nothing, aligning throws. Copied ranges may overlap.
/// </summary>
internal static unsafe class UUtility
{
    public static void MemClear(void* ptr, long size)
    {
        // A size of 0 is logged as well, unlike in MemCpy. The allocators' callers don't meet
        // this, because UnmanagedMemory raises a request of 0 bytes to 1.
        if (ptr is null || size <= 0)
            EngineLog.Exception(new ArgumentOutOfRangeException(nameof(size), $"MemClear | Null pointer or negative size: {size}"));
        else
            f_memclear(ptr, size);
    }

    public static void MemClearT<T>(T* ptr, int count)
        where T : unmanaged
    {
        // The count is in elements, and 0 is logged like a negative one, so clearing an empty
        // range has to be skipped by the caller if the log entry is unwanted.
        if (ptr is null || count <= 0)
            EngineLog.Exception(new ArgumentOutOfRangeException(nameof(count), $"MemClearT | Null pointer or negative count: {count}"));
        else
            new Span<T>(ptr, count).Clear();
    }

    public static void MemSetT<T>(T* ptr, int count, T value)
        where T : unmanaged
    {
        // Follows the same rule as MemClearT: a count of 0 is logged and nothing is written.
        if (ptr is null || count <= 0)
            EngineLog.Exception(new ArgumentOutOfRangeException(nameof(count), $"MemSetT | Null pointer or negative count: {count}"));
        else
            new Span<T>(ptr, count).Fill(value);
    }

    /// <summary>
    /// A size of 0 is accepted and copies nothing, but both pointers must still be non-null.
    /// </summary>
    public static void MemCpy(void* dst, void* src, long size)
    {
        if (src is null)
            EngineLog.Exception(new ArgumentNullException(nameof(src), "MemCpy | Source pointer is null"));
        else if (dst is null)
            EngineLog.Exception(new ArgumentNullException(nameof(dst), "MemCpy | Destination pointer is null"));
        else if (size < 0)
            EngineLog.Exception(new ArgumentOutOfRangeException(nameof(size), $"MemCpy | Size cannot be negative: {size}"));
        else
            f_memcpy(dst, src, size);
    }

    /// <summary>
    /// The count is in elements; the span multiplies it by the element size. Span.CopyTo copes with
    /// overlapping ranges.
    /// </summary>
    public static void MemCpyT<T>(T* dst, T* src, int count)
        where T : unmanaged
    {
        if (src is null)
            EngineLog.Exception(new ArgumentNullException(nameof(src), "MemCpyT | Source pointer is null"));
        else if (dst is null)
            EngineLog.Exception(new ArgumentNullException(nameof(dst), "MemCpyT | Destination pointer is null"));
        else if (count < 0)
            EngineLog.Exception(new ArgumentOutOfRangeException(nameof(count), $"MemCpyT | Count cannot be negative: {count}"));
        else
            new Span<T>(src, count).CopyTo(new Span<T>(dst, count));
    }

    /// <summary>The indices count bytes.</summary>
    public static void MemCpy(void* dst, long dstIndex, void* src, long srcIndex, long size)
    {
        // The index is reported only if the pointers and the size are good. Otherwise the call
        // goes on to the plain overload, which logs the first of those errors, so one call logs
        // one error.
        if (dst is not null && src is not null && size >= 0 && dstIndex < 0)
            EngineLog.Exception(new ArgumentOutOfRangeException(nameof(dstIndex), $"MemCpy | Destination index cannot be negative: {dstIndex}"));
        else
            MemCpy(At((byte*)dst, dstIndex), At((byte*)src, srcIndex), size);
    }

    /// <summary>
    /// Here the indices count elements, because At moves a typed pointer: index 3 of a 4-byte
    /// element lies 12 bytes on.
    /// </summary>
    public static void MemCpyT<T>(T* dst, int dstIndex, T* src, int srcIndex, int count)
        where T : unmanaged => MemCpyT(At(dst, dstIndex), At(src, srcIndex), count);

    /// <summary>For ranges that overlap; no copy here needs a buffer for that.</summary>
    public static void MemCpyBuffered(void* dst, void* src, long size) => MemCpy(dst, src, size);

    /// <inheritdoc cref="MemCpyBuffered(void*, void*, long)"/>
    public static void MemCpyBuffered(void* dst, long dstIndex, void* src, long srcIndex, long size) => MemCpy(dst, dstIndex, src, srcIndex, size);

    /// <inheritdoc cref="MemCpyBuffered(void*, void*, long)"/>
    public static void MemCpyBufferedT<T>(T* dst, int dstIndex, T* src, int srcIndex, int count)
        where T : unmanaged => MemCpy(dst, (long)dstIndex * sizeof(T), src, (long)srcIndex * sizeof(T), (long)count * sizeof(T));

    /// <returns>The order of the first bytes that differ; -1 also for bad arguments.</returns>
    public static int MemCmp(void* ptr1, void* ptr2, int size)
    {
        if (ptr1 is null)
            EngineLog.Exception(new ArgumentNullException(nameof(ptr1), "MemCmp | Pointer 1 is null"));
        else if (ptr2 is null)
            EngineLog.Exception(new ArgumentNullException(nameof(ptr2), "MemCmp | Pointer 2 is null"));
        else if (size < 0)
            EngineLog.Exception(new ArgumentOutOfRangeException(nameof(size), $"MemCmp | Size cannot be negative: {size}"));
        else
            return f_memcmp(ptr1, ptr2, size);
        // Reached only after an error was logged; by the value alone a caller can't tell this from
        // a first range that sorts lower.
        return -1;
    }

    /// <summary>
    /// Goes past the checks of MemCmp, so the caller must pass readable pointers and a size that
    /// isn't negative. Two ranges of size 0 are equal.
    /// </summary>
    public static bool MemEquals(void* ptr1, void* ptr2, int size) => f_memcmp(ptr1, ptr2, size) == 0;

    /// <summary>
    /// The index counts elements. No length is known here, so keeping it in range is up to the
    /// caller.
    /// </summary>
    public static void WriteArrayElement<T>(void* destination, int index, T value)
        where T : unmanaged
    {
        if (destination is null)
            EngineLog.Exception(new ArgumentNullException(nameof(destination), "WriteArrayElement | Destination pointer is null"));
        else
            ((T*)destination)[index] = value;
    }

    /// <summary>
    /// Throws where WriteArrayElement logs, because there would be no element to return.
    /// </summary>
    public static T ReadArrayElement<T>(void* source, int index)
        where T : unmanaged =>
        source is null ? throw new ArgumentNullException(nameof(source), "ReadArrayElement | Source pointer is null") : ((T*)source)[index];

    /// <summary>
    /// The reference points straight into the memory, so it must not be used after the block is
    /// freed or moved.
    /// </summary>
    public static ref T ArrayElementAsRef<T>(void* ptr, int index)
        where T : unmanaged
    {
        if (ptr is null)
            throw new ArgumentNullException(nameof(ptr), "ArrayElementAsRef | Pointer is null");
        return ref ((T*)ptr)[index];
    }

    public static ref T AsRef<T>(void* ptr)
        where T : unmanaged
    {
        if (ptr is null)
            throw new ArgumentNullException(nameof(ptr), "AsRef | Pointer is null");
        return ref *(T*)ptr;
    }

    /// <summary>The value must not lie in an object, which the garbage collector may move.</summary>
    public static T* AddressOf<T>(ref T value)
        where T : unmanaged => (T*)Unsafe.AsPointer(ref value);

#pragma warning disable IDE1006 // Named after the platform's functions, which check nothing either.
    /// <summary>
    /// NativeMemory.Copy takes the source first, hence the swapped arguments. A negative size would
    /// turn into a huge one in the cast, so it must be ruled out before.
    /// </summary>
    public static void f_memcpy(void* dst, void* src, long size) => NativeMemory.Copy(src, dst, (nuint)size);

    /// <summary>
    /// Bytes compare as unsigned numbers, so 0x80 sorts after 0x7F. Only the sign of the result has
    /// a meaning.
    /// </summary>
    public static int f_memcmp(void* ptr1, void* ptr2, int size) =>
        new ReadOnlySpan<byte>(ptr1, size).SequenceCompareTo(new ReadOnlySpan<byte>(ptr2, size));

    public static void f_memclear(void* ptr, long size) => NativeMemory.Clear(ptr, (nuint)size);
#pragma warning restore IDE1006

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int AlignOf<T>()
        where T : unmanaged => AlignOfHelper<T>.Align;

    /// <summary>The next multiple of a power of two.</summary>
    public static long Align(long val, int alignment) => (val + alignment - 1) & -alignment;

    /// <summary>
    /// The first multiple of a power of two that leaves at least <paramref name="padding"/> times the alignment free
    /// before it.
    /// </summary>
    public static void* Align(void* ptr, int alignment, int padding = 0)
    {
        if (ptr is null)
            throw new ArgumentNullException(nameof(ptr), "Align | Pointer is null.");
        // Only zero and negative values are caught here; that the alignment is a power of two is
        // up to the caller, since the mask below works for no other value.
        if (alignment <= 0)
            throw new ArgumentOutOfRangeException(nameof(alignment), "Alignment must be greater than 0.");
        // Negating a power of two gives a mask that clears the low bits. For address 1000 and
        // alignment 16, padding 0 gives 1015 masked to 1008, and padding 1 gives 1031 masked to
        // 1024, which leaves 24 bytes free. With padding 0 an aligned address stays as it is.
        return (void*)(((nint)ptr + ((nint)alignment * (padding + 1)) - 1) & -alignment);
    }

    /// <param name="alignOffset">How far the result lies behind the value.</param>
    public static int Align(int val, int alignment, out int alignOffset)
    {
        // The sum is formed as long, so it can't overflow on the way. Value 13 with alignment 8
        // gives 16 and an offset of 3.
        alignOffset = (int)Align(val, alignment) - val;
        return val + alignOffset;
    }

    /// <inheritdoc cref="Align(int, int, out int)"/>
    public static void* Align(void* ptr, int alignment, out int alignOffset) => Align(ptr, alignment, 0, out alignOffset);

    /// <inheritdoc cref="Align(int, int, out int)"/>
    public static void* Align(void* ptr, int alignment, int padding, out int alignOffset)
    {
        void* aligned = Align(ptr, alignment, padding);
        // The offset includes the padding: address 1000 with alignment 16 and padding 1 gives 24.
        alignOffset = (int)((byte*)aligned - (byte*)ptr);
        return aligned;
    }

    /// <summary>Null stays null, for the checks to find.</summary>
    private static T* At<T>(T* ptr, long index)
        where T : unmanaged => ptr is null ? null : ptr + index;
}
