/*
 * Schedules a message for the moment the lives will be full and reschedules it whenever the lives
 * count changes. The constructor subscribes to the count and settles a message that came due
 * earlier; Dispose must be called to end the subscription.
 */
using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Screens;

/// <summary>Tells a player who left without lives that all are back.</summary>
public sealed class LivesFullNotification : Notification, IEventHandler<ChangeEvent<int>>, IDisposable
{
    public const string LivesFullNotificationRemoteKey = "lives_full_notification";

    private readonly IntVariable m_livesCount;
    private readonly LivesManager m_lives;

    public LivesFullNotification(INotificationCenter notificationsManager, IntVariable livesCount, LivesManager lives)
        : base(notificationsManager)
    {
        (m_livesCount, m_lives) = (livesCount, lives);
        livesCount.AddValueChangedListener(this);
        // An entry still pending past its delivery time is taken as delivered. OnDelivered stores
        // today's day, so CanSchedule then refuses another one today.
        if (!notificationsManager.Pending.Any(pending => pending.Id == Id && pending.DeliveryTime < Now))
            return;
        OnDelivered();
        notificationsManager.Cancel(Id);
    }

    public override int Id => 1;

    private static string Text => Config.Get(LivesFullNotificationRemoteKey, "All lives are refilled! Let’s play!");

    /// <summary>Whoever has a life again can play, and waits for no message.</summary>
    public override void TrySchedule()
    {
        NotificationsManager.Dismiss(Id);
        // With a maximum of 5 the threshold is 1, so a single life cancels the message.
        if (m_livesCount.Value >= Math.Min(1, m_livesCount.Max))
            NotificationsManager.Cancel(Id);
        else if (CanSchedule())
            Schedule(Text, TimeSpan.FromSeconds(CalculateRemainingSecondsUntilLivesFull()));
    }

    public int CalculateRemainingSecondsUntilLivesFull()
    {
        if (m_livesCount.Value >= m_livesCount.Max)
            return 0;
        float untilNext = m_lives.IsRegenerating ? m_lives.RegenerationCountdownRemainingTimeMs / 1000f : 0f;
        // The life now regenerating is counted by its countdown, not as a whole one. With 0 of 5
        // lives, 600 seconds on the countdown and 1800 per life, 4 whole lives remain and the
        // result is 600 + 7200 = 7800 seconds.
        int wholeLives = m_livesCount.Max - (untilNext > 0f ? 1 : 0) - m_livesCount.Value;
        return (int)(untilNext + (m_lives.RegenerationTime * Math.Max(wholeLives, 0)));
    }

    public void OnEventReceived(ref ChangeEvent<int> evt) => TrySchedule();

    public void Dispose() => m_livesCount.RemoveValueChangedListener(this);
}
