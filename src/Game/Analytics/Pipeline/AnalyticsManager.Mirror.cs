/*
 * Passes events on to Firebase and Facebook, where those services are registered, and obtains the
 * Firebase instance id. SetUpCloudAnalytics configures collection and starts FetchInstanceId only
 * if the config holds no id yet. SendToThirdParties works on its own and does not wait for that
 * id.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Analytics;

public sealed partial class AnalyticsManager
{
    private const string InstanceIdKey = "firebase_analytics_instance_id";
    private const float InstanceIdRetrySeconds = 3f;

    /// <summary>
    /// Reused for each event to spare an allocation, so sends must not overlap.
    /// </summary>
    private readonly List<KeyValuePair<string, string>> m_thirdPartyParamsBuffer = new(32);

    private static void SetUpCloudAnalytics()
    {
        if (!DI.TryResolve<ICloudAnalytics>(out ICloudAnalytics? cloud))
            return;
        Guard("Failed to initialize Firebase Analytics values", () =>
        {
            cloud.SetCollectionEnabled(true);
            cloud.SetSessionTimeout(TimeSpan.FromMinutes(30));
        });
        string? known = Config.Get<string>(InstanceIdKey);
        if (string.IsNullOrWhiteSpace(known))
            FetchInstanceId(cloud).Forget();
        else
            Log.Message($"AnalyticsManager: Firebase Analytics instance id found in config: {known}");
    }

    private static async Promise FetchInstanceId(ICloudAnalytics cloud)
    {
        while (!AppIsQuitting)
        {
            Task<string?> request = cloud.GetInstanceIdAsync();
            await ((Task)request).ConfigureAwait(false).ToPromise();
            // The game may have begun to quit during the wait, and then neither the config nor the
            // log is touched.
            if (AppIsQuitting)
                return;
            if (request.IsCompletedSuccessfully)
            {
                // A finished request ends the loop even if its id is blank. KeepInstanceId then
                // stores nothing, so the next setup asks again.
                KeepInstanceId(request.Result);
                return;
            }

            // Failure and cancellation both come here and are tried again after three seconds,
            // without a limit on attempts. A cancelled task has no exception to report.
            Report($"Failed to get Firebase Analytics instance id{(request.IsCanceled ? ", task was cancelled" : "")}", request.Exception);
            await Promise.Wait(InstanceIdRetrySeconds);
        }
    }

    private static void KeepInstanceId(string? id)
    {
        double seconds = EngineHost.Current.Clock.RealTimeSinceStart;
        if (string.IsNullOrWhiteSpace(id))
        {
            Report(FormattableString.Invariant($"Firebase Analytics instance id is empty ({seconds:0.000})"));
            return;
        }

        Log.Message(FormattableString.Invariant($"AnalyticsManager: Firebase Analytics instance id ({seconds:0.000}): {id}"));
        Config.Set(InstanceIdKey, id);
    }

    private void SendToThirdParties(AnalyticsEvent evt)
    {
        // Nothing leaves from the editor, nor for events that opt out or have no outside name.
        if (ApplicationUtility.IsEditor || !evt.SendToThirdParty || evt.ThirdPartyEventName is not { } name)
            return;
        List<KeyValuePair<string, string>> pairs = m_thirdPartyParamsBuffer;
        pairs.Clear();
        evt.GetThirdPartyParams(pairs);
        pairs.Add(new("norbel_session_id", CommonAnalyticsValues.SessionId));
        pairs.Add(new("norbel_event_id", evt.event_id!));
        pairs.Add(new("unity_device_id", CommonAnalyticsValues.DeviceId));
        pairs.Add(new("game_id", CommonAnalyticsValues.GameId));
        if (DI.TryResolve<ICloudAnalytics>(out ICloudAnalytics? cloud))
        {
            Log.Message($"AnalyticsManager: Sending event to Firebase: {name}");
            // Hands over the shared buffer itself, which is cleared below, so the service has to
            // finish with the list or copy it before LogEvent returns.
            Guard($"Failed to send event to Firebase: {evt.event_name}", () => cloud.LogEvent(name, pairs));
        }

        // Facebook gets the name alone, without the pairs, and only once its network is
        // initialized.
        if (DI.TryResolve<ISocialNetwork>(out ISocialNetwork? network) && network.IsInitialized)
            Guard($"Failed to send event to Facebook: {evt.event_name}", () => network.LogAppEvent(name));
        pairs.Clear();
    }
}
