namespace Tallbrook.Framework.Memory;

/// <summary>Two parts, one behind the other; a part may be a union itself.</summary>
internal unsafe struct L_Union<T1, T2>(T1 item1, T2 item2) : IMemoryLayoutDescriptor<L_Union<T1, T2>>
    where T1 : unmanaged, IMemoryLayoutDescriptor<T1>
    where T2 : unmanaged, IMemoryLayoutDescriptor<T2>
{
    public T1 Item1 = item1;
    public T2 Item2 = item2;

    /// <param name="size">With the most that the gap between the parts can take.</param>
    public readonly void GetInfo(out long size, out int alignment)
    {
        Item1.GetInfo(out long size1, out alignment);
        Item2.GetInfo(out long size2, out int alignment2);
        size = size1 + alignment2 + size2;
    }

    public void Prepare(ref long offset)
    {
        Item1.Prepare(ref offset);
        Item2.GetInfo(out _, out int alignment);
        offset = UUtility.Align(offset, alignment);
        Item2.Prepare(ref offset);
    }

    public readonly void CopyTo(in L_Union<T1, T2> newDescriptor, byte* newMemory, byte* memory)
    {
        Item1.CopyTo(newDescriptor.Item1, newMemory, memory);
        Item2.CopyTo(newDescriptor.Item2, newMemory, memory);
    }
}
