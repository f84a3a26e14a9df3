using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.Board.Model.Providers;

/// <summary>A place where levels and their sequences come from. What it gives is shared; nobody changes it.</summary>
[PublicAPI]
public interface ILevelProvider
{
    bool ManifestExists(string id);

    bool TryGetManifest(string id, [NotNullWhen(true)] out Manifest? manifest);

    bool LevelExists(string id);

    bool TryGetLevel(string id, [NotNullWhen(true)] out LevelV2? level);

    List<Manifest> GetManifests();
}
