/*
 * Holds the values as strings in memory and writes them as one JSON object, whole each time. The
 * constructor reads the file; setters only change the dictionary and mark it dirty. Save writes on
 * the calling thread, while SaveInBackground chains the write to the one before, so that writes
 * never overtake each other. A failed background write shows in the result of m_writing, from
 * which the next save learns that it must try again.
 */
using System.Buffers;
using System.Globalization;
using System.Text.Json;

namespace Tallbrook.Engine.Platform;

/// <summary>Small values that stay on this device. Changes reach the file by <see cref="Save"/> or <see cref="SaveInBackground"/> only.</summary>
public sealed class Preferences
{
    /// <summary>Name of the file in the data folder.</summary>
    public const string FileName = "preferences.json";

    private readonly string m_path;
    private readonly Dictionary<string, string> m_values;
    /// <summary>
    /// True while the dictionary holds changes that no write has taken over yet.
    /// </summary>
    private bool m_isDirty;
    /// <summary>
    /// The last background write, false if it failed. It starts as a finished success, so there is
    /// always a task to chain to or wait for.
    /// </summary>
    private Task<bool> m_writing = Task.FromResult(true);

    public Preferences(string path)
    {
        m_path = path;
        m_values = Read(path);
    }

    public bool HasKey(string key) => m_values.ContainsKey(key);

    public string GetString(string key, string defaultValue = "") => m_values.GetValueOrDefault(key, defaultValue);

    /// <returns>The default also where the value isn't a whole number.</returns>
    public int GetInt(string key, int defaultValue = 0) =>
        int.TryParse(m_values.GetValueOrDefault(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value)
            ? value
            : defaultValue;

    /// <summary>
    /// Setting an equal value leaves the file alone, so callers may set without comparing first.
    /// </summary>
    public void SetString(string key, string value)
    {
        if (m_values.TryGetValue(key, out string? old) && old == value)
            return;
        m_values[key] = value;
        m_isDirty = true;
    }

    /// <summary>
    /// Culture-invariant, to match how GetInt parses.
    /// </summary>
    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key) => m_isDirty |= m_values.Remove(key);

    public void DeleteAll()
    {
        m_isDirty |= m_values.Count > 0;
        m_values.Clear();
    }

    /// <summary>Writes the file if anything has changed. A failure is logged, and the next call tries again.</summary>
    public void Save()
    {
        // An older background write must not land after this one and bring back old values.
        // Waiting also marks the values dirty if that write failed.
        WaitForDisk();
        m_isDirty = m_isDirty && !TryWrite(ToJson());
    }

    /// <summary>Like <see cref="Save"/>, but another thread waits for the disk. The end of the engine waits for that one.</summary>
    public void SaveInBackground()
    {
        // Without changes there is still work if the last write has finished and failed. One that
        // is still running is left to itself.
        if (!m_isDirty && m_writing is not { IsCompleted: true, Result: false })
            return;
        // ToJson runs here, on the caller's thread, so later changes to the dictionary can't
        // disturb the write. The result of the write before is ignored, because this JSON holds
        // all values anyway.
        m_writing = m_writing.ContinueWith((_, json) => TryWrite((ReadOnlyMemory<byte>)json!), (ReadOnlyMemory<byte>)ToJson(), TaskScheduler.Default);
        m_isDirty = false;
    }

    public void WaitForDisk()
    {
        // Turns a failure back into dirtiness. The fresh success below keeps it from counting
        // again once Save has written the values.
        m_isDirty |= !m_writing.Result;
        m_writing = Task.FromResult(true);
    }

    private static Dictionary<string, string> Read(string path)
    {
        if (!File.Exists(path))
            return [];
        try
        {
            using JsonDocument document = JsonDocument.Parse(PatientFile.ReadAllBytes(path));
            // Values of other JSON types become text, so 5 is read as "5". A root that isn't an
            // object throws InvalidOperationException, a name that occurs twice ArgumentException;
            // both count as damage.
            return document.RootElement.EnumerateObject().ToDictionary(p => p.Name, p => p.Value.ToString());
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or ArgumentException or UnauthorizedAccessException)
        {
            // KeepAside moves the file while this message is put together, before a later save
            // would replace it.
            EngineLog.Error($"The preferences can't be read and start anew; {KeepAside(path)}: {exception.Message}");
            return [];
        }
    }

    /// <returns>What became of the file, for the log.</returns>
    private static string KeepAside(string path)
    {
        try
        {
            File.Move(path, path + ".damaged", overwrite: true);
            return $"the old file is kept as {path}.damaged";
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return "the old file can't be moved";
        }
    }

    /// <summary>
    /// Runs on a pool thread for background saves, so of this object it touches only m_path.
    /// </summary>
    private bool TryWrite(ReadOnlyMemory<byte> json)
    {
        try
        {
            AtomicFile.Write(m_path, json.Span);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(exception);
            return false;
        }
    }

    /// <summary>
    /// The writer must be disposed of before the buffer is read, as that flushes the last bytes
    /// into it.
    /// </summary>
    private ReadOnlyMemory<byte> ToJson()
    {
        ArrayBufferWriter<byte> buffer = new();
        using (Utf8JsonWriter writer = new(buffer, new JsonWriterOptions { Indented = true }))
        {
            writer.WriteStartObject();
            foreach ((string key, string value) in m_values)
                writer.WriteString(key, value);
            writer.WriteEndObject();
        }

        return buffer.WrittenMemory;
    }
}
