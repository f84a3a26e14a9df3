/*
 * Converts between a Manifest and three parallel lists, in which index i describes one level
 * throughout. Manifest.ToString writes what FromManifest builds, and Manifest.Parse calls
 * ToManifest on what it has read.
 */
using System.Text.Json;

namespace Tallbrook.Board.Model.Levels;

/// <summary>A manifest as its file holds it, column by column.</summary>
internal record struct JsonOptimizedManifest(
    string? Id, string? Name, long ModifiedTimestamp, List<string>? LevelIds, List<long>? Versions, List<string>? BundleIds)
{
    public static JsonOptimizedManifest FromManifest(Manifest manifest) => new(
        manifest.Id,
        manifest.Name,
        manifest.ModifiedTimestamp,
        manifest.Entries.ConvertAll(entry => entry.LevelId),
        manifest.Entries.ConvertAll(entry => entry.Version),
        manifest.Entries.ConvertAll(entry => entry.BundleId));

    public readonly Manifest ToManifest()
    {
        // A null list makes the comparison false, so the negation refuses it as well. Three levels
        // with two versions fail; surplus versions or bundles are ignored.
        if (LevelIds is null || !(Versions?.Count >= LevelIds.Count) || !(BundleIds?.Count >= LevelIds.Count))
            throw new JsonException($"Manifest {Id} names levels without versions or bundles.");
        Manifest manifest = new() { Id = Id, Name = Name, ModifiedTimestamp = ModifiedTimestamp, Entries = new(LevelIds.Count) };
        for (int i = 0; i < LevelIds.Count; i++)
            manifest.Entries.Add(new ManifestEntry(LevelIds[i], Versions[i], BundleIds[i]));
        return manifest;
    }
}
