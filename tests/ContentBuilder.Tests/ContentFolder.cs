/*
 * Holds the sources in "content" and the results in "baked", side by side in a new temporary
 * folder, so a bake never takes its own output for a source. Tests change the sources with Add and
 * Delete, call Bake, and compare ReadOutput, which needs the output folder to exist.
 */
namespace Tallbrook.ContentBuilder.Tests;

/// <summary>A small content folder that a test fills, and what is baked from it.</summary>
public sealed class ContentFolder : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tallbrook-content-");

    public string Output => Path.Combine(m_folder.FullName, "baked");

    /// <summary>
    /// Makes missing folders on the way and overwrites a file that exists, which is how tests
    /// change a source.
    /// </summary>
    public void Add(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PathOf(file))!);
        File.WriteAllText(PathOf(file), text);
    }

    /// <summary>Adds a drawing of a 10 x 20 rectangle.</summary>
    public void AddDrawing(string name, string attributes = "", string color = "#ff0000") =>
        Add($"art/{name}.svg", $"""
            <svg xmlns="http://www.w3.org/2000/svg" width="16" height="32" {attributes}>
              <rect x="2" y="4" width="10" height="20" fill="{color}"/>
            </svg>
            """);

    public void Delete(string file) => File.Delete(PathOf(file));

    public string PathOf(string file) => Path.Combine(m_folder.FullName, "content", file);

    /// <summary>
    /// Looks for the jobs anew each time, so added and deleted files count at once.
    /// </summary>
    public IReadOnlyList<string> Bake() => new Bakery(Output).Run(Jobs.Find(Path.Combine(m_folder.FullName, "content")));

    /// <summary>Every baked file by its path.</summary>
    public SortedDictionary<string, byte[]> ReadOutput() => new(
        Directory.EnumerateFiles(Output, "*", SearchOption.AllDirectories).ToDictionary(f => Path.GetRelativePath(Output, f), File.ReadAllBytes),
        StringComparer.Ordinal);

    /// <summary>
    /// Also takes the bakery's records, which lie in this folder next to Output.
    /// </summary>
    public void Dispose() => m_folder.Delete(recursive: true);
}
