namespace Tallbrook.ContentBuilder;

/// <summary>Takes the files that one job makes.</summary>
internal sealed class BakeOutput(string folder)
{
    private readonly SortedSet<string> m_files = new(StringComparer.Ordinal);

    /// <summary>What the job wrote, relative to the output folder.</summary>
    public IReadOnlyCollection<string> Files => m_files;

    /// <summary>Replaces the whole file at once, so that hard links to the old one keep what they had.</summary>
    public void Write(string file, Action<Stream> write)
    {
        string path = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string unfinished = path + ".new";
        using (FileStream stream = File.Create(unfinished))
            write(stream);
        File.Move(unfinished, path, overwrite: true);
        lock (m_files)
            m_files.Add(file);
    }
}
