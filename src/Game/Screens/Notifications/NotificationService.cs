/*
 * Runs the permission flow for notifications, started by the home sequence or by the settings. The
 * first request asks through the system and, if granted, fetches and stores a device token; later
 * ones can only open the game's own popup. The outcome goes out as
 * NotificationAuthorizationChangedEvent, sent by the flow itself or by OnFocus when a request from
 * the settings is waiting for the player's return.
 */
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Platform;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Screens;

/// <summary>Asks for the permission to notify: once on the home screen, later from the settings.</summary>
public sealed class NotificationService : Service<NotificationService>, IBlockSequence, IEventHandler<MainSequenceFinishedEvent>
{
    public const string NotificationAuthRequestedKey = "notification_auth_requested";

    /// <summary>
    /// Marks that the system question was started, whatever the answer was. It decides which branch
    /// RequestNotificationAuthorization takes.
    /// </summary>
    private const string PromptStartedKey = "remote_notification_auth_request";
    private const string Permission = NativeNotificationAndroidServiceHelper.Permission;
    private const int AskingLevel = 5;

    [Designer]
    private Sequence? m_notificationAuthSequenceRef;

    /// <summary>
    /// Set by a request from the settings and used up by the next gain of focus.
    /// </summary>
    private bool m_triggerOnFocus;

    /// <summary>Whether the step of the home screen has run.</summary>
    public static bool NotificationAuthRequested
    {
        get => Config.Get(NotificationAuthRequestedKey, false);
        set => Config.Set(NotificationAuthRequestedKey, value);
    }

    public INativeNotificationServiceHelper Helper => new NativeNotificationAndroidServiceHelper();

    public bool IsNotificationAuthorized() => Helper.AreNotificationsEnabled();

    public void RemoveNotificationAuthorization() => Helper.RemoveNotificationAuthorization();

    /// <summary>The outcome is announced when the player is back.</summary>
    public void RequestNotificationAuthorizationWithUI()
    {
        // Raised before the request, so that it is already in place when the focus comes back.
        m_triggerOnFocus = true;
        RequestNotificationAuthorization(openSettings: true, isForced: false);
    }

    /// <param name="openSettings">The system asks only once; afterwards this offers the way to its settings.</param>
    public void RequestNotificationAuthorization(bool openSettings, bool isForced)
    {
        // The first request goes to the system whatever openSettings says. After that, a call with
        // openSettings false does nothing.
        if (!Config.Get(PromptStartedKey, false))
        {
            RunPermissionFlowAsync().Forget();
        }
        else if (openSettings)
        {
            UIStatesDbConstants.SettingsPopup?.Exit();
            // The parameter is written before Enter, so it is in place when the popup opens.
            UIStateManager.BeginParameterWrite();
            UIStateManager.SetParameter("IsForced", isForced);
            UIStatesDbConstants.NotificationEnablePopup?.Enter();
        }
    }

    public void OpenSettingsPage() => Helper.OpenAppSettings();

    public void NotifyAuthorizationChanged(bool granted)
    {
        EngineLog.Info($"Notification authorization changed: {granted}");
        EventManager.Global.SendEvent(new NotificationAuthorizationChangedEvent(granted));
    }

    /// <summary>
    /// The level has to match exactly: at level 4 or 6 this step doesn't run.
    /// </summary>
    public bool CanExecuteSequence() => UserInventory.Default.MaxReachedLevelValue == AskingLevel && !NotificationAuthRequested;

    public bool WillExecuteBlockAction() => CanExecuteSequence();

    public void CollectAllSequenceRewards()
    {
    }

    /// <summary>Lets the steps behind it go first: the question would hide what they show.</summary>
    public Promise ExecuteSequenceAsync()
    {
        // Set before anything is asked, so CanExecuteSequence is false from here on. The promise
        // is already resolved, which lets the sequence go on; the question follows when
        // MainSequenceFinishedEvent arrives.
        NotificationAuthRequested = true;
        EventManager.Global.AddListener<MainSequenceFinishedEvent>(this);
        return Promise.Resolved();
    }

    public void OnEventReceived(ref MainSequenceFinishedEvent evt)
    {
        // The listener removes itself, so one run of the step leads to one request.
        EventManager.Global.RemoveListener<MainSequenceFinishedEvent>(this);
        RequestNotificationAuthorization(openSettings: false, isForced: true);
    }

    /// <summary>Asks the player and reports the answer to analytics.</summary>
    internal static async Promise<PermissionAnswer> AskAsync()
    {
        // Where no permission service exists the answer is Denied, and nothing is reported to
        // analytics.
        if (NativeNotificationAndroidServiceHelper.Permissions is not { } permissions)
            return PermissionAnswer.Denied;
        Task<PermissionAnswer> question = permissions.Request(Permission);
        await question.ToPromise();
        // Result is read only after success, as reading it from a failed or cancelled task would
        // throw. Those cases count as Denied.
        PermissionAnswer answer = question.IsCompletedSuccessfully ? question.Result : PermissionAnswer.Denied;
        NorbelAnalytics.SendEvent(
            new PermissionResultAnalyticsEvent(Permission, answer == PermissionAnswer.Granted, answer == PermissionAnswer.DeniedAndDontAskAgain), save: true);
        return answer;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_notificationAuthSequenceRef?.AddChildRuntime(this);
        // Coming back from the permission service is treated like regaining focus, so a waiting
        // outcome is announced that way too.
        NativeNotificationAndroidServiceHelper.Permissions?.Returned += () => OnFocus(hasFocus: true);
    }

    protected override void OnFocus(bool hasFocus)
    {
        base.OnFocus(hasFocus);
        if (!hasFocus || !m_triggerOnFocus)
            return;
        // Cleared before the announcement, so that a further focus event doesn't repeat it.
        m_triggerOnFocus = false;
        NotifyAuthorizationChanged(IsNotificationAuthorized());
    }

    private async Promise RunPermissionFlowAsync()
    {
        // Stored before the first await, so a second request made while the question is open can't
        // start this flow again.
        Config.Set(PromptStartedKey, true);
        if (IsNotificationAuthorized())
        {
            Log.Message("Notification permission already granted.");
            NotifyAuthorizationChanged(true);
            return;
        }

        PermissionAnswer answer = await AskAsync();
        // A refusal is only logged here. If the request came from the settings, OnFocus announces
        // the state.
        if (answer != PermissionAnswer.Granted)
        {
            Log.Error(answer == PermissionAnswer.Denied ? $"Permission denied: {Permission}" : $"Permission denied and don't ask again: {Permission}");
            return;
        }

        Log.Message($"Permission granted: {Permission}");
        await FetchDeviceTokenAsync();
    }

    /// <summary>
    /// Ends in one of three ways: a failed request changes nothing, a blank token announces false,
    /// and a usable token is stored and announces true.
    /// </summary>
    private async Promise FetchDeviceTokenAsync()
    {
        Task<string> request = SDKManager.Instance.Firebase.Messaging.GetTokenAsync();
        await request.ToPromise();
        if (!request.IsCompletedSuccessfully)
            return;
        if (string.IsNullOrWhiteSpace(request.Result))
        {
            NotifyAuthorizationChanged(false);
            Log.Message("Failed to get device token");
            return;
        }

        Log.Message("A device token was received");
        // Stored before the announcement, so listeners already find the token in Config.
        Config.Set(FirebaseMessagingWrapper.GetTokenKey(), request.Result);
        NotifyAuthorizationChanged(true);
    }
}
