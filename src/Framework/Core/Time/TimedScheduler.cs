using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

/// <summary>
/// Runs callbacks at times of the game's date, whether the game runs, is paused or slowed down. It looks once a
/// frame; events of equal time run in the order in which they were scheduled. One lives in <see cref="DI"/>.
/// </summary>
public sealed class TimedScheduler : IBeforeUpdateSubscriber, IDisposable
{
    private const int MostRunsPerUpdate = 5;

    private readonly IUpdateSubscriptionManager m_updateSubscriptionManager = DI.Resolve<IUpdateSubscriptionManager>();
    private readonly PriorityList<ScheduledEventData> m_events = new(128);

    public TimedScheduler() => m_updateSubscriptionManager.Subscribe(this);

    /// <summary>The time of the last update in Unix milliseconds.</summary>
    public long Now { get; private set; } = TimeUtility.UnixMilliseconds;

    public ScheduledEventHandle Schedule(in ContextParams cp, long executeAt, TimedEventDelegate callback) => Add(cp, executeAt, callback);

    public ScheduledEventHandle Schedule(in ContextParams cp, long executeAt, ITimedEventReceiver receiver) => Add(cp, executeAt, receiver);

    /// <summary>Counts from <see cref="Now"/>.</summary>
    public ScheduledEventHandle ScheduleOffset(in ContextParams cp, long delayMs, TimedEventDelegate callback) =>
        Schedule(cp, Now + delayMs, callback);

    public void OnBeforeUpdate() => Update(TimeUtility.UnixMilliseconds);

    /// <summary>Runs what is due, and what that schedules for now or earlier.</summary>
    public void Update(long time)
    {
        Now = time;
        while (m_events is [var data, ..] && (data.ExecutesAt <= time || !data.Handle.IsActive))
        {
            m_events.RemoveAt(0);
            if (Run(ref data))
                Enqueue(data);
            else
                data.Handle.Dispose();
        }
    }

    /// <summary>Cancels all events and ends the updates.</summary>
    public void Dispose()
    {
        m_updateSubscriptionManager.Unsubscribe(this);
        foreach (ScheduledEventData data in m_events)
            data.Handle.Dispose();
        m_events.Clear();
    }

    /// <summary>An event that repeats at fixed times catches up on a few missed runs; one that missed more ends.</summary>
    /// <returns>Whether the event has another run to come.</returns>
    private bool Run(ref ScheduledEventData data)
    {
        try
        {
            for (int runs = 0; runs < MostRunsPerUpdate && data.Handle.IsActive; runs++)
            {
                long previous = data.ExecutesAt;
                data.Invoke(ref data, Now);
                if (data.ExecutesAt <= previous)
                    return false;
                if (data.ExecutesAt > Now)
                    return data.Handle.IsActive;
            }
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("Exception in scheduled event", exception));
        }

        return false;
    }

    private ScheduledEventHandle Add(in ContextParams cp, long executeAt, object handler)
    {
        ScheduledEventHandle handle = ScheduledEventHandle.Create();
        Enqueue(new ScheduledEventData(cp, executeAt, handler, handle));
        return handle;
    }

    private void Enqueue(in ScheduledEventData data) => m_events.Add(data, data.ExecutesAt);
}
