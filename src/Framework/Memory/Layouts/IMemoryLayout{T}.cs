namespace Tallbrook.Framework.Memory;

/// <summary>The parts of a composed allocation. The layout itself is kept at its start.</summary>
internal unsafe interface IMemoryLayout<T>
    where T : unmanaged, IMemoryLayout<T>
{
    void PopulateBuilder(ref MemoryBuilder builder);

    void CopyTo(in T newLayout, byte* newMemory, byte* memory);

    /// <summary>The bytes of the whole block, once the parts have their places.</summary>
    long GetTotalSize();
}
