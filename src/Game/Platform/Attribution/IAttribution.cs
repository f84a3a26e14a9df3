using JetBrains.Annotations;

namespace Tallbrook.Platform;

public enum DeepLinkStatus
{
    FOUND = 0,
    NOT_FOUND = 1,
    ERROR = 2,
}

public enum DeepLinkError
{
    TIMEOUT = 0,
    NETWORK = 1,
    HTTP_STATUS_CODE = 2,
    UNEXPECTED = 3,
}

public sealed class DeepLinkEventsArgs(string? payload, DeepLinkStatus status, DeepLinkError error = default) : EventArgs
{
    public string? Payload => payload;

    public DeepLinkStatus Status => status;

    public DeepLinkError Error => error;
}

/// <summary>Hears where the player came from.</summary>
[PublicAPI]
public interface IConversionReceiver
{
    void OnConversionDataSuccess(string conversionData);

    void OnConversionDataFail(string error);

    void OnAppOpenAttribution(string attributionData);

    void OnAppOpenAttributionFailure(string error);
}

/// <summary>The service that tells which advertisement brought a player. Everything comes on the main thread.</summary>
public interface IAttribution
{
    /// <summary>Status code and error of each request.</summary>
    event Action<int, string?>? RequestResponded;

    /// <inheritdoc cref="RequestResponded"/>
    event Action<int, string?>? InAppResponded;

    event EventHandler? DeepLinkReceived;

    string? DeviceId { get; }

    void SetDebugMode(bool isOn);

    void Initialize(string devKey, string? appId, IConversionReceiver receiver);

    void SetCustomerUserId(string id);

    void AddPushNotificationDeepLinkPath(string[] path);

    void UpdateServerUninstallToken(string token);

    void RegisterUninstall(byte[] token);

    void Start();

    /// <summary>Takes the values before it returns.</summary>
    void SendEvent(string name, IReadOnlyDictionary<string, string?> values);

    void DebugLog(string tag, string message);
}
