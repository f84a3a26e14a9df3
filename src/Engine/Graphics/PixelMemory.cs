using System.IO.MemoryMappedFiles;

namespace Tallbrook.Engine.Graphics;

/// <summary>
/// Holds pixels on their way from a file to the device. The system has it back the moment it is disposed; the garbage collector
/// would keep the memory of such large arrays for long.
/// </summary>
internal sealed unsafe class PixelMemory : IDisposable
{
    private readonly MemoryMappedViewAccessor m_view;
    private readonly int m_length;

    public PixelMemory(int length)
    {
        using MemoryMappedFile memory = MemoryMappedFile.CreateNew(null, length);
        m_view = memory.CreateViewAccessor();
        m_length = length;
    }

    /// <summary>Valid while this object is referred to and not disposed.</summary>
    public Span<byte> Bytes => new((void*)m_view.SafeMemoryMappedViewHandle.DangerousGetHandle(), m_length);

    // The view's own disposal would first flush it.
    public void Dispose() => m_view.SafeMemoryMappedViewHandle.Dispose();
}
