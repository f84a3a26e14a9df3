using System.Buffers;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>
/// A named set of texts in one file. From <see cref="Open"/> on the values live in memory; <see cref="SaveToDisk"/>
/// writes them all to a backup, which takes the file's place as soon as the disk has it safe. A backup that is still
/// there at the next start holds the newest values, and a file that is damaged gives way to the one before it.
/// </summary>
public sealed partial class JsonSaveFile : IDisposable
{
    private readonly string m_name;
    private readonly SaveFileLocation m_location;
    private readonly SaveFileDisk m_disk;
    private readonly ArrayBufferWriter<byte> m_json = new();

    /// <summary>The first write after opening marks the text as UTF-8.</summary>
    private bool m_isMarked;

    /// <summary>Creates the folder of the saves, but no file.</summary>
    public JsonSaveFile(string name)
        : this(name, new SaveFileDisk())
    {
    }

    internal JsonSaveFile(string name, SaveFileDisk disk)
    {
        m_name = name;
        m_location = SaveFileLocation.Of(name);
        m_disk = disk;
    }

    /// <summary>Raised right before each write; the disk still holds the one before it.</summary>
    public event Action? Saving;

    public bool IsOpen { get; private set; }

    /// <summary>Whether there is something that the disk doesn't have yet.</summary>
    public bool IsDirty { get; private set; }

    /// <summary>Whether a write has failed and none has succeeded since.</summary>
    public bool IsFailing { get; private set; }

    /// <summary>The values as they are stored.</summary>
    public Dictionary<string, string> StringMap { get; } = new(256, StringComparer.Ordinal);

    /// <summary>Makes the folder of the saves and looks whether they can be read and written there.</summary>
    /// <remarks>They may lie elsewhere, behind a link, belong to somebody else or be in use by another program.</remarks>
    /// <exception cref="IOException">They can't.</exception>
    /// <exception cref="UnauthorizedAccessException">The player may not.</exception>
    public static void CheckFolder(string dataFolder) => SaveFileLocation.CheckFolder(dataFolder);

    /// <param name="read">Takes over what the file holds; otherwise the save starts empty.</param>
    public void Open(bool read)
    {
        if (IsOpen)
        {
            EngineLog.Exception(new InvalidOperationException("Failed to open save file, file is already open"));
            return;
        }

        if (read)
            ReadNewest();
        else
            StringMap.Clear();
        m_isMarked = false;
        IsOpen = true;
    }

    /// <summary>The stored text, or null if there is none.</summary>
    public string? ReadString(string name) => StringMap.GetValueOrDefault(name);

    /// <exception cref="KeyNotFoundException">The save has no such key.</exception>
    /// <exception cref="InvalidOperationException">The text is no T.</exception>
    public T Read<T>(string name) => TypeConverter.Convert<string, T>(
        ReadString(name) ?? throw new KeyNotFoundException($"Failed to read value for key {name}"));

    public int ReadInt(string name) => Read<int>(name);

    public long ReadLong(string name) => Read<long>(name);

    public float ReadFloat(string name) => Read<float>(name);

    public bool ReadBool(string name) => Read<bool>(name);

    /// <exception cref="InvalidOperationException">The value has no form as a text; nothing has changed.</exception>
    public void Write<T>(string name, T val)
    {
        StringMap[name] = TypeConverter.Convert<T, string>(val);
        IsDirty = true;
    }

    public void WriteInt(string name, int val) => Write(name, val);

    public void WriteLong(string name, long val) => Write(name, val);

    public void WriteFloat(string name, float val) => Write(name, val);

    public void WriteBool(string name, bool val) => Write(name, val);

    public void WriteString(string name, string val) => Write(name, val);

    public bool HasKey(string key) => StringMap.ContainsKey(key);

    /// <summary>Whether the key has a text that can be read as a T.</summary>
    public bool HasKey<T>(string key) => TypeConverter.TryConvert(ReadString(key), out T? _);

    public bool HasInt(string name) => HasKey<long>(name);

    public bool HasFloat(string name) => HasKey<double>(name);

    public bool HasString(string name) => HasKey<string>(name);

    public bool HasBool(string name) => HasKey<bool>(name);

    /// <returns>Whether the key was there.</returns>
    public bool DeleteKey(string key)
    {
        bool wasThere = StringMap.Remove(key);
        IsDirty |= wasThere;
        return wasThere;
    }

    /// <summary>Adds all keys to the list.</summary>
    public void GetKeys(List<string> keys) => keys.AddRange(StringMap.Keys);

    public void Clear()
    {
        StringMap.Clear();
        IsDirty = true;
    }

    /// <summary>Makes the next save write, whether or not anything has changed.</summary>
    public void Flush() => IsDirty = true;

    /// <summary>
    /// Writes the values if there is something new. Afterwards they survive the end of the program, and a moment later
    /// that of the machine. A failure is logged, and the next call tries again.
    /// </summary>
    public void SaveToDisk()
    {
        if (!TryPrepareWrite())
            return;
        try
        {
            m_location.Write(m_json.WrittenSpan, m_disk, OnSettled);
            m_isMarked = true;
        }
        catch (Exception exception)
        {
            OnFailed("Failed to backup file", exception);
        }
    }

    /// <summary>For what may as well be lost if the program dies now: no file is touched on this thread.</summary>
    public void SaveInBackground()
    {
        if (!IsDirty || !TryPrepareWrite())
            return;
        m_location.WriteLater(m_json.WrittenMemory, m_disk, OnSettled);
        m_isMarked = true;
    }

    /// <summary>Returns when what was saved would survive the end of the machine. The end of the engine waits for that too.</summary>
    public void WaitForDisk() => m_location.WaitForDisk();

    /// <summary>Drops what isn't saved. The values can still be read.</summary>
    public void Close()
    {
        if (IsOpen)
            Dispose();
        else
            EngineLog.Exception(new InvalidOperationException("Failed to close save file, file is not open"));
    }

    /// <inheritdoc cref="Close"/>
    public void Dispose()
    {
        IsDirty = false;
        IsOpen = false;
    }

    /// <summary>Closes the save and deletes its file.</summary>
    public void Delete()
    {
        Dispose();
        m_location.Delete();
    }

    /// <returns>Whether there is something new, which then stands in the buffer.</returns>
    private bool TryPrepareWrite()
    {
        if (!m_location.WaitForBackup())
            IsDirty = true;
        if (!IsDirty)
            return false;
        if (!IsOpen)
        {
            LogFailure("Failed to save file", new ObjectDisposedException(m_name));
            return false;
        }

        Saving?.Invoke();
        WriteJson();
        IsDirty = false;
        return true;
    }

    private void ReadNewest()
    {
        if (m_location.ReadUnsettled() is { } unsettled)
            TryReadJson(unsettled);
        else if (!TryRestoreBackup())
            ReadFile();
    }

    private bool TryRestoreBackup()
    {
        string path = m_location.BackupPath;
        if (!FileUtility.Exists(path))
            return false;
        if (!TryReadFile(path))
        {
            EngineLog.Error($"Backup save file {path} is incomplete. Keeping the save file.");
            return false;
        }

        EngineLog.Error($"Backup save file {path} exists, previous session was interrupted. Restoring backup.");
        m_location.RestoreBackup(m_disk, OnSettled);
        return true;
    }

    private void ReadFile()
    {
        StringMap.Clear();
        bool exists = FileUtility.Exists(m_location.MainPath);
        // With a backup that can't be read, nobody has deleted the file: it was being replaced.
        if (!exists && !FileUtility.Exists(m_location.BackupPath))
        {
            m_location.Create();
            return;
        }

        byte[] json = exists ? PatientFile.ReadAllBytes(m_location.MainPath) : [];
        bool hasPrevious = FileUtility.Exists(m_location.PreviousPath);
        // A save that was never written is empty too.
        if (TryReadJson(json) || (json.Length == 0 && !hasPrevious))
            return;
        bool isPreviousWhole = hasPrevious && TryReadFile(m_location.PreviousPath);
        if (!isPreviousWhole)
            TryReadJson(json);
        string outcome = isPreviousWhole ? "The one before it is used" : $"{StringMap.Count} values could be read";
        EngineLog.Error($"Save file {m_location.MainPath} is damaged. {outcome}; {KeepAside(json)}.");
        IsDirty = true;
    }

    /// <summary>A file that can't be read counts as damaged.</summary>
    private bool TryReadFile(string path)
    {
        try
        {
            return TryReadJson(PatientFile.ReadAllBytes(path));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(exception.Message);
            return false;
        }
    }

    /// <returns>What became of it, for the log.</returns>
    private string KeepAside(byte[] damaged)
    {
        string path = m_location.MainPath + ".damaged";
        try
        {
            File.WriteAllBytes(path, damaged);
            return $"the file is kept as {path}";
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return $"the file can't be kept: {exception.Message}";
        }
    }

    private void OnSettled(Exception? failure)
    {
        if (failure is null)
            IsFailing = false;
        else
            OnFailed("Failed to save file", failure);
    }

    private void OnFailed(string message, Exception exception)
    {
        LogFailure(message, exception);
        IsDirty = IsFailing = true;
    }

    private void LogFailure(string message, Exception exception) => EngineLog.Exception(new IOException($"{message} {m_name}", exception));
}
