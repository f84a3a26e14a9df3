/*
 * Holds configuration as text in a dictionary in memory. It asks for no flags, so reads and writes
 * reach it whatever flags they carry.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tallbrook.Framework.Core;

/// <summary>Keeps every written value until the program ends.</summary>
public sealed class RuntimeConfigRepository : IConfigReader, IConfigWriter
{
    public int Order => 10;

    public ConfigFlags RequiredFlags => ConfigFlags.None;

    public ConfigFlags RequiredReadFlags => ConfigFlags.None;

    public Dictionary<string, string> Map { get; } = new(64, StringComparer.Ordinal);

    public bool TryRead(string key, [NotNullWhen(true)] out string? value) => Map.TryGetValue(key, out value);

    public bool KeyExists(string key) => Map.ContainsKey(key);

    /// <summary>
    /// A repeated key replaces the earlier value, and the flags make no difference here.
    /// </summary>
    public void Write(string key, string value, ConfigFlags flags) => Map[key] = value;

    public void Delete(string key) => Map.Remove(key);
}
