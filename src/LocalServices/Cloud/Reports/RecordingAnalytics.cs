/*
 * Keeps analytics calls in memory for inspection. Events are recorded only while collecting is on,
 * which it isn't at first; the user id and properties are kept regardless.
 */
using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

/// <summary>Keeps the last mirrored events in memory, and sends them nowhere.</summary>
public sealed class RecordingAnalytics : ICloudAnalytics
{
    private bool m_isCollecting;

    public Recording<(string Name, KeyValuePair<string, string>[] Parameters)> Events { get; } = new();

    public string? UserId { get; private set; }

    public Dictionary<string, string> UserProperties { get; } = [];

    public void SetCollectionEnabled(bool isEnabled) => m_isCollecting = isEnabled;

    public void SetSessionTimeout(TimeSpan timeout)
    {
    }

    /// <summary>
    /// Consent can only switch collecting off. After a refusal, a later grant changes nothing until
    /// SetCollectionEnabled turns it on again.
    /// </summary>
    public void SetConsent(bool analyticsStorage, bool adStorage) => m_isCollecting &= analyticsStorage;

    public void SetUserId(string? userId) => UserId = userId;

    public void SetUserProperty(string name, string value) => UserProperties[name] = value;

    /// <summary>
    /// Each call makes a new id, and none is remembered.
    /// </summary>
    public Task<string?> GetInstanceIdAsync() => Task.FromResult<string?>(LocalCloud.NewId(32));

    public void LogEvent(string name, IReadOnlyList<KeyValuePair<string, string>> parameters)
    {
        // The parameters are copied, so the caller may reuse its list.
        if (m_isCollecting)
            Events.Add((name, [.. parameters]));
    }
}
