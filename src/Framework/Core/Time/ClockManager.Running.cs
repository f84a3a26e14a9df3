/*
 * Loads the persistent clocks, moves all unpaused ones while the game has focus, calls those who
 * wait for them and stores the result. OnCreate has to come before the first OnFocus, which
 * measures the time away from the date that LoadDate has set; OnUpdate does nothing until OnFocus
 * reports focus. Clock values and the last date go into Config and set m_saveDirty, which OnUpdate
 * then turns into a single background save.
 */
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

public sealed partial class ClockManager
{
    private const string PersistentTimerNamesKey = "ClockManager_ClockNames";
    private const string LastUpdateTimeKey = "ClockManager_LastUpdateTime";
    /// <summary>
    /// A clock's name must not contain this, or the stored list would split it into two names on
    /// loading.
    /// </summary>
    private const string ClockNameSeparator = "%!%";
    private const float SaveIntervalSeconds = 2f;
    /// <summary>
    /// A frame that took 2 seconds moves the clocks by only 333 ms.
    /// </summary>
    private const float LongestFrameSeconds = 0.3333f;
    private const int FramesPerLastUpdateTimeSave = 60;

    private readonly List<NamedClock> m_runningClocks = new(32);
    private readonly List<ClockCallback> m_dueCallbacks = [];
    private long m_lastUpdateTime;
    private int m_framesSinceLastUpdateSave;
    private float m_secondsSinceLastSave;
    private bool m_hasFocus;

    /// <summary>Whether a persistent clock shows something else than its stored copy.</summary>
    private bool m_haveClocksMoved;

    /// <summary>Whether this service has written something that the disk should get soon.</summary>
    private bool m_saveDirty;

    /// <summary>By the game's date. It is stored about once a second, to know later how long nobody played.</summary>
    public long LastUpdateTime
    {
        get => m_lastUpdateTime;
        private set
        {
            m_lastUpdateTime = value;
            if (++m_framesSinceLastUpdateSave < FramesPerLastUpdateTimeSave)
                return;
            m_framesSinceLastUpdateSave = 0;
            Config.Set(LastUpdateTimeKey, value);
            m_saveDirty = true;
        }
    }

    protected override void OnCreate()
    {
        LoadDate();
        foreach (string name in Config.Get(PersistentTimerNamesKey, "").Split(ClockNameSeparator, StringSplitOptions.RemoveEmptyEntries))
        {
            if (Config.Get(name, "").Length == 0 || !Config.TryGet<NamedClock>(name, out NamedClock? clock))
                continue;
            // A clock that is already there wins over its stored copy.
            if (!m_clocks.TryAdd(name, clock))
                EngineLog.Warning($"ClockManager.LoadPersistentClocks: Clock with name {name} already exists. Skipping.");
        }
    }

    protected override void OnUpdate()
    {
        if (!m_hasFocus)
            return;
        float seconds = Math.Min(UnscaledDeltaTime, LongestFrameSeconds);
        // A new lead is stamped with m_lastUpdateTime, so this runs while that still holds the
        // previous value.
        SaveLead();
        LastUpdateTime = Now;
        Advance((long)(seconds * 1000f));
        m_secondsSinceLastSave += seconds;
        if (m_secondsSinceLastSave >= SaveIntervalSeconds)
        {
            m_secondsSinceLastSave = 0f;
            if (m_haveClocksMoved)
                SavePersistentClocks();
        }

        // Comes after the clocks are stored, so that their change is saved in the same frame.
        if (m_saveDirty)
        {
            m_saveDirty = false;
            GlobalSave.SaveInBackground();
        }
    }

    protected override void OnFocus(bool hasFocus)
    {
        m_hasFocus = hasFocus;
        if (!hasFocus)
            return;
        long now = Now;
        // Taken before LastUpdateTime is overwritten, or it would be 0. A date that went back
        // counts as no time away.
        long offlineTime = Math.Max(now - m_lastUpdateTime, 0);
        LastUpdateTime = now;
        bool isSaveNeeded = false;
        foreach (NamedClock clock in m_clocks.Values)
        {
            if (clock.IsPaused || !clock.IncludeOfflineTime)
                continue;
            // This jump calls nobody: Fire looks only at the step made in Advance, so thresholds
            // passed here are skipped.
            clock.AccumulatedTime += offlineTime;
            isSaveNeeded |= clock.IsPersistent;
        }

        if (isSaveNeeded)
            SavePersistentClocks();
    }

    private void Advance(long step)
    {
        // Callbacks may start and stop clocks.
        m_runningClocks.AddRange(m_clocks.Values);
        foreach (NamedClock clock in m_runningClocks)
        {
            if (clock.IsPaused)
                continue;
            long before = clock.AccumulatedTime;
            clock.AccumulatedTime += step;
            m_haveClocksMoved |= clock.IsPersistent;
            if (m_clockCallbacks.TryGetValue(clock.Name, out List<ClockCallback>? callbacks))
                Fire(clock, callbacks, before);
        }

        m_runningClocks.Clear();
    }

    private void Fire(NamedClock clock, List<ClockCallback> callbacks, long before)
    {
        long now = clock.AccumulatedTime;
        foreach (ClockCallback callback in callbacks)
        {
            // The start is excluded and the end included, so a threshold is met in one frame only:
            // 1000 is due on the step from 990 to 1006, not on the next from 1006.
            if (callback.Threshold > before && callback.Threshold <= now)
                m_dueCallbacks.Add(callback);
        }

        foreach (ClockCallback callback in m_dueCallbacks)
        {
            // An earlier one may have unsubscribed it.
            if (!callbacks.Contains(callback))
                continue;
            // Settled before the call, so a callback that throws isn't due again for the same
            // time. A repeating one at 1000 moves to 2000, then 4000.
            if (callback.Repeat)
                callback.Threshold *= 2;
            else
                callbacks.Remove(callback);
            // One failing callback must not keep the others, or the remaining clocks, from their
            // turn.
            try
            {
                callback.Callback?.Invoke(clock, now);
            }
            catch (Exception exception)
            {
                LogException(exception);
            }
        }

        m_dueCallbacks.Clear();
    }

    private void SavePersistentClocks()
    {
        List<string> names = [];
        foreach (NamedClock clock in m_clocks.Values)
        {
            if (!clock.IsPersistent || clock.Name.Length == 0)
                continue;
            // The clock's name is itself the key under which OnCreate looks for it.
            Config.Set(clock.Name, TypeConverter.Convert<NamedClock, string>(clock));
            names.Add(clock.Name + ClockNameSeparator);
        }

        // Written even when no name is left, so that a stopped clock drops out of the list.
        Config.Set(PersistentTimerNamesKey, string.Concat(names));
        m_haveClocksMoved = false;
        m_saveDirty = true;
    }
}
