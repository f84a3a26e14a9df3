/*
 * Copies the backend's remote values into a save file whose repository is part of Config, so that
 * they survive a restart. Initialize builds a chain of work: activate the values of an earlier
 * run, fetch, activate again, with each successful activation calling PutValuesIntoConfig.
 * UseStoredValues needs no backend and announces what the file already holds. Two flags in
 * Preferences, FirstIntegrationAllowed and FetchedOnce, decide whether values may be used. AB
 * tests travel as ordinary values under a key prefix and are reported to analytics from there.
 */
using Tallbrook.Analytics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Fetches the backend's values and puts them in front of the player's own in <see cref="Config"/>.</summary>
public sealed class FirebaseRemoteConfigWrapper
{
    public const string RepoFileName = "rc_repo";
    public const string ABTestPrefix = "abtest_";
    public const string FirstIntegrationAllowedKey = "rc_integration_enabled";
    public const string IntegratedOnceKey = "rc_integrated_once";

    private const int RepoOrder = -10;
    private const string FetchWorkName = "Firebase.FetchRemoteConfig";

    private readonly TimeSpan m_cacheExpirationTimeSpan = TimeSpan.FromMinutes(1);
    private IRemoteConfig? m_remoteConfig;

    /// <summary>
    /// Allowed unless a 0 has been stored, since a missing entry reads as 1.
    /// </summary>
    public bool FirstIntegrationAllowed => Preferences.GetInt(FirstIntegrationAllowedKey, 1) != 0;

    /// <summary>Whether a fetch has ever succeeded on this device.</summary>
    public bool FetchedOnce
    {
        get => Preferences.GetInt(IntegratedOnceKey) != 0;
        set
        {
            Preferences.SetInt(IntegratedOnceKey, value ? 1 : 0);
            Preferences.Save();
        }
    }

    private static Preferences Preferences => EngineHost.Current.Platform.Preferences;

    /// <summary>
    /// Empty before Initialize, so the methods that walk through it then find nothing instead of
    /// failing.
    /// </summary>
    private IReadOnlyDictionary<string, string?> Values => m_remoteConfig?.AllValues ?? new Dictionary<string, string?>();

    /// <summary>Activates what an earlier run has fetched, then fetches and activates anew.</summary>
    public void Initialize(ICloudApp firebaseApp, FirebaseInitConfig initConfig)
    {
        IRemoteConfig remote = m_remoteConfig = firebaseApp.RemoteConfig;
        Work earlier = Activation("Firebase.ActivateRemoteConfig1");
        // FetchedOnce is set when the fetch succeeds, ahead of the second activation, whose
        // PutValuesIntoConfig checks it.
        Work fetch = CloudWork.Create(FetchWorkName, RetryPolicy.Default, () => remote.FetchAsync(m_cacheExpirationTimeSpan), Judge, _ =>
        {
            CloudLog.Message($"Remote config fetched: {FetchWorkName}");
            FetchedOnce = true;
        });
        earlier.ContinueWith(fetch).ContinueWith(Activation("Firebase.ActivateRemoteConfig2")).AddCompleteCallback(ReportABTestInfoToAnalytics);
        // A device without a successful fetch has nothing from an earlier run to activate, so its
        // work starts at the fetch.
        WorkManager.Instance.Enqueue(FetchedOnce ? earlier : fetch);

        Work Activation(string name) => CloudWork.Create(name, RetryPolicy.Default, remote.ActivateAsync, JudgeActivation, _ => PutValuesIntoConfig());
    }

    /// <summary>Lets the values of earlier runs count before the backend is there, and if it never comes.</summary>
    public void UseStoredValues()
    {
        if (FetchedOnce)
            FindOrAddRepository().NotifyAllValues();
    }

    public void PutValuesIntoConfig()
    {
        // Both flags must be false to stop here: after one successful fetch the values are used
        // even where the first integration isn't allowed.
        if (!FirstIntegrationAllowed && !FetchedOnce)
        {
            CloudLog.Message("Firebase Remote Config integration disabled for this session.");
            return;
        }

        // The file is written before the repository notifies, so that listeners are told about the
        // new values and not the old ones.
        RemoteConfigRepository repository = FindOrAddRepository();
        CloudLog.Message($"Firebase Remote Config: {WriteToJsonFile(repository.File)} values put into config.");
        repository.NotifyAllValues();
    }

    /// <summary>Keys that the backend doesn't mention stay in the file.</summary>
    /// <returns>How many values were written.</returns>
    public int WriteToJsonFile(JsonSaveFile file)
    {
        List<string> lines = [];
        foreach ((string key, string? value) in Values)
        {
            // A null value removes the stored key and isn't counted. For the values a = " 5 " and
            // b = null, the file gets a = "5", loses b, and the method returns 1.
            if (value is null)
            {
                file.DeleteKey(key);
                continue;
            }

            file.WriteString(key, value.Trim());
            lines.Add($"\n\"{key}\": \"{value.Trim()}\"");
        }

        Log.Message($"Firebase Remote Config {lines.Count} values:{string.Concat(lines)}");
        file.SaveToDisk();
        return lines.Count;
    }

    public void ReportABTestInfoToAnalytics()
    {
        int count = 0;
        foreach (string key in Values.Keys.Where(key => key.StartsWith(ABTestPrefix, StringComparison.Ordinal)))
        {
            if (GetABTestAnalyticsEvent(key) is not { } evt)
                continue;
            NorbelAnalytics.SendEvent(evt, save: true);
            count++;
        }

        CloudLog.Message($"Reported {count} AB test info to analytics.");
    }

    /// <returns>Null if the player takes no part in the test.</returns>
    public ABTestInfoAnalyticsEvent? GetABTestAnalyticsEvent(string abTestKey)
    {
        try
        {
            // The key "abtest_shop" gives the name "shop". A key shorter than the prefix makes the
            // range throw, which the catch below turns into null, so one bad key doesn't stop the
            // report of the others.
            string name = abTestKey[ABTestPrefix.Length..].Trim();
            // "offline" stands for the variant when neither flag permits remote values, and it is
            // reported like any other. Otherwise a missing or blank value becomes empty text,
            // which, like "n/a" in any case, means no part in the test.
            string variant = FetchedOnce || FirstIntegrationAllowed ? Values.GetValueOrDefault(abTestKey)?.Trim() ?? "" : "offline";
            if (variant.Length == 0 || variant.Equals("n/a", StringComparison.OrdinalIgnoreCase))
                return null;
            ABTestInfo test = new(name.Length == 0 ? null : name, variant);
            CloudLog.Message($"Reporting AB test info to analytics: {test}");
            return new ABTestInfoAnalyticsEvent(test, isLocal: false);
        }
        catch (Exception exception)
        {
            Log.ExceptionMainThread(new InvalidOperationException($"Could not report AB test info to analytics: {abTestKey}", exception));
            return null;
        }
    }

    /// <summary>
    /// Looks among Config's repositories first, because both UseStoredValues and
    /// PutValuesIntoConfig come here, and a second repository for the same file must not be added.
    /// </summary>
    private static RemoteConfigRepository FindOrAddRepository()
    {
        if (Config.Repos.OfType<RemoteConfigRepository>().FirstOrDefault() is { } known)
            return known;
        RemoteConfigRepository repository = new(RepoFileName, RepoOrder, MessagingClient.AdminModeKey);
        Config.AddRepo(repository);
        return repository;
    }

    private static WorkStatus Judge(Task request) =>
        CloudWork.IsAbandoned(request) ? WorkStatus.Fail : request.IsFaulted ? WorkStatus.Retry : WorkStatus.Success;

    /// <summary>
    /// Logs just the failures that will be retried; cancellation passes without a message.
    /// </summary>
    private static WorkStatus JudgeActivation(Task request)
    {
        WorkStatus status = Judge(request);
        if (status == WorkStatus.Retry)
            CloudLog.Message($"Failed to activate remote config: {request.Exception}");
        return status;
    }
}
