/*
 * Keeps the dispatcher's queue across runs of the game. LoadCache reads the files that earlier
 * runs left behind into m_queue and notes each path in m_loadedFrom. DeleteFromCache later uses
 * that path, or the manager's path for events of this run, to remove the file once the collector
 * has answered.
 */
using System.Text.Json;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

public sealed partial class UnityEventDispatcher
{
    private const string CacheFolder = "Cache";

    /// <summary>Where the events of earlier runs were found; somebody may have renamed their files.</summary>
    private readonly Dictionary<SerializedEvent, string> m_loadedFrom = [];

    /// <summary>Twice, because the answer may have come before the file was written.</summary>
    private static async Promise DeleteAsync(string path)
    {
        // A file that is not there yet raises no exception, so the early attempt does no harm.
        Delete(path);
        await Promise.Wait(2f);
        Delete(path);
    }

    private static void Delete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Report($"Failed to delete file: {path}", exception);
        }
    }

    /// <summary>
    /// Looks the path up by the event's id and forgets it in the same step.
    /// </summary>
    private void DeleteFromCache(SerializedEvent evt) =>
        DeleteAsync(m_loadedFrom.Remove(evt, out string? path) ? path : Manager.GetEventFilePath(evt)).Forget();

    private void LoadCache()
    {
        DirectoryInfo folder = new(Path.Combine(Manager.GetRootDirectory(), CacheFolder));
        if (!folder.Exists)
        {
            EngineLog.Warning($"AnalyticsManager: Cache directory does not exist: {folder.FullName}");
            folder.Create();
            return;
        }

        // Splits by size in bytes: a file of 31 is deleted unread, one of 32 is loaded. A lookup
        // gives an empty sequence for a missing key, so neither group needs a check.
        ILookup<bool, FileInfo> byLength = folder.GetFiles(AnalyticsManager.CacheFileExtensionRegex).ToLookup(static file => file.Length >= ShortestRecord);
        foreach (FileInfo file in byLength[false])
        {
            Report($"Deleting small ({file.Length}) cached file: {file.FullName}");
            DeleteAsync(file.FullName).Forget();
        }

        Log.Message($"AnalyticsManager: Loading queue from cache, (count: {byLength[true].Count()}) under dir: {folder.FullName}");
        foreach (FileInfo file in byLength[true].OrderBy(static file => file.CreationTimeUtc))
        {
            try
            {
                Load(file.FullName);
            }
            catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException or InvalidDataException)
            {
                // One bad file must not stop the others from loading. It is deleted, or it would
                // fail again at the next start.
                Report($"Failed to load event from cache: {file.FullName}", exception);
                DeleteAsync(file.FullName).Forget();
            }
        }
    }

    private void Load(string path)
    {
        SerializedEvent evt = JsonSerializer.Deserialize<SerializedEvent>(File.ReadAllText(path));
        evt.OnAfterLoad(Manager.StringBuilderPool.Get());
        // The set compares by timestamp, so this also skips a different event of the same
        // millisecond. Its file stays on the disk.
        if (m_queue.Contains(evt))
        {
            Log.Message($"AnalyticsManager: Skipping duplicate event in cache: {evt}");
            return;
        }

        if (!evt.IsValid())
            throw new InvalidDataException($"AnalyticsManager: Loaded event from cache is invalid: {evt}");
        Log.Message($"AnalyticsManager: Loaded event from cache: {evt}");
        m_queue.Add(evt);
        // Noted only for events that entered the queue, so that the answer deletes this very file.
        m_loadedFrom[evt] = path;
    }
}
