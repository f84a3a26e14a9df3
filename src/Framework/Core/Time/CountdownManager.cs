using System.Globalization;
using System.Runtime.CompilerServices;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>
/// Named countdowns: a clock of the same name and a stored duration. A repeating one takes the duration as its period. All
/// times are milliseconds.
/// </summary>
public sealed class CountdownManager : Service<CountdownManager>
{
    private const string CountdownDurationKeyPrefix = "Countdown_";

    private readonly Dictionary<string, string> m_configKeys = new(32);

    private static ClockManager Clocks => ClockManager.Instance;

    public static string BuildConfigKey(string name) => StrUtil.Build(CountdownDurationKeyPrefix, name);

    /// <summary>Begins anew if the countdown exists.</summary>
    public void StartCountdown(string name, long durationMs, bool isPersistent = false, bool includeOfflineTime = false)
    {
        if (Clocks.ClockExists(name))
            Clocks.StopClock(name);
        Clocks.StartClock(name, isPersistent, includeOfflineTime);
        Config.Set(GetConfigKey(name), durationMs);
    }

    /// <exception cref="KeyNotFoundException">There is no such countdown.</exception>
    /// <exception cref="FormatException">The stored duration is no number.</exception>
    public void AddTimeToCountdown(string name, long durationMs)
    {
        string text = ReadDuration(name);
        if (text.Length > 0 && !TryParse(text, out _))
            throw new FormatException($"CountdownManager.AddTimeToCountdown: Failed to parse duration {text}");
        Config.Set(GetConfigKey(name), GetCountdown(name).Duration + durationMs);
    }

    /// <summary>Prolongs the countdown, or starts it if there is none or it has run out.</summary>
    public void AddOrCreateCountdown(string name, long durationMs, bool isPersistent = false, bool includeOfflineTime = false)
    {
        if (CountdownExists(name))
            AddTimeToCountdown(name, durationMs);
        else
            StartCountdown(name, durationMs, isPersistent, includeOfflineTime);
    }

    /// <summary>Whether the countdown has started and not run out.</summary>
    public bool CountdownExists(string name) => TryGetCountdown(name, out long duration, out long elapsed) && duration >= 1 && elapsed <= duration;

    /// <summary>Whether the countdown has started, however often it has run out.</summary>
    public bool CountdownExistsRepeating(string name) => TryGetCountdown(name, out long duration, out _) && duration >= 1;

    /// <summary>0 once the countdown has run out.</summary>
    /// <exception cref="KeyNotFoundException">There is no such countdown.</exception>
    public long GetRemainingTime(string name)
    {
        (long duration, long elapsed) = GetCountdown(name);
        return Math.Max(duration - elapsed, 0);
    }

    public bool TryGetRemainingTime(string name, out long remainingTimeMs)
    {
        bool exists = TryGetCountdown(name, out long duration, out long elapsed);
        remainingTimeMs = exists ? Math.Max(duration - elapsed, 0) : -1;
        return exists;
    }

    /// <summary>How many whole periods have passed.</summary>
    /// <exception cref="KeyNotFoundException">There is no such countdown.</exception>
    public int GetRepeatCount(string name)
    {
        (long duration, long elapsed) = GetCountdown(name, leastDuration: 1);
        return (int)(elapsed / duration);
    }

    /// <summary>What is left of the current period.</summary>
    /// <exception cref="KeyNotFoundException">There is no such countdown.</exception>
    public long GetRemainingTimeRepeating(string name)
    {
        (long duration, long elapsed) = GetCountdown(name, leastDuration: 1);
        return duration - (elapsed % duration);
    }

    /// <summary>Takes the whole periods off; the current one goes on.</summary>
    /// <exception cref="KeyNotFoundException">There is no such countdown.</exception>
    public void ResetRepeatCount(string name)
    {
        (long duration, long elapsed) = GetCountdown(name, leastDuration: 1);
        if (elapsed >= duration)
            Clocks.SetElapsedTime(name, elapsed % duration);
    }

    public void PauseCountdown(string name) => Clocks.PauseClock(name);

    public void ResumeCountdown(string name) => Clocks.ResumeClock(name);

    /// <returns>The time that was left, 0 also if there is no such countdown.</returns>
    public long StopCountdown(string name)
    {
        if (!TryGetDuration(name, out long duration) || duration < 1)
            return 0;
        if (TryGetRemainingTime(name, out long remainingTimeMs))
            StopClock(name);
        string key = GetConfigKey(name);
        if (!Config.Delete(key))
            EngineLog.Error($"CountdownManager.StopCountdown: Failed to delete duration key {key}");
        GlobalSave.SaveToDisk();
        return Math.Max(remainingTimeMs, 0);
    }

    private static bool TryParse(string text, out long duration) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out duration);

    private static void StopClock(string name)
    {
        try
        {
            Clocks.StopClock(name);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException($"CountdownManager.StopCountdown: Failed to stop clock {name}", exception));
        }
    }

    private (long Duration, long Elapsed) GetCountdown(string name, long leastDuration = long.MinValue, [CallerMemberName] string operation = "") =>
        TryGetCountdown(name, out long duration, out long elapsed) && duration >= leastDuration
            ? (duration, elapsed)
            : throw new KeyNotFoundException($"CountdownManager.{operation}: No duration found for countdown {name}");

    /// <summary>A duration outlives its clock if that wasn't persistent; alone it is no countdown.</summary>
    private bool TryGetCountdown(string name, out long duration, out long elapsed)
    {
        elapsed = 0;
        if (!TryGetDuration(name, out duration) || !Clocks.ClockExists(name))
            return false;
        elapsed = Clocks.GetElapsedTime(name);
        return true;
    }

    private bool TryGetDuration(string name, out long duration)
    {
        string text = ReadDuration(name);
        if (TryParse(text, out duration))
            return true;
        if (text.Length == 0)
            return false;
        EngineLog.Error($"CountdownManager.TryGetDuration: Failed to parse duration {text}");
        // Countdowns are read in every frame, and one report is enough.
        Config.Delete(GetConfigKey(name));
        return false;
    }

    private string ReadDuration(string name) => Config.TryGet<string>(GetConfigKey(name), ConfigFlags.Persistent, out string? text) ? text : "";

    private string GetConfigKey(string name)
    {
        if (!m_configKeys.TryGetValue(name, out string? key))
            m_configKeys.Add(name, key = BuildConfigKey(name));
        return key;
    }
}
