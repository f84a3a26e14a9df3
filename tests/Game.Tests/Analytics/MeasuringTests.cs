/*
 * Checks what analytics derives from the passing of time: sessions, play time on the first day,
 * frame rates and the cost of an idle frame. Step takes a number of frames and the seconds of
 * each, so hours pass without waiting. Results are read from Config, from variables and from the
 * recorded events. The host is declared before the recorder, which needs a running
 * AnalyticsManager to register itself.
 */
using Tallbrook.Analytics;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.Platform;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.Analytics;

public sealed class MeasuringTests : IDisposable
{
    private readonly DeviceHost m_host = new(static _ => Config.Set(AnalyticsClock.ANALYTICS_CLOCK_INSTALL_DATE_KEY, "long ago"));
    private readonly RecordingDispatcher m_records = new();

    public void Dispose() => m_host.Dispose();

    /// <param name="frames">One where the machine slept. Behind another window the game goes on.</param>
    [Theory]
    [InlineData(10, 1, 1, 0)]
    [InlineData(40, 1, 2, 40)]
    [InlineData(40, 2400, 2, 40)]
    public void A_long_time_away_begins_a_session_that_knows_how_long_it_was(int minutes, int frames, int sessions, int awayMinutes)
    {
        Variable.Get<StringVariable>("String_CurrentContextName").Value = "store";
        m_host.Headless.Step(300);
        string first = CommonAnalyticsValues.SessionId;
        m_host.Headless.Host.SetFocus(frames == 1);
        // The time away is split evenly over the frames: 40 minutes are one frame of 2400 seconds
        // or 2400 frames of one second.
        m_host.Headless.Step(frames, 60.0 * minutes / frames);
        m_host.Headless.Host.SetFocus(true);
        m_host.Headless.Step(120);

        Assert.Equal((sessions, awayMinutes), (Config.Get("RA_SessionCount", 0), Config.Get("session_delta_m", -1)));
        // The 300 and 120 frames are 5 and 2 seconds. A session that goes on counts both, 7, and a
        // new one only the last 2; the time away is in neither.
        Assert.Equal(sessions == 1 ? 7 : 2, Variable.GetValue("Int_StoreDuration", 0));
        if (sessions == 1)
            return;
        Assert.Equal(["session_start", "norbel_app_open"], m_records.Names.TakeLast(2));
        Assert.Equal(("1", first), (m_records.ParametersOf("session_start")["was_reset"], m_records.ParametersOf("session_start")["prev_session_id"]));
    }

    [Fact]
    public void Between_events_a_frame_is_cheap_and_allocates_only_to_note_a_whole_second()
    {
        // This gives 1200 frames, of which at most 4 * 21 = 84 may allocate.
        const int Seconds = 20;
        Variable.Get<StringVariable>("String_CurrentContextName").Value = "board";
        AnalyticsClock.Instance.StartCustomClock("level");
        AppPerformanceMonitor.StartMonitoring("level");
        // Lets the work of starting up settle before anything is measured.
        m_host.Headless.Step(300);
        FrameCost[] frames = new FrameCost[60 * Seconds];
        foreach (ref FrameCost frame in frames.AsSpan())
        {
            m_host.Headless.Time.Advance(1 / 60.0);
            frame = FrameCost.OfNext(m_host.Headless.Host);
        }

        // The median, so that a few frames slowed by the machine do not fail the test.
        Assert.InRange(frames.Select(frame => frame.Milliseconds).Order().ElementAt(frames.Length / 2), 0, 0.1);

        // Each second two clocks note their time, and the save goes out after each.
        Assert.InRange(frames.Count(frame => frame.Bytes > 0), 0, 4 * (Seconds + 1));
    }

    [Fact]
    public void A_long_first_day_is_noted_in_its_minute()
    {
        // 6004 frames of a quarter second are 25 minutes and one second, just past the second mark
        // and short of the third.
        m_host.Headless.Step(4 * 60 * 25 + 4, 0.25);
        Assert.Equal([true, true, false], ((int[])[15, 25, 40]).Select(minutes => Config.Get($"RA_D0SesDur_{minutes}", false)));
    }

    [Fact]
    public void Frame_rates_are_reported_when_a_long_enough_context_ends()
    {
        AppPerformanceMonitor.StartMonitoring("short");
        m_host.Headless.Step(100);
        AppPerformanceMonitor.StartMonitoring("long");
        m_host.Headless.Step(70, 1 / 20.0);
        m_host.Headless.Step(5, 0);
        m_host.Headless.Host.SetFocus(false);
        m_host.Headless.Step(300, 1 / 30.0);
        m_host.Headless.Host.SetFocus(true);
        m_host.Headless.Step(1, 1 / 30.0);
        m_host.Headless.Step(1, 60);
        m_host.Headless.Step(630);
        AppPerformanceMonitor.EndMonitoring("long");
        AppPerformanceMonitor.EndMonitoring("long");

        // Monitoring "long" ends "short", which is too brief to report, and ending "long" twice
        // reports once. Its 700 frames are the 70 slow and 630 fast ones. Frames of no length,
        // those without focus, the first after focus returns and the one of a minute are left out.
        Assert.Single(m_records.Names, "app_performance");
        Assert.Equal(
            ["1080x1920@60.00Hz", "long", "700", "20", "60", "60", "60", "60", "60", "60", "20", "20"],
            m_records.ParametersOf("app_performance").Values.TakeLast(12));
    }
}
