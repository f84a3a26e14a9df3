using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>The steps in which a save reaches the disk. Each may fail, or be the last thing that the program does.</summary>
internal class SaveFileDisk
{
    /// <summary>Leaves the old file or the new one, never a part of it.</summary>
    public virtual void Replace(string path, ReadOnlySpan<byte> content) => AtomicFile.Write(path, content);

    /// <summary>Writes in place. A failure leaves a part of the content.</summary>
    public virtual void Overwrite(string path, ReadOnlySpan<byte> content)
    {
        using FileStream stream = new(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
        stream.Write(content);
        stream.Flush(flushToDisk: true);
    }

    public virtual void Delete(string path) => File.Delete(path);
}
