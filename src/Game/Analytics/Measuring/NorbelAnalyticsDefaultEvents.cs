/*
 * Sends the session start event, once from Initialize and again whenever PingUtility finds that
 * the player was away too long. A reset swaps the session id, zeroes the duration variables, lets
 * subscribers such as RetentionAnalyticsManager restart their own tracking, and only then reports
 * the new session.
 */
using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>Reports the start of each session, and begins a new one when the player comes back after a long time.</summary>
public static class NorbelAnalyticsDefaultEvents
{
    private static Action? s_onSessionReset;

    public static event Action? OnSessionReset
    {
        add
        {
            // Registers the clean-up with the first subscriber. If removals empty the list, the
            // next subscriber registers it again, which merely sets null twice.
            if (s_onSessionReset is null)
                StaticLifetimeUtility.RegisterDisposeCallback(static () => s_onSessionReset = null);
            s_onSessionReset += value;
        }

        remove => s_onSessionReset -= value;
    }

    public static void Initialize() => SendSessionStartEvent(null);

    public static void SendSessionStartEvent(string? previousSessionId) => Guard("SendSessionStartEvent failed", () => NorbelAnalytics.SendEvent(
        new SessionStartAnalyticsEvent { prev_session_id = previousSessionId, was_reset = string.IsNullOrWhiteSpace(previousSessionId) ? 0 : 1 }, save: true));

    public static void OnAnalyticsSessionReset()
    {
        Log.Message("[CA]: Received session reset callback");
        // Read before ResetSession, because the new session's start event has to name the one that
        // ended.
        string previousSessionId = CommonAnalyticsValues.SessionId;
        Guard("CommonAnalyticsValues.ResetSession failed", CommonAnalyticsValues.ResetSession);
        foreach (string name in (string[])["Int_MetaDuration", "Int_BoardDuration", "Int_StoreDuration"])
            Variable.Get<IntVariable>(name).Value = 0;
        // A subscriber that throws keeps those after it from being called, but Guard logs it and
        // the session start is still sent.
        Guard("OnSessionReset callback failed", static () => s_onSessionReset?.Invoke());
        SendSessionStartEvent(previousSessionId);
        NorbelAnalytics.SendEvent(new AppOpenAnalyticsEvent(), save: true);
    }

    [PublicAPI]
    public static void OnUnityDeepLinkActivated(string data) => Log.Message($"Unity deep link activated: {data}");

    private static void Guard(string failure, Action step)
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException(failure, exception));
        }
    }
}
