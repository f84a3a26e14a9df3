/*
 * Records attribution calls in memory and answers them on the spot. Start and SendEvent raise
 * their response events before they return, so handlers have to be attached beforehand. Only the
 * device id goes into the preferences; everything else ends with the object.
 */
using Tallbrook.Engine.Platform;
using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

/// <summary>Notes the events that would have been reported. Nothing leaves the machine, so nobody learns where the player came from.</summary>
public sealed class LocalAttribution(Preferences preferences) : IAttribution
{
    private const string IdKey = "attribution_id";

    private bool m_isDebugging;

    public event Action<int, string?>? RequestResponded;

    public event Action<int, string?>? InAppResponded;

    public event EventHandler? DeepLinkReceived;

    public Recording<(string Name, Dictionary<string, string?> Values)> Events { get; } = new();

    public IConversionReceiver? Receiver { get; private set; }

    public string? CustomerUserId { get; private set; }

    public string[] DeepLinkPath { get; private set; } = [];

    /// <summary>The tokens themselves aren't kept.</summary>
    public int UninstallTokenCount { get; private set; }

    /// <summary>
    /// Start creates this id, so it has to run once before there is one to read.
    /// </summary>
    public string? DeviceId => preferences.GetString(IdKey);

    public void SetDebugMode(bool isOn) => m_isDebugging = isOn;

    /// <summary>
    /// Only the receiver is kept, for others to reach through the property; the key and the app id
    /// have no effect.
    /// </summary>
    public void Initialize(string devKey, string? appId, IConversionReceiver receiver) => Receiver = receiver;

    public void SetCustomerUserId(string id) => CustomerUserId = id;

    /// <summary>
    /// Despite the name, a second path replaces the first.
    /// </summary>
    public void AddPushNotificationDeepLinkPath(string[] path) => DeepLinkPath = path;

    public void UpdateServerUninstallToken(string token) => UninstallTokenCount++;

    public void RegisterUninstall(byte[] token) => UninstallTokenCount++;

    public void Start()
    {
        // The id is made only if the key is missing, so later starts keep the same one.
        if (!preferences.HasKey(IdKey))
            preferences.SetString(IdKey, Guid.NewGuid().ToString("N"));
        RequestResponded?.Invoke(0, "not sent");
    }

    public void SendEvent(string name, IReadOnlyDictionary<string, string?> values)
    {
        // Copied, so that the caller's later changes don't alter the record. It is added before
        // the response, whose handlers can therefore find it in Events.
        Events.Add((name, values.ToDictionary()));
        InAppResponded?.Invoke(0, "not sent");
    }

    public void DebugLog(string tag, string message)
    {
        if (m_isDebugging)
            EngineLog.Info($"{tag}: {message}");
    }

    /// <summary>
    /// Nothing in this class calls this; a link comes from whoever holds the object, and goes to
    /// the handlers at once.
    /// </summary>
    public void ReceiveDeepLink(EventArgs link) => DeepLinkReceived?.Invoke(this, link);
}
