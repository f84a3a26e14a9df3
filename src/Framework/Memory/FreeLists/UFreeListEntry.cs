namespace Tallbrook.Framework.Memory;

internal struct UFreeListEntry
{
    /// <summary>The mark of a slot that holds a value.</summary>
    public const int Occupied = -1;

    /// <summary>The link of the last free slot. It must not read as <see cref="Occupied"/>.</summary>
    public const int EndOfChain = -2;

    /// <summary>The next free slot, while this one is free.</summary>
    public int Next;

    /// <summary>How often the slot was freed.</summary>
    public int Version;
}
