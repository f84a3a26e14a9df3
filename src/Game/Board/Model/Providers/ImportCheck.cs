/*
 * Checks manifests and levels that were parsed from outside, and reports a fault as
 * InvalidDataException. Manifests are tested here; levels go to LevelCheck together with a catalog
 * built from the game's item and system data. DiskLevelProvider calls the overloads with an id as
 * it reads a file, while RemoteLevelFetcher checks the levels of a bundle without one.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Board.Model.Providers;

/// <summary>Refuses what comes from outside and can be read but not played, by the rules that the build has for the game's own levels.</summary>
public static class ImportCheck
{
    private static readonly JsonDocumentOptions s_lenient = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };
    /// <summary>
    /// Built at the first check of a level, then shared. Lazy locks by default, so threads that
    /// come at the same time wait for a single build, which matters because bundles are checked on
    /// a worker thread.
    /// </summary>
    private static readonly Lazy<ItemCatalog> s_items = new(static () => new ItemCatalog(new[] { "items", "systems" }.SelectMany(ReadAssets)));

    /// <exception cref="InvalidDataException">It is unfit.</exception>
    public static Manifest Checked(Manifest manifest, string id)
    {
        Demand(manifest.Id == id, "It bears another id.");
        Demand(manifest.EntryCount > 0, "It has no levels.");
        Demand(manifest.Entries.TrueForAll(static entry => LevelDatabaseUtility.IsPlainName(entry.LevelId)), "One of its levels has no plain id.");
        return manifest;
    }

    /// <inheritdoc cref="Checked(Manifest, string)"/>
    public static LevelV2 Checked(LevelV2 level, string id)
    {
        Demand(level.Id == id, "It bears another id.");
        return Checked(level);
    }

    /// <summary>Any thread may ask.</summary>
    /// <inheritdoc cref="Checked(Manifest, string)"/>
    public static LevelV2 Checked(LevelV2 level)
    {
        try
        {
            LevelCheck.Run(level, s_items.Value);
            return level;
        }
        catch (LevelFaultException fault)
        {
            // RemoteLevelFetcher catches just this type to leave out a single level of a bundle.
            // Another type would end the reading of the whole bundle.
            throw new InvalidDataException(fault.Message, fault);
        }
    }

    private static IEnumerable<KeyValuePair<string, JsonElement>> ReadAssets(string folder)
    {
        string data = Path.Combine(EngineHost.ContentFolder, "data");
        // Names are relative to the data folder, with forward slashes and no extension:
        // data/items/a/b.json becomes items/a/b on each platform.
        return from file in Directory.EnumerateFiles(Path.Combine(data, folder), "*.json", SearchOption.AllDirectories)
               let name = Path.ChangeExtension(Path.GetRelativePath(data, file), null).Replace('\\', '/')
               select KeyValuePair.Create(name, JsonElement.Parse(File.ReadAllBytes(file), s_lenient));
    }

    private static void Demand([DoesNotReturnIf(false)] bool condition, string fault)
    {
        if (!condition)
            throw new InvalidDataException(fault);
    }
}
