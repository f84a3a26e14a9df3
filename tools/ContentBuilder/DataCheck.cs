/*
 * Checks the designer data as a whole, in a single job that writes no file. FindJobs parts the
 * data files from the other content, and Run opens the former as DataFile objects and collects
 * what three searches find. References are searched in the files' own text, while ids and letters
 * are read from the assets after their models are filled in. All faults are thrown together, so
 * one build reports them all.
 */
using System.Text.Json;

namespace Tallbrook.ContentBuilder;

/// <summary>Finds what no data file shows by itself: names of assets that aren't there, and ids and letters that are taken.</summary>
internal static class DataCheck
{
    /// <summary>
    /// Upper and lower case count as different letters. The order is that of the suggestions: after
    /// "Z" comes "aa".
    /// </summary>
    private const string Letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";

    public static IEnumerable<BakeJob> FindJobs(string contentFolder)
    {
        string dataFolder = Path.Combine(contentFolder, "data");
        if (!Directory.Exists(dataFolder))
            yield break;
        // The order goes into the job's key, so it must not depend on how the file system lists
        // the files. It also decides which of two assets counts as the first owner of an id or
        // letter.
        string[] files = [.. Directory.EnumerateFiles(contentFolder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];
        ILookup<bool, string> isData = files.ToLookup(file => Path.GetExtension(file) == ".json" && file.StartsWith(dataFolder, StringComparison.Ordinal));
        // Every content file is an input, since adding or renaming a picture can mend or break a
        // reference. A run that throws leaves no record, so the check runs again in the next
        // build.
        yield return new BakeJob("data", [.. BakerCode.All, .. files], _ => Run(contentFolder, isData[true], isData[false]));
    }

    private static void Run(string contentFolder, IEnumerable<string> dataFiles, IEnumerable<string> otherFiles)
    {
        DataFile[] files;
        try
        {
            files = [.. dataFiles.Select(file => new DataFile(contentFolder, file))];
        }
        catch (ContentException)
        {
            // The job that copies the file tells of it.
            return;
        }

        IEnumerable<string> otherNames = otherFiles.Select(file => GetAssetName(contentFolder, file));
        // The searches are lazy and run to their end here. That has to happen before the files are
        // disposed, because they read the parsed JSON and look up lines in it.
        ContentException[] faults = [.. FindMissingAssets(files, otherNames), .. FindTakenIds(files), .. FindTakenLetters(files)];
        foreach (DataFile file in files)
            file.Dispose();
        if (faults.Length > 0)
            throw new AggregateException(faults);
    }

    /// <summary>A text that begins with a folder of data names what is in it.</summary>
    private static IEnumerable<ContentException> FindMissingAssets(DataFile[] files, IEnumerable<string> otherNames)
    {
        string[] data = [.. files.SelectMany(static file => file.Assets.Keys)];
        // Only texts whose first part is one of these folders are checked, so other texts with a
        // slash pass.
        HashSet<string> folders = [.. data.Select(static name => name.Split('/')[0])];
        // A folder that directly holds assets may be named too: "items/obstacles/crate_1" also
        // allows "items/obstacles".
        HashSet<string> names = [.. data, .. data.Select(static name => Path.GetDirectoryName(name)!.Replace('\\', '/')), .. otherNames];
        // The search goes through the root, not the completed assets, because a fault's line can
        // be found only for a value of the file itself.
        return from file in files
               from text in ListTexts(file.Root)
               let name = text.GetString()!
               where name.Contains('/', StringComparison.Ordinal) && folders.Contains(name.Split('/')[0]) && !names.Contains(name)
               select file.Fault(text, $"There is no asset \"{name}\".");
    }

    private static IEnumerable<ContentException> FindTakenIds(DataFile[] files)
    {
        Dictionary<string, string> owners = [];
        foreach ((DataFile file, string name, JsonElement asset) in ListAssets(files))
        {
            // An id that came from a model through "$like" counts as well, so an entry made that
            // way needs its own Guid.
            if (Read(asset, "Guid") is { } id && !owners.TryAdd(id, name))
                yield return file.Fault(name, $"\"{owners[id]}\" has the Guid {id} already. {Random.Shared.Next()} is free.");
        }
    }

    /// <summary>
    /// In the journey of a board a letter tells the kind; numbered and turned chains of one kind share it. Without one, a chain
    /// counts as unknown.
    /// </summary>
    private static IEnumerable<ContentException> FindTakenLetters(DataFile[] files)
    {
        Dictionary<string, string> kinds = [];
        foreach ((DataFile file, string name, JsonElement asset) in ListAssets(files).Where(static found => Read(found.Asset, "$type") == "ItemChain"))
        {
            // Only a missing field becomes "x". An empty one passes the letter test below and
            // claims nothing.
            string letter = Read(asset, "AnalyticsHashChar") ?? "x";
            // The part before the first underscore is the kind, so "wood_1" and "wood_2" may share
            // a letter.
            string kind = (Read(asset, "BasicName") ?? "na").Split('_')[0];
            string value = $"The AnalyticsHashChar \"{letter}\"";
            if (!letter.All(char.IsAsciiLetter))
                yield return file.Fault(name, $"{value} isn't a letter.");
            else if (letter.Length > 0 && !kinds.TryAdd(letter, kind) && kinds[letter] != kind)
                yield return file.Fault(name, $"{value} stands for \"{kinds[letter]}\" already. \"{FindFreeLetter(files)}\" is free.");
        }
    }

    /// <summary>Two letters follow once all are taken.</summary>
    private static string FindFreeLetter(DataFile[] files) =>
        Letters.Select(static letter => $"{letter}").Concat(from first in Letters from second in Letters select $"{first}{second}")
            .Except(ListAssets(files).Select(static found => Read(found.Asset, "AnalyticsHashChar") ?? "")).First();

    /// <summary>
    /// Entries that aren't objects are left out, as looking up a field in them would throw.
    /// </summary>
    private static IEnumerable<(DataFile File, string Name, JsonElement Asset)> ListAssets(DataFile[] files) =>
        from file in files
        from asset in file.Assets
        where asset.Value.ValueKind == JsonValueKind.Object
        select (file, asset.Key, asset.Value);

    /// <summary>
    /// Numbers and strings come out alike: 5 and "5" are the same id.
    /// </summary>
    private static string? Read(JsonElement asset, string field) => asset.TryGetProperty(field, out JsonElement value) ? value.ToString() : null;

    /// <summary>
    /// Goes down through lists and objects to any depth. Field names aren't included, only values.
    /// </summary>
    private static IEnumerable<JsonElement> ListTexts(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.String => [json],
        JsonValueKind.Array => json.EnumerateArray().SelectMany(ListTexts),
        JsonValueKind.Object => json.EnumerateObject().SelectMany(static field => ListTexts(field.Value)),
        _ => [],
    };

    /// <summary>Pictures, sounds and animations are named by their paths below the first folder.</summary>
    private static string GetAssetName(string contentFolder, string file)
    {
        string[] path = Path.GetRelativePath(contentFolder, file).Replace('\\', '/').Split('/');
        // The name ends at the first dot, so "art/ui/button.large.png" becomes "ui/button".
        return string.Join('/', [.. path[1..^1], path[^1].Split('.')[0]]);
    }
}
