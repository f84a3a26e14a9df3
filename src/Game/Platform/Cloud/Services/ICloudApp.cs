namespace Tallbrook.Platform;

public enum DependencyStatus
{
    Available,
    UnavailableMissing,
    UnavailableOther,
}

/// <summary>
/// The cloud backend, bound by whoever starts the game. Its products may be used once its dependencies are available.
/// All their tasks end, and all their events come, on any thread.
/// </summary>
public interface ICloudApp
{
    ICloudAuth Auth { get; }

    ICloudFunctions Functions { get; }

    IDocumentStore Documents { get; }

    IRealtimeDatabase Database { get; }

    ICloudStorage Storage { get; }

    IRemoteConfig RemoteConfig { get; }

    IPushMessaging Messaging { get; }

    Task<DependencyStatus> CheckAndFixDependenciesAsync();

    Task<string?> GetInstallationIdAsync();
}

public interface ICloudFunctions
{
    /// <returns>What takes the arguments as JSON text and answers with a text; null if there is no such function.</returns>
    Func<string, Task<string?>>? GetCallable(string name);
}

public interface ICloudStorage
{
    /// <returns>Null if the object can't be read.</returns>
    Task<Stream?> OpenReadAsync(StorageReference reference);

    Task<DateTimeOffset?> GetUpdateTimeAsync(StorageReference reference);
}

public sealed record StorageReference(string Path);

public interface IRemoteConfig
{
    /// <summary>The values that were activated last. Null takes back what was sent under the key before.</summary>
    IReadOnlyDictionary<string, string?> AllValues { get; }

    /// <summary>Gets values that are no older than this, and keeps them aside.</summary>
    Task FetchAsync(TimeSpan cacheExpiration);

    /// <summary>Makes the values fetched last, in this run or an earlier one, the current ones.</summary>
    Task ActivateAsync();
}

public interface IPushMessaging
{
    event Action<string?>? TokenReceived;

    event Action<byte[]>? MessageReceived;

    bool ExportsDeliveryMetrics { get; set; }

    bool RegistersTokenOnInit { get; set; }

    Task RequestPermissionAsync();

    Task<string> GetTokenAsync();
}
