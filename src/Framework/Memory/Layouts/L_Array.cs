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

    public static L_Array OfType<T>(int length)
        where T : unmanaged => new(length, sizeof(T), UUtility.AlignOf<T>());

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly byte* GetArrayAddress(byte* origin) => origin + Offset;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly Span<T> AsSpan<T>(byte* origin)
        where T : unmanaged => new(origin + Offset, Length);

    public void Prepare(ref long offset)
    {
        Offset = checked((int)offset);
        offset += (long)Stride * Length;
    }

    public readonly void CopyTo(in L_Array newDescriptor, byte* newMemory, byte* memory) =>
        UUtility.MemCpy(newMemory + newDescriptor.Offset, memory + Offset, (long)Stride * Math.Min(Length, newDescriptor.Length));
}
