/*
 * Serves manifests and levels from the folder of the game's own assets. OnCreate reads the
 * manifests up front, so the manifest methods only look in memory and need it to have run. Levels
 * are read one by one in TryGetLevel and then stay in memory, with no limit on their number.
 */
using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Providers;

/// <summary>The levels that come with the game. Each is read when it is first asked for.</summary>
public sealed class BuiltInLevelProvider : Service<BuiltInLevelProvider>, ILevelProvider
{
    private readonly Dictionary<string, Manifest> m_manifests = [];
    private readonly Dictionary<string, LevelV2> m_levels = [];

    private static string Folder => EngineHost.Current.Assets.Folder;

    public bool ManifestExists(string id) => m_manifests.ContainsKey(id);

    public bool TryGetManifest(string id, [NotNullWhen(true)] out Manifest? manifest) => m_manifests.TryGetValue(id, out manifest);

    public bool LevelExists(string id) => LevelDatabaseUtility.IsPlainId(id) && File.Exists(GetLevelPath(id));

    public bool TryGetLevel(string id, [NotNullWhen(true)] out LevelV2? level)
    {
        if (m_levels.TryGetValue(id, out level))
            return true;
        // LevelExists turns down ids that aren't plain before a path is built from them. A level
        // that is missing or can't be read stays null and isn't remembered, so the next call tries
        // the disk again.
        if (LevelExists(id))
            level = LevelDatabaseUtility.Read(GetLevelPath(id), "level", LevelV2.Parse);
        if (level is not null)
            m_levels.Add(id, level);
        return level is not null;
    }

    public List<Manifest> GetManifests() => [.. m_manifests.Values];

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (string path in Directory.EnumerateFiles(Path.Combine(Folder, "manifests"), "*.json").Order(StringComparer.Ordinal))
        {
            // The key is the name of the file, not the id inside it. A manifest that can't be read
            // is logged by Read and left out.
            if (LevelDatabaseUtility.Read(path, "manifest", Manifest.Parse) is { } manifest)
                m_manifests.Add(Path.GetFileNameWithoutExtension(path), manifest);
        }
    }

    private static string GetLevelPath(string id) => Path.Combine(Folder, "levels", id + ".json");
}
