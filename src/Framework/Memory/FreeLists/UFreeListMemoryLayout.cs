/*
 * Describes a free list's single block: the counters, then an entry for each slot, then the
 * values. Only the values depend on the element's stride and alignment.
 */
namespace Tallbrook.Framework.Memory;

internal unsafe struct UFreeListMemoryLayout(int capacity, int stride, int align) : IMemoryLayout<UFreeListMemoryLayout>
{
    public L_Value<UFreeListFixedData> Fixed;
    public L_Array Entries = L_Array.OfType<UFreeListEntry>(capacity);
    public L_Array Values = new(capacity, stride, align);

    public static UFreeListMemoryLayout OfType<T>(int capacity)
        where T : unmanaged => new(capacity, sizeof(T), UUtility.AlignOf<T>());

    public void PopulateBuilder(ref MemoryBuilder builder)
    {
        builder.Add(ref Fixed);
        builder.Add(ref Entries);
        builder.Add(ref Values);
    }

    public readonly void CopyTo(in UFreeListMemoryLayout newLayout, byte* newMemory, byte* memory)
    {
        Fixed.CopyTo(newLayout.Fixed, newMemory, memory);
        Entries.CopyTo(newLayout.Entries, newMemory, memory);
        Values.CopyTo(newLayout.Values, newMemory, memory);
    }

    /// <summary>
    /// Values is added last in PopulateBuilder, so its end is the end of the block. A part added
    /// behind it would be missing from this sum.
    /// </summary>
    public readonly long GetTotalSize() => Values.Offset + Values.Size;
}
