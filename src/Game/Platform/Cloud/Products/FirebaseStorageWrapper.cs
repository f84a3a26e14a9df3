/*
 * Downloads files from cloud storage into a local folder and records each one's remote update time
 * in Preferences. DownloadFileAsync compares that record with the backend's time, and if they
 * differ it has DownloadBytesAsync fetch the content, writes it and records the new time. Remote
 * paths carry the version folder and serve as the keys of the records, while local paths don't
 * carry it. Downloads wait until Initialize has supplied the storage.
 */
using System.Globalization;
using System.IO.Compression;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Downloads files, and keeps them until the backend has newer ones. A failure is logged and gives null.</summary>
public sealed class FirebaseStorageWrapper
{
    public const string RemoteVersion = "v1";
    public const string DateTimeFormat = "yyyy-MM-dd-HH-mm-ss-fff";

    /// <summary>A small packed file can hold gigabytes. All levels of the game take less than 2 MB.</summary>
    private const int MostBytes = 8 * 1024 * 1024;

    private ICloudStorage? m_storage;

    public FirebaseStorageWrapper() => Directory.CreateDirectory(LocalRoot);

    public static string LocalRoot => Path.Combine(ApplicationUtility.PersistentDataPath, "fir_storage");

    private static Preferences Preferences => EngineHost.Current.Platform.Preferences;

    public static string GetRemotePath(string relativePath) => $"{RemoteVersion}/{relativePath}";

    /// <exception cref="ArgumentException">The path leaves the cache.</exception>
    public static string GetLocalPath(string relativePath)
    {
        string path = $"{LocalRoot}/{relativePath}";
        // Compares resolved paths, so "a/../b" passes and "../b" doesn't. The added separator
        // matters: without it "../fir_storage2/b" would pass, as its full path also starts with
        // the folder's name.
        return Path.GetFullPath(path).StartsWith(Path.GetFullPath(LocalRoot) + Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"The path {relativePath} leaves the cache.", nameof(relativePath));
    }

    public static StorageReference GetReference(string path) => new(path);

    public static string DateTimeToString(DateTime? dateTime) => dateTime?.ToString(DateTimeFormat, CultureInfo.InvariantCulture) ?? "null";

    /// <returns>The smallest date if there is no record or it can't be read.</returns>
    public static DateTime GetLastKnownModificationTime(string path, out bool exists)
    {
        string text = Preferences.GetString(path);
        // Tells whether any text is recorded, even text that can't be parsed. DownloadFileAsync
        // then still asks for the remote time, finds it different from the smallest date and
        // downloads.
        exists = !string.IsNullOrWhiteSpace(text);
        // The text carries no time zone. AssumeUniversal alone would convert the result to local
        // time, which wouldn't match the UTC time from GetRemoteUpdatedTime; AdjustToUniversal
        // keeps it in UTC.
        const DateTimeStyles Utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        if (DateTime.TryParseExact(text, DateTimeFormat, CultureInfo.InvariantCulture, Utc, out DateTime time))
            return time;
        if (exists)
            Log.Exception(new FormatException($"The recorded time of {path} is none: {text}"));
        return DateTime.MinValue;
    }

    public static void SetLastKnownModificationTime(string path, DateTime time) => Preferences.SetString(path, DateTimeToString(time));

    public void Initialize(ICloudApp app, FirebaseInitConfig initConfig) => m_storage = app.Storage;

    /// <summary>Waits without a limit.</summary>
    public async Promise<FirebaseStorageWrapper> WaitForStorageAsync()
    {
        while (m_storage is null)
            await Promise.Yield();
        return this;
    }

    public async Promise<byte[]?> DownloadBytesAsync(string relativePath, bool decompress)
    {
        string remote = GetRemotePath(relativePath);
        Log.Message($"Downloading bytes at {remote}...");
        await WaitForStorageAsync();
        if (await m_storage!.OpenReadAsync(GetReference(remote)).ToPromise() is not { } stream)
        {
            Log.Message($"Failed to download bytes {remote}");
            return null;
        }

        // Reading and unpacking run on a pool thread to keep the caller's thread free. The outcome
        // is checked by hand afterwards, so that an error while reading gives null like a failed
        // opening.
        Task<byte[]> reading = Task.Run(() => ReadAll(stream, decompress));
        await reading.WhenEnded();
        if (!reading.IsCompletedSuccessfully)
        {
            CloudLog.Message($"Failed to download bytes {remote}: {reading.Exception?.InnerException?.Message}");
            return null;
        }

        Log.Message($"Downloaded file {remote} successfully.");
        return reading.Result;
    }

    /// <returns>The local path; null also if the local copy was up to date.</returns>
    public async Promise<string?> DownloadFileAsync(string relativePath, bool forceRefresh, bool decompress)
    {
        Log.Message($"Downloading file at {relativePath}...");
        await WaitForStorageAsync();
        string remote = GetRemotePath(relativePath);
        // A path that leaves the cache throws here, before anything is downloaded.
        string local = GetLocalPath(relativePath);
        DateTime lastKnown = DateTime.MinValue;
        DateTime? remoteTime = null;
        Log.Message(forceRefresh ? $"Forcing refresh of {relativePath}" : $"Checking if {relativePath} needs to be refreshed");
        // The backend is asked for its time just when there is a record to compare with. In the
        // other cases remoteTime stays null.
        if (!forceRefresh)
        {
            lastKnown = GetLastKnownModificationTime(remote, out bool exists);
            if (exists)
                remoteTime = await GetRemoteUpdatedTime(GetReference(remote));
        }

        // Null doesn't equal any date, so a forced refresh, a missing record or a failed time
        // request all lead to a download. The comparison rests on the record, not on the local
        // file; forceRefresh gets a file again whose record still matches.
        if (remoteTime == lastKnown)
        {
            Log.Message($"File {relativePath} is up to date. (Last known modification time: {DateTimeToString(lastKnown)})");
            return null;
        }

        Log.Message(
            $"Downloading file {relativePath}... Last known modification time: {DateTimeToString(lastKnown)}, "
            + $"remote updated time: {DateTimeToString(remoteTime)}");
        if (await DownloadBytesAsync(relativePath, decompress) is not { } bytes)
        {
            Log.Message($"Failed to download file {relativePath}");
            return null;
        }

        // The relative path may contain folders that don't exist yet.
        Directory.CreateDirectory(Path.GetDirectoryName(local)!);
        // Written before the time is recorded: if writing throws, the old record stays and can't
        // vouch for content that was not stored.
        AtomicFile.Write(local, bytes);
        // This time was read before the download. If the remote file changed in between, the
        // record is older than the backend's time and the next check downloads again.
        if (remoteTime is { } time)
            SetLastKnownModificationTime(remote, time);
        else
            FetchAndSetRemoteUpdateTimeAsync(GetReference(remote), remote).Forget();
        Log.Message($"Downloaded file {relativePath} successfully.");
        return local;
    }

    public async Promise<DateTime?> GetRemoteUpdatedTime(StorageReference storageRef)
    {
        try
        {
            // Result throws if the request failed, and missing metadata is turned into an
            // exception as well, so both end in the catch with one report and null.
            Task<DateTimeOffset?> request = m_storage!.GetUpdateTimeAsync(storageRef);
            await request.WhenEnded();
            return request.Result?.UtcDateTime ?? throw new IOException("Metadata is null.");
        }
        catch (Exception exception)
        {
            CloudLog.Report($"Failed to get remote updated time for {storageRef.Path}", exception);
            return null;
        }
    }

    public async Promise FetchAndSetRemoteUpdateTimeAsync(StorageReference remoteRef, string remotePath)
    {
        try
        {
            // Without a time nothing is written, and an earlier record, if there is one, stays as
            // it was. DownloadFileAsync doesn't wait for this, so its caller may have the path
            // before the record exists.
            if (await GetRemoteUpdatedTime(remoteRef) is { } time)
                SetLastKnownModificationTime(remotePath, time);
        }
        catch (Exception exception)
        {
            CloudLog.Report($"Failed to fetch and set remote update time for {remotePath}", exception);
        }
    }

    /// <summary>
    /// Disposing the GZipStream also closes the stream inside it, so the download is closed in both
    /// cases. The limit of 8,388,608 bytes applies to the unpacked content, as it is the outer
    /// stream that is read.
    /// </summary>
    private static byte[] ReadAll(Stream stream, bool decompress)
    {
        using Stream source = decompress ? new GZipStream(stream, CompressionMode.Decompress) : stream;
        return source.ReadToEnd(MostBytes);
    }
}
