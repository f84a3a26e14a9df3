using System.Collections;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

public static class PingUtility
{
    /// <summary>Whoever stays away longer begins a new session.</summary>
    public const int SessionGapMinutes = 15;

    private const int SecondsBetweenPings = 30;

    /// <summary>Pings twice a minute for as long as the game runs in front.</summary>
    public static IEnumerator PingLoopCoroutine(AnalyticsManager manager)
    {
        yield return null;
        long lastPingTimeMs = TimeUtility.UnixMilliseconds;
        while (!Service.AppIsQuitting)
        {
            yield return null;
            if (IsLongAgo(lastPingTimeMs))
                NorbelAnalyticsDefaultEvents.OnAnalyticsSessionReset();
            lastPingTimeMs = TimeUtility.UnixMilliseconds;
            SendPingEventNow();
            for (int timer = SecondsBetweenPings; timer > 0; timer--)
            {
                // Behind another window the player is as far away as behind a minimised one.
                while (!manager.HasFocus)
                    yield return null;
                if (IsLongAgo(lastPingTimeMs))
                    break;
                for (double end = RealTime.Now + 1; RealTime.IsBefore(end);)
                    yield return null;
            }
        }
    }

    public static void SendPingEventNow() => NorbelAnalytics.SendEvent(new SessionPingAnalyticsEvent(), save: true);

    private static bool IsLongAgo(long timeMs) => TimeUtility.UnixMilliseconds - timeMs > SessionGapMinutes * TimeSpan.MillisecondsPerMinute;
}
