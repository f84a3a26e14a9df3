namespace Tallbrook.Framework.Memory;

internal struct UFreeListFixedData
{
    /// <summary>The slots ever handed out.</summary>
    public int Count;

    /// <summary>Those of them that are free again.</summary>
    public int FreeCount;

    /// <summary>The free slot to use next.</summary>
    public int FreeList;
}
