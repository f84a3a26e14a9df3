using System.Buffers;
using System.Text;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>
/// A named set of texts in one file. From <see cref="Open"/> on the values live in memory; <see cref="SaveToDisk"/>
/// writes them all. While it writes, a backup holds the state before, which the next start restores if this one
/// doesn't get to the end.
/// </summary>
public sealed partial class JsonSaveFile : IDisposable
{
    private readonly string m_name;
    private readonly string m_path;
    private readonly string m_backupPath;
    private readonly SaveFileDisk m_disk;

    /// <summary>What the disk holds for sure: the state of the last save that worked.</summary>
    private ArrayBufferWriter<byte> m_savedJson = new();
    private ArrayBufferWriter<byte> m_newJson = new();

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
        m_savedJson.ResetWrittenCount();
        WriteJson(m_savedJson);
        if (!read)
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

    /// <summary>Writes the file if there is something new. A failure is logged, and the next call tries again.</summary>
    public void SaveToDisk()
    {
        if (!IsDirty)
            return;
        if (!IsOpen)
        {
            EngineLog.Exception(new InvalidOperationException($"Failed to save file {m_name}", new ObjectDisposedException(m_name)));
            return;
        }

        m_newJson.ResetWrittenCount();
        if (!m_isMarked)
            m_newJson.Write(Encoding.UTF8.Preamble);
        WriteJson(m_newJson);
        if (!Try(() => m_disk.Replace(m_backupPath, m_savedJson.WrittenSpan), $"Failed to backup file {m_name}"))
            return;
        bool isWritten = Try(() => m_disk.Overwrite(m_path, m_newJson.WrittenSpan), $"Failed to save file {m_name}");
        if (isWritten)
        {
            (m_savedJson, m_newJson) = (m_newJson, m_savedJson);
            m_isMarked = true;
        }
        else if (!Try(() => m_disk.Overwrite(m_path, m_savedJson.WrittenSpan), $"Failed to restore backup file {m_name}"))
        {
            return;
        }

        // A backup that stays would bring the old values back, so the next save has to try again.
        IsDirty = !Try(() => m_disk.Delete(m_backupPath), $"Failed to delete backup file {m_name}") || !isWritten;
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
    }

    /// <summary>Closes the save and deletes its file.</summary>
    public void Delete()
    {
        Dispose();
        FileUtility.Delete(m_path);
    }

    private static bool Try(Action step, string message)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new IOException(message, exception));
            return false;
        }
    }

    private void ReadFile()
    {
        byte[] json;
        using (FileStream stream = new(m_path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.ReadWrite))
        {
            json = new byte[stream.Length];
            stream.ReadExactly(json);
        }

        if (json.Length == 0 || TryReadJson(json))
            return;
        string damagedPath = m_path + ".damaged";
        EngineLog.Error($"Save file {m_path} is damaged. {StringMap.Count} values could be read; the file is kept as {damagedPath}.");
        Try(() => File.Copy(m_path, damagedPath, overwrite: true), $"Failed to keep damaged file {m_name}");
        IsDirty = true;
    }

    /// <summary>Takes the values from the backup, if an interrupted save has left one.</summary>
    private bool TryRestoreBackup()
    {
        if (!FileUtility.Exists(m_backupPath))
            return false;
        byte[] json = File.ReadAllBytes(m_backupPath);
        bool isWhole = TryReadJson(json);
        EngineLog.Error(isWhole
            ? $"Backup save file {m_backupPath} exists, previous session was interrupted. Restoring backup."
            : $"Backup save file {m_backupPath} is incomplete. Keeping the save file.");
        if (isWhole && !Try(() => m_disk.Overwrite(m_path, json), $"Failed to restore backup file {m_name}"))
            IsDirty = true;
        else
            Try(() => m_disk.Delete(m_backupPath), $"Failed to delete backup file {m_name} after restore");
        return isWhole;
    }
}
