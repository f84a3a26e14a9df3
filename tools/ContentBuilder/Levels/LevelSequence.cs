using System.Globalization;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>The levels that are played one after the other, and what holds for all of them.</summary>
internal sealed class LevelSequence
{
    private readonly string m_folder;
    private readonly LevelText m_text;

    /// <param name="file">The levels lie in a folder of the same name.</param>
    public LevelSequence(string file)
    {
        m_folder = Path.ChangeExtension(file, null);
        m_text = new LevelText(file, "id", "name", "modified", "flag", "before", "symbol", "level");
        Files = [.. m_text.All("level").Select(FindLevel)];
    }

    public string Id => m_text.One("id").Text;

    /// <summary>The texts of the levels in their order.</summary>
    public IReadOnlyList<string> Files { get; }

    /// <summary>The texts with the symbols that hold in all sequences, one for each kind of items.</summary>
    public static IEnumerable<string> FindSymbolFiles(string levelsFolder)
    {
        string folder = Path.Combine(levelsFolder, "symbols");
        return Directory.Exists(folder) ? Directory.EnumerateFiles(folder, "*.txt").Order(StringComparer.Ordinal) : [];
    }

    /// <summary>The rules of every level, and those that hold "before" a later one.</summary>
    /// <param name="index">The level's place, from 0.</param>
    public LevelFlags GetFlags(int index) =>
        m_text.All("before").Where(line => index + 1 < line.ReadCount(0)).Aggregate(m_text.Flags, (flags, line) => flags | line.ReadName<LevelFlags>(1));

    /// <summary>What stands for items in the maps.</summary>
    public Dictionary<string, CatalogItem> ReadSymbols(ItemCatalog items)
    {
        Dictionary<string, CatalogItem> symbols = [];
        IEnumerable<LevelText> shared = FindSymbolFiles(Path.GetDirectoryName(m_folder)!).Select(file => new LevelText(file, "symbol"));
        foreach (LevelLine line in shared.Append(m_text).SelectMany(text => text.All("symbol")))
        {
            if (!symbols.TryAdd(line[0], items.Find(line, 1)))
                throw line.Fault($"\"{line[0]}\" stands for {symbols[line[0]].Name} already.");
        }

        return symbols;
    }

    public Manifest CreateManifest(IReadOnlyList<LevelV2> levels)
    {
        Manifest manifest = new() { Id = Id, Name = m_text.One("name").Text, ModifiedTimestamp = ReadModified() };
        for (int i = 0; i < levels.Count; i++)
        {
            if (levels.Take(i).Contains(levels[i]))
                throw new ContentException(Files[i], $"Another level has the id {levels[i].Id} too.");
            manifest.Entries.Add(new ManifestEntry(levels[i].Id, levels[i].Version, ""));
        }

        return manifest;
    }

    private string FindLevel(LevelLine line)
    {
        string file = Path.Combine(m_folder, line[0] + ".txt");
        return File.Exists(file) ? file : throw line.Fault($"There is no level {file}.");
    }

    private long ReadModified()
    {
        LevelLine line = m_text.One("modified");
        return DateTimeOffset.TryParseExact(line[0], "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out DateTimeOffset day)
            ? day.ToUnixTimeMilliseconds()
            : throw line.Fault($"\"{line[0]}\" is no day like 2026-01-31.");
    }
}
