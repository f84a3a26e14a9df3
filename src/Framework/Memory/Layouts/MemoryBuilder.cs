using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Memory;

/// <summary>Lays the parts of one allocation out behind each other, then makes it.</summary>
/// <param name="offset">The bytes taken already.</param>
/// <param name="align">Negative for none yet.</param>
internal struct MemoryBuilder(int offset, int align)
{
    private long m_offset = offset;
    private int m_align = align;

    public void Add<T>(ref T descriptor)
        where T : unmanaged, IMemoryLayoutDescriptor<T>
    {
        descriptor.GetInfo(out _, out int alignment);
        if (m_align < 0)
            m_align = alignment;
        else if (MathExtensions.Coprime(m_align, alignment))
            m_align *= alignment;
        else
            m_align = Math.Max(m_align, alignment);
        m_offset = UUtility.Align(m_offset, alignment);
        descriptor.Prepare(ref m_offset);
    }

    public readonly MemoryHandle Build(Allocator allocator)
    {
        UnmanagedMemory.Allocate(allocator, m_offset, m_align, out MemoryHandle handle);
        return handle;
    }
}
