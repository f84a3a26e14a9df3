using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Reads the realtime database and follows its changes.</summary>
public sealed class FirebaseDatabaseWrapper
{
    public const string RemoteVersion = "v1";

    private IRealtimeDatabase? m_database;

    public FirebaseDatabaseWrapper() => Directory.CreateDirectory(LocalRoot);

    public static string LocalRoot => Path.Combine(ApplicationUtility.PersistentDataPath, "fir_database");

    public static string GetRemotePath(string relativePath) => $"{RemoteVersion}/{relativePath}";

    public void Initialize(ICloudApp app, FirebaseInitConfig initConfig) => m_database = app.Database;

    /// <summary>Waits without a limit.</summary>
    public async Promise<FirebaseDatabaseWrapper> WaitForDatabaseAsync()
    {
        while (m_database is null)
            await Promise.Yield();
        return this;
    }

    /// <param name="path">From the root, without the version's folder.</param>
    public DatabaseReference GetReference(string path) =>
        new(m_database ?? throw new InvalidOperationException("The realtime database isn't available yet."), path.Split('/'));

    /// <returns>The JSON text; null if nothing is stored there or the read failed.</returns>
    public async Promise<string?> ReadAsync(string relativePath)
    {
        await WaitForDatabaseAsync();
        Log.Message($"Downloading json {relativePath}...");
        DataSnapshot snapshot = await GetReference(GetRemotePath(relativePath)).GetValueAsync().ToPromise()
            ?? throw new IOException($"Failed to download json {relativePath}.");
        Log.Message($"Downloaded json {relativePath} successfully.");
        return snapshot.RawJson;
    }

    /// <summary>The listener stays for the rest of the run.</summary>
    /// <inheritdoc cref="GetReference"/>
    public void AddListener(string path, Action onChanged) => GetReference(path).OnValueChanged(_ => onChanged());
}
