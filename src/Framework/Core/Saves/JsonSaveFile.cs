using System.Buffers;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>
/// A named set of texts in one file. From <see cref="Open"/> on the values live in memory; <see cref="SaveToDisk"/>
/// writes them all to a backup, which takes the file's place as soon as the disk has it safe. A backup that is still
/// there at the next start holds the newest values.
/// </summary>
public sealed partial class JsonSaveFile : IDisposable
{
    private readonly string m_name;
    private readonly string m_path;
    private readonly string m_backupPath;
    private readonly SaveFileDisk m_disk;
    private readonly ArrayBufferWriter<byte> m_json = new();

    /// <summary>Held while the backup comes or goes.</summary>
    private readonly Lock m_backupLock = new();
    private int m_backupCount;
    private Task m_settling = Task.CompletedTask;

    /// <summary>The first write after opening marks the text as UTF-8.</summary>
    private bool m_isMarked;

    /// <summary>Creates the folder of the saves, but no file.</summary>
    public JsonSaveFile(string name)
        : this(name, new SaveFileDisk())
    {
    }

    internal JsonSaveFile(string name, SaveFileDisk disk)
    {
        string folder = Directory.CreateDirectory(Path.Combine(ApplicationUtility.PersistentDataPath, "saves", "android")).FullName;
        m_name = name;
        m_path = Path.Combine(folder, name + ".json");
        m_backupPath = Path.Combine(folder, name + "_bak.json");
        m_disk = disk;
    }

    public bool IsOpen { get; private set; }

    /// <summary>Whether there is something that the disk doesn't have yet.</summary>
    public bool IsDirty { get; private set; }

    /// <summary>The values as they are stored.</summary>
    public Dictionary<string, string> StringMap { get; } = new(256, StringComparer.Ordinal);

    /// <param name="read">Takes over what the file holds; otherwise the save starts empty.</param>
    public void Open(bool read)
    {
        if (IsOpen)
        {
            EngineLog.Exception(new InvalidOperationException("Failed to open save file, file is already open"));
            return;
        }

        if (!TryRestoreBackup())
            ReadFile();
        if (!read)
            StringMap.Clear();
        m_isMarked = false;
        IsOpen = true;
        StaticLifetimeUtility.RegisterDisposeCallback(Dispose);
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
        if (!IsDirty)
            return;
        if (!IsOpen)
        {
            LogFailure("Failed to save file", new ObjectDisposedException(m_name));
            return;
        }

        WriteJson();
        // Windows doesn't replace a file that is open.
        if (OperatingSystem.IsWindows())
            m_settling.Wait();
        try
        {
            lock (m_backupLock)
            {
                m_disk.Replace(m_backupPath, m_json.WrittenSpan);
                m_backupCount++;
            }
        }
        catch (Exception exception)
        {
            LogFailure("Failed to backup file", exception);
            return;
        }

        IsDirty = false;
        m_isMarked = true;
        SettleLater(m_backupCount);
    }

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
        m_settling.Wait();
    }

    /// <summary>Closes the save and deletes its file.</summary>
    public void Delete()
    {
        Dispose();
        FileUtility.Delete(m_path);
    }

    /// <summary>Disks take their time, and a frame has none.</summary>
    private void SettleLater(int backup) => m_settling = m_settling.ContinueWith(_ => Settle(backup), TaskScheduler.Default);

    /// <summary>Lets the backup take the file's place, unless a newer one has come.</summary>
    private void Settle(int backup)
    {
        try
        {
            m_disk.Flush(m_backupPath);
            lock (m_backupLock)
            {
                if (backup == m_backupCount)
                    m_disk.Move(m_backupPath, m_path);
            }
        }
        catch (Exception exception)
        {
            LogFailure("Failed to save file", exception);
            IsDirty = true;
        }
    }

    private bool TryRestoreBackup()
    {
        if (!FileUtility.Exists(m_backupPath))
            return false;
        if (!TryReadJson(File.ReadAllBytes(m_backupPath)))
        {
            EngineLog.Error($"Backup save file {m_backupPath} is incomplete. Keeping the save file.");
            return false;
        }

        EngineLog.Error($"Backup save file {m_backupPath} exists, previous session was interrupted. Restoring backup.");
        Settle(m_backupCount);
        return true;
    }

    private void ReadFile()
    {
        byte[] json;
        using (FileStream stream = new(m_path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.ReadWrite))
        {
            json = new byte[stream.Length];
            stream.ReadExactly(json);
        }

        if (TryReadJson(json) || json.Length == 0)
            return;
        string damagedPath = m_path + ".damaged";
        EngineLog.Error($"Save file {m_path} is damaged. {StringMap.Count} values could be read; the file is kept as {damagedPath}.");
        FileUtility.Copy(m_path, damagedPath);
        IsDirty = true;
    }

    private void LogFailure(string message, Exception exception) => EngineLog.Exception(new IOException($"{message} {m_name}", exception));
}
