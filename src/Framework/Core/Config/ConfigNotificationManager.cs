namespace Tallbrook.Framework.Core;

/// <summary>Who wants to hear of which key.</summary>
internal sealed class ConfigNotificationManager
{
    /// <summary>Lists are replaced, never changed, so a notification may go on while listeners come and go.</summary>
    private readonly Dictionary<string, ConfigListener[]> m_listeners = new(StringComparer.Ordinal);

    public void AddListener<T>(string key, Action<T> listener, bool invokeImmediately)
    {
        ConfigListener<T> added = new(listener);
        m_listeners[key] = [.. m_listeners.GetValueOrDefault(key, []), added];
        if (invokeImmediately && Config.TryGet(key, out T? value))
            added.Notify(key, value);
    }

    /// <summary>Removes the newest registration of the callback for the key.</summary>
    public void RemoveListener<T>(string key, Action<T> listener)
    {
        ConfigListener[] listeners = m_listeners.GetValueOrDefault(key, []);
        if (Array.FindLast(listeners, l => l.Callback.Equals(listener)) is not { } removed)
            return;
        removed.IsRemoved = true;
        m_listeners[key] = [.. listeners.Where(l => l != removed)];
    }

    /// <summary>Calls the newest listener first.</summary>
    public void NotifyValueChanged<T>(string key, T newValue)
    {
        ConfigListener[] listeners = m_listeners.GetValueOrDefault(key, []);
        for (int i = listeners.Length - 1; i >= 0; i--)
        {
            if (!listeners[i].IsRemoved)
                listeners[i].Notify(key, newValue);
        }
    }
}
