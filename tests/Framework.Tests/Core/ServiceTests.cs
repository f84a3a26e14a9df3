/*
 * Drives services through ServiceLoader on a headless host and checks phase order, cancellation
 * tokens and save flushing. Recorder services append each callback to the static s_calls, and
 * TakeCalls empties it, so each comparison covers only what happened since the previous one. Start
 * attaches a loader that runs the first phases at once, while later phases need host steps.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class ServiceTests : IDisposable
{
    private static readonly List<string> s_calls = [];

    private readonly HeadlessHost m_host = new();

    /// <summary>
    /// xUnit builds a new instance for each test while s_calls is static, so entries left by an
    /// earlier test must go.
    /// </summary>
    public ServiceTests() => s_calls.Clear();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Each_phase_runs_for_all_services_in_order()
    {
        Assert.Null(Early.Instance);
        Assert.Equal("Accessing Early before it was initialized", Assert.Single(m_host.TakeErrors()).Message);
        Early early = new();
        Late late = new();
        // Early is passed last but runs first in each phase because of its ExecutionOrder of -5.
        Start(late, early);
        Assert.Same(early, Early.Instance);
        // A phase finishes for both services before the next begins. Early records Create and then
        // throws, yet Late is still created and Early still completes. Late has not reported
        // completion, so it gets no Focus call.
        Assert.Equal(["Early.Prepare", "Late.Prepare", "Early.Create", "Late.Create", "Early.Complete", "Early.Focus True"], TakeCalls());
        Assert.Equal("Exception in Early.OnCreate()", Assert.Single(m_host.TakeErrors()).Message);

        bool isReady = false;
        Service.WaitForInitialization(() => isReady = true, typeof(Early), typeof(Late));
        m_host.Host.World.LoadScene("town", SceneLoadMode.Additive);
        m_host.Step(3);
        // Scene loads reach Late although it is not ready, but updates do not: the three steps
        // update Early alone.
        Assert.Equal(["Early.Scene town", "Late.Scene town", "Early.Update", "Early.Update", "Early.Update"], TakeCalls());
        late.Finish();
        m_host.Step();
        Assert.True(isReady);
        // LateCreate waits until both services are complete, and comes after that step's updates.
        Assert.Equal(["Late.Complete", "Early.Update", "Late.Update", "Early.LateCreate", "Late.LateCreate"], TakeCalls());
    }

    [Fact]
    public void Tokens_follow_focus_and_quit()
    {
        Start(new Late());
        new SceneObject("second").AddComponent<ServiceLoader>(l => l.Managers = [new Early()]);
        // A second loader does not replace or extend the managers of the first, so Early is
        // ignored.
        Assert.IsType<Late>(Assert.Single(Service.Managers));
        CancellationToken first = Service.AppPauseCancellationToken;
        m_host.Host.SetFocus(false);
        Assert.True(first.IsCancellationRequested);
        m_host.Host.SetFocus(true);
        // A cancelled token stays cancelled, so the property has to hand out a fresh one once
        // focus returns.
        Assert.False(Service.AppPauseCancellationToken.IsCancellationRequested);

        bool wasQuitting = false;
        // The flag and token are sampled inside the handler because AppIsQuitting is false again
        // once the host is disposed.
        m_host.Host.Quitting += () => wasQuitting = Service.AppIsQuitting && Service.AppQuitCancellationToken.IsCancellationRequested;
        m_host.Host.Dispose();
        Assert.True(wasQuitting);
        Assert.False(Service.AppIsQuitting);
    }

    [Fact]
    public void The_save_is_written_once_a_second_and_when_the_player_leaves()
    {
        Start(new GlobalSaveFlushService());
        GlobalSave.WriteInt("gold", 1);
        // Five steps of 0.19 make 0.95 s, just under the one-second interval; the next 0.06 brings
        // it to 1.01 and triggers the write.
        m_host.Step(5, 0.19);
        Assert.True(GlobalSave.IsDirty);
        m_host.Step(1, 0.06);
        Assert.False(GlobalSave.IsDirty);

        GlobalSave.WriteInt("gold", 2);
        m_host.Host.SetFocus(false);
        Assert.False(GlobalSave.IsDirty);
        GlobalSave.WriteInt("gold", 3);
        m_host.Host.Dispose();
        // Losing focus already wrote 2, so finding 3 in the file proves that disposing the host
        // flushes as well.
        Assert.Equal("""{"gold":"3"}""", File.ReadAllText(Path.Combine(m_host.Platform.DataFolder, "saves", "android", "default.json")));
    }

    private static void Start(params Service[] services) =>
        new SceneObject("services").AddComponent<ServiceLoader>(l => l.Managers = services);

    private static string[] TakeCalls()
    {
        string[] calls = [.. s_calls];
        s_calls.Clear();
        return calls;
    }

    private abstract class Recorder<T> : Service<T>
        where T : Recorder<T>
    {
        protected override void PrepareSingletonInstance()
        {
            base.PrepareSingletonInstance();
            Record("Prepare");
        }

        protected override void OnCreate() => Record("Create");

        protected override void OnLateCreate() => Record("LateCreate");

        protected override void OnSceneLoad(GameScene scene, SceneLoadMode mode) => Record($"Scene {scene.Name}");

        protected override void OnUpdate() => Record("Update");

        protected override void OnFocus(bool hasFocus) => Record($"Focus {hasFocus}");

        protected override void NotifyInitializationComplete()
        {
            base.NotifyInitializationComplete();
            Record("Complete");
        }

        private void Record(string call) => s_calls.Add($"{TypeName}.{call}");
    }

    private sealed class Early : Recorder<Early>
    {
        public override int ExecutionOrder => -5;

        protected override void OnCreate()
        {
            base.OnCreate();
            throw new InvalidOperationException();
        }
    }

    /// <summary>Becomes ready when told to.</summary>
    private sealed class Late : Recorder<Late>
    {
        public void Finish() => base.NotifyInitializationComplete();

        /// <summary>
        /// Left empty so that Late stays incomplete until the test calls Finish, which goes to the
        /// base version and records Complete.
        /// </summary>
        protected override void NotifyInitializationComplete()
        {
        }
    }
}
