using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// One allocation that starts with its layout, followed by the layout's parts. Every container is one: it grows by taking
/// a new block under the handle that it always had.
/// </summary>
internal readonly unsafe struct CompositeMemory<T>(MemoryHandle handle)
    where T : unmanaged, IMemoryLayout<T>
{
    public readonly MemoryHandle Handle = handle;

    public CompositeMemory(T layout, Allocator allocator)
        : this(Allocate(layout, allocator))
    {
    }

    public bool IsValid => UnmanagedMemory.IsValid(Handle);

    public Allocator Allocator => UnmanagedMemory.GetAllocInfo(Handle).AllocatorType;

    public static MemoryHandle Allocate(T layout, Allocator allocator)
    {
        MemoryBuilder builder = new(sizeof(T), UUtility.AlignOf<T>());
        layout.PopulateBuilder(ref builder);
        MemoryHandle handle = builder.Build(allocator);
        *(T*)UnmanagedMemory.GetAccess(handle) = layout;
        return handle;
    }

    /// <summary>The layout, which is also the start of the block. Good until the memory grows or ends.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public T* GetLayout() => (T*)UnmanagedMemory.GetAccess(Handle);

    /// <summary>Moves the parts to a new block; what doesn't fit is cut off.</summary>
    public void Reinitialize(T newLayout)
    {
        MemoryHandle newHandle = Allocate(newLayout, Allocator);
        byte* memory = UnmanagedMemory.GetAccess(Handle);
        byte* newMemory = UnmanagedMemory.GetAccess(newHandle);
        ((T*)memory)->CopyTo(*(T*)newMemory, newMemory, memory);
        UnmanagedMemory.ReassignHandle(Handle, newHandle);
    }

    public CompositeMemory<T> Clone(Allocator allocator) => new(UnmanagedMemory.AllocateCopy(Handle, allocator));

    /// <summary>Only logs when the memory has ended already.</summary>
    public void Dispose() => UnmanagedMemory.Free(Handle);
}
