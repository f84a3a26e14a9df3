namespace Tallbrook.Framework.Memory;

/// <summary>A source of zero-filled memory. Main thread only.</summary>
internal unsafe interface IAllocator : IDisposable
{
    string Name { get; }

    long TotalBytes { get; }

    long UsedBytes { get; }

    int AllocationCount { get; }

    /// <param name="size">In bytes, with room for the alignment.</param>
    bool IsValidForAllocation(long size, Allocator allocator);

    /// <inheritdoc cref="IsValidForAllocation"/>
    bool HasCapacity(long size);

    byte* Allocate(int size, int alignment);

    void Free(byte* address, int size);
}
