/*
 * Opens files and tells their update times as cloud calls. Both go through Find, whose null for a
 * missing file becomes the answer instead of a failure.
 */
using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

/// <summary>The files under "storage".</summary>
internal sealed class LocalStorage(LocalCloud cloud) : ICloudStorage
{
    public Task<Stream?> OpenReadAsync(StorageReference reference) =>
        cloud.Answer<Stream?>("download", () => Find(reference)?.OpenRead(), reference.Path);

    /// <summary>
    /// Going through Unix time cuts the file's time to whole milliseconds: .1234567 seconds becomes
    /// .123.
    /// </summary>
    public Task<DateTimeOffset?> GetUpdateTimeAsync(StorageReference reference) => cloud.Answer<DateTimeOffset?>("update_time", () =>
        Find(reference) is { } file ? DateTimeOffset.FromUnixTimeMilliseconds(new DateTimeOffset(file.LastWriteTimeUtc).ToUnixTimeMilliseconds()) : null);

    private FileInfo? Find(StorageReference reference)
    {
        // The separator at the end matters to the prefix check: "../storage2/x" resolves to a path
        // that begins with "storage" but not with "storage" and a separator, so it counts as
        // missing.
        string root = Path.Combine(cloud.Folder, "storage") + Path.DirectorySeparatorChar;
        FileInfo file = new(root + reference.Path);
        return file.Exists && file.FullName.StartsWith(root, StringComparison.Ordinal) ? file : null;
    }
}
