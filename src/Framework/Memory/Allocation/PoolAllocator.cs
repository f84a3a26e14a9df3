namespace Tallbrook.Framework.Memory;

/// <summary>
/// Blocks of one size, taken from the system once. Each starts with the link to the next free block; the block freed last
/// is used first.
/// </summary>
internal sealed unsafe class PoolAllocator : IAllocator
{
    private const int BlockAlignment = 64;
    private const int HeaderSize = sizeof(int);

    private readonly int m_blockSize;
    private readonly int m_blockCount;
    private readonly int m_actualBlockSize;
    private byte* m_mem;
    private int m_freeList;
    private int m_freeCount;
    private int m_count;

    /// <param name="blockSize">The largest request, its alignment included.</param>
    public PoolAllocator(int blockSize, int blockCount)
    {
        Name = $"PoolAllocator_{blockSize}";
        m_blockSize = blockSize;
        m_blockCount = blockCount;
        m_actualBlockSize = (blockSize + HeaderSize + BlockAlignment) & -BlockAlignment;
        m_mem = (byte*)UnmanagedMemory.AllocUnsafe(TotalBytes, BlockAlignment);
    }

    public string Name { get; }

    public long TotalBytes => (long)m_blockCount * m_actualBlockSize;

    public long UsedBytes => (long)AllocationCount * m_actualBlockSize;

    public int AllocationCount => m_count - m_freeCount;

    public bool IsValidForAllocation(long size, Allocator allocator) => size <= m_blockSize;

    public bool HasCapacity(long size) => m_freeCount > 0 || m_count < m_blockCount;

    public byte* Allocate(int size, int alignment)
    {
        byte* block;
        if (m_freeCount > 0)
        {
            block = Block(m_freeList);
            m_freeList = *(int*)block;
            m_freeCount--;
        }
        else if (m_count < m_blockCount)
        {
            block = Block(m_count++);
        }
        else
        {
            throw new OutOfMemoryException($"Pool allocator {Name} is out of memory.");
        }

        byte* address = (byte*)UUtility.Align(block + HeaderSize, alignment);
        UnmanagedMemoryException.ThrowIfNotZeroed(address, size);
        UUtility.MemClear(address, size);
        return address;
    }

    public void Free(byte* address, int size)
    {
        UnmanagedMemory.ClearFreed(address, size);
        int index = GetIndex(address) / m_actualBlockSize;
        *(int*)Block(index) = m_freeList;
        m_freeList = index;
        m_freeCount++;
    }

    public int GetIndex(byte* address) => (int)(address - m_mem);

    public byte* GetAddress(int index) => m_mem + index;

    /// <summary>Zeroes the block that starts at the offset, but for its header.</summary>
    public void ClearBlockContent(int offset) => UUtility.MemClear(GetAddress(offset + HeaderSize), m_actualBlockSize - HeaderSize);

    public void Dispose()
    {
        UnmanagedMemory.FreeUnsafe(m_mem);
        m_mem = null;
    }

    private byte* Block(int index) => m_mem + ((long)index * m_actualBlockSize);
}
