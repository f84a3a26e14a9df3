using Tallbrook.Framework.Async;

namespace Tallbrook.Analytics;

/// <summary>Sees to it that records reach the collector.</summary>
public abstract class EventDispatcher(AnalyticsManager manager)
{
    public AnalyticsManager Manager { get; } = manager;

    /// <param name="baseEvt">Disposed right after the call.</param>
    /// <param name="evt">Its content belongs to the dispatcher from now on.</param>
    public abstract Promise Dispatch(AnalyticsEvent baseEvt, SerializedEvent evt);

    public virtual void OnUpdate()
    {
    }

    public virtual void OnFocus(bool hasFocus)
    {
    }

    public virtual void OnAfterSendStartEvents()
    {
    }

    public virtual void Flush()
    {
    }
}
