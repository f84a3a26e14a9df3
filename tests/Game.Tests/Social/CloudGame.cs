using Tallbrook.App;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.LocalServices;
using Tallbrook.Platform;
using Tallbrook.Social;

namespace Tallbrook.Game.Tests.Social;

/// <summary>The game's services with a local cloud and an empty scene. It can be started again on the same data.</summary>
internal sealed class CloudGame : IDisposable
{
    private const double FrameSeconds = 0.04;

    private readonly HeadlessHost m_first = new();

    public CloudGame(Action<LocalCloud>? prepare = null) => Start(m_first.Host, prepare);

    public EngineHost Host { get; private set; } = null!;

    public LocalCloud Cloud { get; private set; } = null!;

    /// <summary>
    /// Goes on growing across restarts, so a test that counts calls clears it first.
    /// </summary>
    public List<CloudCall> Calls { get; } = [];

    public List<LogEntry> Log => m_first.Log;

    public string Folder => m_first.Platform.DataFolder;

    public static string? UserId => Profiles.Auth.CurrentUser?.UserId;

    public static FirebaseFunctionsWrapper Functions => SDKManager.Instance.Firebase.Functions;

    public List<LogEntry> TakeErrors() => m_first.TakeErrors();

    public void Restart(Action<LocalCloud>? prepare = null, double hoursLater = 1)
    {
        // The old host is ended before the new one opens the same folder. A negative number of
        // hours sets the clock back.
        Host.Dispose();
        m_first.Time.Advance(TimeSpan.FromHours(hoursLater));
        Start(new EngineHost(new HeadlessPlatform(Folder) { Time = m_first.Time }), prepare);
    }

    /// <summary>Starts the profile as the game does, and lets that settle.</summary>
    public CloudGame SignedIn()
    {
        Profiles.Initialize();
        Pass(4);
        return this;
    }

    public void Pass(double seconds)
    {
        // One second is about 25 frames, and zero seconds pass none.
        for (double passed = 0; passed < seconds; passed += FrameSeconds)
        {
            m_first.Time.Advance(FrameSeconds);
            Host.Step();
        }
    }

    /// <summary>Leaves other threads real time for their part.</summary>
    public void PassUntil(Func<bool> condition)
    {
        // Gives up after 5000 frames, about 200 seconds of game time. The first 50 frames merely
        // yield the thread, and later ones sleep two milliseconds.
        for (int frame = 0; frame < 5000 && !condition(); frame++)
        {
            Pass(FrameSeconds);
            Thread.Sleep(frame < 50 ? 0 : 2);
        }

        Assert.True(condition());
    }

    public void Await(Promise promise)
    {
        bool isDone = false;
        promise.ContinueWithOnMainThread(() => isDone = true);
        PassUntil(() => isDone);
    }

    public T Await<T>(Promise<T> promise)
    {
        // A list tells "not yet answered" from an answer that is null or a default value.
        List<T> result = [];
        promise.ContinueWithOnMainThread(result.Add);
        PassUntil(() => result.Count > 0);
        return result[0];
    }

    public void Dispose()
    {
        Host.Dispose();
        m_first.Dispose();
    }

    private void Start(EngineHost host, Action<LocalCloud>? prepare)
    {
        Host = host;
        Cloud = StandIns.Bind(host);
        Cloud.Received += Calls.Add;
        // Comes before the game starts, so faults and files set up here already apply to its first
        // calls.
        prepare?.Invoke(Cloud);
        TallbrookGame.Start(host, "empty", static () => { });
    }
}
