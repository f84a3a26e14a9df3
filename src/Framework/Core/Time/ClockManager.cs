using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>
/// Named stopwatches. They run while the player looks at the game; some also count the time in between and go on in the
/// next run. All times are milliseconds.
/// </summary>
public sealed partial class ClockManager : Service<ClockManager>
{
    private readonly Dictionary<string, NamedClock> m_clocks = new(32);
    private readonly Dictionary<string, List<ClockCallback>> m_clockCallbacks = new(32);
    private int m_nextToken = 1;

    private static long Now => TimeUtility.UnixMilliseconds;

    /// <summary>A clock that exists is left alone, with a warning.</summary>
    public void StartClock(string name, bool isPersistent = false, bool includeOfflineTime = false)
    {
        if (ClockExists(name))
        {
            EngineLog.Warning($"ClockManager.StartClock: Clock with name {name} already exists. Skipping.");
            return;
        }

        long now = Now;
        m_clocks.Add(name, new NamedClock
        {
            Name = name, IsPersistent = isPersistent, IncludeOfflineTime = includeOfflineTime, StartTime = now, LastSavedTime = now,
        });
        if (isPersistent)
            SavePersistentClocks();
    }

    public void PauseClock(string name) => SetPaused(name, true);

    public void ResumeClock(string name) => SetPaused(name, false);

    /// <summary>Removes the clock; those who subscribed to its name stay.</summary>
    /// <returns>What the clock showed.</returns>
    /// <exception cref="KeyNotFoundException">There is no such clock.</exception>
    public long StopClock(string name)
    {
        if (!m_clocks.Remove(name, out NamedClock? clock))
            throw new KeyNotFoundException($"ClockManager.StopClock: Clock with name {name} does not exist.");
        if (clock.IsPersistent)
        {
            Config.Delete(name);
            SavePersistentClocks();
        }

        return clock.AccumulatedTime;
    }

    public bool ClockExists(string name) => m_clocks.ContainsKey(name);

    /// <exception cref="KeyNotFoundException">There is no such clock.</exception>
    public long GetElapsedTime(string name) => m_clocks.TryGetValue(name, out NamedClock? clock)
        ? clock.AccumulatedTime
        : throw new KeyNotFoundException($"ClockManager.GetElapsedTime: Clock with name {name} does not exist.");

    public void SetElapsedTime(string name, long elapsedTime)
    {
        if (!m_clocks.TryGetValue(name, out NamedClock? clock))
            return;
        clock.AccumulatedTime = elapsedTime;
        m_haveClocksMoved |= clock.IsPersistent;
        m_saveDirty = true;
    }

    /// <summary>
    /// Calls back in the frame in which the clock reaches the duration; never if it has passed it already. With repeat it
    /// calls again at twice the time, four times the time and so on.
    /// </summary>
    /// <returns>The token for <see cref="Unsubscribe"/>.</returns>
    public int Subscribe(string clockName, long duration, Action<NamedClock, long> callback, bool repeat = false)
    {
        if (!m_clockCallbacks.TryGetValue(clockName, out List<ClockCallback>? callbacks))
            m_clockCallbacks.Add(clockName, callbacks = []);
        callbacks.Add(new ClockCallback(m_nextToken, duration, repeat, callback));
        return m_nextToken++;
    }

    public void Unsubscribe(string clockName, int token) => m_clockCallbacks.GetValueOrDefault(clockName)?.RemoveAll(c => c.Token == token);

    private void SetPaused(string name, bool isPaused)
    {
        if (!m_clocks.TryGetValue(name, out NamedClock? clock))
            return;
        clock.IsPaused = isPaused;
        if (clock.IsPersistent)
            SavePersistentClocks();
    }
}
