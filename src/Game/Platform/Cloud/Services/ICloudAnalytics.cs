namespace Tallbrook.Platform;

/// <summary>The cloud's own analytics, to which most events are mirrored.</summary>
public interface ICloudAnalytics
{
    void SetCollectionEnabled(bool isEnabled);

    void SetSessionTimeout(TimeSpan timeout);

    void SetConsent(bool analyticsStorage, bool adStorage);

    void SetUserId(string? userId);

    void SetUserProperty(string name, string value);

    Task<string?> GetInstanceIdAsync();

    /// <param name="parameters">Only valid during the call.</param>
    void LogEvent(string name, IReadOnlyList<KeyValuePair<string, string>> parameters);
}
