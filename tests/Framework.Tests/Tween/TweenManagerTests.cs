using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Tween;

public sealed class TweenManagerTests : IDisposable
{
    private const double FrameSeconds = 0.05;

    private readonly HeadlessHost m_host = new();
    private readonly List<string> m_events = [];

    private static TweenManager Manager => DI.Resolve<TweenManager>();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void A_tween_sets_its_end_value_completes_and_is_gone_in_the_next_frame()
    {
        async Promise Await(TweenHandle tween)
        {
            await tween;
            m_events.Add($"awaited {m_host.Host.Clock.FrameCount}");
        }

        TweenHandle tween = Add(10f, 0.1f)
            .OnCompleted(m_events, 7, static (events, n) => events.Add($"completed {n}"))
            .OnKilled(new ContextParams(m_events), static cp => ((List<string>)cp.Context1!).Add("killed"));
        Await(tween).Forget();
        Assert.Empty(m_events);
        Step(2);
        Assert.True(tween.IsValid);
        Step(2);
        Assert.False(tween.IsValid);
        Assert.Equal(["0 > 5", "5 > 10", "completed 7", "killed", "awaited 3"], m_events);
    }

    [Theory]
    [InlineData(0.08f, "", "0 > 0.8", "0.8 > 2.8")]
    [InlineData(-0.12f, "0 > 6.8", "6.8 > 8.8", "8.8 > 10", "")]
    public void Delay_and_start_time_shift_the_course(float delay, params string[] frames)
    {
        Add(10f, 0.25f).SetDelay(delay);
        foreach (string frame in frames)
        {
            Step();
            Assert.Equal(frame, string.Join(", ", m_events));
            m_events.Clear();
        }
    }

    [Fact]
    public void Loops_play_their_passes()
    {
        Add(10f, 0.1f).SetLoops(TweenLoopType.Restart, 1).OnCompleted(m_events, static events => events.Add("completed"));
        Step(6);
        Assert.Equal(["0 > 5", "5 > 10", "10 > 5", "5 > 10", "completed"], m_events);

        m_events.Clear();
        TweenHandle endless = Add(10f, 0.1f).SetLoops(TweenLoopType.Restart, -1).OnCompleted(m_events, static events => events.Add("completed"));
        Step(40);
        Assert.DoesNotContain("completed", m_events);
        endless.KillAfterLoop();
        Step(3);
        Assert.Equal("completed", m_events[^1]);
    }

    [Fact]
    public void The_way_back_mirrors_the_way_there_for_built_in_and_drawn_eases()
    {
        CustomEaseHandle drawn = JTNativeEaseFunctions.GenerateCustomEase(new Curve(new Keyframe(0f, 0f), new Keyframe(1f, 1f, 3f, 3f)), 256);
        foreach (JTEase ease in (JTEase[])[JTEase.InQuad, JTEase.InOutBounce, drawn])
        {
            List<float> values = [0f];
            Manager.Add(default, Vector4.One, 0.5f, ease, JTInterpolation.Lerp, new ContextParams(values),
                static (in cp, in _, _, current) => ((List<float>)cp.Context1!).Add(current.X)).SetLoops(TweenLoopType.Yoyo, 2);
            Step(31);
            Assert.Equal(31, values.Count);
            for (int i = 0; i <= 10; i++)
            {
                Assert.Equal(values[i], values[20 - i], 0.0001f);
                Assert.Equal(values[i], values[20 + i], 0.0001f);
            }
        }
    }

    [Fact]
    public void A_killed_tween_is_told_once_and_sets_nothing_more()
    {
        TweenHandle fresh = Add(1f, 1f).OnKilled(m_events, static events => events.Add("killed"));
        fresh.Kill();
        fresh.Kill();
        Step(2);
        fresh.Kill();
        default(TweenHandle).Kill();
        Assert.Equal(["killed"], m_events);

        // The older tween is visited last, so it loses the value of this very frame.
        TweenHandle older = Add(1f, 1f);
        Manager.Add(default, default, 1f, JTEase.Linear, JTInterpolation.Lerp, default, (in _, in _, _, _) => older.Kill());
        Step();
        Assert.Equal(["killed"], m_events);
    }

    [Fact]
    public void A_setter_may_end_its_own_tween_in_the_last_frame()
    {
        Manager.Add(default, default, 0f, JTEase.Linear, JTInterpolation.Lerp, default, static (in _, in data, _, _) => data.Handle.Kill())
            .OnCompleted(m_events, static events => events.Add("completed"))
            .OnKilled(m_events, static events => events.Add("killed"));
        Step(2);
        Assert.Equal(["killed"], m_events);
    }

    [Fact]
    public void Tweens_beyond_the_limit_of_a_frame_lose_nothing()
    {
        const int Count = 1300;
        float[] values = new float[Count];
        TweenHandle[] tweens = new TweenHandle[Count];
        for (int i = 0; i < Count; i++)
        {
            tweens[i] = Manager.Add(new Vector4(i), new Vector4(i), 0.5f, JTEase.Linear, JTInterpolation.Lerp, new ContextParams(values) { IntValue = i },
                static (in cp, in _, _, current) => ((float[])cp.Context1!)[cp.IntValue] = current.X);
        }

        for (int i = 0; i < Count; i += 2)
            tweens[i].Kill();
        Step();
        Assert.Equal(
            [
                "TweenManager capacity increased from 512 to 513", "TweenManager capacity increased from 1024 to 1025",
                "Max iterations reached in ProcessAddQueue", "Max iterations reached in ProcessKillQueue",
            ],
            m_host.TakeErrors().Select(e => e.Message));
        Step(2);
        m_host.TakeErrors();
        for (int i = 0; i < Count; i++)
        {
            Assert.Equal(i % 2 == 0 ? 0f : i, values[i]);
            Assert.Equal(i % 2 != 0, tweens[i].IsValid);
        }

        Step(12);
        Assert.DoesNotContain(tweens, tween => tween.IsValid);
    }

    [Fact]
    public void Failing_callbacks_are_reported_and_the_tween_ends_all_the_same()
    {
        static void Fail(ContextParams cp) => throw new FormatException();

        TweenHandle tween = Manager.Add(
                default, new Vector4(float.NaN), 0f, JTEase.Linear, JTInterpolation.Lerp, default, static (in _, in _, _, _) => throw new FormatException())
            .OnCompleted(default, Fail).OnKilled(default, Fail);
        Step(2);
        Assert.False(tween.IsValid);
        Assert.Collection(
            m_host.TakeErrors(),
            e => Assert.StartsWith("Nan or infinity in tween setter: \ncurrent=<NaN, NaN, NaN, NaN>\nstart=<0, 0, 0, 0>\n", e.Message),
            e => Assert.Equal("Exception in tween setter.", e.Message),
            e => Assert.Equal("Exception in tween completed callback.", e.Message),
            e => Assert.Equal("Exception in tween killed callback.", e.Message));
    }

    [Fact]
    public void Callbacks_may_start_tweens_beyond_the_capacity()
    {
        Add(10f, 0f).OnCompleted(this, static self =>
        {
            for (int i = 0; i < 600; i++)
                self.Add(20f, 0f);
        }).OnKilled(m_events, static events => events.Add("killed"));
        Step(4);
        Assert.Equal(["0 > 10", "killed", .. Enumerable.Repeat("0 > 20", 600)], m_events);
        m_host.TakeErrors();
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(-1f)]
    [InlineData(float.NaN)]
    public void A_tween_without_length_ends_at_once(float duration)
    {
        Add(10f, duration);
        Step(2);
        Assert.Equal(["0 > 10"], m_events);
    }

    [Fact]
    public void Time_stands_still_but_not_quite()
    {
        m_host.Host.Clock.TimeScale = 0f;
        TweenHandle tween = Manager.Add(default, Vector4.One, 1f, JTEase.Linear, JTInterpolation.Lerp, new ContextParams(m_events),
            static (in cp, in _, _, current) => Assert.InRange(current.X, 0.000001f, 0.0005f));
        Step(10);
        Assert.True(tween.IsValid);
    }

    [Fact]
    public void A_loop_ends_with_the_object_that_it_moves()
    {
        SceneObject ball = new("ball");
        TweenHandle tween = ball.Transform.JTMove(Vector3.One, 0.1f).SetLoops(TweenLoopType.Yoyo, -1);
        Step(5);
        Assert.True(tween.IsValid);
        ball.DestroyNow();
        Step(4);
        Assert.False(tween.IsValid);
    }

    [Fact]
    public void Whoever_runs_ahead_of_the_frames_calls_the_stages_in_turn()
    {
        TweenHandle tween = Add(10f, 0.1f);
        Step();
        for (int i = 0; i < 2; i++)
        {
            Manager.PreUpdate();
            Manager.Update();
        }

        Assert.False(tween.IsValid);
        Assert.Equal(["0 > 5", "5 > 10"], m_events);
    }

    [Fact]
    public void Tweens_are_chained_and_waited_for()
    {
        TweenHandle first = Add(1f, 0.5f).SetDelay(0.25f);
        TweenHandle second = Add(1f, 1f).SetDelay(0.5f);
        Assert.Equal(second, first.ContinueWith(second));
        Assert.Equal(1.25f, Manager.GetDelay(second));
        Assert.Equal(1.75f, Manager.GetTotalDuration(first.Wait(1f)));
        Assert.Equal("TH(1, 0)", $"{second}");
    }

    [Fact]
    public void A_second_typed_callback_is_warned_of()
    {
        Add(1f, 0f).OnCompleted(m_events, static events => events.Add("first")).OnCompleted(m_events, static events => events.Add("second"));
        Step();
        Assert.Equal(["0 > 1", "first", "first"], m_events);
#if DEBUG
        Assert.StartsWith("A tween has such a callback already", Assert.Single(m_host.Log).Message);
#endif
    }

    [Fact]
    public void A_disposed_manager_takes_no_tweens()
    {
        TweenManager manager = Manager;
        TweenHandle tween = Add(1f, 1f);
        Step();
        DI.Dispose<TweenManager>();
        Assert.False(tween.IsValid);
        Assert.False(manager.Add(default, default, 1f, JTEase.Linear, JTInterpolation.Lerp, default, static (in _, in _, _, _) => { }).IsValid);
        manager.Kill(tween);
        Step();
        Assert.Equal(["0 > 0.05"], m_events);
    }

    /// <summary>Logs the previous and the current value of each frame.</summary>
    private TweenHandle Add(float end, float duration) =>
        Manager.Add(default, new Vector4(end), duration, JTEase.Linear, JTInterpolation.Lerp, new ContextParams(m_events),
            static (in cp, in _, prev, current) =>
                ((List<string>)cp.Context1!).Add(FormattableString.Invariant($"{MathF.Round(prev.X, 3)} > {MathF.Round(current.X, 3)}")));

    private void Step(int frames = 1) => m_host.Step(frames, FrameSeconds);
}
