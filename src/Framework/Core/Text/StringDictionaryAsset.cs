/*
 * Wraps a string dictionary as a data asset: the indexer throws when it reads a missing key and
 * adds or replaces when it writes, while TryGetValue returns false.
 */
using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

public sealed class StringDictionaryAsset : DataAsset
{
    [Designer]
    private Dictionary<string, string> m_dictionary = [];

    public string this[string key]
    {
        get => m_dictionary[key];
        set => m_dictionary[key] = value;
    }

    public bool ContainsKey(string key) => m_dictionary.ContainsKey(key);

    public bool TryGetValue(string key, [NotNullWhen(true)] out string? value) => m_dictionary.TryGetValue(key, out value);
}
