using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

/// <summary>An event of the <see cref="TimedScheduler"/>. Its handler may change it for the next run.</summary>
public struct ScheduledEventData(ContextParams cp, long executesAt, TimedEventDelegate handler, ScheduledEventHandle handle)
{
    public ContextParams ContextParameters = cp;

    /// <summary>In Unix milliseconds. A handler that sets a later time runs again then.</summary>
    public long ExecutesAt = executesAt;

    public TimedEventDelegate Handler { get; } = handler;

    public ScheduledEventHandle Handle { get; } = handle;
}
