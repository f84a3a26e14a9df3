namespace Tallbrook.Engine.Platform;

/// <summary>Replaces files whole: whoever reads one finds the old content or the new, whenever the program dies.</summary>
public static class AtomicFile
{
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

        File.Move(newPath, path, overwrite: true);
    }
}
