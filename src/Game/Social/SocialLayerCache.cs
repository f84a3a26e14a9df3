/*
 * Keeps text entries in one save file per context, opened for reading in the constructor, and
 * passes typed values through JSON with the settings of FunctionResponse, so that text stored raw
 * from a function's answer can be read back as a record.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>What a layer remembers from run to run. Every change is saved at once.</summary>
public sealed class SocialLayerCache
{
    private readonly JsonSaveFile m_file;

    public SocialLayerCache(string context)
    {
        m_file = new JsonSaveFile(context + "_cache");
        m_file.Open(read: true);
    }

    public string? GetRaw(string key) => m_file.ReadString(key);

    public void SetRaw(string key, string value)
    {
        m_file.WriteString(key, value);
        m_file.SaveToDisk();
    }

    /// <summary>
    /// A string goes in as it stands, without JSON quotes, so GetRaw is the way to read it back. A
    /// null is stored as the JSON text null.
    /// </summary>
    public void Set<T>(string key, T value) => SetRaw(key, value as string ?? JsonSerializer.Serialize(value, FunctionResponse.JsonSettings));

    /// <summary>A text that is no T counts as missing.</summary>
    public bool TryGet<T>(string key, [NotNullWhen(true)] out T? value)
    {
        value = default;
        try
        {
            if (GetRaw(key) is { } json)
                value = JsonSerializer.Deserialize<T>(json, FunctionResponse.JsonSettings);
        }
        catch (JsonException exception)
        {
            Log.Warning($"The cached {key} can't be read: {exception.Message}");
        }

        return value is not null;
    }

    public void Remove(string key)
    {
        m_file.DeleteKey(key);
        m_file.SaveToDisk();
    }
}
