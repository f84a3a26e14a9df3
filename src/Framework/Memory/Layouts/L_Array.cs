/*
 * Describes a run by length, stride and its distance from the start of the block. It holds no
 * address, so callers pass the block's start each time and the description stays good when the
 * block moves. Offset is set by Prepare and means nothing before.
 */
using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>A run of equal elements in a composed allocation.</summary>
internal unsafe struct L_Array(int length, int stride, int align) : IMemoryLayoutDescriptor<L_Array>
{
    public int Length = length;

    /// <summary>Bytes an element.</summary>
    public int Stride = stride;

    public int Offset;

    public readonly int Alignment => align;

    /// <summary>
    /// Multiplied as long, since 70000 elements of 40000 bytes already exceed an int.
    /// </summary>
    public readonly long Size => (long)Stride * Length;

    public static L_Array OfType<T>(int length)
        where T : unmanaged => new(length, sizeof(T), UUtility.AlignOf<T>());

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly byte* GetArrayAddress(byte* origin) => origin + Offset;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly Span<T> AsSpan<T>(byte* origin)
        where T : unmanaged => new(origin + Offset, Length);

    public readonly ref T AsRef<T>(byte* origin, int index)
        where T : unmanaged => ref UUtility.ArrayElementAsRef<T>(GetArrayAddress(origin), index);

    public readonly void GetInfo(out long size, out int alignment) => (size, alignment) = (Size, align);

    public void Prepare(ref long offset)
    {
        // A run that would start beyond the range of int throws instead of wrapping.
        Offset = checked((int)offset);
        offset += Size;
    }

    /// <summary>
    /// Both runs need the same stride. Going from 4 to 8 elements of 12 bytes copies 48 bytes and
    /// leaves the rest of the new run untouched.
    /// </summary>
    public readonly void CopyTo(in L_Array newDescriptor, byte* newMemory, byte* memory) =>
        UUtility.MemCpy(newMemory + newDescriptor.Offset, memory + Offset, (long)Stride * Math.Min(Length, newDescriptor.Length));
}
