using Tallbrook.Engine.Loop;
using Tallbrook.Platform;

namespace Tallbrook.Screens;

/// <summary>One kind of notification, of which at most one is scheduled.</summary>
public abstract class Notification(INotificationCenter notificationsManager)
{
    public abstract int Id { get; }

    protected static DateTime Now => EngineHost.Current.Clock.LocalNow;

    protected INotificationCenter NotificationsManager => notificationsManager;

    private string LastDayKey => GetType().Name + "_LastScheduleDay";

    public abstract void TrySchedule();

    /// <summary>Not on the day of the month on which one was last found delivered.</summary>
    public virtual bool CanSchedule() => EngineHost.Current.Platform.Preferences.GetInt(LastDayKey, -1) != Now.Day;

    public virtual void OnDelivered() => EngineHost.Current.Platform.Preferences.SetInt(LastDayKey, Now.Day);

    protected void Schedule(string body, TimeSpan delay) =>
        NotificationsManager.Schedule(new LocalNotification(Id, body, Notificator.DefaultChannelId, Now + delay));
}
