/*
 * Passes config reads and writes on to the static save and holds no state itself; lookups and
 * writes by flags skip it unless they include Persistent.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tallbrook.Framework.Core;

/// <summary>Keeps persistent values in the <see cref="GlobalSave"/>.</summary>
public sealed class DiskSaveConfigRepository : IConfigReader, IConfigWriter, IDisposable
{
    /// <summary>
    /// AddRepo inserts behind repositories of equal order, so only a negative order is asked before
    /// the save.
    /// </summary>
    public int Order => 0;

    public ConfigFlags RequiredFlags => ConfigFlags.Persistent;

    public ConfigFlags RequiredReadFlags => ConfigFlags.Persistent;

    public bool TryRead(string key, [NotNullWhen(true)] out string? value)
    {
        value = GlobalSave.ReadString(key);
        return value is not null;
    }

    public bool KeyExists(string key) => GlobalSave.HasKey(key);

    public void Write(string key, string value, ConfigFlags flags) => GlobalSave.WriteString(key, value);

    public void Delete(string key) => GlobalSave.DeleteKey(key);

    public void Dispose() => GlobalSave.SaveToDisk();
}
