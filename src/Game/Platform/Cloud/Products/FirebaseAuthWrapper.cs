/*
 * Mirrors the backend's sign-in state into Config, so that other code can read the user id and the
 * id token there. Initialize attaches two backend events and moves their handling to the main
 * thread: one compares the new user with CurrentUser, the other fetches a fresh token. A callback
 * that finds nobody signed in, before or now, queues an anonymous sign-in. That work runs through
 * StartSignIn, JudgeSignIn and OnSignedIn, while CurrentUser itself changes through the state
 * callback. Initialize must come before any use of Auth, which throws until then.
 */
using Tallbrook.Analytics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Follows who is signed in, and signs the player in anonymously while nobody is.</summary>
public sealed class FirebaseAuthWrapper
{
    private const string UserIdKey = "firebase_user_id";
    private const string IdTokenKey = "firebase_id_token";
    private const long NewUserAgeMs = 300_000;
    private const float TokenRetrySeconds = 4f;

    private ICloudAuth? m_auth;
    private bool m_firstAuthCallbackReceived;
    /// <summary>
    /// Set once a request has been started and cleared when JudgeSignIn sees it ended; StartSignIn
    /// refuses a second request in between.
    /// </summary>
    private bool m_isSigningIn;

    public IFirebaseUser? CurrentUser
    {
        get;
        // Assigning the user also publishes the id, or deletes its key for null, so the property
        // and Config stay in step.
        private set
        {
            field = value;
            UserId = value?.UserId;
        }
    }

    /// <summary>Lives in memory only.</summary>
    public string? IdToken
    {
        get => Config.Get<string>(IdTokenKey);
        private set => Publish(IdTokenKey, value, ConfigFlags.DontSave);
    }

    private static CancellationToken AppQuitToken => Service.AppQuitCancellationToken;

    private static string? UserId
    {
        set => Publish(UserIdKey, value, ConfigFlags.Default);
    }

    private ICloudAuth Auth => m_auth ?? throw new InvalidOperationException("Firebase auth is not initialized yet.");

    public void Initialize(ICloudApp firebaseApp, FirebaseInitConfig initConfig)
    {
        // The field is set before the events are attached because OnIdTokenChanged reads Auth,
        // which throws while the field is null.
        ICloudAuth auth = m_auth = firebaseApp.Auth;
        auth.StateChanged += () =>
        {
            // Who is signed in may have changed again before the main thread gets to it.
            IFirebaseUser? user = auth.CurrentUser;
            ThreadUtility.RunOnMainThread(() => OnAuthStateChanged(user));
        };
        auth.IdTokenChanged += () => ThreadUtility.RunOnMainThread(OnIdTokenChanged);
    }

    public bool HasUser() => CurrentUser is not null;

    /// <summary>Tries until it succeeds.</summary>
    public void SignInAnonymously()
    {
        CloudLog.Message("Signing in anonymously.");
        WorkManager.Instance.EnqueueUnique(
            CloudWork.Create("FirebaseAuthWrapper.SignInAnonymously", RetryPolicy.Default, StartSignIn, JudgeSignIn, OnSignedIn));
    }

    public void SignOut() => Auth.SignOut();

    /// <exception cref="InvalidOperationException">The backend isn't available yet.</exception>
    public Task<IFirebaseUser> SignInWithCredentialAsync(Credential credential) => Auth.SignInWithCredentialAsync(credential);

    /// <summary>
    /// A blank value removes the key instead of storing it, which lets OnAuthStateChanged take the
    /// mere existence of the user id key as proof that a user was known.
    /// </summary>
    private static void Publish(string key, string? value, ConfigFlags flags)
    {
        if (string.IsNullOrWhiteSpace(value))
            Config.Delete(key);
        else
            Config.Set(key, value, flags);
    }

    private static WorkStatus GiveUp(string error, WorkStatus status)
    {
        Log.Error(error);
        return status;
    }

    /// <summary>
    /// A failed request is retried, a canceled one is given up. Success is left for last, so the
    /// callback that reads Result meets a finished token.
    /// </summary>
    private static WorkStatus JudgeToken(Task<string> request) =>
        CloudWork.IsAbandoned(request) ? GiveUp("TokenAsync was canceled.", WorkStatus.Fail)
        : request.IsFaulted ? GiveUp($"TokenAsync encountered an error. Retrying... {request.Exception}", WorkStatus.Retry)
        : WorkStatus.Success;

    /// <summary>
    /// Relies on JudgeSignIn, which reports success just for a result that isn't null.
    /// </summary>
    private static void OnSignedIn(Task<IFirebaseUser?> request)
    {
        CloudLog.Message("User signed in anonymously.");
        Config.Set("firebase_new_user", true, ConfigFlags.DontSave);
        // The absolute difference tolerates a device clock on either side of the creation time:
        // 200,000 ms ahead or behind both count as new, as does exactly 300,000, while 300,001
        // doesn't.
        long ageMs = Math.Abs(TimeUtility.DeviceUnixMilliseconds - request.Result!.CreationTimestamp);
        if (ageMs <= NewUserAgeMs)
            NorbelAnalytics.SendEvent(new NewUserAnalyticsEvent(), save: true);
        else
            CloudLog.Message($"User is not new. (diff: {ageMs}ms)");
    }

    private void OnAuthStateChanged(IFirebaseUser? user)
    {
        if (AppQuitToken.IsCancellationRequested)
            return;
        // Must be read before the id is published below, or every signed-in user would look known
        // and the app reset event could not be sent.
        bool wasKnown = Config.Exists(UserIdKey);
        bool isFirst = !m_firstAuthCallbackReceived;
        m_firstAuthCallbackReceived = true;
        if (user is not null)
        {
            if (DI.TryResolve<ICloudAnalytics>(out ICloudAnalytics? analytics))
                analytics.SetUserId(user.UserId);
            CloudLog.ForCrashes("User id is set");
            UserId = user.UserId;
        }

        switch (CurrentUser, user)
        {
            case (null, null):
                OnNobodySignedIn(isFirst, wasKnown);
                break;
            case (null, { }):
                CurrentUser = user;
                CloudLog.Message($"User signed in: {user.UserId}");
                // The backend still had a user at the first callback although Config held no id,
                // which is what a loss of the local settings looks like. Later sign-ins don't
                // count, as isFirst is false by then.
                if (isFirst && !wasKnown)
                    NorbelAnalytics.SendEvent(new AppResetAnalyticsEvent(), save: true);
                break;
            case ({ } previous, null):
                CloudLog.Message($"User signed out: {previous.UserId}");
                CurrentUser = null;
                break;
            // CurrentUser keeps the earlier object here. This case must stand before the general
            // one below, which would otherwise take it and log a change of user.
            case ({ } previous, { }) when previous.UserId == user.UserId:
                CloudLog.Message($"User changed but user id is the same: {user.UserId}");
                break;
            case ({ } previous, { }):
                CloudLog.Message($"User changed from {previous.UserId} to {user.UserId}");
                CurrentUser = user;
                break;
        }
    }

    private void OnNobodySignedIn(bool isFirst, bool wasKnown)
    {
        if (!isFirst)
            CloudLog.Report("Auth state changed to null but no user is signed in. This is not the first auth callback.");
        if (wasKnown)
            CloudLog.Report("Auth: User and Auth.User are null but user id was known before.");
        NorbelAnalytics.SendEvent(new FirstLoginAttemptAnalyticsEvent(), save: true);
        SignInAnonymously();
    }

    private void OnIdTokenChanged()
    {
        if (AppQuitToken.IsCancellationRequested)
            return;
        // Looks at the user of this moment, not the one at the time of the event. Without a user
        // the token is cleared at once; otherwise the old token stays in Config until the new one
        // has arrived.
        if (Auth.CurrentUser is null)
        {
            CloudLog.Message("Firebase id token changed but no user is signed in.");
            IdToken = null;
            return;
        }

        CloudLog.Message("Firebase id token changed, fetching token...");
        WorkManager.Instance.EnqueueUnique(CloudWork.Create(
            "FirebaseAuthWrapper.GetTokenAsyncWork",
            RetryPolicy.Constant(TokenRetrySeconds, -1),
            () => Auth.CurrentUser?.GetTokenAsync(),
            JudgeToken,
            request => IdToken = request.Result));
    }

    /// <summary>
    /// Checks again when the work runs, since a user may have appeared or the app begun to quit
    /// after it was queued. Null means that no request was started.
    /// </summary>
    private Task<IFirebaseUser?>? StartSignIn()
    {
        if (m_isSigningIn)
        {
            CloudLog.Report("Already signing in.");
            return null;
        }

        if (AppQuitToken.IsCancellationRequested)
            return null;
        if (Auth.CurrentUser is not null)
        {
            CloudLog.Message("User is already signed in.");
            return null;
        }

        CloudLog.Message("Signing in anonymously...");
        Task<IFirebaseUser?> request = Auth.SignInAnonymouslyAsync();
        // Set after the call, so that an exception thrown by it doesn't leave the flag on and
        // block later attempts.
        m_isSigningIn = true;
        return request;
    }

    private WorkStatus JudgeSignIn(Task<IFirebaseUser?> request)
    {
        // Cleared before judging, whatever the outcome, because a retry passes through StartSignIn
        // again and would be refused there. Result is read after the canceled and faulted cases,
        // as it would throw for both.
        m_isSigningIn = false;
        return CloudWork.IsAbandoned(request) ? GiveUp("SignInAnonymouslyAsync was canceled.", WorkStatus.Fail)
            : request.IsFaulted ? GiveUp("SignInAnonymouslyAsync encountered an error. Retrying...", WorkStatus.Retry)
            : request.Result is null ? GiveUp("SignInAnonymouslyAsync returned null. Retrying...", WorkStatus.Retry)
            : WorkStatus.Success;
    }
}
