using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Fixed values that a scene brings along. Once it has started they go before all others.</summary>
public sealed class KeyValueListRepository : Component, IConfigReader
{
    private readonly Dictionary<string, string> m_dict = new(StringComparer.Ordinal);

    public int Order => -1000;

    /// <summary>Of two pairs with the same key the later one counts.</summary>
    public List<KeyValue<string, string>> Data { get; set; } = [];

    public ConfigFlags RequiredFlags { get; set; }

    public ConfigFlags RequiredReadFlags { get; set; }

    public bool TryRead(string key, [NotNullWhen(true)] out string? value) => m_dict.TryGetValue(key, out value);

    public bool KeyExists(string key) => m_dict.ContainsKey(key);

    public string Read(string key, string defaultValue) => m_dict.GetValueOrDefault(key, defaultValue);

    /// <summary>Adds all keys to the list.</summary>
    public void GetKeys(List<string> keys) => keys.AddRange(m_dict.Keys);

    protected override void OnStart()
    {
        foreach (KeyValue<string, string> pair in Data)
            m_dict[pair.Key] = pair.Value;
        Config.AddRepo(this);
    }
}
