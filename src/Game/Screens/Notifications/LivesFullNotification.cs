using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Screens;

/// <summary>Tells a player who ran out of lives that all are back.</summary>
public sealed class LivesFullNotification : Notification, IEventHandler<ChangeEvent<int>>, IDisposable
{
    public const string LivesFullNotificationRemoteKey = "lives_full_notification";

    private static readonly TimeSpan s_margin = TimeSpan.FromSeconds(1);

    private readonly IntVariable m_livesCount;
    private readonly LivesManager m_lives;
    private DateTime m_due = DateTime.MaxValue;

    public LivesFullNotification(INotificationCenter notificationsManager, IntVariable livesCount, LivesManager lives)
        : base(notificationsManager)
    {
        (m_livesCount, m_lives) = (livesCount, lives);
        livesCount.AddValueChangedListener(this);
        if (!notificationsManager.Pending.Any(pending => pending.Id == Id && pending.DeliveryTime < Now))
            return;
        OnDelivered();
        notificationsManager.Cancel(Id);
    }

    public override int Id => 1;

    /// <summary>Lives that come or go while it waits only move its time.</summary>
    private bool IsScheduled => NotificationsManager.Pending.Any(pending => pending.Id == Id);

    public override void TrySchedule()
    {
        m_due = DateTime.MaxValue;
        if (m_livesCount.Value >= m_livesCount.Max)
        {
            // What shows has just come true.
            NotificationsManager.Cancel(Id);
            return;
        }

        NotificationsManager.Dismiss(Id);
        if ((m_livesCount.Value >= 1 && !IsScheduled) || !CanSchedule())
            return;
        string text = Config.Get(LivesFullNotificationRemoteKey, "All lives are refilled! Let’s play!");
        TimeSpan delay = TimeSpan.FromSeconds(CalculateRemainingSecondsUntilLivesFull());
        Schedule(text, delay);
        m_due = Now + delay;
    }

    /// <summary>
    /// Lets the message wait for the last life: while the game is open, countdowns fall a little behind the clock. To be called each frame.
    /// </summary>
    public void KeepBehindLives()
    {
        if (m_due - Now < s_margin && CalculateRemainingSecondsUntilLivesFull() > s_margin.TotalSeconds)
            TrySchedule();
    }

    public int CalculateRemainingSecondsUntilLivesFull()
    {
        if (m_livesCount.Value >= m_livesCount.Max)
            return 0;
        float untilNext = m_lives.IsRegenerating ? m_lives.RegenerationCountdownRemainingTimeMs / 1000f : 0f;
        int wholeLives = m_livesCount.Max - (untilNext > 0f ? 1 : 0) - m_livesCount.Value;
        return (int)(untilNext + (m_lives.RegenerationTime * Math.Max(wholeLives, 0)));
    }

    public void OnEventReceived(ref ChangeEvent<int> evt) => TrySchedule();

    public void Dispose() => m_livesCount.RemoveValueChangedListener(this);
}
