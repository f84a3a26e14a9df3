using System.Buffers;
using System.IO.MemoryMappedFiles;

namespace Tallbrook.Engine.Audio;

/// <summary>
/// The samples in a sound's file. Only what is heard takes memory, and the system takes that back when it is short of it. The file
/// is let go when nobody uses the samples any more.
/// </summary>
internal sealed unsafe class MappedSamples : MemoryManager<short>
{
    private readonly MemoryMappedViewAccessor m_view;

    /// <param name="start">Where in the file they begin. They go on to its end.</param>
    public MappedSamples(FileStream file, int start)
    {
        // The mixing thread mustn't wait for the disk later.
        file.CopyTo(Stream.Null);
        using MemoryMappedFile map = MemoryMappedFile.CreateFromFile(file, null, 0, MemoryMappedFileAccess.Read, HandleInheritability.None, leaveOpen: true);
        m_view = map.CreateViewAccessor(start, file.Length - start, MemoryMappedFileAccess.Read);
    }

    private short* Start => (short*)(m_view.SafeMemoryMappedViewHandle.DangerousGetHandle() + (nint)m_view.PointerOffset);

    public override Span<short> GetSpan() => new(Start, (int)(m_view.Capacity / sizeof(short)));

    public override MemoryHandle Pin(int elementIndex = 0) => new(Start + elementIndex, pinnable: this);

    public override void Unpin()
    {
    }

    protected override void Dispose(bool disposing) => m_view.Dispose();
}
