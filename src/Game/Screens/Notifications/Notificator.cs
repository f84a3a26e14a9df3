/*
 * Owns the lives and reminder notifications and the hooks that keep them current. Add creates the
 * object with its notification center, OnCreated prepares the channel and the hooks for focus and
 * quitting, and OnStart creates and schedules both notifications if the player's level is high
 * enough. From then on the lives notification follows the lives count by itself, while focus
 * changes and quitting push the reminder back.
 */
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;
using Tallbrook.Ui.Events;

namespace Tallbrook.Screens;

/// <summary>Keeps the notifications scheduled, for players who have come far enough to want them. It outlives scenes.</summary>
public sealed class Notificator : Component
{
    public const string DefaultChannelId = "default_channel";

    private const int FirstLevel = 16;

    private INotificationCenter m_gameNotificationsManager = null!;
    private LivesFullNotification? m_livesFullNotification;
    private DailyReminderNotification? m_dailyReminderNotification;

    private static bool IsPlayerFarEnough => UserInventory.Default.CurrentLevelValue >= FirstLevel;

    /// <summary>
    /// The level alone isn't enough: the center must also have finished initializing.
    /// </summary>
    private bool IsActive => IsPlayerFarEnough && m_gameNotificationsManager.IsInitialized;

    /// <summary>Adds nothing where the device has no notifications.</summary>
    public static void Add()
    {
        // OnCreated uses the center at once, so it is handed over in the callback and not after
        // AddComponent returns.
        if (DI.TryResolve<INotificationCenter>(out INotificationCenter? center))
            new SceneObject(nameof(Notificator)).AddComponent<Notificator>(n => n.m_gameNotificationsManager = center);
    }

    protected override void OnCreated()
    {
        SceneObject.DontDestroyOnLoad(ensureRootObject: true);
        m_gameNotificationsManager.Initialize(new NotificationChannel(DefaultChannelId, "Default", "All notifications"));
        // The focus argument is ignored, so both losing and gaining focus restart the reminder's
        // 24 hours.
        EngineHost.Current.FocusChanged += _ => PostponeReminder();
        EngineHost.Current.Quitting += PostponeReminder;
        // The setting may come from outside, and is there by then.
        this.Listen<ScenesLoadedEvent>(AskAtStart);
    }

    protected override void OnEnabled()
    {
        if (IsActive)
            m_gameNotificationsManager.Received += OnReceived;
    }

    protected override void OnStart()
    {
        // The level is checked once here. A player at level 15 gets neither notification object,
        // even on reaching 16 while this component lives on.
        if (!IsPlayerFarEnough)
            return;
        m_gameNotificationsManager.DismissAll();
        m_livesFullNotification = new LivesFullNotification(m_gameNotificationsManager, UserInventory.Default.LivesVariable, LivesManager.Instance);
        m_livesFullNotification.TrySchedule();
        m_dailyReminderNotification = new DailyReminderNotification(m_gameNotificationsManager);
        m_dailyReminderNotification.TrySchedule();
    }

    protected override void OnDisabled() => m_gameNotificationsManager.Received -= OnReceived;

    /// <summary>
    /// The lives notification listens to the lives count, so it must be released here. It is null
    /// if OnStart returned early.
    /// </summary>
    protected override void OnDestroyed() => m_livesFullNotification?.Dispose();

    private static void OnReceived(LocalNotification notification) => Log.Error($"Notification received: {notification.Id}");

    /// <summary>
    /// Unlike the flow in NotificationService, this only logs the answer; it sends no change event
    /// and fetches no token.
    /// </summary>
    private static async Promise AskAsync()
    {
        PermissionAnswer answer = await NotificationService.AskAsync();
        Log.Message($"Permission result: granted={answer == PermissionAnswer.Granted}, dontAskAgain={answer == PermissionAnswer.DeniedAndDontAskAgain}");
    }

    private static void AskAtStart()
    {
        // Asks only if the level is reached, the setting is on and the permission is still
        // missing; the setting counts as off when absent.
        if (IsPlayerFarEnough && Config.Get("RequestNotificationPermissionAtStart", false) && !NotificationService.Instance.IsNotificationAuthorized())
            AskAsync().Forget();
    }

    private void PostponeReminder()
    {
        // The hooks are in place before OnStart has run, so the reminder may still be null here.
        if (IsActive)
            m_dailyReminderNotification?.TrySchedule();
    }
}
