namespace Tallbrook.Framework.Memory;

internal struct UHashMapFixedData<TComparer>
    where TComparer : unmanaged
{
    public TComparer Comparer;

    /// <summary>The entries ever used, removed ones included.</summary>
    public int Count;

    /// <summary>The removed entries.</summary>
    public int FreeCount;

    /// <summary>The removed entry to use next.</summary>
    public int FreeList;
}
