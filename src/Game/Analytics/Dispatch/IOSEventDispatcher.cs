using Tallbrook.Framework.Async;

namespace Tallbrook.Analytics;

/// <summary>Apple's devices have no worker of their own, so the game posts by itself.</summary>
public sealed class IOSEventDispatcher(AnalyticsManager manager) : EventDispatcher(manager)
{
    private readonly UnityEventDispatcher m_fallbackDispatcher = new(manager);

    public override Promise Dispatch(AnalyticsEvent baseEvt, SerializedEvent evt) => m_fallbackDispatcher.Dispatch(baseEvt, evt);

    public override void OnUpdate() => m_fallbackDispatcher.OnUpdate();

    public override void OnFocus(bool hasFocus) => m_fallbackDispatcher.OnFocus(hasFocus);

    public override void OnAfterSendStartEvents() => m_fallbackDispatcher.OnAfterSendStartEvents();
}
