using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>Knows all levels, those of the game and those downloaded since, and which one comes next.</summary>
public sealed class RuntimeLevelDatabase : Service<RuntimeLevelDatabase>
{
    public Manifest? ActiveManifest => throw new NotImplementedException();

    public bool TryGetManifest(string id, [NotNullWhen(true)] out Manifest? manifest) => throw new NotImplementedException();

    /// <summary>The newest copy of the level.</summary>
    public bool TryGetLevel(string id, [NotNullWhen(true)] out LevelV2? level) => throw new NotImplementedException();

    /// <param name="index">The level's number less 1.</param>
    public bool TryGetLevel(string manifestId, int index, [NotNullWhen(true)] out LevelV2? level) => throw new NotImplementedException();

    /// <summary>The level that the player plays next, or null past the last one.</summary>
    public LevelV2? GetNextLevel() => throw new NotImplementedException();

    public bool NextLevelExists() => throw new NotImplementedException();

    /// <param name="manifestId">The active sequence if it is empty.</param>
    public int GetLevelCount(string? manifestId) => throw new NotImplementedException();

    public string GetActiveManifestName() => throw new NotImplementedException();

    /// <summary>Whether this copy of the level was downloaded.</summary>
    public bool IsRemoteLevel(LevelV2 level) => throw new NotImplementedException();
}
