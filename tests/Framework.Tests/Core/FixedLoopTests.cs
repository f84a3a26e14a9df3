/*
 * Checks a loop that cuts elapsed time into steps of 20 ms and runs callbacks and waiting methods
 * at exact times within them. Update adds time and runs each step that has become full; callbacks
 * record step, time and name in m_events, which the tests then compare. A callback decides by its
 * ref repeat argument whether and when it runs again.
 */
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class FixedLoopTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly FixedLoop m_loop = new(20);
    private readonly List<string> m_events = [];

    public void Dispose()
    {
        m_loop.Dispose();
        m_host.Dispose();
    }

    [Fact]
    public void Steps_cover_the_time_that_has_passed()
    {
        m_loop.RunSynchronized(default, Record("every step", FixedLoop.RepeatNextUpdate));
        m_loop.Update(19);
        Assert.Empty(m_events);
        m_loop.IsPaused = true;
        m_loop.Update(1000);
        m_loop.IsPaused = false;
        // The 19 ms from before are kept and the paused 1000 are dropped: 19 + 46 = 65 makes three
        // steps and leaves 5. The 15 that follow complete the fourth.
        m_loop.Update(46);
        Assert.Equal(["1@0 every step", "2@20 every step", "3@40 every step"], m_events);
        Assert.Equal((3, 60), (m_loop.CurrentStep, m_loop.CurrentTime));
        m_loop.Update(15);
        Assert.Equal(4, m_loop.CurrentStep);
    }

    [Fact]
    public void Callbacks_run_in_the_order_of_their_times_then_of_scheduling()
    {
        m_loop.RunDelayed(25, default, Record("late", 5));
        m_loop.RunDelayed(7, default, (FixedLoop loop, ref ContextParams cp, int step, long now, ref long repeat) =>
        {
            Record("first")(loop, ref cp, step, now, ref repeat);
            // Time 7 is still the current time, so this runs in the same step, but after second,
            // which was scheduled earlier. The time 3 below has passed, so that callback comes
            // next and is given 3, and RunSynchronized waits for the next step.
            loop.RunAt(7, default, Record("added"));
            loop.RunAt(3, default, Record("past"));
            loop.RunSynchronized(default, Record("next step"));
        });
        m_loop.RunDelayed(7, default, Record("second"));
        // A negative delay counts as none, so this runs first, at 0.
        m_loop.RunDelayed(-5, default, Record("zero"));
        m_loop.RunDelayed(8, default, Record("cancelled")).Dispose();
        m_loop.RunDelayed(9, "a", "b", (a, b) => m_events.Add(a + b));
        m_loop.Update(40);
        // Two steps cover the times 0 to 40, with 40 itself left out: late runs at 25 and then
        // every 5 ms, the last time at 35.
        Assert.Equal(
        [
            "1@0 zero", "1@7 first", "1@3 past", "1@7 second", "1@7 added", "ab",
            "2@20 next step", "2@25 late", "2@30 late", "2@35 late",
        ], m_events);
    }

    [Fact]
    public void A_callback_keeps_its_context_until_it_fails()
    {
        FixedLoopCallbackHandle handle = m_loop.RunSynchronized(default, (FixedLoop _, ref ContextParams cp, int _, long _, ref long repeat) =>
        {
            repeat = FixedLoop.RepeatNextUpdate;
            // The context is passed by ref and kept between runs, so the number goes up by one
            // each time.
            m_events.Add($"{cp.IntValue++}");
            if (cp.IntValue == 3)
                throw new FormatException("broken");
        });
        m_loop.Update(40);
        Assert.True(handle.IsActive);
        m_loop.Update(60);
        // The third run throws. That ends the callback although it had already asked to be
        // repeated, so the remaining two steps add nothing.
        Assert.False(handle.IsActive);
        Assert.Equal(["0", "1", "2"], m_events);
        Assert.Equal("Exception in fixed loop callback", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void Methods_go_on_inside_a_step()
    {
        async Promise Run()
        {
            // Called between two updates, after step 2, so the method goes on inside step 3, where
            // IsInLockstep holds. After the update it no longer does.
            await m_loop.SynchronizeAsync();
            m_events.Add($"{m_loop.CurrentStep} {FixedLoop.IsInLockstep}");
            await m_loop.Wait(30);
            m_events.Add($"{m_loop.CurrentStep}");
        }

        m_loop.Update(40);
        Run().Forget();
        m_loop.Update(100);
        Assert.Equal(["3 True", "5"], m_events);
        Assert.False(FixedLoop.IsInLockstep);
    }

    [Fact]
    public void A_loop_that_ends_inside_a_step_runs_nothing_more_and_keeps_nobody_waiting()
    {
        async Promise Run(Promise wait)
        {
            await wait;
            m_events.Add("resumed");
        }

        Promise later = m_loop.Wait(10);
        Run(m_loop.Wait(10)).Forget();
        FixedLoopCallbackHandle handle = m_loop.RunSynchronized(default, (FixedLoop loop, ref ContextParams _, int _, long _, ref long repeat) =>
        {
            repeat = FixedLoop.RepeatNextUpdate;
            m_events.Add("end");
            // Disposing inside step 1 drops the pending callback and this one's own repeat, but
            // completes the waits, so the method awaiting one resumes.
            loop.Dispose();
        });
        m_loop.RunSynchronized(default, Record("pending"));
        m_loop.Update(100);
        // Awaiting only after the loop has ended works too: the wait is already complete. Its
        // handle is used up by this and no longer valid afterwards.
        Run(later).Forget();
        m_loop.Update(100);
        Assert.Equal(["end", "resumed", "resumed"], m_events);
        Assert.False(handle.IsActive);
        Assert.False(PromiseSourceFactory.GetOrCreate<FixedLoopPromiseSource>().IsValid(later.Handle));
    }

    /// <summary>
    /// Makes a callback that notes its step, time and name and then asks for a repeat after
    /// repeatMs; by default it runs once.
    /// </summary>
    private FixedLoopCallback Record(string name, long repeatMs = FixedLoop.DontRepeat) =>
        (FixedLoop _, ref ContextParams _, int step, long now, ref long repeat) =>
        {
            m_events.Add($"{step}@{now} {name}");
            repeat = repeatMs;
        };
}
