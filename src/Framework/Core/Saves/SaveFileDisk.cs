using Microsoft.Win32.SafeHandles;

namespace Tallbrook.Framework.Core;

/// <summary>The steps in which a save reaches the disk. Each may fail, or be the last thing that the program does.</summary>
internal class SaveFileDisk
{
    private const int MostMoveTries = 10;
    private const int MsBetweenMoveTries = 50;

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

    /// <summary>Puts the file in the place of another at once. Windows refuses that while a virus scanner or a backup reads one of them.</summary>
    public virtual void Move(string path, string newPath)
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                File.Move(path, newPath, overwrite: true);
                return;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException && OperatingSystem.IsWindows() && tries < MostMoveTries)
            {
                Thread.Sleep(MsBetweenMoveTries);
            }
        }
    }
}
