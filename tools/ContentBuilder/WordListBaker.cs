using System.Text.Json;

namespace Tallbrook.ContentBuilder;

/// <summary>
/// Makes lists of words from the texts beside the designer data. A text has patterns, in which brackets hold what may
/// stand there: "(a|b)c" is "ac" and "bc". Lines that begin with "not" name words in which none of the others counts.
/// </summary>
internal static class WordListBaker
{
    private const string HarmlessMark = "not";

    public static IEnumerable<BakeJob> FindJobs(string contentFolder) =>
        from folder in new[] { Path.Combine(contentFolder, "data") }
        where Directory.Exists(folder)
        from file in Directory.EnumerateFiles(folder, "*.txt", SearchOption.AllDirectories)
        let name = Path.ChangeExtension(Path.GetRelativePath(contentFolder, file).Replace('\\', '/'), ".json")
        select new BakeJob(name, [.. BakerCode.All, file], output => Bake(file, name, output));

    private static void Bake(string file, string name, BakeOutput output)
    {
        SortedSet<string> words = new(StringComparer.Ordinal);
        List<string> harmless = [];
        foreach ((int index, string line) in File.ReadLines(file).Index())
        {
            string[] parts = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (parts is [HarmlessMark, .. string[] names])
            {
                harmless.AddRange(names);
                continue;
            }

            foreach (string pattern in parts)
            {
                int column = line.IndexOf(pattern, StringComparison.Ordinal) + 1;
                words.UnionWith(Expand(pattern)
                    ?? throw new ContentException(file, index + 1, column, $"The brackets of {pattern} don't match."));
            }
        }

        Dictionary<string, object> list = new() { ["$type"] = "WordList", ["Words"] = words, ["Harmless"] = harmless };
        output.Write(name, stream => JsonSerializer.Serialize(stream, list));
    }

    /// <returns>Null if the brackets don't match.</returns>
    private static IEnumerable<string>? Expand(string pattern)
    {
        int open = pattern.IndexOf('(', StringComparison.Ordinal);
        int close = pattern.IndexOf(')', StringComparison.Ordinal);
        if (open < 0 && close < 0)
            return [pattern];
        if (open < 0 || close < open || Expand(pattern[(close + 1)..]) is not { } endings)
            return null;
        return from choice in pattern[(open + 1)..close].Split('|')
               from ending in endings
               select pattern[..open] + choice + ending;
    }
}
