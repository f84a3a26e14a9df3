using Microsoft.Win32.SafeHandles;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>The steps in which a save reaches the disk. Each may fail, or be the last thing that the program does.</summary>
internal class SaveFileDisk
{
    /// <summary>Leaves the old file or the new one if the program dies; the machine must live on for a moment.</summary>
    public virtual void Replace(string path, ReadOnlySpan<byte> content)
    {
        string newPath = path + ".new";
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(newPath, content);
        Move(newPath, path);
    }

    /// <summary>Waits until the disk really holds the file.</summary>
    public virtual void Flush(string path)
    {
        using SafeFileHandle file = File.OpenHandle(path, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
        RandomAccess.FlushToDisk(file);
    }

    public virtual void Move(string path, string newPath) => AtomicFile.Move(path, newPath);
}
