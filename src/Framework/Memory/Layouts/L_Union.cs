/*
 * Joins two, three or four parts so that they act as one part of a composed allocation, and since
 * a union is a part too, unions can be nested. GetInfo gives an upper bound for the size before
 * any place is known; Prepare then walks the parts in order, aligns the running offset for each
 * and lets the part record its place. CopyTo needs both descriptors prepared, because it hands
 * each part its own offsets in the old and the new block.
 */
namespace Tallbrook.Framework.Memory;

/// <summary>Two parts, one behind the other.</summary>
internal unsafe struct L_Union<T1, T2>(T1 item1, T2 item2) : IMemoryLayoutDescriptor<L_Union<T1, T2>>
    where T1 : unmanaged, IMemoryLayoutDescriptor<T1>
    where T2 : unmanaged, IMemoryLayoutDescriptor<T2>
{
    public T1 Item1 = item1;
    public T2 Item2 = item2;

    public readonly void GetInfo(out long size, out int alignment)
    {
        // The alignment is the first part's, as the union starts there; the second part is aligned
        // in Prepare.
        Item1.GetInfo(out size, out alignment);
        // An upper bound: 5 bytes aligned to 1 and 8 bytes aligned to 8 give 5 + 16 = 21, while
        // from offset 0 they end at 16.
        size += L_Union.Room(Item2);
    }

    public void Prepare(ref long offset)
    {
        L_Union.Place(ref Item1, ref offset);
        // Starts from the offset that the first part left at its end, so the order of these calls
        // is the order in the block.
        L_Union.Place(ref Item2, ref offset);
    }

    public readonly void CopyTo(in L_Union<T1, T2> newDescriptor, byte* newMemory, byte* memory)
    {
        Item1.CopyTo(newDescriptor.Item1, newMemory, memory);
        Item2.CopyTo(newDescriptor.Item2, newMemory, memory);
    }
}

/// <summary>Three parts, one behind the other.</summary>
internal unsafe struct L_Union<T1, T2, T3>(T1 item1, T2 item2, T3 item3) : IMemoryLayoutDescriptor<L_Union<T1, T2, T3>>
    where T1 : unmanaged, IMemoryLayoutDescriptor<T1>
    where T2 : unmanaged, IMemoryLayoutDescriptor<T2>
    where T3 : unmanaged, IMemoryLayoutDescriptor<T3>
{
    public T1 Item1 = item1;
    public T2 Item2 = item2;
    public T3 Item3 = item3;

    public readonly void GetInfo(out long size, out int alignment)
    {
        Item1.GetInfo(out size, out alignment);
        // Each later part may need a gap of its own. Parts of 12, 3 and 16 bytes aligned to 4, 1
        // and 8 give 12 + 4 + 24 = 40, but from offset 0 they end at 32.
        size += L_Union.Room(Item2) + L_Union.Room(Item3);
    }

    public void Prepare(ref long offset)
    {
        L_Union.Place(ref Item1, ref offset);
        L_Union.Place(ref Item2, ref offset);
        L_Union.Place(ref Item3, ref offset);
    }

    public readonly void CopyTo(in L_Union<T1, T2, T3> newDescriptor, byte* newMemory, byte* memory)
    {
        Item1.CopyTo(newDescriptor.Item1, newMemory, memory);
        Item2.CopyTo(newDescriptor.Item2, newMemory, memory);
        Item3.CopyTo(newDescriptor.Item3, newMemory, memory);
    }
}

/// <summary>Four parts, one behind the other.</summary>
internal unsafe struct L_Union<T1, T2, T3, T4>(T1 item1, T2 item2, T3 item3, T4 item4) : IMemoryLayoutDescriptor<L_Union<T1, T2, T3, T4>>
    where T1 : unmanaged, IMemoryLayoutDescriptor<T1>
    where T2 : unmanaged, IMemoryLayoutDescriptor<T2>
    where T3 : unmanaged, IMemoryLayoutDescriptor<T3>
    where T4 : unmanaged, IMemoryLayoutDescriptor<T4>
{
    public T1 Item1 = item1;
    public T2 Item2 = item2;
    public T3 Item3 = item3;
    public T4 Item4 = item4;

    public readonly void GetInfo(out long size, out int alignment)
    {
        Item1.GetInfo(out size, out alignment);
        size += L_Union.Room(Item2) + L_Union.Room(Item3) + L_Union.Room(Item4);
    }

    public void Prepare(ref long offset)
    {
        L_Union.Place(ref Item1, ref offset);
        L_Union.Place(ref Item2, ref offset);
        L_Union.Place(ref Item3, ref offset);
        // The offset is left right behind this part, without padding; whatever follows aligns
        // itself.
        L_Union.Place(ref Item4, ref offset);
    }

    public readonly void CopyTo(in L_Union<T1, T2, T3, T4> newDescriptor, byte* newMemory, byte* memory)
    {
        // Parts are copied one by one, since a longer part shifts those behind it and the two
        // blocks then differ in their offsets.
        Item1.CopyTo(newDescriptor.Item1, newMemory, memory);
        Item2.CopyTo(newDescriptor.Item2, newMemory, memory);
        Item3.CopyTo(newDescriptor.Item3, newMemory, memory);
        Item4.CopyTo(newDescriptor.Item4, newMemory, memory);
    }
}

/// <summary>
/// The arithmetic that the unions of every length share: Room for the estimate, Place for the real
/// offsets.
/// </summary>
file static class L_Union
{
    /// <summary>The part's bytes, with the most that aligning it can cost.</summary>
    public static long Room<T>(T part)
        where T : unmanaged, IMemoryLayoutDescriptor<T>
    {
        part.GetInfo(out long size, out int alignment);
        // Aligning costs at most alignment - 1 bytes, so this is never too little.
        return size + alignment;
    }

    public static void Place<T>(ref T part, ref long offset)
        where T : unmanaged, IMemoryLayoutDescriptor<T>
    {
        part.GetInfo(out _, out int alignment);
        offset = UUtility.Align(offset, alignment);
        // The part comes by reference because Prepare writes the offset into it; in a copy that
        // would be lost.
        part.Prepare(ref offset);
    }
}
