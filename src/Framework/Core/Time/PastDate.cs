using System.Globalization;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

/// <summary>Keeps dates of things that have happened, in local time and the invariant culture.</summary>
public static class PastDate
{
    private const char Separator = '|';

    /// <summary>
    /// The stored text. A date that lies ahead was noted while the clock was ahead, or the clock is behind now. What waits for it to
    /// pass would wait until then, so this moment counts in its place, but only until it has passed.
    /// </summary>
    public static string? Read(string key)
    {
        if (Config.Get<string>(key) is not { } text)
            return null;
        DateTime now = EngineHost.Current.Clock.LocalNow;
        if (Array.FindLast(text.Split(Separator), date => !IsAhead(date, now)) is { } passed)
            return passed;
        string newest = now.ToString(CultureInfo.InvariantCulture);
        Config.Set(key, newest + Separator + text);
        return newest;
    }

    /// <summary>Null without a date.</summary>
    public static DateTime? Get(string key) => DateTime.TryParse(Read(key), CultureInfo.InvariantCulture, out DateTime date) ? date : null;

    public static void SetNow(string key) => Config.Set(key, EngineHost.Current.Clock.LocalNow.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// For what can't be true by the present date: it was stored while the clock was ahead, or the clock is behind now. By the next day
    /// a wrong clock has mostly been put right.
    /// </summary>
    /// <returns>Whether it was so a day ago and still is.</returns>
    public static bool IsWrongForADay(string key, bool isWrong)
    {
        if (!isWrong)
            Config.Delete(key);
        else if (Get(key) is { } since)
            return EngineHost.Current.Clock.LocalNow - since >= TimeSpan.FromDays(1);
        else
            SetNow(key);
        return false;
    }

    private static bool IsAhead(string date, DateTime now) => DateTime.TryParse(date, CultureInfo.InvariantCulture, out DateTime time) && time > now;
}
