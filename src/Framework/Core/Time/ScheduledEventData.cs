using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

/// <summary>An event of the <see cref="TimedScheduler"/>. Its handler may change it for the next run.</summary>
public struct ScheduledEventData(ContextParams cp, long executesAt, object? handler, ScheduledEventHandle handle)
{
    public ContextParams ContextParameters = cp;

    /// <summary>In Unix milliseconds. A handler that sets a later time runs again then.</summary>
    public long ExecutesAt = executesAt;

    /// <summary>A <see cref="TimedEventDelegate"/> or an <see cref="ITimedEventReceiver"/>.</summary>
    public object? Handler { get; } = handler;

    public ScheduledEventHandle Handle { get; } = handle;

    public readonly void Invoke(ref ScheduledEventData data, long now)
    {
        if (Handler is ITimedEventReceiver receiver)
            receiver.OnTimedEventReceived(ref data, now);
        else if (Handler is TimedEventDelegate callback)
            callback(ref data, now);
    }
}
