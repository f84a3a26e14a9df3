using System.Runtime.InteropServices;
using System.Text.Json;
using Tallbrook.Engine.Assets;

namespace Tallbrook.ContentBuilder;

/// <summary>
/// Takes designer data and animations over as they are, once they are sound JSON. Whether they fit the game's classes
/// shows where these are known: in the game and in the test that loads all content. Data without a type of its own is a
/// table: each of its fields becomes an asset in a folder named after the file.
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

    private static void Copy(string file, string name, BakeOutput output)
    {
        byte[] text = File.ReadAllBytes(file);
        try
        {
            using JsonSource source = new(file, text);
            if (name.StartsWith("data/", StringComparison.Ordinal) && source.Root.ValueKind == JsonValueKind.Object && !source.Root.TryGetProperty("$type", out _))
            {
                foreach (JsonProperty asset in source.Root.EnumerateObject())
                    output.Write($"{name[..^".json".Length]}/{asset.Name}.json", stream => stream.Write(JsonMarshal.GetRawUtf8Value(asset.Value)));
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
