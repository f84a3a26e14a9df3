namespace Tallbrook.Engine.Platform;

/// <summary>Replaces files whole: whoever reads one finds the old content or the new, whenever the program dies.</summary>
public static class AtomicFile
{
    private const int MostMoveTries = 10;
    private const int MsBetweenMoveTries = 50;

    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        string newPath = path + ".new";
        // Somebody may have moved the folder away while the game runs.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (FileStream stream = new(newPath, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }

        Move(newPath, path);
    }

    /// <summary>Puts the file in the place of another at once. Windows refuses that while a virus scanner or a backup reads one of them.</summary>
    public static void Move(string path, string newPath)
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
