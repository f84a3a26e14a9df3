using System.Runtime.InteropServices;
using System.Text.Json;
using Tallbrook.Engine.Assets;

namespace Tallbrook.ContentBuilder;

/// <summary>
/// Takes designer data and animations over as they are, once they are sound JSON. Whether they fit the game's classes
/// shows where these are known: in the game and in the test that loads all content. Data without a type of its own is a
/// table: each of its fields becomes an asset in a folder named after the file. A field with a slash in its name
/// gives the asset's whole name, so that one file can hold all the data of one feature.
/// </summary>
internal static class DataCopier
{
    private static readonly string[] s_folders = ["animation", "data"];

    public static IEnumerable<BakeJob> FindJobs(string contentFolder) =>
        from folder in s_folders.Select(f => Path.Combine(contentFolder, f))
        where Directory.Exists(folder)
        from file in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
        let name = Path.GetRelativePath(contentFolder, file).Replace('\\', '/')
        select new BakeJob(name, [file], output => Copy(file, name, output));

    /// <param name="table">The path of the table's file below the data folder, without its extension.</param>
    public static string AssetName(string table, string field) => field.Contains('/', StringComparison.Ordinal) ? field : $"{table}/{field}";

    private static void Copy(string file, string name, BakeOutput output)
    {
        byte[] text = File.ReadAllBytes(file);
        try
        {
            using JsonSource source = new(file, text);
            if (name.StartsWith("data/", StringComparison.Ordinal) && source.Root.ValueKind == JsonValueKind.Object && !source.Root.TryGetProperty("$type", out _))
            {
                foreach (JsonProperty asset in source.Root.EnumerateObject())
                    output.Write($"data/{AssetName(name["data/".Length..^".json".Length], asset.Name)}.json", stream => stream.Write(JsonMarshal.GetRawUtf8Value(asset.Value)));
                return;
            }
        }
        catch (DesignerDataException exception) when (exception.InnerException is JsonException fault)
        {
            throw new ContentException(file, fault);
        }

        output.Write(name, stream => stream.Write(text));
    }
}
