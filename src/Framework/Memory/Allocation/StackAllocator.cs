/*
 * Serves Allocator.Temp requests from one block of totalBytes by moving m_used forward. Free
 * leaves m_used where it is, so room comes back only through ClearStack, which
 * UnmanagedMemory.ClearTempMemory calls after it has removed the temporary handles.
 * UnmanagedMemory asks IsValidForAllocation and HasCapacity before Allocate, and offers a refused
 * request to the next allocator.
 */
namespace Tallbrook.Framework.Memory;

/// <summary>Temporary memory, handed out one piece behind the other and taken back all at once.</summary>
internal sealed unsafe class StackAllocator(string name, int totalBytes) : IAllocator
{
    private const int RegionAlignment = 64;
    private const int HeaderSize = sizeof(int);

    /// <summary>Kept free behind every request, for its header and for aligning both.</summary>
    private const int Margin = 36;

    private byte* m_mem = (byte*)UnmanagedMemory.AllocUnsafe(totalBytes, RegionAlignment);
    private int m_used;

    public string Name => name;

    public long TotalBytes => totalBytes;

    public long UsedBytes => m_used;

    public int AllocationCount { get; private set; }

    public bool IsValidAllocator => m_mem is not null;

    public bool IsValidForAllocation(long size, Allocator allocator) => allocator == Allocator.Temp;

    /// <summary>
    /// UnmanagedMemory passes size plus alignment here, so the alignment gap is counted on top of
    /// the margin.
    /// </summary>
    public bool HasCapacity(long size) => m_used + size + Margin < totalBytes;

    public int GetIndex(byte* address) => (int)(address - m_mem);

    public byte* GetAddress(int index) => m_mem + index;

    public byte* Allocate(int size, int alignment)
    {
        // With m_used at 10, size 20 and alignment 16, the header room starts at 12, the address
        // lies at 16 and m_used becomes 36.
        byte* address = (byte*)UUtility.Align(GetAddress((int)UUtility.Align(m_used, HeaderSize) + HeaderSize), alignment);
        long used = address - m_mem + size;
        // A large alignment can leave a gap wider than Margin, so the real end is compared too.
        // This happens before any state changes, so a failed request takes no room.
        if (Math.Max(used, (long)m_used + size + Margin) > totalBytes)
        {
            throw new OutOfMemoryException(
                $"Stack allocator {name} is out of memory. Requested {size} bytes, {totalBytes - m_used} bytes left.");
        }

        m_used = (int)used;
        AllocationCount++;
        UnmanagedMemoryException.ThrowIfNotZeroed(address, size);
        UUtility.MemClear(address, size);
        return address;
    }

    /// <summary>The room stays taken until <see cref="ClearStack"/>.</summary>
    public void Free(byte* address, int size)
    {
        UnmanagedMemory.ClearFreed(address, size);
        AllocationCount--;
    }

    public void ClearStack()
    {
        // Must come before the reset, because m_used tells how many bytes were handed out.
        UnmanagedMemory.ClearFreed(m_mem, m_used);
        m_used = 0;
        AllocationCount = 0;
    }

    public void Dispose()
    {
        UnmanagedMemory.FreeUnsafe(m_mem);
        m_mem = null;
    }
}
