/*
 * Checks time keeping: named clocks that count frames and optionally the time away, callbacks at
 * clock times, countdowns built on clocks, and the host's date when the device's clock is moved.
 * Most tests prepare saved values first, then call Start to load the managers, since stored clocks
 * are read at that point. Time only passes through Step or a change of Time.Shift, so elapsed
 * times can be compared to the millisecond.
 */
using System.Globalization;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class ClockTests : IDisposable
{
    private const long Minute = 60_000;

    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Clocks_count_frames_and_some_the_time_away()
    {
        ClockManager clocks = Start();
        clocks.StartClock("play");
        clocks.StartClock("regeneration", isPersistent: true, includeOfflineTime: true);
        clocks.StartClock("paused", includeOfflineTime: true);
        clocks.PauseClock("paused");
        m_host.Step(60);
        // Each of the 60 frames adds a sixtieth of a second cut to whole milliseconds: 60 * 16 =
        // 960.
        Assert.Equal(960, clocks.GetElapsedTime("play"));
        m_host.Host.SetFocus(false);
        // Thirty frames of one second without focus count as time away: only the clock with
        // includeOfflineTime gains 30,000, and a paused one gains nothing even with that flag.
        m_host.Step(30, 1);
        m_host.Host.SetFocus(true);
        Assert.Equal((960, 30_960, 0), (clocks.GetElapsedTime("play"), clocks.GetElapsedTime("regeneration"), clocks.GetElapsedTime("paused")));

        // A machine that sleeps reports nothing; its next frame comes late.
        m_host.Step(1, 3600);
        // A frame adds at most 333 ms to a clock, so play goes from 960 to 1293. The regeneration
        // clock also gets the whole hour: 30,960 + 3,600,000 + 333 = 3,631,293.
        Assert.Equal((1293, 3_631_293, 0), (clocks.GetElapsedTime("play"), clocks.GetElapsedTime("regeneration"), clocks.GetElapsedTime("paused")));
        // Stopping returns the elapsed time and forgets the clock, so a second stop finds no such
        // name.
        Assert.Equal(1293, clocks.StopClock("play"));
        Assert.Throws<KeyNotFoundException>(() => clocks.StopClock("play"));
    }

    [Fact]
    public void Persistent_clocks_come_back_with_the_time_since_and_broken_ones_are_left_out()
    {
        long start = TimeUtility.UnixMilliseconds;
        GlobalSave.WriteString("ClockManager_LastUpdateTime", $"{start - Minute}");
        // Each name is followed by the separator, and each name is also the key under which that
        // clock's JSON is saved.
        GlobalSave.WriteString("ClockManager_ClockNames", "bad%!%session%!%");
        GlobalSave.WriteString("bad", "{");
        GlobalSave.WriteString("session", """{"Name":"session","IsPaused":false,"IsPersistent":true,"IncludeOfflineTime":true,"StartTime":5,"AccumulatedTime":1000,"LastSavedTime":5}""");
        ClockManager clocks = Start();
        Assert.Equal("Failed to parse config value for key bad to type NamedClock, {", Assert.Single(m_host.TakeErrors()).Message);
        // The saved 1000 ms plus the minute since the last update. No frame has run since Start,
        // so nothing else is added.
        Assert.Equal(Minute + 1000, clocks.GetElapsedTime("session"));
        Assert.Equal(
            $$"""{"Name":"session","IsPaused":false,"IsPersistent":true,"IncludeOfflineTime":true,"StartTime":5,"AccumulatedTime":{{Minute + 1000}},"LastSavedTime":5}""",
            GlobalSave.ReadString("session"));
        clocks.StopClock("session");
        // Stopping a persistent clock removes its saved entry and its name from the list. The
        // unreadable clock's name is gone as well.
        Assert.Equal((null, ""), (GlobalSave.ReadString("session"), GlobalSave.ReadString("ClockManager_ClockNames")));
    }

    [Fact]
    public void Subscribers_are_called_in_the_frame_that_reaches_their_time()
    {
        ClockManager clocks = Start();
        clocks.StartClock("c");
        List<string> calls = [];
        clocks.Subscribe("c", 100, (_, time) => calls.Add($"often {time}"), repeat: true);
        // Starts a clock while the manager is calling subscribers, then throws. The exception is
        // logged and the others still get their calls. Without repeat it runs only once, hence the
        // single error.
        clocks.Subscribe("c", 100, (_, _) =>
        {
            clocks.StartClock("other");
            throw new InvalidOperationException("oops");
        });
        // Subscribe returns the id that Unsubscribe needs together with the clock's name.
        clocks.Unsubscribe("c", clocks.Subscribe("c", 100, (_, _) => calls.Add("never")));
        clocks.Subscribe("c", 300, (clock, _) => calls.Add($"once {clock.Name}"));
        m_host.Step(10, 0.05);
        Assert.Equal(["often 100", "often 200", "once c", "often 400"], calls);
        Assert.Equal("[ClockManager] oops", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void Setting_the_device_s_clock_back_stops_nothing()
    {
        Start();
        using TimedScheduler scheduler = new();
        m_host.Step(2);
        bool hasRun = false;
        scheduler.ScheduleOffset(default, 500, (ref ScheduledEventData _, long _) => hasRun = true);
        DateTime before = m_host.Host.Clock.LocalNow;
        m_host.Time.Shift = TimeSpan.FromHours(-1);
        m_host.Step(60);
        Assert.True(hasRun);
        // The device jumped back an hour, yet the host's time went on by the one second that the
        // 60 frames took, and the scheduled callback came due.
        Assert.Equal(1, (m_host.Host.Clock.LocalNow - before).TotalSeconds, 0.1);

        m_host.Time.Shift = TimeSpan.Zero;
        m_host.Step();
        // Once the device's clock is no longer behind, the host follows it exactly again.
        Assert.Equal(m_host.Time.GetUtcNow().UtcDateTime, m_host.Host.Clock.UtcNow);
    }

    /// <param name="device">What its clock shows in one sitting after the other, in hours.</param>
    [Theory]
    [InlineData("10 34 11 24 30 58", "10 34 34 47 53 58")]
    [InlineData("10 -500000 -499999 -90 11 12", "10 10 11 11 11 12")]
    [InlineData("10 8770 11 24 -500000 25 240", "10 8770 8770 8783 8783 8783 8998")]
    public void The_date_never_goes_back_and_mostly_goes_on_with_the_device_s(string device, string date)
    {
        // A device time ahead of the last date is taken over. One that went back leaves the date
        // alone, and later progress is added: 34, then 11, then 24 gives 34, 34 and 34 + 13 = 47.
        // At 58 the device is past 53 and leads again. A huge leap that still ends behind the
        // date, such as -499999 to -90, adds nothing.
        DateTime start = m_host.Host.Clock.UtcNow;
        Assert.Equal(date, string.Join(' ', device.Split(' ').Select(hours =>
        {
            m_host.Time.Shift = TimeSpan.FromHours(int.Parse(hours, CultureInfo.InvariantCulture));
            // A frame of zero length makes the host read the shifted clock without any time
            // passing.
            m_host.Step(1, 0);
            return (m_host.Host.Clock.UtcNow - start).TotalHours;
        })));
    }

    [Fact]
    public void A_device_that_learns_the_date_only_after_the_start_still_counts_the_time_away()
    {
        TimeSpan behind = TimeSpan.FromDays(9000);
        // The last update lies 9000 days ahead of what the device shows at the start, as if its
        // date had been reset.
        Config.Set("ClockManager_LastUpdateTime", TimeUtility.UnixMilliseconds + (long)behind.TotalMilliseconds);
        ClockManager clocks = Start();
        clocks.StartClock("lives", includeOfflineTime: true);
        m_host.Step(60);
        m_host.Time.Shift = behind + TimeSpan.FromHours(1);
        m_host.Step();
        // Only the hour beyond the stored update counts as time away, not the 9000 days the device
        // catches up. The division drops the few milliseconds of frames.
        Assert.Equal(60, clocks.GetElapsedTime("lives") / Minute);
    }

    [Theory]
    [InlineData("12/30/2025 08:00:00", "12/30/2025 08:00:00")]
    [InlineData("02/03/1971 04:05:06|12/30/2025 08:00:00", "12/30/2025 08:00:00")]
    [InlineData("12/30/2025 08:00:00|12/30/2099 08:00:00", "01/01/2026 12:00:00")]
    public void A_date_that_can_not_have_passed_becomes_now(string saved, string read)
    {
        Config.Set("date", saved);
        // Where two dates are saved, the second decides: a past one is returned, while 2099 lies
        // ahead of the host's date and is replaced by the present.
        Assert.Equal(read, PastDate.Read("date"));
    }

    [Fact]
    public void A_countdown_runs_out_and_can_be_prolonged()
    {
        ClockManager clocks = Start();
        CountdownManager countdowns = CountdownManager.Instance;
        countdowns.StartCountdown("lives", 10_000);
        // A countdown keeps only a duration; its progress is the clock of the same name. Setting
        // that to 4000 leaves 6000 of 10,000, and adding 5000 to the duration leaves 11,000.
        clocks.SetElapsedTime("lives", 4000);
        Assert.True(countdowns.TryGetRemainingTime("lives", out long left));
        Assert.Equal(6000, left);
        countdowns.AddOrCreateCountdown("lives", 5000);
        Assert.Equal(11_000, countdowns.GetRemainingTime("lives"));
        // One millisecond past the duration of 15,000 the countdown no longer exists and its
        // remaining time is 0, not negative.
        clocks.SetElapsedTime("lives", 15_001);
        Assert.Equal((false, 0), (countdowns.CountdownExists("lives"), countdowns.GetRemainingTime("lives")));
        // The old countdown has run out, so this starts a new one with the full 5000 instead of
        // prolonging it.
        countdowns.AddOrCreateCountdown("lives", 5000);
        Assert.Equal(5000, countdowns.StopCountdown("lives"));
        Assert.Equal((false, 0), (Config.Exists("Countdown_lives"), countdowns.StopCountdown("lives")));
    }

    [Fact]
    public void Odd_durations_are_read_as_far_as_they_make_sense()
    {
        Start();
        CountdownManager countdowns = CountdownManager.Instance;
        countdowns.StartCountdown("c", 0);
        Assert.Equal((false, 0), (countdowns.CountdownExistsRepeating("c"), countdowns.GetRemainingTime("c")));
        // The clock of the zero countdown is still there at 0, so adding time revives it.
        countdowns.AddTimeToCountdown("c", 50);
        Assert.Equal(50, countdowns.GetRemainingTime("c"));
        Config.Set("Countdown_c", "soon");
        Assert.False(countdowns.CountdownExists("c"));
        Assert.Equal("CountdownManager.TryGetDuration: Failed to parse duration soon", Assert.Single(m_host.TakeErrors()).Message);
        Config.Set("Countdown_lost", 9);
        // A duration without a clock counts as 0 left, but stopping still deletes its key. The
        // tuple is evaluated from left to right, so the stop comes first.
        Assert.Equal((0, false), (countdowns.StopCountdown("lost"), Config.Exists("Countdown_lost")));
    }

    [Fact]
    public void A_callback_that_another_unsubscribes_in_the_same_frame_stays_silent()
    {
        ClockManager clocks = Start();
        clocks.StartClock("c");
        int second = 0;
        // The lambda reads second when it runs, by which time the next line has set it. Both
        // callbacks come due in the same 50 ms frame.
        clocks.Subscribe("c", 10, (_, _) => clocks.Unsubscribe("c", second));
        second = clocks.Subscribe("c", 10, (_, _) => Assert.Fail());
        m_host.Step(3, 0.05);
        // This is the real check: a failed assertion inside a callback would be caught and logged
        // by the manager, not fail the test by itself.
        Assert.Empty(m_host.TakeErrors());
    }

    [Fact]
    public void A_repeating_countdown_counts_its_periods()
    {
        ClockManager clocks = Start();
        CountdownManager countdowns = CountdownManager.Instance;
        countdowns.StartCountdown("life", 30 * Minute, isPersistent: true, includeOfflineTime: true);
        clocks.SetElapsedTime("life", 67 * Minute);
        // 67 minutes hold two full periods of 30 and 7 minutes of the third, which leaves 23.
        Assert.Equal((2, 23 * Minute), (countdowns.GetRepeatCount("life"), countdowns.GetRemainingTimeRepeating("life")));
        // Resetting takes the full periods off the clock, 67 - 60 = 7, so the current period goes
        // on undisturbed.
        countdowns.ResetRepeatCount("life");
        Assert.Equal((0, 23 * Minute, 7 * Minute), (countdowns.GetRepeatCount("life"), countdowns.GetRemainingTimeRepeating("life"), clocks.GetElapsedTime("life")));
    }

    [Fact]
    public void A_duration_that_has_lost_its_clock_is_no_countdown()
    {
        GlobalSave.WriteInt("Countdown_boost", 5000);
        Start();
        CountdownManager countdowns = CountdownManager.Instance;
        Assert.False(countdowns.CountdownExists("boost"));
        Assert.Contains("No duration found for countdown boost", Assert.Throws<KeyNotFoundException>(() => countdowns.GetRepeatCount("boost")).Message);
        // The orphaned 5000 is not added to: the new countdown has 700, not 5700.
        countdowns.AddOrCreateCountdown("boost", 700);
        Assert.Equal(700, countdowns.GetRemainingTime("boost"));
    }

    [Fact]
    public void Network_time_is_the_devices_time_with_the_stored_difference()
    {
        NtpTime time = new();
        Assert.Equal(TimeUtility.UnixMilliseconds, time.GetUtcUnixMs());
        time.LastNetworkTime = 1_000_000;
        // With only one of the two network values set there is no difference to apply, so the
        // device's time is returned. With both, it is 1,000,000 - 400,000 = 600,000 ms ahead.
        Assert.Equal(TimeUtility.UnixMilliseconds, time.GetUtcUnixMs());
        time.LastNetworkFetchTime = 400_000;
        Assert.Equal(TimeUtility.UnixMilliseconds + 600_000, time.GetUtcUnixMs());
    }

    /// <summary>
    /// Loads both managers through a ServiceLoader, after which they are reached by their Instance.
    /// Saved state that a test wants loaded must be written before this call.
    /// </summary>
    private static ClockManager Start()
    {
        new SceneObject("services").AddComponent<ServiceLoader>(l => l.Managers = [new ClockManager(), new CountdownManager()]);
        return ClockManager.Instance;
    }
}
