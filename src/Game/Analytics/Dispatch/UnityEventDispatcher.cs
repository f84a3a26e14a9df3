/*
 * Dispatch puts an event in m_queue and saves it to the disk. OnUpdate takes the oldest events
 * out, and TrySend checks them, moves them to m_pending and posts them. OnAnswer then either puts
 * the event back in the queue or releases its content and deletes its file. The answers also steer
 * the pace, through m_frameRequestCapacity and m_nextSendTime. The sets have no lock and rely on
 * the callbacks coming on the main thread.
 */
using System.Net.NetworkInformation;
using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>
/// Posts the events of high priority from inside the game, a few at a time, and keeps each on the disk until the collector has
/// answered for it. Of two events of one millisecond the second waits for a later start.
/// </summary>
public sealed partial class UnityEventDispatcher : EventDispatcher
{
    /// <summary>
    /// Bounds for m_frameRequestCapacity, which OnAnswer moves by the collector's answers.
    /// </summary>
    public const int MinSentPerFrame = 1;
    public const int MaxSentPerFrame = 10;

    /// <summary>
    /// Serves as a length in characters for content about to be sent, and in bytes for files in the
    /// cache.
    /// </summary>
    private const int ShortestRecord = 32;
    private const double FirstSendSeconds = 4;
    private const double StepSeconds = 0.5;
    private const double RetrySeconds = 2;

    private readonly SortedSet<SerializedEvent> m_queue = [];
    private readonly SortedSet<SerializedEvent> m_pending = [];
    /// <summary>
    /// Falls by 1 on a failure and rises by 2 on an accepted event: 5 becomes 4 or 7, and 9 becomes
    /// 10. Twice this number may be pending, so 10 at the start.
    /// </summary>
    private int m_frameRequestCapacity = 5;
    private double m_nextSendTime = RealTime.Now + FirstSendSeconds;

    /// <summary>
    /// The field initialisers and the base constructor have run by now, so LoadCache finds both the
    /// queue and the Manager ready.
    /// </summary>
    public UnityEventDispatcher(AnalyticsManager manager)
        : base(manager) => LoadCache();

    public override async Promise Dispatch(AnalyticsEvent baseEvt, SerializedEvent evt)
    {
        // Read before the first await, because baseEvt is disposed as soon as the call returns.
        if (!baseEvt.HighPriority)
        {
            Manager.StringBuilderPool.TryRelease(evt.Content);
            return;
        }

        // Queued before it is saved, so the event can go out, and even be answered, while its file
        // is still being written.
        m_queue.Add(evt);
        await Manager.SaveEvent(evt, CacheFolder);
    }

    public override void OnUpdate()
    {
        // Without a collector host the events simply stay in the queue and on the disk.
        if (RealTime.IsBefore(m_nextSendTime) || Manager.CollectorHost.Length == 0)
            return;
        int started = 0;
        // An answer may come while the request is sent. A failed one puts off the rest.
        while (!RealTime.IsBefore(m_nextSendTime) && m_queue.Count > 0 && started <= m_frameRequestCapacity && m_pending.Count < 2 * m_frameRequestCapacity)
        {
            SerializedEvent evt = m_queue.Min;
            // Must leave the queue before it is sent: a failed answer that comes during the send
            // puts it back, and a later removal would lose that retry.
            m_queue.Remove(evt);
            if (!m_pending.Contains(evt) && TrySend(evt))
                started++;
        }

        Postpone(StepSeconds);
    }

    /// <summary>Posts at once, past queue and disk, and only logs the answer.</summary>
    [PublicAPI]
    public void DispatchNow(SessionStartAnalyticsEvent evt, SerializedEvent serializedEvt) =>
        Post(serializedEvt, answer => Log.Message($"Event {evt.event_name} result: ({answer.ResponseCode}), {answer.ResponseText}"));

    private static void Post(SerializedEvent evt, Action<RequestResult> onResult)
    {
        // Changes the builder in place, so it has to come before the content is turned into a
        // string.
        AnalyticsManager.ReplacePlaceholders(evt.Content!);
        string idToken = Config.Get(CollectorProtocol.IdTokenKey, NorbelAnalytics.NULL_STR);
        CollectorProtocol.CreateRequest(AnalyticsManager.RemoteURL, evt.GetContentAsString()!, idToken).Send(onResult);
    }

    private static void Report(string message, Exception? cause = null) => Log.Exception(new InvalidOperationException($"AnalyticsManager: {message}", cause));

    private bool TrySend(SerializedEvent evt)
    {
        // The first fault that matches is reported. Null content has its own case because the
        // length pattern does not match null and would let it through to Post. Content of 31
        // characters is turned down, 32 passes.
        string? fault = evt switch
        {
            _ when string.IsNullOrWhiteSpace(evt.EventName) => $"Event {evt.EventId} has null or empty EventName",
            { Content: null } => $"Event {evt.EventName} has null StringBuilder",
            { Content.Length: < ShortestRecord } => $"Event {evt.EventName} has invalid StringBuilder",
            _ when string.IsNullOrWhiteSpace(evt.EventId) => $"Event {evt.EventName} has null or empty EventId",
            _ => null,
        };
        if (fault is not null)
        {
            Report(fault);
            return false;
        }

        // Marked as pending before the post, since OnAnswer may run during it and must find the
        // entry to remove.
        m_pending.Add(evt);
        Post(evt, answer => OnAnswer(evt, answer));
        return true;
    }

    private void OnAnswer(SerializedEvent evt, RequestResult answer)
    {
        m_pending.Remove(evt);
        // Goes by timestamp, so an event of the same millisecond that was queued meanwhile gives
        // way. Otherwise the Add below would not take the failed event back.
        m_queue.Remove(evt);
        CollectorVerdict verdict = CollectorProtocol.Judge(answer);
        if (verdict == CollectorVerdict.Failed)
        {
            m_frameRequestCapacity = Math.Max(m_frameRequestCapacity - 1, MinSentPerFrame);
            ReportFailure(evt, answer);
            // Also ends a sending loop in OnUpdate that is still under way, because the loop
            // checks the time before each event.
            Postpone(RetrySeconds);
            m_queue.Add(evt);
            return;
        }

        if (verdict == CollectorVerdict.Accepted)
            m_frameRequestCapacity = Math.Min(m_frameRequestCapacity + 2, MaxSentPerFrame);
        else
            EngineLog.Warning($"AnalyticsManager: Received NOK ({answer.ResponseCode}) for event {evt.EventName} with error: {answer.ResponseText}");
        // Only now may the content go back to the pool; a failed event still needs it for the next
        // try.
        Manager.StringBuilderPool.TryRelease(evt.Content!.Clear());
        DeleteFromCache(evt);
    }

    /// <summary>
    /// Never brings the time forward. If a send fails at second 10, the next is due at 12, and the
    /// 0.5 that OnUpdate adds afterwards leaves it there.
    /// </summary>
    private void Postpone(double seconds) => m_nextSendTime = Math.Max(m_nextSendTime, RealTime.Now + seconds);

    private void ReportFailure(SerializedEvent evt, RequestResult answer)
    {
        // "Success" here means that the HTTP exchange went well but the text did not confirm the
        // record, such as a 200 without "OK". A 500 gives "ProtocolError".
        string kind = answer.ResponseCode == 0 ? "ConnectionError" : answer.Success ? "Success" : "ProtocolError";
        string response = $"Rsp:{answer.ResponseText}, Err:{answer.ResponseError}";
        Report(FormattableString.Invariant($"""
            Failed to send {evt.EventName} ({answer.ResponseCode}). Error: {answer.ResponseError} ({kind}). Full response: {response}.
            Reachability: {(NetworkInterface.GetIsNetworkAvailable() ? "ReachableViaLocalAreaNetwork" : "NotReachable")}
            OS: {CommonAnalyticsValues.OSVersion}
            Culture: {CommonAnalyticsValues.CultureName}
            Ts: {TimeUtility.DeviceUnixMilliseconds}
            NTP: {(NtpTime.Instance.IsSynchronized ? "true" : "false")}
            Time&Frame: {RealTime.Now:0.00} - {EngineHost.Current.Clock.FrameCount}
            DeviceID: {CommonAnalyticsValues.DeviceId}
            Country: {Config.Get("ip_country", NorbelAnalytics.NULL_STR)}
            UserID: {Config.Get("firebase_user_id", NorbelAnalytics.NULL_STR)}
            Level: {Variable.GetValue("Int_CurrentLevel", -1)}
            MaxLevel: {Variable.GetValue("Int_MaxReachedLevel", -1)}
            Create/Focus: {EngineHost.Current.Platform.Preferences.GetInt(AnalyticsManager.ManagerCreateCountKey, -1)}/{Manager.FocusCount}
            Dir: {Manager.GetRootDirectory()}
            """));
    }
}
