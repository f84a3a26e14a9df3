namespace Tallbrook.Framework.Memory;

/// <summary>Takes each allocation from the system heap: the large ones, and those that found every pool full.</summary>
internal sealed unsafe class FallbackAllocator(string name) : IAllocator
{
    private readonly HashSet<nint> m_addresses = new(512);

    public string Name => name;

    public long TotalBytes => UsedBytes;

    public long UsedBytes { get; private set; }

    public int AllocationCount => m_addresses.Count;

    public bool IsValidForAllocation(long size, Allocator allocator) => true;

    public bool HasCapacity(long size) => true;

    public byte* Allocate(int size, int alignment)
    {
        void* address = UnmanagedMemory.AllocUnsafe(size, alignment);
        m_addresses.Add((nint)address);
        UsedBytes += size;
        return (byte*)address;
    }

    public void Free(byte* address, int size)
    {
        m_addresses.Remove((nint)address);
        UnmanagedMemory.FreeUnsafe(address);
        UsedBytes -= size;
    }

    public void Dispose()
    {
        foreach (nint address in m_addresses)
            UnmanagedMemory.FreeUnsafe((void*)address);
        m_addresses.Clear();
        UsedBytes = 0;
    }
}
