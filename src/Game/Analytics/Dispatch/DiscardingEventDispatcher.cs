/*
 * Hands the content straight back to the pool, since the dispatcher owns it, and reports the event
 * as done.
 */
using Tallbrook.Framework.Async;

namespace Tallbrook.Analytics;

/// <summary>Delivers nothing.</summary>
internal sealed class DiscardingEventDispatcher(AnalyticsManager manager) : EventDispatcher(manager)
{
    public override Promise Dispatch(AnalyticsEvent baseEvt, SerializedEvent evt)
    {
        Manager.StringBuilderPool.TryRelease(evt.Content);
        return Promise.Resolved();
    }
}
