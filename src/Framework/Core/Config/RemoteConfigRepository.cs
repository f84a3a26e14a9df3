using System.Diagnostics.CodeAnalysis;

namespace Tallbrook.Framework.Core;

/// <summary>
/// The values last fetched from the online configuration. They go before the device's own while the variable
/// "use_remote_config" is true, but never before what the player has.
/// </summary>
public sealed class RemoteConfigRepository : IConfigReader, IDisposable
{
    private readonly BoolVariable m_useRemoteConfig = Variable.Get<BoolVariable>("use_remote_config");
    private readonly HashSet<string> m_ownKeys;

    /// <param name="filePath">Name of the save that holds the values.</param>
    /// <param name="ownKeys">What only the device decides on, besides its persistent variables.</param>
    public RemoteConfigRepository(string filePath, int order, params IEnumerable<string> ownKeys)
    {
        Order = order;
        File = new JsonSaveFile(filePath);
        File.Open(read: true);
        // The switch may itself be looked up here, so it must not depend on its own value.
        m_ownKeys = [m_useRemoteConfig.ConfigName, .. Variable.GetPersistentConfigNames(), .. ownKeys];
    }

    public int Order { get; }

    public ConfigFlags RequiredFlags => ConfigFlags.None;

    public ConfigFlags RequiredReadFlags => ConfigFlags.None;

    /// <summary>Whoever fetches new values writes them here and then calls <see cref="NotifyAllValues"/>.</summary>
    public JsonSaveFile File { get; }

    public bool TryRead(string key, [NotNullWhen(true)] out string? value)
    {
        value = File.ReadString(key);
        if (value is not null && (m_ownKeys.Contains(key) || !m_useRemoteConfig.Value))
            value = null;
        return value is not null;
    }

    public bool KeyExists(string key) => File.HasKey(key);

    /// <summary>Tells the listeners of all keys whose value now comes from here.</summary>
    public void NotifyAllValues()
    {
        foreach (string key in File.StringMap.Keys.ToArray())
        {
            if (TryRead(key, out string? value))
                Config.NotifyValueAvailable(this, key, value);
        }
    }

    public void Dispose() => File.Dispose();
}
