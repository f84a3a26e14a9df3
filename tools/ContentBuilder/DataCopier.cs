using System.Runtime.InteropServices;
using System.Text.Json;

namespace Tallbrook.ContentBuilder;

/// <summary>
/// Takes animations over as they are, and designer data asset by asset, once they are sound JSON. Whether they fit the game's
/// classes shows where these are known: in the game and in the test that loads all content.
/// </summary>
internal static class DataCopier
{
    private static readonly string[] s_folders = ["animation", "data"];

    public static IEnumerable<BakeJob> FindJobs(string contentFolder) =>
        from folder in s_folders.Select(f => Path.Combine(contentFolder, f))
        where Directory.Exists(folder)
        from file in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
        let name = Path.GetRelativePath(contentFolder, file).Replace('\\', '/')
        select new BakeJob(name, [.. BakerCode.All, file], output => Copy(contentFolder, file, name, output));

    private static void Copy(string contentFolder, string file, string name, BakeOutput output)
    {
        if (name.StartsWith("animation/", StringComparison.Ordinal))
        {
            DataFile.Parse(file).Dispose();
            output.Write(name, stream => stream.Write(File.ReadAllBytes(file)));
            return;
        }

        using DataFile data = new(contentFolder, file);
        foreach ((string asset, JsonElement json) in data.Assets)
            output.Write($"data/{asset}.json", stream => stream.Write(JsonMarshal.GetRawUtf8Value(json)));
    }
}
