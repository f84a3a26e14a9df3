using System.Collections.Concurrent;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Platform;
using Tallbrook.Social;

namespace Tallbrook.LocalServices;

public enum CloudFault
{
    Fail,
    Cancel,

    /// <summary>For calls that answer with a text.</summary>
    Rubbish,
}

/// <param name="Name">Of a function, or of a product's call, as "sign_in".</param>
public sealed record CloudCall(string Name, string? UserId, string? Arguments);

/// <summary>
/// A backend in this process, with its state in the folder "cloud". Like a real one it shares only texts with the game, and
/// answers a little later, on another thread, once the change is on disk.
/// </summary>
/// <remarks>
/// "remote_config.json" has values that go before the game's own, fetched at every start. A manifest of levels, gzipped, is
/// "storage/v1/leveldb/v1/prod/manifests/ID.json", a level that it names "storage/v1/leveldb/v1/prod/levels/ID.bundle". "database.json" has
/// team timelines, shared lives and the ids of all manifests, "accounts.json" the users, "social.json" profiles and teams.
/// </remarks>
public sealed class LocalCloud : ICloudApp
{
    /// <summary>In the data folder.</summary>
    public const string FolderName = "cloud";

    private readonly Lock m_lock = new();
    private readonly ConcurrentQueue<(long SentAt, Action Serve)> m_requests = [];
    private readonly List<(string Call, CloudFault Fault)> m_faults = [];
    private readonly List<JsonTree> m_trees = [];
    private readonly List<Action> m_watchers = [];
    private readonly TimeProvider m_time;
    private readonly bool m_framesWait;
    private readonly LocalAuth m_auth;
    private readonly LocalFunctions m_functions;
    private Task m_serving = Task.CompletedTask;

    public LocalCloud(EngineHost host)
    {
        m_time = host.Platform.Time;
        // Stepped time would run through every time-out while the disk is at work.
        m_framesWait = m_time is SteppedTime;
        Folder = Directory.CreateDirectory(Path.Combine(host.Platform.DataFolder, FolderName)).FullName;
        JsonTree accounts = AddTree("accounts.json");
        LocalDocuments documents = new(this, AddTree("documents.json"));
        LocalDatabase database = new(this, AddTree("database.json"));
        Auth = m_auth = new LocalAuth(this, accounts);
        Documents = documents;
        Database = database;
        Functions = m_functions = new LocalFunctions(this, AddTree("social.json"), database, documents, host.Platform.Device.Culture);
        Storage = new LocalStorage(this);
        RemoteConfig = new LocalRemoteConfig(this, AddTree("remote_config_fetched.json"));
        Messaging = new LocalMessaging(this, m_auth);
        new SceneObject(nameof(LocalCloud)).AddComponent<Pump>(pump => pump.Cloud = this).SceneObject.KeepAcrossScenes();
        host.Ended += () => m_serving.Wait();
        EngineLog.Info($"The cloud is a local one in {Folder}; other players are simulated.");
    }

    /// <summary>Tells each call as it is served.</summary>
    public event Action<CloudCall>? Received;

    public string Folder { get; }

    public TimeSpan Delay { get; set; } = TimeSpan.FromMilliseconds(50);

    /// <summary>Every call fails.</summary>
    public bool IsOffline { get; set; }

    /// <summary>Calls wait until this is cleared.</summary>
    public bool IsSilent { get; set; }

    /// <summary>Whether a caller may act for any user.</summary>
    public bool AllowsUserOverride { get; set; }

    /// <summary>Names the outside account that a credential proves. No provider can be asked from here, so none is accepted.</summary>
    public Func<Credential, string?> AccountOf { get; set; } = static _ => null;

    public ICloudAuth Auth { get; }

    public ICloudFunctions Functions { get; }

    public IDocumentStore Documents { get; }

    public IRealtimeDatabase Database { get; }

    public ICloudStorage Storage { get; }

    public IRemoteConfig RemoteConfig { get; }

    public IPushMessaging Messaging { get; }

    internal long NowMs => m_time.GetUtcNow().ToUnixTimeMilliseconds();

    public Task<DependencyStatus> CheckAndFixDependenciesAsync() => Answer("check_dependencies", () =>
    {
        m_auth.RestoreUser();
        return DependencyStatus.Available;
    });

    public Task<string?> GetInstallationIdAsync() => Answer<string?>("installation_id", () => m_auth.GetLastingText("installation_id"));

    /// <summary>Spoils the next call of that name that isn't spoilt yet.</summary>
    public void Next(string call, CloudFault fault)
    {
        lock (m_lock)
            m_faults.Add((call, fault));
    }

    internal static string NewId(int length = 20) => Guid.NewGuid().ToString("N")[^length..];

    internal Task Answer(string call, Action work) => Answer(call, () =>
    {
        work();
        return true;
    });

    /// <param name="work">Runs alone. What it changes in the trees is stored if it returns, and undone if it throws.</param>
    internal Task<T> Answer<T>(string call, Func<T> work, string? arguments = null)
    {
        TaskCompletionSource<T> answer = new();
        CloudCall received = new(call, m_auth.CurrentUser?.UserId, arguments);
        m_requests.Enqueue((m_time.GetTimestamp(), Serve));
        return answer.Task;

        void Serve()
        {
            try
            {
                answer.SetResult(Transact(received, work));
            }
            catch (OperationCanceledException)
            {
                answer.SetCanceled();
            }
            catch (Exception exception)
            {
                answer.SetException(exception);
            }
        }
    }

    /// <summary>Lets the watcher look soon, and again after every call.</summary>
    internal IDisposable Watch(Action look)
    {
        Watcher watcher = new(this, look);
        lock (m_lock)
            m_watchers.Add(look);
        _ = Answer("listen", static () => { });
        return watcher;
    }

    private JsonTree AddTree(string fileName)
    {
        JsonTree tree = new(Path.Combine(Folder, fileName));
        m_trees.Add(tree);
        return tree;
    }

    private T Transact<T>(CloudCall call, Func<T> work)
    {
        lock (m_lock)
        {
            switch (TakeFault(call))
            {
                case CloudFault.Fail:
                    throw new IOException($"The cloud has failed at {call.Name}.");
                case CloudFault.Cancel:
                    throw new OperationCanceledException();
                case CloudFault.Rubbish:
                    return (T)(object)"<html>Bad gateway";
            }

            try
            {
                T result = work();
                m_trees.ForEach(static tree => tree.Commit());
                m_watchers.ForEach(static look => look());
                return result;
            }
            catch
            {
                m_trees.ForEach(static tree => tree.RollBack());
                throw;
            }
        }
    }

    private CloudFault? TakeFault(CloudCall call)
    {
        if (IsOffline)
            throw new IOException("The cloud can't be reached.");
        Received?.Invoke(call);
        int index = m_faults.FindIndex(spoilt => spoilt.Call == call.Name);
        if (index < 0)
            return null;
        CloudFault fault = m_faults[index].Fault;
        m_faults.RemoveAt(index);
        return fault;
    }

    private void ServeWhatIsDue()
    {
        while (!IsSilent && m_requests.TryPeek(out (long SentAt, Action Serve) next) && m_time.GetElapsedTime(next.SentAt) >= Delay)
        {
            // Content is loaded on the main thread only.
            m_functions.Names ??= [.. UserNameGenerator.Database.Usernames.Where(static name => !ProfanityChecker.IsMatch(name))];
            m_functions.LastLevel = RuntimeLevelDatabase.Instance.GetLevelCount(null);
            m_requests.TryDequeue(out _);
            m_serving = m_serving.ContinueWith(static (_, serve) => ((Action)serve!)(), next.Serve, TaskScheduler.Default);
        }

        if (m_framesWait)
            m_serving.Wait();
    }

    private sealed class Watcher(LocalCloud cloud, Action look) : IDisposable
    {
        public void Dispose()
        {
            lock (cloud.m_lock)
                cloud.m_watchers.Remove(look);
        }
    }

    private sealed class Pump : Component
    {
        public LocalCloud Cloud { get; set; } = null!;

        protected override void OnLateUpdate() => Cloud.ServeWhatIsDue();
    }
}
