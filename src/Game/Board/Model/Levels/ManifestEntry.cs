namespace Tallbrook.Board.Model.Levels;

/// <summary>One level of a sequence. The bundle that holds it takes no part in comparisons.</summary>
/// <param name="Version">The version that the level must have at least.</param>
public readonly record struct ManifestEntry(string LevelId, long Version, string BundleId)
{
    public bool Equals(ManifestEntry other) => LevelId == other.LevelId && Version == other.Version;

    public override int GetHashCode() => HashCode.Combine(LevelId, Version);
}
