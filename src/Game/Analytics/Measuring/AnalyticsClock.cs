/*
 * Adds up the real time between frames while the window has focus. Add creates the component with
 * its three fixed contexts, and OnStart launches Begin, which loads the stored counts. Until Begin
 * has set SessionCount, OnLateUpdate counts nothing. After that it gives each frame's seconds to
 * the custom clocks, the session timer, the whole-second counters and the context that
 * CurrentContextNameVariable names. The session count, install time and persistent seconds are
 * kept in Config.
 */
using System.Collections;
using System.Globalization;
using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>Seconds that passed with the window in focus.</summary>
public sealed class AnalyticsClockContext(string name, IntVariable? secondsVariable = null)
{
    public string Name => name;

    [PublicAPI]
    public IntVariable? SecondsVariable => secondsVariable;

    public float Timer
    {
        get;
        set
        {
            // The timer keeps its fractions and only the variable is rounded: 2.6 shows as 3.
            // Without a variable nothing is mirrored.
            field = value;
            secondsVariable?.Value = (int)MathF.Round(value);
        }
    }

    /// <summary>
    /// Heeded for custom clocks only; the time of the fixed contexts runs regardless.
    /// </summary>
    public bool IsPaused { get; set; }
}

/// <summary>Measures the time of the session, of the part of the game that the player is in, and of whatever others start by name.</summary>
public sealed class AnalyticsClock : SingletonBehaviour<AnalyticsClock>
{
    /// <summary>
    /// Stored values are found by these keys. Under a changed key, an installed game would count
    /// its sessions and its install date afresh.
    /// </summary>
    public const string ANALYTICS_CLOCK_SESSION_COUNT_KEY = "analytics_clock_session_count";
    public const string ANALYTICS_CLOCK_INSTALL_DATE_KEY = "analytics_clock_install_date";
    public const string ANALYTICS_CLOCK_PERSISTENT_SECONDS_KEY = "analytics_clock_persistent_seconds";

    /// <summary>
    /// A longer gap counts as 0 seconds, not as 1.
    /// </summary>
    private const float LongestFrameSeconds = 1f;

    private bool m_hasFocus;
    /// <summary>
    /// The part of a second not yet counted into SessionSeconds, below 1 between frames.
    /// </summary>
    private float m_secondsTimer;
    /// <summary>
    /// Moves on even while nothing is counted, so that time without focus is not added on return.
    /// </summary>
    private double m_lastFrameSecond;

    /// <summary>Names one of the <see cref="Contexts"/>, or nothing.</summary>
    public StringVariable? CurrentContextNameVariable { get; set; }

    public IntVariable? TotalSecondsVariable { get; set; }

    /// <summary>
    /// Measured one at a time, by the current context name, whereas all the custom clocks run side
    /// by side.
    /// </summary>
    public List<AnalyticsClockContext> Contexts { get; } = [];

    public List<AnalyticsClockContext> CustomContexts { get; } = new(8);

    /// <summary>Starts of the program, this one included.</summary>
    public int SessionCount { get; private set; }

    /// <summary>Since the install.</summary>
    public long PersistentSeconds { get; private set; }

    /// <summary>Since the start of the program.</summary>
    public long SessionSeconds { get; private set; }

    /// <inheritdoc cref="SessionSeconds"/>
    [PublicAPI]
    public int SessionMinutes => (int)(SessionSeconds / 60);

    /// <summary>In Unix seconds.</summary>
    public long InstallTimestamp { get; private set; }

    /// <summary>Seconds since the analytics began their session.</summary>
    public float SessionTimer
    {
        get;
        private set
        {
            // Each change is passed on to the common values of the events. OnSessionReset sets
            // this timer back to 0, while SessionSeconds runs on.
            CommonAnalyticsValues.CurrentSessionTimeSec = field = value;
            TotalSecondsVariable?.Value = (int)MathF.Round(value);
        }
    }

    [PublicAPI]
    public TimeSpan SessionTime => TimeSpan.FromSeconds(SessionTimer);

    /// <summary>
    /// Whole days, rounded down: 47 hours after the install gives 1. Meaningful only once Begin has
    /// set InstallTimestamp.
    /// </summary>
    [PublicAPI]
    public int InstallDays => (int)((TimeUtility.UnixSeconds - InstallTimestamp) / TimeSpan.SecondsPerDay);

    public static void Add() => new SceneObject(nameof(AnalyticsClock)).AddComponent<AnalyticsClock>(clock =>
    {
        clock.CurrentContextNameVariable = Variable.Get<StringVariable>("String_CurrentContextName");
        // The names must match the values that the context name variable takes, because
        // OnLateUpdate throws on a name it cannot find.
        clock.Contexts.Add(new AnalyticsClockContext("board", Variable.Get<IntVariable>("Int_BoardDuration")));
        clock.Contexts.Add(new AnalyticsClockContext("meta", Variable.Get<IntVariable>("Int_MetaDuration")));
        clock.Contexts.Add(new AnalyticsClockContext("store", Variable.Get<IntVariable>("Int_StoreDuration")));
    });

    public bool GetCustomClockExists(string contextName) => Find(CustomContexts, contextName) is not null;

    /// <summary>A clock that exists runs on as it is.</summary>
    public void StartCustomClock(string contextName)
    {
        // A second clock of the same name would never be reached, since Find returns the first
        // match.
        if (!GetCustomClockExists(contextName))
            CustomContexts.Add(new AnalyticsClockContext(contextName));
    }

    /// <returns>Whether the clock is new.</returns>
    public bool StartOrResetCustomClock(string contextName)
    {
        // Has to be asked before the start, which makes the clock exist in either case.
        bool isNew = !GetCustomClockExists(contextName);
        StartCustomClock(contextName);
        RestartCustomClock(contextName);
        return isNew;
    }

    /// <returns>Its seconds so far, or -1 if there is no such clock.</returns>
    public float RestartCustomClock(string contextName)
    {
        if (GetCustom(contextName) is not { } clock)
            return -1f;
        // Taken before the reset: a clock at 12.5 returns 12.5 and goes on from 0, even if it was
        // paused.
        float seconds = clock.Timer;
        clock.Timer = 0f;
        clock.IsPaused = false;
        return seconds;
    }

    public void PauseCustomClock(string contextName) => GetCustom(contextName)?.IsPaused = true;

    public void ResumeCustomClock(string contextName) => GetCustom(contextName)?.IsPaused = false;

    /// <inheritdoc cref="RestartCustomClock"/>
    public float StopCustomClock(string contextName, bool logEx)
    {
        // With logEx false a missing clock is no error, for callers that cannot know whether it
        // was started. The result is -1 either way.
        if ((logEx ? GetCustom(contextName) : Find(CustomContexts, contextName)) is not { } clock)
            return -1f;
        CustomContexts.Remove(clock);
        return clock.Timer;
    }

    /// <inheritdoc cref="RestartCustomClock"/>
    public float GetCustomClockTime(string contextName) => GetCustom(contextName)?.Timer ?? -1f;

    /// <summary>
    /// Resets the session timer and the fixed contexts. Custom clocks and the whole-second counters
    /// keep their values.
    /// </summary>
    public void OnSessionReset()
    {
        Log.Error("AnalyicsClock: OnSessionReset");
        SessionTimer = 0f;
        foreach (AnalyticsClockContext context in Contexts)
            context.Timer = 0f;
    }

    protected override void OnCreated() => SetupInstance(persistOnLoad: true);

    protected override void OnStart()
    {
        EngineHost.Current.FocusChanged += hasFocus => m_hasFocus = hasFocus;
        StartRoutine(Begin());
    }

    protected override void OnLateUpdate()
    {
        // The engine's own frame time is cut short, and would hide that the game was away.
        double now = RealTime.Now;
        // A frame of 0.016 seconds counts in full, while a gap of 3 seconds counts as nothing.
        float seconds = now - m_lastFrameSecond > LongestFrameSeconds ? 0f : (float)(now - m_lastFrameSecond);
        m_lastFrameSecond = now;
        // SessionCount is 0 until Begin has run. Counting earlier would write a PersistentSeconds
        // that started from 0 over the stored one.
        if (!m_hasFocus || SessionCount == 0)
            return;
        foreach (AnalyticsClockContext clock in CustomContexts)
            clock.Timer += clock.IsPaused ? 0f : seconds;
        SessionTimer += seconds;
        CountWholeSeconds(seconds);
        // An empty name means that no context is measured. An unknown one throws, but only after
        // the other timers have moved on.
        if (CurrentContextNameVariable?.Value is { Length: > 0 } name)
            (Find(Contexts, name) ?? throw NotFound(name)).Timer += seconds;
    }

    private static AnalyticsClockContext? Find(List<AnalyticsClockContext> contexts, string name)
    {
        foreach (AnalyticsClockContext context in contexts)
        {
            if (context.Name == name)
                return context;
        }

        return null;
    }

    /// <summary>
    /// Only creates the exception: OnLateUpdate throws it, GetCustom logs it.
    /// </summary>
    private static KeyNotFoundException NotFound(string name) => new($"Context with name {name} not found");

    /// <summary>A text that is no number counts as missing.</summary>
    private static long ReadOrStore(string key, long firstValue)
    {
        // If "abc" is stored, firstValue replaces it in Config and is returned; a stored "120"
        // comes back as 120.
        if (long.TryParse(Config.Get(key, ""), CultureInfo.InvariantCulture, out long stored))
            return stored;
        Config.Set(key, firstValue.ToString(CultureInfo.InvariantCulture));
        return firstValue;
    }

    /// <summary>
    /// Logs an unknown name instead of throwing, so the callers can answer with -1 or do nothing.
    /// </summary>
    private AnalyticsClockContext? GetCustom(string name)
    {
        AnalyticsClockContext? clock = Find(CustomContexts, name);
        if (clock is null)
            Log.Exception(NotFound(name));
        return clock;
    }

    private IEnumerator Begin()
    {
        yield return null;
        yield return null;
        // A negative stored count is treated as 0, so -3 gives session 1. OnLateUpdate relies on a
        // value other than 0 as the sign that loading is done.
        SessionCount = Math.Max(Config.Get(ANALYTICS_CLOCK_SESSION_COUNT_KEY, 0), 0) + 1;
        Config.Set(ANALYTICS_CLOCK_SESSION_COUNT_KEY, SessionCount);
        // The current time is stored on the first start only; later starts read the same value
        // back.
        InstallTimestamp = ReadOrStore(ANALYTICS_CLOCK_INSTALL_DATE_KEY, TimeUtility.UnixSeconds);
        PersistentSeconds = ReadOrStore(ANALYTICS_CLOCK_PERSISTENT_SECONDS_KEY, 0);
        // Without this, no time would count until the first change of focus.
        m_hasFocus = true;
        NorbelAnalyticsDefaultEvents.OnSessionReset += OnSessionReset;
    }

    private void CountWholeSeconds(float seconds)
    {
        m_secondsTimer += seconds;
        if (m_secondsTimer < 1f)
            return;
        // Keeps the remainder: 0.995 plus 0.016 leaves 0.011 for the next second. One step is
        // enough, because a frame adds at most 1 second to a rest below 1.
        m_secondsTimer -= 1f;
        SessionSeconds++;
        Config.Set(ANALYTICS_CLOCK_PERSISTENT_SECONDS_KEY, (++PersistentSeconds).ToString(CultureInfo.InvariantCulture));
    }
}
