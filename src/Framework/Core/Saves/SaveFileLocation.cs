using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>
/// The files of one save. All that open the save share this, so a write may still be on its way to the disk when the next
/// one reads.
/// </summary>
internal sealed class SaveFileLocation
{
    private const string BackupEnding = "_bak.json";

    private static readonly Dictionary<string, SaveFileLocation> s_locations = [];

    /// <summary>Held while the backup comes or goes.</summary>
    private readonly Lock m_lock = new();
    private int m_backupCount;
    private Task m_writing = Task.CompletedTask;
    private Task m_settling = Task.CompletedTask;

    private SaveFileLocation(string pathWithoutExtension)
    {
        MainPath = pathWithoutExtension + ".json";
        BackupPath = pathWithoutExtension + BackupEnding;
        PreviousPath = MainPath + ".previous";
    }

    public string MainPath { get; }

    /// <summary>The newest values, until the disk has them safe.</summary>
    public string BackupPath { get; }

    /// <summary>What the main file held before the last write.</summary>
    public string PreviousPath { get; }

    /// <summary>Creates the folder of the saves, but no file.</summary>
    public static SaveFileLocation Of(string name)
    {
        string path = Path.Combine(CreateFolder(ApplicationUtility.PersistentDataPath).FullName, name);
        if (s_locations.TryGetValue(path, out SaveFileLocation? known))
            return known;
        SaveFileLocation location = s_locations[path] = new SaveFileLocation(path);
        StaticLifetimeUtility.RegisterDisposeCallback(() =>
        {
            location.WaitForDisk();
            s_locations.Remove(path);
        });
        return location;
    }

    /// <inheritdoc cref="JsonSaveFile.CheckFolder"/>
    public static void CheckFolder(string dataFolder)
    {
        DirectoryInfo folder = CreateFolder(dataFolder);
        string probe = Path.Combine(folder.FullName, "probe");
        File.WriteAllBytes(probe, []);
        File.Delete(probe);
        foreach (FileSystemInfo save in folder.EnumerateFileSystemInfos("*.json"))
        {
            // A folder in a save's place can't be read either.
            if (save is DirectoryInfo || !save.Name.EndsWith(BackupEnding, StringComparison.Ordinal))
                PatientFile.ReadAllBytes(save.FullName);
        }
    }

    /// <summary>Puts the content into the backup at once, and from there into the main file on another thread.</summary>
    /// <param name="settled">Hears on that thread what went wrong there, if anything.</param>
    public void Write(ReadOnlySpan<byte> content, SaveFileDisk disk, Action<Exception?> settled)
    {
        // Windows doesn't replace a file that is open.
        if (OperatingSystem.IsWindows())
            WaitForDisk();
        SettleLater(ReplaceBackup(content, disk), disk, settled);
    }

    /// <summary>Does all of <see cref="Write"/> on other threads.</summary>
    /// <param name="content">Must stay as it is until <see cref="WaitForBackup"/> has returned.</param>
    public void WriteLater(ReadOnlyMemory<byte> content, SaveFileDisk disk, Action<Exception?> settled)
    {
        Task before = OperatingSystem.IsWindows() ? m_settling : Task.CompletedTask;
        Task<int> writing = before.ContinueWith(_ => ReplaceBackup(content.Span, disk), TaskScheduler.Default);
        m_writing = writing;
        m_settling = Task.WhenAll(m_settling, writing).ContinueWith(both =>
        {
            if (both.Exception is { } exception)
                settled(exception.InnerException);
            else
                Settle(writing.Result, disk, settled);
        }, TaskScheduler.Default);
    }

    /// <returns>Whether what <see cref="WriteLater"/> was last given has reached the backup.</returns>
    public bool WaitForBackup()
    {
        (Task writing, m_writing) = (m_writing, Task.CompletedTask);
        writing.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();
        return writing.IsCompletedSuccessfully;
    }

    /// <summary>What this run wrote and the main file doesn't have yet.</summary>
    public byte[]? ReadUnsettled()
    {
        WaitForBackup();
        lock (m_lock)
            return !m_settling.IsCompleted && File.Exists(BackupPath) ? File.ReadAllBytes(BackupPath) : null;
    }

    /// <summary>Lets a backup that an earlier run left take the main file's place.</summary>
    public void RestoreBackup(SaveFileDisk disk, Action<Exception?> settled) => Settle(m_backupCount, disk, settled);

    /// <summary>Makes an empty main file. Whoever deleted the old one wants none of it back.</summary>
    public void Create()
    {
        try
        {
            File.Delete(PreviousPath);
            File.WriteAllBytes(MainPath, []);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(exception);
        }
    }

    public void Delete()
    {
        WaitForDisk();
        FileUtility.Delete(MainPath);
        File.Delete(PreviousPath);
    }

    public void WaitForDisk() => m_settling.Wait();

    private static DirectoryInfo CreateFolder(string dataFolder) => Directory.CreateDirectory(Path.Combine(dataFolder, "saves", "android"));

    /// <returns>The number of the new backup.</returns>
    private int ReplaceBackup(ReadOnlySpan<byte> content, SaveFileDisk disk)
    {
        lock (m_lock)
        {
            disk.Replace(BackupPath, content);
            return ++m_backupCount;
        }
    }

    /// <summary>Disks take their time, and a frame has none.</summary>
    private void SettleLater(int backup, SaveFileDisk disk, Action<Exception?> settled) =>
        m_settling = m_settling.ContinueWith(_ => Settle(backup, disk, settled), TaskScheduler.Default);

    /// <summary>Lets the backup take the file's place, unless a newer one has come.</summary>
    private void Settle(int backup, SaveFileDisk disk, Action<Exception?> settled)
    {
        try
        {
            if (backup != Volatile.Read(ref m_backupCount))
                return;
            disk.Flush(BackupPath);
            lock (m_lock)
            {
                if (backup != m_backupCount)
                    return;
                if (File.Exists(MainPath))
                    disk.Move(MainPath, PreviousPath);
                disk.Move(BackupPath, MainPath);
            }

            settled(null);
        }
        catch (Exception exception)
        {
            settled(exception);
        }
    }
}
