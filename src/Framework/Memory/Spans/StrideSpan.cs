/*
 * Reaches elements through an address and a stride in bytes, where no type is at hand. GetUnsafe
 * turns a checked index into an address, and Set copies stride bytes there, so the item must have
 * that many.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>A run of elements whose size is known only when the game runs.</summary>
internal readonly unsafe struct StrideSpan(byte* address, int length, int stride)
{
    public byte* Unsafe => address;

    public int Length => length;

    public int Stride => stride;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public byte* GetUnsafe(int index)
    {
        if ((uint)index >= (uint)length)
            ThrowOutOfRange(index);
        // The product is a long, since an offset may exceed int: index 100000 with stride 30000 is
        // 3000000000 bytes.
        return address + ((long)index * stride);
    }

    public void Set(int index, void* item) => UUtility.MemCpy(GetUnsafe(index), item, stride);

    public void Clear() => AsSpan().Clear();

    /// <summary>
    /// A span's length is an int, so a larger run throws here, and in Clear too.
    /// </summary>
    public Span<byte> AsSpan() => new(address, checked(stride * length));

    [DoesNotReturn]
    private void ThrowOutOfRange(int index) =>
        throw new IndexOutOfRangeException($"Index {index} is out of range [0, {length})");
}
