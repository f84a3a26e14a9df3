using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Board.Model.Providers;

/// <summary>Brings manifests and levels from the cloud to the device. A failure is logged, and the device keeps what it had.</summary>
public sealed class RemoteLevelFetcher : Service<RemoteLevelFetcher>
{
    /// <summary>A bundle with more levels that can't be played isn't worth the time that it takes to find them.</summary>
    private const int MostFaults = 20;

    /// <summary>Ids of manifests and of bundles.</summary>
    private readonly HashSet<string> m_downloadsInProgress = new(32);

    private static FirebaseWrapper Cloud => SDKManager.Instance.Firebase;

    public static void IntegrateBundle(LevelBundle bundle)
    {
        foreach (LevelV2 level in bundle.Levels)
        {
            if (!RuntimeLevelDatabase.Instance.TryGetLevel(level.Id, out LevelV2? known) || known.Version < level.Version)
                DiskLevelProvider.Instance.SaveLevel(level);
        }
    }

    /// <summary>Downloads every manifest that the cloud lists for this environment.</summary>
    public async Promise FetchAllManifests()
    {
        if (!SDKManager.HasCloud || await Cloud.RTDatabase.ReadAsync(LevelDatabaseUtility.GetRelativeManifestsDir()) is not { } json)
            return;
        string[] ids = ReadIds(json);
        await Promise.WhenAll([.. ids.Select(id => DownloadManifestAsync(id).Preserve())]);
        foreach (string id in ids)
            Announce(id);
    }

    public Promise DownloadManifestAsync(string id) => DownloadOnce(id, async () =>
    {
        try
        {
            Log.Message($"Downloading manifest {id}...");
            // The recorded time says nothing about a file that has gone or is spoilt.
            bool isMissing = !DiskLevelProvider.Instance.TryGetManifest(id, out _);
            await Cloud.Storage.DownloadFileAsync(LevelDatabaseUtility.GetRelativeManifestPath(id), forceRefresh: isMissing, decompress: true);
            if (Announce(id))
                Log.Message($"Downloaded manifest {id} successfully.");
        }
        catch (Exception exception)
        {
            CloudLog.Report($"Failed to download manifest {id}", exception);
        }
    });

    /// <summary>Downloads the bundle that holds the level, and keeps all that is new in it.</summary>
    public Promise DownloadLevelAsync(ManifestEntry entry)
    {
        if (!string.IsNullOrWhiteSpace(entry.BundleId))
            return DownloadOnce(entry.BundleId, () => DownloadBundle(entry.BundleId));
        CloudLog.Report($"Failed to download level {entry.LevelId}: bundle id is null or empty");
        return Promise.Resolved();
    }

    private static string[] ReadIds(string json)
    {
        try
        {
            JsonObject manifests = JsonNode.Parse(json) as JsonObject ?? throw new JsonException("An object is expected.");
            return [.. manifests.Select(static member => member.Key.ToUpperInvariant()).Where(LevelDatabaseUtility.IsPlainId)];
        }
        catch (JsonException exception)
        {
            CloudLog.Report($"Failed to parse manifests json: {json}", exception);
            return [];
        }
    }

    private static bool Announce(string id)
    {
        bool isThere = DiskLevelProvider.Instance.TryGetManifest(id, out _);
        if (isThere)
            EventManager.SendEvent(new ManifestDownloadedEvent(id));
        else
            Log.Warning($"Failed to download manifest {id}: manifest is null");
        return isThere;
    }

    private static async Promise DownloadBundle(string id)
    {
        string path = LevelDatabaseUtility.GetRelativeLevelBundlePath(id);
        Log.Message($"Downloading level bundle {id} @path {path}...");
        try
        {
            byte[] bytes = await Cloud.Storage.DownloadBytesAsync(path, decompress: true)
                ?? throw new IOException($"Failed to download level bundle {id}: bundle bytes are null");
            Task<LevelBundle> reading = Task.Run(() => ReadBundle(id, bytes));
            await reading.WhenEnded();
            LevelBundle bundle = reading.GetAwaiter().GetResult();
            Log.Message($"Downloaded bundle {id} successfully.");
            IntegrateBundle(bundle);
        }
        catch (Exception exception)
        {
            CloudLog.Report($"Failed to download level {id} with path: {path}", exception);
        }
    }

    /// <summary>Leaves out the levels that can't be played, with one line in the log for all of them.</summary>
    private static LevelBundle ReadBundle(string id, byte[] bytes)
    {
        LevelBundle bundle = LevelBundle.Parse(Encoding.UTF8.GetString(bytes));
        List<string> faults = [];
        bundle.Levels.RemoveAll(level =>
        {
            try
            {
                ImportCheck.Checked(level);
                return false;
            }
            catch (InvalidDataException fault) when (faults.Count < MostFaults)
            {
                faults.Add($"{level.Name ?? level.Id}: {fault.Message}");
                return true;
            }
        });
        if (faults.Count > 0)
            Log.ExceptionMainThread(new InvalidDataException($"{faults.Count} levels of the bundle {id} can't be played. {faults[0]}"));
        return bundle;
    }

    /// <summary>Whoever asks for a download that is under way waits for that one.</summary>
    private async Promise DownloadOnce(string id, Func<Promise> download)
    {
        if (!SDKManager.HasCloud || !LevelDatabaseUtility.IsPlainId(id))
            return;
        if (!m_downloadsInProgress.Add(id))
        {
            await Promise.WaitUntil(() => !m_downloadsInProgress.Contains(id));
            return;
        }

        await download();
        m_downloadsInProgress.Remove(id);
    }
}
