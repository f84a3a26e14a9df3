/*
 * Converts between dates and Unix milliseconds and judges the saved cycle by the present time.
 */
using Tallbrook.Economy;
using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>The time of the pass, which is UTC in whole milliseconds.</summary>
public static class CityPassUtility
{
    public static DateTime Now => GetDateTimeFromUnixMilliseconds(TimeUtility.UnixMilliseconds);

    /// <summary>
    /// A UTC value passes through unchanged, but one of unspecified kind is taken as local time and
    /// shifted.
    /// </summary>
    public static long GetUnixMilliseconds(DateTime dateTime) => (dateTime.ToUniversalTime() - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    public static DateTime GetDateTimeFromUnixMilliseconds(long milliseconds) => DateTime.UnixEpoch.AddTicks(milliseconds * TimeSpan.TicksPerMillisecond);

    public static bool IsEventStarted()
    {
        CityPassSavedData.GetEventDates(out DateTime start, out _);
        // A missing start is read as 0 milliseconds, the epoch itself, so the strict comparison
        // makes it mean that no cycle has started.
        return start > DateTime.UnixEpoch && Now >= start;
    }

    /// <summary>True also without a cycle.</summary>
    public static bool IsEventTimedOut()
    {
        CityPassSavedData.GetEventDates(out _, out DateTime end);
        return Now >= end;
    }

    /// <summary>
    /// A cycle whose time is up is not over until its payout has set EndSequencePlayed.
    /// </summary>
    public static bool IsEventOver() => IsEventTimedOut() && CityPassSavedData.EndSequencePlayed;

    public static bool IsUnlimited(Reward reward) => reward.Type.IsUnlimited();
}
