/*
 * Presents the allocation behind a MemoryHandle as plain bytes. Only the handle is stored;
 * address, length and alignment are looked up through UnmanagedMemory on each use, so all copies
 * of the struct follow a reallocation. Reads and writes go through Offset or AsSpan. Clone makes
 * an independent allocation, while As gives a typed view of the same one.
 */
namespace Tallbrook.Framework.Memory;

/// <summary>The bytes of one allocation. Copies share it; one of them disposes it.</summary>
public struct UMemory(MemoryHandle handle) : IDisposable
{
    private MemoryHandle m_handle = handle;

    /// <summary>
    /// A length of 0 is raised to 1 by UnmanagedMemory, so ByteLength is then 1.
    /// </summary>
    public UMemory(int byteLength, int alignment, Allocator allocator)
        : this(default) => UnmanagedMemory.Allocate(allocator, byteLength, alignment, out m_handle);

    public readonly bool IsValid => UnmanagedMemory.IsValid(m_handle);

    public readonly Allocator Allocator => AllocInfo.AllocatorType;

    public readonly int ByteLength
    {
        get
        {
            ThrowIfInvalid();
            return UnmanagedMemory.GetLength(m_handle);
        }
    }

    public readonly int Align
    {
        get
        {
            ThrowIfInvalid();
            return UnmanagedMemory.GetAlign(m_handle);
        }
    }

    internal readonly AllocInfo AllocInfo => UnmanagedMemory.GetAllocInfo(m_handle);

    internal readonly unsafe byte* UnsafePointer => UnmanagedMemory.GetAccess(m_handle);

    /// <summary>
    /// IsValid must be tested first, because ByteLength throws for an invalid handle. With a 4-byte
    /// element, 12 bytes pass and 10 do not.
    /// </summary>
    public readonly unsafe bool IsValidForType<T>()
        where T : unmanaged => IsValid && ByteLength % sizeof(T) == 0;

    /// <summary>The byte at an offset.</summary>
    public readonly unsafe ref byte Offset(int offset)
    {
        ThrowIfOutOfRange(offset);
        return ref UnsafePointer[offset];
    }

    /// <summary>
    /// The handle is checked only while the span is made. Don't keep the span beyond a reallocation
    /// or the end of the allocation.
    /// </summary>
    public readonly unsafe Span<byte> AsSpan()
    {
        byte* pointer = UnmanagedMemory.GetAccess(m_handle, out int length);
        return new Span<byte>(pointer, length);
    }

    public readonly void Clear() => AsSpan().Clear();

    public readonly void Clear(int offset, int length) => AsSpan().Slice(offset, length).Clear();

    public readonly void Fill(byte value) => AsSpan().Fill(value);

    public readonly void Fill(int offset, int length, byte value) => AsSpan().Slice(offset, length).Fill(value);

    public readonly UMemory Clone(Allocator allocator) => new(UnmanagedMemory.AllocateCopy(m_handle, allocator));

    /// <summary>The same allocation as elements. Its length must be a multiple of theirs.</summary>
    public readonly unsafe UMemory<T> As<T>()
        where T : unmanaged
    {
        // For an invalid handle, reading ByteLength for the message throws "Invalid memory" before
        // this exception is built.
        if (!IsValidForType<T>())
            throw new InvalidOperationException($"Memory length {ByteLength} is not a multiple of {sizeof(T)}");
        return new UMemory<T>(m_handle);
    }

    public void Dispose()
    {
        // Makes a late dispose throw; UnmanagedMemory.Free alone would only log it.
        ThrowIfInvalid();
        UnmanagedMemory.Free(m_handle);
        m_handle = default;
    }

    public readonly void ThrowIfInvalid()
    {
        if (!IsValid)
            throw new InvalidOperationException("Invalid memory");
    }

    public readonly void ThrowIfOutOfRange(int offset)
    {
        int length = UnmanagedMemory.GetLength(m_handle);
        // The cast turns a negative offset into a huge number, so one comparison covers both ends:
        // -1 becomes 4294967295.
        if ((uint)offset >= (uint)length)
            throw new ArgumentOutOfRangeException(nameof(offset), offset, $"Offset must be between 0 and {length}");
    }
}
