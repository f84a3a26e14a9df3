/*
 * Brings up the cloud backend and hands it to the wrappers of its products. Initialize queues a
 * dependency check, Judge decides whether it succeeded or has to be repeated, and
 * ContinueFirebaseInit then stores the app, labels crash reports and calls InitializeProducts. The
 * wrappers exist from construction, so other code can hold on to them and wait, while App stays
 * null until the check has succeeded.
 */
using System.Globalization;
using Tallbrook.Analytics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

public readonly record struct FirebaseInitConfig(bool UseEmulator);

/// <summary>The products of the cloud backend. They are there from the start, and work once the backend is available.</summary>
public sealed class FirebaseWrapper
{
    private const float DependencyRetrySeconds = 5f;

    /// <summary>Null until the backend is available.</summary>
    public ICloudApp? App { get; set; }

    public ConfigEnvironment Environment { get; private set; }

    public FirebaseInstallationsWrapper Installations { get; set; } = new();

    public FirebaseFirestoreWrapper Firestore { get; set; } = new();

    public FirebaseDatabaseWrapper RTDatabase { get; set; } = new();

    public FirebaseStorageWrapper Storage { get; set; } = new();

    public FirebaseFunctionsWrapper Functions { get; set; } = new();

    public FirebaseAuthWrapper Auth { get; set; } = new();

    public FirebaseRemoteConfigWrapper RemoteConfig { get; set; } = new();

    public FirebaseMessagingWrapper Messaging { get; set; } = new();

    public void Initialize(ConfigEnvironment environment)
    {
        // Set even where no backend is bound. In that case nothing else happens and App stays
        // null.
        Environment = environment;
        if (!DI.TryResolve<ICloudApp>(out ICloudApp? app))
            return;
        // Only queues the check and returns, so the products aren't ready when Initialize ends.
        WorkManager.Instance.Enqueue(CloudWork.Create(
            "Firebase.CheckAndFixDeps",
            RetryPolicy.Constant(DependencyRetrySeconds, -1),
            () =>
            {
                CloudLog.Message("CheckAndFixFirebase...");
                return app.CheckAndFixDependenciesAsync();
            },
            Judge,
            _ => ContinueFirebaseInit(app)));
    }

    /// <summary>
    /// Needs App, which ContinueFirebaseInit sets just before the call. Each wrapper gets the same
    /// app and configuration.
    /// </summary>
    public void InitializeProducts(FirebaseInitConfig initConfig)
    {
        ICloudApp app = App ?? throw new InvalidOperationException("The backend isn't available yet.");
        Installations.Initialize(app, initConfig);
        Firestore.Initialize(app, initConfig);
        Auth.Initialize(app, initConfig);
        RemoteConfig.Initialize(app, initConfig);
        RTDatabase.Initialize(app, initConfig);
        Storage.Initialize(app, initConfig);
        Messaging.Initialize(app, initConfig);
        Functions.Initialize(app, initConfig);
        CloudLog.Message("Firebase App initialized");
    }

    /// <summary>
    /// The order matters, as reading Result of a canceled or faulted task throws. A canceled check,
    /// or one that ends while the app quits, fails for good. A fault or a status other than
    /// Available is reported and retried, and only Available lets the start go on.
    /// </summary>
    private static WorkStatus Judge(Task<DependencyStatus> check)
    {
        if (CloudWork.IsAbandoned(check))
            return WorkStatus.Fail;
        if (check.IsFaulted)
            CloudLog.Report("Failed to check and fix Firebase dependencies", check.Exception);
        else if (check.Result != DependencyStatus.Available)
            CloudLog.Report($"Failed to check and fix Firebase dependencies: {check.Result}");
        else
            return WorkStatus.Success;
        return WorkStatus.Retry;
    }

    private void ContinueFirebaseInit(ICloudApp app)
    {
        // Has to come before InitializeProducts, which throws while App is null.
        App = app;
        // Done before the products start, so that a crash during their start already carries the
        // device id and these keys.
        if (DI.TryResolve<ICrashReporter>(out ICrashReporter? crashes))
        {
            crashes.SetUserId(CommonAnalyticsValues.DeviceId);
            crashes.SetCustomKey("culture", CommonAnalyticsValues.CultureName);
            crashes.SetCustomKey("system_lang", CommonAnalyticsValues.SystemLanguage);
            // Counts as 1 when no session count is stored.
            crashes.SetCustomKey("session_count", Config.Get("RA_SessionCount", 1).ToString(CultureInfo.InvariantCulture));
            crashes.SetCustomKey("sandbox", ApplicationUtility.IsSandbox ? "1" : "0");
        }

        if (DI.TryResolve<ICloudAnalytics>(out ICloudAnalytics? analytics))
            analytics.SetConsent(analyticsStorage: true, adStorage: true);
        InitializeProducts(new FirebaseInitConfig(UseEmulator: false));
    }
}
