/*
 * Keeps the install date, install build and session count in the saved config, and the last time
 * the player was seen in the platform's preferences. Once ClockManager is ready, OnSessionStart
 * measures the absence, counts the session and starts a clock, a tracking routine and a
 * minute-by-minute check. A session reset runs OnSessionEnd and then OnSessionStart again.
 * Milestones are noted only during the first day after installation.
 */
using System.Collections;
using System.Globalization;
using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>Knows since when the game is installed, how often it was played, how long now, and how long the player was away.</summary>
public sealed class RetentionAnalyticsManager : Service<RetentionAnalyticsManager>
{
    public const string InstallDateKey = "RA_InstallDate";
    public const string InstallBuildKey = "InstallBuild";
    public const string SessionCountKey = "RA_SessionCount";
    public const string SessionDurationClockKey = "RA_SessionDurationClock";

    private const string LastKnownTimeKey = "SessionLastKnownTime";
    private const int TrackingSeconds = 30;
    private const long Minute = TimeSpan.MillisecondsPerMinute;

    private readonly int[] m_sessionCountThresholds = [3, 4];
    private readonly int[] m_singleSessionMinuteThresholds = [15, 25, 40];
    private int m_sessionCount;
    private int m_sessionDurationToken;
    private int m_sessionDeltaMinutes;
    /// <summary>
    /// -1 means not looked up yet; UpdateInstallVersion puts 0 or a build number here.
    /// </summary>
    private int m_installBuild = -1;
    private Routine? m_sessionDeltaCoroutine;

    public override int ExecutionOrder => -10;

    public long InstallDurationMs => NtpTime.Instance.GetUtcUnixMs() - GetInstallTimestamp();

    /// <summary>
    /// Counts full periods of 24 hours, not calendar days: 36 hours give 1. An install date
    /// slightly ahead of network time gives 0 instead of a negative number.
    /// </summary>
    public int InstallDays => (int)Math.Max(InstallDurationMs / TimeSpan.MillisecondsPerDay, 0);

    /// <summary>0 for installs that are older than this record.</summary>
    [PublicAPI]
    public int InstallBuild
    {
        get
        {
            UpdateInstallVersion();
            return m_installBuild;
        }
    }

    private static Preferences Preferences => EngineHost.Current.Platform.Preferences;

    /// <summary>In Unix milliseconds of network time. Without a sound record it is now.</summary>
    public long GetInstallTimestamp()
    {
        long now = NtpTime.Instance.GetUtcUnixMs();
        if (Config.Get(InstallDateKey, "") is { Length: > 0 } text)
        {
            if (!long.TryParse(text, CultureInfo.InvariantCulture, out long stored))
                Log.Error($"Failed to parse install date: {text}");
            // The game's date tells whether only the device's clock is behind.
            else if (stored > Math.Max(now, TimeUtility.UnixMilliseconds) + 1000)
                Log.Error($"Install date is in the future: {stored}");
            else if (stored < 0)
                Log.Error($"Install date is negative: {stored}");
            else
                return stored;
        }

        // Reached when the record is missing, unreadable, in the future or negative. Storing the
        // replacement lets later calls return the same date, so the install age starts again from
        // here.
        Config.Set(InstallDateKey, now.ToString(CultureInfo.InvariantCulture));
        return now;
    }

    /// <summary>In milliseconds.</summary>
    public long GetSessionDuration() => ClockManager.Instance.GetElapsedTime(SessionDurationClockKey);

    [PublicAPI]
    public long GetSessionDurationMinutes() => GetSessionDuration() / Minute;

    /// <summary>How long the player was away before this session.</summary>
    [PublicAPI]
    public int GetSessionDeltaMinutes() => m_sessionDeltaMinutes;

    public int GetTimeMinutes() => (int)(TimeUtility.UnixMilliseconds / Minute);

    /// <summary>
    /// Without a record this is the current minute, so a first session has an absence of 0.
    /// </summary>
    public int GetLastKnownSessionTime() => Preferences.GetInt(LastKnownTimeKey, GetTimeMinutes());

    public void OnSessionStart()
    {
        // Must be read before TrackSession runs, since its first pass overwrites the last known
        // time. Last seen at minute 1000 and back at 1020 gives 20.
        m_sessionDeltaMinutes = GetTimeMinutes() - GetLastKnownSessionTime();
        Config.Set("session_delta_m", m_sessionDeltaMinutes, ConfigFlags.DontSave);
        m_sessionDeltaCoroutine = TrackSession().Start();
        m_sessionCount = Config.Get(SessionCountKey, 0) + 1;
        Config.Set(SessionCountKey, m_sessionCount);
        CheckSessionCountThresholds();
        ClockManager.Instance.StartClock(SessionDurationClockKey);
        AwaitMinute(1);
    }

    public void OnSessionEnd()
    {
        // Without this the old routine would go on beside the one that the next OnSessionStart
        // starts, and both would write the same keys.
        m_sessionDeltaCoroutine?.Stop();
        ClockManager.Instance.StopClock(SessionDurationClockKey);
        // AwaitMinute replaces the token each time it subscribes, so this drops the one
        // subscription still pending.
        ClockManager.Instance.Unsubscribe(SessionDurationClockKey, m_sessionDurationToken);
    }

    /// <summary>Leaves a sign of life twice a minute.</summary>
    public IEnumerator TrackSession()
    {
        bool wasAway = false;
        for (int seconds = 0; ; seconds += TrackingSeconds)
        {
            // Nothing is written while the game lacks focus, so the stored time stays near the
            // moment the player left.
            while (!EngineHost.Current.IsFocused)
                yield return null;

            // After a long time away the next session begins in a moment, and wants to know how long that was.
            wasAway = seconds > 0 && !wasAway && GetTimeMinutes() - GetLastKnownSessionTime() >= PingUtility.SessionGapMinutes;
            // Skipping the write keeps the old time for OnSessionStart: last seen at 100 and back
            // at 120 leaves 100 in place, and the new session reads 20. The first pass always
            // writes, because the absence has been measured by then. Two passes in a row are never
            // skipped, so the record moves on even if no new session begins.
            if (!wasAway)
                Preferences.SetInt(LastKnownTimeKey, GetTimeMinutes());
            // Grows by 30 seconds a pass, however long the pass waited for focus; 90 seconds give
            // 1 minute.
            Config.Set("session_duration_m", seconds / 60, ConfigFlags.DontSave);
            for (double end = RealTime.Now + TrackingSeconds; RealTime.IsBefore(end);)
                yield return null;
        }
    }

    public void CheckSessionCountThresholds()
    {
        // Matches the exact count, so only the third and fourth sessions qualify, and only within
        // 24 hours of installation.
        if (InstallDays > 0 || !m_sessionCountThresholds.Contains(m_sessionCount))
            return;
        SendSessionCountThresholdReachedEvent(m_sessionCount);
        Log.Message($"Session count threshold reached: {m_sessionCount}");
    }

    public void CheckSingleSessionDurationThresholds(long elapsedTime)
    {
        if (InstallDays > 0)
            return;
        // Takes every threshold passed so far, not just the newest: 26 minutes yield 15 and 25.
        // The check runs again each minute, and Note leaves keys that are already set alone.
        foreach (int minutes in m_singleSessionMinuteThresholds.Where(minutes => elapsedTime >= minutes * Minute))
        {
            SendSingleSessionDurationThresholdReachedEvent(minutes);
            Log.Message($"Single session duration threshold reached: {minutes} minutes");
        }
    }

    /// <summary>Only notes it in the save.</summary>
    public void SendSessionCountThresholdReachedEvent(int count) => Note($"RA_D0SesCnt_{count}");

    /// <inheritdoc cref="SendSessionCountThresholdReachedEvent"/>
    public void SendSingleSessionDurationThresholdReachedEvent(int minutes) => Note($"RA_D0SesDur_{minutes}");

    protected override void OnCreate()
    {
        base.OnCreate();
        UpdateInstallVersion();
        WaitForInitialization(OnClockManagerReady, typeof(ClockManager));
    }

    /// <summary>It is ready once the clocks are.</summary>
    protected override void NotifyInitializationComplete()
    {
    }

    protected override void OnUpdate()
    {
        if (ClockManager.Instance.ClockExists(SessionDurationClockKey))
            CommonAnalyticsValues.CurrentSessionTimeSec = GetSessionDuration() / 1000;
    }

    private static void Note(string key)
    {
        if (!Config.Get(key, false))
            Config.Set(key, true);
    }

    private void OnClockManagerReady()
    {
        // The override above is empty, so this base call is what reports the service as ready. It
        // waits for ClockManager because OnSessionStart uses the clocks.
        base.NotifyInitializationComplete();
        OnSessionStart();
        NorbelAnalyticsDefaultEvents.OnSessionReset += () =>
        {
            OnSessionEnd();
            OnSessionStart();
        };
    }

    /// <summary>A repeating subscription would double its distance each time.</summary>
    private void AwaitMinute(long minute) => m_sessionDurationToken = ClockManager.Instance.Subscribe(SessionDurationClockKey, minute * Minute, (_, elapsed) =>
    {
        CheckSingleSessionDurationThresholds(elapsed);
        // Aims at the next full minute after the time actually reached: 65000 ms asks for minute
        // 2, and 185000 ms for minute 4, so minutes missed in between are not made up.
        AwaitMinute((elapsed / Minute) + 1);
    });

    private void UpdateInstallVersion()
    {
        if (m_installBuild >= 0)
            return;
        if (Config.TryGet(InstallBuildKey, out m_installBuild))
        {
            Log.Message($"Install build exists: {m_installBuild}");
            return;
        }

        // A blank version entry in the preferences marks a first open. Otherwise the game was
        // there before this key was, and 0 stands for an unknown build.
        bool isFirstOpen = string.IsNullOrWhiteSpace(Preferences.GetString("app_version_update"));
        m_installBuild = isFirstOpen ? BuildParameters.Instance.BuildNumberInt : 0;
        Config.Set(InstallBuildKey, m_installBuild);
        // Saved at once: if the key were lost and the version entry filled by the next start, that
        // start would record 0 instead of the real build.
        GlobalSave.SaveToDisk();
        Log.Message(isFirstOpen ? $"First open. Install build: {m_installBuild}" : "Not first open and no install build. Using 0");
    }
}
