/*
 * Locates a single T inside a larger block by byte offset: Prepare assigns the offset, and the
 * accessors add it to whichever block origin the caller passes.
 */
using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>One value in a composed allocation.</summary>
internal unsafe struct L_Value<T> : IMemoryLayoutDescriptor<L_Value<T>>
    where T : unmanaged
{
    public int Offset;

    public readonly long Size => sizeof(T);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly ref T AsRef(byte* origin) => ref *(T*)(origin + Offset);

    public readonly T* GetAddress(byte* origin) => (T*)(origin + Offset);

    public readonly void GetInfo(out long size, out int alignment) => (size, alignment) = (Size, UUtility.AlignOf<T>());

    public void Prepare(ref long offset)
    {
        // Offset is an int while the running total is a long, so a value that would start beyond
        // int.MaxValue throws.
        Offset = checked((int)offset);
        offset += sizeof(T);
    }

    public readonly void CopyTo(in L_Value<T> newDescriptor, byte* newMemory, byte* memory) =>
        newDescriptor.AsRef(newMemory) = AsRef(memory);
}
