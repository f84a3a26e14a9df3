/*
 * Keeps the player's next levels on the device. KeepLevelsDownloaded registers for changes of the
 * level, the active manifest, the environment and admin mode, and starts the first download of the
 * manifest. The handlers lead to PrepareCurrentRange, which compares the manifest's entries with
 * the levels at hand and has RemoteLevelFetcher bring what is missing or outdated. Downloads run
 * on unawaited, and a finished manifest comes back as a ManifestDownloadedEvent, which starts the
 * comparison again.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Model.Providers;
using Tallbrook.Economy;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Board.Model;

public sealed partial class RuntimeLevelDatabase : IEventHandler<ManifestDownloadedEvent>, IEventHandler<ChangeEvent<int>>
{
    public const int NumLevelsToPrepare = 20;

    /// <summary>
    /// Set once and not cleared, so switching admin mode off and on again doesn't add the database
    /// listeners twice.
    /// </summary>
    private bool m_addedListenerForDatabaseChanges;

    private static RemoteLevelFetcher Fetcher => RemoteLevelFetcher.Instance;

    /// <summary>Downloads those of the player's next levels that the device lacks, or has in an older version.</summary>
    public void PrepareCurrentRange()
    {
        int current = CurrentLevel;
        LogMessage($"Preparing levels {current} to {current + NumLevelsToPrepare}..");
        if (Config.Get<bool>("is_play_test") || !SDKManager.HasCloud)
            return;
        if (ActiveManifest is not { } manifest)
        {
            EngineLog.Error($"Failed to get manifest {LevelDatabaseUtility.ActiveManifestId} when trying to prepare levels.");
            return;
        }

        // Levels count from 1 and entries from 0. At level 5, Take keeps the first 24 entries and
        // Skip drops 4, which leaves levels 5 to 24. Near the end of the list there are fewer, and
        // past it none.
        foreach (ManifestEntry entry in manifest.Entries.Take(current - 1 + NumLevelsToPrepare).Skip(current - 1))
        {
            // Entries may share a bundle. The fetcher lets a second request for a bundle under way
            // wait for the first, so asking once for each entry doesn't download it twice at the
            // same time.
            if (!TryGetLevel(entry.LevelId, out LevelV2? level) || level.Version < entry.Version)
                Fetcher.DownloadLevelAsync(entry).Forget();
        }
    }

    public void OnEventReceived(ref ManifestDownloadedEvent evt)
    {
        LogMessage($"OnManifestDownloaded {evt.ManifestId}");
        // Downloads of other manifests end here. DiskLevelProvider listens with a higher priority
        // and has already read the new file, so this sees the fresh manifest.
        if (!DiskLevelProvider.Instance.TryGetManifest(evt.ManifestId, out Manifest? manifest) || manifest.Id != LevelDatabaseUtility.ActiveManifestId)
            return;
        LogMessage("Active manifest downloaded again. Checking levels...");
        PrepareCurrentRange();
    }

    public void OnEventReceived(ref ChangeEvent<int> evt)
    {
        LogMessage($"OnLevelChanged {CurrentLevel}");
        PrepareCurrentRange();
    }

    private void KeepLevelsDownloaded()
    {
        // The listeners come before the download at the end, so that the event which announces the
        // manifest finds this object listening.
        EventManager.AddListener<ManifestDownloadedEvent>(this);
        UserInventory.Default.CurrentLevel.AddValueChangedListener(this);
        Config.AddListener<string>(LevelDatabaseUtility.ActiveManifestKey, OnActiveManifestChanged, invokeImmediately: false);
        Config.AddListener<string>("environment", OnEnvironmentChanged, invokeImmediately: false);
        Config.AddListener<bool>("AdminModeEnabled", OnAdminModeEnabledChanged);
        Fetcher.DownloadManifestAsync(LevelDatabaseUtility.ActiveManifestId).Forget();
    }

    private void OnActiveManifestChanged(string id)
    {
        LogMessage($"OnActiveManifestChanged: {id}");
        // Remote values come after the start, whose download therefore never is that of a manifest which they name.
        Fetcher.DownloadManifestAsync(id).Forget();
        // With the manifest at hand, its levels needn't wait for the download. Otherwise the
        // ManifestDownloadedEvent starts the preparation.
        if (ManifestExists(id))
            PrepareCurrentRange();
    }

    private void OnEnvironmentChanged(string environment)
    {
        LogMessage($"OnEnvironmentChanged: {environment}");
        // The paths on the device and in the cloud contain the environment, so after a change the
        // manifests of the new one have to be fetched. The call below works with what is there
        // already.
        Fetcher.FetchAllManifests().Forget();
        PrepareCurrentRange();
    }

    private void OnAdminModeEnabledChanged(bool isEnabled)
    {
        LogMessage($"OnAdminModeEnabledChanged: {isEnabled}");
        if (isEnabled)
            ListenToManifestLists().Forget();
    }

    private async Promise ListenToManifestLists()
    {
        if (m_addedListenerForDatabaseChanges || !SDKManager.HasCloud)
            return;
        LogMessage("Adding listener for database changes...");
        // Set before the await, so that a second call during the wait for the database returns
        // early.
        m_addedListenerForDatabaseChanges = true;
        FirebaseDatabaseWrapper database = SDKManager.Instance.Firebase.RTDatabase;
        await database.WaitForDatabaseAsync();
        foreach (string environment in new[] { "dev", "prod" })
            database.AddListener(FirebaseDatabaseWrapper.GetRemotePath(LevelDatabaseUtility.GetRelativeManifestsDir(environment)), OnRemoteManifestsChanged);
    }

    private void OnRemoteManifestsChanged()
    {
        LogMessage("OnRemoteManifestsChanged");
        // Either environment's list may have changed, but the fetch reads the list of the current
        // one.
        Fetcher.FetchAllManifests().Forget();
    }
}
