using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>
/// The text of a level or of a sequence of levels: lines of a word and its values. In a level the cells follow the word
/// "map", row by row from the top, and so do those of further maps. Lines that begin with // are left out.
/// </summary>
internal sealed class LevelText
{
    private const string MapWord = "map";

    private readonly string m_file;
    private readonly List<LevelLine> m_lines = [];

    /// <exception cref="ContentException">A line begins with none of the words.</exception>
    public LevelText(string file, params string[] words)
    {
        m_file = file;
        int number = 0;
        foreach (string text in File.ReadLines(file))
        {
            number++;
            string[] parts = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length == 0 || parts[0].StartsWith("//", StringComparison.Ordinal))
                continue;
            bool isRow = Maps.Count > 0 && parts[0] != MapWord;
            LevelLine line = new(file, number, isRow ? MapWord : parts[0], isRow ? parts : parts[1..]);
            if (isRow)
                Maps[^1].Add(line);
            else if (line.Word == MapWord && words.Contains(MapWord))
                Maps.Add([]);
            else if (words.Contains(line.Word))
                m_lines.Add(line);
            else
                throw line.Fault($"\"{line.Word}\" is none of {string.Join(", ", words)}.");
        }
    }

    /// <summary>The rows of each map from the top; each value is a cell.</summary>
    public List<List<LevelLine>> Maps { get; } = [];

    /// <summary>The first map, which gives the board its shape.</summary>
    public List<LevelLine> Map => Maps.FirstOrDefault() ?? [];

    /// <summary>The rules that the "flag" lines name.</summary>
    public LevelFlags Flags
    {
        get
        {
            LevelFlags flags = LevelFlags.None;
            foreach (LevelLine line in All("flag"))
                flags |= line.ReadName<LevelFlags>(0);
            return flags;
        }
    }

    public IEnumerable<LevelLine> All(string word) => m_lines.Where(line => line.Word == word);

    /// <exception cref="ContentException">There is no such line, or more than one.</exception>
    public LevelLine One(string word)
    {
        LevelLine[] lines = [.. All(word)];
        return lines switch
        {
            [] => throw new ContentException(m_file, $"The line \"{word}\" is missing."),
            [var line] => line,
            [_, var second, ..] => throw second.Fault($"There is another \"{word}\" before."),
        };
    }
}
