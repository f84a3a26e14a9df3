/*
 * Keeps one reminder pending: TrySchedule withdraws the earlier one under the same id and sets a
 * new one 24 hours ahead, so repeated calls push it back.
 */
using Tallbrook.Platform;

namespace Tallbrook.Screens;

/// <summary>Comes a day after the player was last seen.</summary>
public sealed class DailyReminderNotification(INotificationCenter notificationsManager) : Notification(notificationsManager)
{
    public override int Id => 2;

    public override void TrySchedule()
    {
        NotificationsManager.Dismiss(Id);
        NotificationsManager.Cancel(Id);
        Schedule("Match to discover more areas! Play Now!", TimeSpan.FromDays(1));
    }
}
