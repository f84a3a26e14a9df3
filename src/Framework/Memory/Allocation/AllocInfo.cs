namespace Tallbrook.Framework.Memory;

/// <summary>What is known of one allocation.</summary>
internal unsafe struct AllocInfo
{
    public byte* Address;

    /// <summary>Grows whenever the record is released, so that older handles stop matching.</summary>
    public uint Version;

    /// <summary>In bytes, at least 1 while the record is in use.</summary>
    public int Length;

    /// <summary>The next free record, while this one is free.</summary>
    public int Next;

    public byte Align;

    /// <summary>The place of the serving allocator in the manager's table.</summary>
    public byte AllocatorHandle;

    /// <summary>The kind that was asked for.</summary>
    public Allocator AllocatorType;
}
