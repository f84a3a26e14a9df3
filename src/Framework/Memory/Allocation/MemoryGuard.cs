using System.Diagnostics;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// Goes with a raw address and notices, in debug builds, that the memory behind it was freed or moved. Empty in release
/// builds.
/// </summary>
internal readonly unsafe struct MemoryGuard
{
#if DEBUG
    private readonly MemoryHandle m_handle;
    private readonly byte* m_address;
#endif

    public MemoryGuard(MemoryHandle handle)
    {
#if DEBUG
        m_handle = handle;
        m_address = UnmanagedMemory.GetAccess(handle);
#endif
    }

    [Conditional("DEBUG")]
    public void Check()
    {
#if DEBUG
        if (m_address is not null && UnmanagedMemory.GetAccess(m_handle) != m_address)
            throw new UnmanagedMemoryException($"The memory of {m_handle} moved while it was in use.");
#endif
    }
}
