using System.Diagnostics.CodeAnalysis;

namespace Tallbrook.Framework.Core;

/// <summary>
/// The values last fetched from the online configuration. They go before the player's own while the variable
/// "use_remote_config" is true.
/// </summary>
public sealed class RemoteConfigRepository : IConfigReader, IDisposable
{
    private readonly BoolVariable m_useRemoteConfig = Variable.Get<BoolVariable>("use_remote_config");

    /// <param name="filePath">Name of the save that holds the values.</param>
    public RemoteConfigRepository(string filePath, int order)
    {
        Order = order;
        File = new JsonSaveFile(filePath);
        File.Open(read: true);
    }

    public int Order { get; }

    public ConfigFlags RequiredFlags => ConfigFlags.None;

    public ConfigFlags RequiredReadFlags => ConfigFlags.None;

    /// <summary>Whoever fetches new values writes them here and then calls <see cref="NotifyAllValues"/>.</summary>
    public JsonSaveFile File { get; }

    public bool TryRead(string key, [NotNullWhen(true)] out string? value)
    {
        // The switch may itself be looked up here, so it must not depend on its own value.
        value = key != m_useRemoteConfig.ConfigName && m_useRemoteConfig.Value ? File.ReadString(key) : null;
        return value is not null;
    }

    public bool KeyExists(string key) => File.HasKey(key);

    /// <summary>Tells the listeners of all keys whose value now comes from here.</summary>
    public void NotifyAllValues()
    {
        if (!m_useRemoteConfig.Value)
            return;
        foreach ((string key, string value) in File.StringMap.ToArray())
            Config.NotifyValueAvailable(this, key, value);
    }

    public void Dispose() => File.Dispose();
}
