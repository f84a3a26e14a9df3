/*
 * Describes a list's block as an int count followed by strided slots; PopulateBuilder sets the
 * offsets of both, which CopyTo and GetTotalSize rely on.
 */
namespace Tallbrook.Framework.Memory;

/// <summary>The block of a list: the count, then the slots.</summary>
internal unsafe struct UListMemoryLayout(int capacity, int stride, int align) : IMemoryLayout<UListMemoryLayout>
{
    public L_Value<int> Count;
    public L_Array Values = new(Math.Max(capacity, 1), stride, align);

    public static UListMemoryLayout OfType<T>(int capacity)
        where T : unmanaged => new(capacity, sizeof(T), UUtility.AlignOf<T>());

    public void PopulateBuilder(ref MemoryBuilder builder)
    {
        builder.Add(ref Count);
        builder.Add(ref Values);
    }

    public readonly void CopyTo(in UListMemoryLayout newLayout, byte* newMemory, byte* memory)
    {
        Count.CopyTo(newLayout.Count, newMemory, memory);
        Values.CopyTo(newLayout.Values, newMemory, memory);
    }

    /// <summary>
    /// Values is added last, so its end is the block's end, with any padding after the count
    /// included.
    /// </summary>
    public readonly long GetTotalSize() => Values.Offset + Values.Size;
}
