/*
 * Checks when TimedScheduler runs its events, in what order, and how an event repeats by moving
 * its own ExecutesAt. Record returns a delegate that logs the time since m_start with a name, so
 * expected entries read as milliseconds. Time moves either through host steps or by calling Update
 * with an explicit time.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class TimedSchedulerTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly TimedScheduler m_scheduler = new();
    private readonly List<string> m_events = [];
    private readonly long m_start;

    public TimedSchedulerTests() => m_start = m_scheduler.Now;

    public void Dispose()
    {
        m_scheduler.Dispose();
        m_host.Dispose();
    }

    [Fact]
    public void Events_run_when_the_device_clock_reaches_them()
    {
        // Scaled time stands still, so events can only run if the scheduler follows the unscaled
        // clock.
        m_host.Host.Clock.TimeScale = 0f;
        m_scheduler.ScheduleOffset(default, 150, Record("c"));
        ScheduledEventHandle a = m_scheduler.ScheduleOffset(default, 50, (ref ScheduledEventData data, long now) =>
        {
            Record("a")(ref data, now);
            m_scheduler.ScheduleOffset(default, 0, Record("now"));
            throw new FormatException("broken");
        });
        m_scheduler.ScheduleOffset(default, 50, Record("b"));
        m_scheduler.ScheduleOffset(default, 50, Record("cancelled")).Cancel();
        m_host.Step(2, 0.1);
        // Events due at 50 run in scheduling order at the first step, 100. The one scheduled from
        // inside a, with offset 0, joins the same pass but after b. The exception in a is logged
        // and stops neither.
        Assert.Equal(["100 a", "100 b", "100 now", "200 c"], m_events);
        Assert.False(a.IsActive);
        Assert.Equal("Exception in scheduled event", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void An_event_repeats_while_it_sets_a_later_time()
    {
        ScheduledEventHandle fromNow = m_scheduler.ScheduleOffset(default, 100, (ref ScheduledEventData data, long now) =>
        {
            // The counter survives between runs because data is passed by reference.
            Record($"run {++data.ContextParameters.IntValue}")(ref data, now);
            data.ExecutesAt = now + 100;
        });
        ScheduledEventHandle inPhase = m_scheduler.ScheduleOffset(default, 1000, (ref ScheduledEventData data, long now) =>
        {
            Record($"second {(data.ExecutesAt - m_start) / 1000}")(ref data, now);
            // Adding to the old due time keeps the rhythm and makes missed runs catch up, unlike
            // now + 100 above.
            data.ExecutesAt += 1000;
        });
        m_host.Step(3, 0.1);
        Assert.Equal(["100 run 1", "200 run 2", "300 run 3"], m_events);
        fromNow.Cancel();
        m_events.Clear();

        m_scheduler.Update(m_start + 2500);
        Assert.Equal(["2500 second 1", "2500 second 2"], m_events);
        Assert.True(inPhase.IsActive);
        m_scheduler.Update(m_start + 20_000);
        // Two earlier entries plus five catch-up runs, for 3000 to 7000, make seven; the event is
        // then ended although it set a later time.
        Assert.Equal(7, m_events.Count);
        Assert.False(inPhase.IsActive);
    }

    private TimedEventDelegate Record(string name) =>
        (ref ScheduledEventData _, long now) => m_events.Add($"{now - m_start} {name}");
}
