using System.Text.Json;

namespace Tallbrook.Board.Model.Levels;

/// <summary>A sequence of levels: number n is entry n - 1. Two manifests are equal when they bear the same id.</summary>
public sealed class Manifest : IEquatable<Manifest>
{
    public string? Id { get; set; }

    public string? Name { get; set; }

    /// <summary>Higher is newer.</summary>
    public long ModifiedTimestamp { get; set; }

    public List<ManifestEntry> Entries { get; set; } = [];

    public int EntryCount => Entries.Count;

    /// <exception cref="JsonException">The text is no manifest.</exception>
    public static Manifest Parse(string json) => LevelJsonUtility.Parse<JsonOptimizedManifest>(json).ToManifest();

    public bool Equals(Manifest? other) => other is not null && Id == other.Id;

    public override bool Equals(object? obj) => Equals(obj as Manifest);

    public override int GetHashCode() => Id?.GetHashCode() ?? 0;

    /// <summary>The manifest's file text.</summary>
    public override string ToString() => LevelJsonUtility.Write(JsonOptimizedManifest.FromManifest(this));
}
