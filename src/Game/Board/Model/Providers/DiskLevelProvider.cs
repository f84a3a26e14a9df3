/*
 * Serves manifests and levels from files below the local storage root, and keeps what it has read
 * in memory. The two Try methods look in memory first, then read the file, put it through
 * ImportCheck and remember it only if it passes. Manifests stay until a ManifestDownloadedEvent
 * names them, which makes them be read again. Levels are limited in number, and saving one drops
 * its copy in memory so that the next request reads the new file.
 */
using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Board.Model.Providers;

/// <summary>The levels that were downloaded to the device since.</summary>
public sealed class DiskLevelProvider : Service<DiskLevelProvider>, ILevelProvider, IEventHandler<ManifestDownloadedEvent>
{
    private const int MaxCachedLevels = 16;

    private readonly Dictionary<string, Manifest> m_manifests = [];
    /// <summary>
    /// Holds the same ids as m_cachedLevelIds. Add to both and remove through Forget, or the limit
    /// counts wrongly and a later Add may meet a key that is still there.
    /// </summary>
    private readonly Dictionary<string, LevelV2> m_levels = [];

    /// <summary>The levels in memory, the one loaded first in front.</summary>
    private readonly List<string> m_cachedLevelIds = new(MaxCachedLevels);

    private static string Root => FirebaseStorageWrapper.LocalRoot;

    public static string GetManifestPath(string id) => Path.Combine(Root, LevelDatabaseUtility.GetRelativeManifestPath(id));

    public static string GetLevelPath(string id) => Path.Combine(Root, LevelDatabaseUtility.GetRelativeLevelPath(id));

    public bool ManifestExists(string id) => LevelDatabaseUtility.IsPlainId(id) && File.Exists(GetManifestPath(id));

    public bool TryGetManifest(string id, [NotNullWhen(true)] out Manifest? manifest)
    {
        if (m_manifests.TryGetValue(id, out manifest))
            return true;
        // A manifest that fails the check throws inside Read, which logs it and returns null. To
        // the caller it then looks the same as a missing file.
        if (LevelDatabaseUtility.IsPlainId(id))
            manifest = LevelDatabaseUtility.Read(GetManifestPath(id), "manifest", json => ImportCheck.Checked(Manifest.Parse(json), id));
        if (manifest is not null)
            m_manifests.Add(id, manifest);
        return manifest is not null;
    }

    /// <summary>
    /// True says only that the level is in memory or that its file is there. TryGetLevel can still
    /// fail if the file can't be read or doesn't pass the check.
    /// </summary>
    public bool LevelExists(string id) => m_levels.ContainsKey(id) || (LevelDatabaseUtility.IsPlainId(id) && File.Exists(GetLevelPath(id)));

    public bool TryGetLevel(string id, [NotNullWhen(true)] out LevelV2? level)
    {
        if (m_levels.TryGetValue(id, out level))
            return true;
        if (LevelDatabaseUtility.IsPlainId(id))
            level = LevelDatabaseUtility.Read(GetLevelPath(id), "level", json => ImportCheck.Checked(LevelV2.Parse(json), id));
        if (level is null)
            return false;
        // Makes room before adding, so there are never more than 16: the seventeenth level pushes
        // out the one loaded first. A hit in memory doesn't change the order, so a level in
        // frequent use goes in its turn too.
        if (m_cachedLevelIds.Count == MaxCachedLevels)
            Forget(m_cachedLevelIds[0]);
        m_cachedLevelIds.Add(id);
        m_levels.Add(id, level);
        return true;
    }

    /// <summary>All that can be read; the others are logged.</summary>
    public List<Manifest> GetManifests()
    {
        List<Manifest> manifests = [];
        foreach (string path in DatabaseUtility.GetAllFiles(Path.Combine(Root, LevelDatabaseUtility.GetRelativeManifestsDir()), "*.json", recursive: false))
        {
            string id = Path.GetFileNameWithoutExtension(path);
            if (TryGetManifest(id, out Manifest? manifest))
            {
                manifests.Add(manifest);
                continue;
            }

            InvalidDataException cause = new($"Failed to get manifest {id}, but it exists in the file system @ {path}");
            Log.Exception(new IOException($"Failed to read manifest at path {path}", cause));
        }

        return manifests;
    }

    /// <summary>Puts a level that can be played on the device, in place of its older copy. A failure is logged.</summary>
    public void SaveLevel(LevelV2 level)
    {
        if (!LevelDatabaseUtility.IsPlainId(level.Id))
            return;
        string path = GetLevelPath(level.Id);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            // The text goes to a file beside the real one and is then moved over it, so a write
            // that breaks off leaves the older copy as it was.
            File.WriteAllText(path + ".new", level.ToString());
            AtomicFile.Move(path + ".new", path);
            // Comes after the move, so the copy in memory goes only once the new file is in place.
            // The level passed in isn't cached; the next TryGetLevel reads and checks the file.
            Forget(level.Id);
        }
        catch (Exception exception)
        {
            Log.Exception(new IOException($"Failed to save level at path {path}", exception));
        }
    }

    public void OnEventReceived(ref ManifestDownloadedEvent evt)
    {
        // Without this, TryGetManifest would answer with the old copy from memory. If the new file
        // can't be read, the manifest is absent from then on rather than outdated.
        m_manifests.Remove(evt.ManifestId);
        TryGetManifest(evt.ManifestId, out _);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Others look at the new manifest when they hear of it.
        EventManager.AddListener(this, Priority.VeryHigh);
    }

    private void Forget(string id)
    {
        m_levels.Remove(id);
        m_cachedLevelIds.Remove(id);
    }
}
