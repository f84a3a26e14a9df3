/*
 * Checks when waits end, down to the frame and the stage within it, on a headless host whose steps
 * set the passing of time. Continuations write the current frame number and a name to m_events,
 * and the tests compare the list as a whole. Limits on waits per frame, timeouts, and the bridges
 * from tasks, asset loads and coroutines are covered too.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Async;

public sealed class WaitTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly List<string> m_events = [];

    private int Frame => m_host.Host.Clock.FrameCount;

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Frame_waits_end_in_their_stage_and_never_in_the_frame_in_which_they_began()
    {
        async Promise Log(string name, Promise wait)
        {
            await wait;
            m_events.Add($"{Frame} {name}");
        }

        void Begin(string name)
        {
            Log($"{name} yield", Promise.Yield()).Forget();
            Log($"{name} late", Promise.YieldLate()).Forget();
            Log($"{name} three", Promise.WaitFrames(3)).Forget();
        }

        // The probe starts a second set of waits in the middle of frame 1, from its update. Its
        // late wait ends in frame 2 although the late stage of frame 1 was still to come, and its
        // three frames end in 4, while those begun before the first frame end in 3.
        new SceneObject("probe").AddComponent<Probe>().Update = frame =>
        {
            m_events.Add($"{frame} update");
            if (frame == 1)
                Begin("inside");
        };
        Begin("before");
        m_host.Step(4);
        Assert.Equal(
        [
            "1 before yield", "1 update", "1 before late",
            "2 inside yield", "2 update", "2 inside late",
            "3 before three", "3 update",
            "4 inside three", "4 update",
        ], m_events);
    }

    /// <summary>
    /// The counts show the limits of a frame's share: at 1/240 s the second takes 120 frames, so a
    /// frame counts at least 1/120 s; at 0.2 s it takes 20, so at most 0.05 s. With time stopped, a
    /// wait of 0.001 s still ends, after about 120 frames.
    /// </summary>
    [Theory]
    [InlineData(1f, 1 / 60.0, 60)]
    [InlineData(1f, 1 / 240.0, 120)]
    [InlineData(1f, 0.2, 20)]
    [InlineData(0f, 1 / 60.0, 120)]
    public void Seconds_count_clamped_game_time(float timeScale, double frameSeconds, int expectedFrames)
    {
        m_host.Host.Clock.TimeScale = timeScale;
        int endFrame = 0;
        Promise.Wait(timeScale == 0f ? 0.001f : 1f).ContinueWithOnMainThread(() => endFrame = Frame);
        m_host.Step(130, frameSeconds);
        // Adding up fractions may cost one more frame, hence the range of two.
        Assert.InRange(endFrame, expectedFrames, expectedFrames + 1);
    }

    [Fact]
    public void WaitUntil_tells_whether_the_condition_held()
    {
        // An array, because the static lambda below cannot capture: it gets the gate as an object
        // through ContextParams and sees later changes to it.
        bool[] gate = [false];
        // A condition that already holds completes the promise at once, so its result can be read
        // without a frame.
        Assert.True(Promise.WaitUntil(() => true).LocalResult);
        Promise.WaitUntil(() => gate[0], 0.05f).ContinueWithOnMainThread(held => m_events.Add($"{Frame} {held}"));
        Promise.WaitUntil(new ContextParams(gate), static cp => ((bool[])cp.Context1!)[0])
            .ContinueWithOnMainThread(held => m_events.Add($"{Frame} {held}"));
        // At 0.02 s a frame, 0.04 s have passed in frame 2 and 0.06 s in frame 3, which is past
        // the 0.05 s limit: False. The wait without a limit sees the gate open in frame 5.
        m_host.Step(4, 0.02);
        gate[0] = true;
        m_host.Step();
        Assert.Equal(["3 False", "5 True"], m_events);
    }

    [Fact]
    public void A_failing_condition_is_reported_and_asked_again()
    {
        int calls = 0;
        WaitOnPlayerLoopPromiseSource waits = PromiseSourceFactory.GetOrCreate<WaitOnPlayerLoopPromiseSource>();
        waits.AllocatePromise(new WaitOnPlayerLoopPromiseSource.State
        {
            Condition = new WaitOnPlayerLoopPromiseSource.ConditionCallback(
                () => ++calls == 3 ? true : throw new FormatException()),
        }).ContinueWithOnMainThread(() => m_events.Add($"{Frame}"));
        m_host.Step(4);
        Assert.Equal(["3"], m_events);
        Assert.All(m_host.TakeErrors(), e => Assert.Equal("Exception in WaitOnPlayerLoopPromiseSource", e.Message));
    }

    [Fact]
    public void Waits_beyond_the_limit_of_a_pass_end_later()
    {
        int ended = 0;
        for (int i = 0; i < 2100; i++)
            Promise.Yield().ContinueWithOnMainThread(() => ended++);
        m_host.Step();
        // One pass ends 2048 waits; the other 52 stay queued and end in the next frame.
        Assert.Equal(2048, ended);
        Assert.Equal("Too many iterations in WaitOnPlayerLoopPromiseSource: 2048", m_host.TakeErrors()[0].Message);
        m_host.Step();
        Assert.Equal(2100, ended);
    }

    [Fact]
    public void Endless_immediate_waits_cannot_hold_up_a_frame()
    {
        int runs = 0;
        Promise.Wait(0f).Forget();
        m_host.Step();
        Promise.Repeat(5000, 0f, () => runs++, waitFirst: false).Forget();
        // The first run needs no wait, and 2048 waits that end at once allow as many more: 2049
        // runs before Repeat returns.
        Assert.Equal(2049, runs);
        Assert.Equal("WaitUntil calls this frame exceeded MAX_CALLS = 2048", Assert.Single(m_host.TakeErrors()).Message);
        // 2951 runs are left. One frame allows 2048 of them, so two frames are needed.
        m_host.Step(2);
        Assert.Equal(5000, runs);
        m_host.TakeErrors();
    }

    [Fact]
    public void WhenAll_ends_with_the_last_one()
    {
        async Promise<int> Work(int frames)
        {
            await Promise.WaitFrames(frames);
            m_events.Add($"{Frame}");
            return frames;
        }

        // An iterator starts its work only when asked for the next item. The second piece begins
        // when the first has ended, in frame 5, and so ends in 7; begun together they would end in
        // 5 and 6.
        IEnumerable<Promise> OneByOne()
        {
            yield return Work(1);
            yield return Work(2);
        }

        Promise.WhenAll(Work(3), Work(1), Work(2)).ContinueWithOnMainThread(() => m_events.Add("three"));
        Promise.WhenAll([Work(4), Work(1)]).ContinueWithOnMainThread(() => m_events.Add("array"));
        m_host.Step(4);
        Promise.WhenAll(OneByOne()).ContinueWithOnMainThread(() => m_events.Add("in turn"));
        m_host.Step(3);
        Assert.Equal(["1", "1", "2", "3", "three", "4", "array", "5", "7", "in turn"], m_events);
        Assert.Empty(m_host.Log);
    }

    [Fact]
    public void Timeout_leaves_the_promise_to_be_awaited()
    {
        async Promise<int> Slow()
        {
            await Promise.WaitFrames(20);
            return 6;
        }

        Promise<int> slow = Slow();
        // The limit is in milliseconds: 100 are ten frames of 0.01 s, and it is seen to have
        // passed in frame 11, well before Slow ends in frame 20.
        slow.Timeout(100).ContinueWithOnMainThread(isInTime => m_events.Add($"{Frame} {isInTime}"));
        m_host.Step(25, 0.01);
        // Timing out neither stops the work nor uses up its result, so the 6 can still be fetched.
        slow.ContinueWithOnMainThread(result => m_events.Add($"{result}"));
        Assert.Equal(["11 False", "6"], m_events);
    }

    [Fact]
    public void Library_tasks_are_awaited_as_promises()
    {
        TaskCompletionSource<int> later = new();
        later.Task.ToPromise().ContinueWithOnMainThread(result => m_events.Add($"{Frame} {result}"));
        // A failed task does not leave its awaiter hanging: the exception is logged and the
        // continuation gets null.
        Task.FromException<string>(new FormatException("broken")).ToPromise().ContinueWithOnMainThread(result => m_events.Add(result ?? "null"));
        m_host.Step();
        // Set between two frames, the result reaches the continuation in the next one, frame 2.
        later.SetResult(4);
        m_host.Step();
        Assert.Equal(["null", "2 4"], m_events);
        LogEntry error = Assert.Single(m_host.TakeErrors());
        Assert.Equal("broken", error.Exception?.InnerException?.Message);
    }

    [Fact]
    public void Loads_are_awaited_as_promises()
    {
        Sequence asset = new() { Name = "known" };
        m_host.Host.Assets.Add<DataAsset>(asset);
        m_host.Host.Assets.LoadLater<DataAsset>("known").ToPromise().ContinueWithOnMainThread(a => m_events.Add($"{a == asset}"));
        AssetRequest<DataAsset> released = m_host.Host.Assets.LoadLater<DataAsset>("known");
        released.ToPromise().ContinueWithOnMainThread(a => m_events.Add($"{a is null}"));
        // Released before the load has ended, the request still completes its promise, with null
        // in place of the asset.
        released.Release();
        m_host.Step(2);
        Assert.Equal(["True", "True"], m_events);
    }

    [Fact]
    public void A_routine_waits_for_a_promise()
    {
        System.Collections.IEnumerator routine = Promise.WaitFrames(2).ToCoroutine();
        // The routine is driven by hand: MoveNext returns true while the promise is pending and
        // false once it has completed.
        Assert.True(routine.MoveNext());
        m_host.Step(2);
        Assert.False(routine.MoveNext());
    }

    /// <summary>
    /// Runs a delegate in the update stage, which gives the tests a point inside a frame to act
    /// from.
    /// </summary>
    private sealed class Probe : Component
    {
        public Action<int>? Update { get; set; }

        protected override void OnUpdate() => Update?.Invoke(Engine.Loop.EngineHost.Current.Clock.FrameCount);
    }
}
