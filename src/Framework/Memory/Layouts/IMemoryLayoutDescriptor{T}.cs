namespace Tallbrook.Framework.Memory;

/// <summary>Says where one part of a composed allocation lies.</summary>
internal unsafe interface IMemoryLayoutDescriptor<T>
    where T : unmanaged, IMemoryLayoutDescriptor<T>
{
    /// <param name="size">In bytes, at most.</param>
    void GetInfo(out long size, out int alignment);

    /// <summary>Places the part at the offset, which is aligned for it, and moves the offset behind the part.</summary>
    void Prepare(ref long offset);

    /// <summary>Copies what fits from this part of one block to the same part of another.</summary>
    void CopyTo(in T newDescriptor, byte* newMemory, byte* memory);
}
