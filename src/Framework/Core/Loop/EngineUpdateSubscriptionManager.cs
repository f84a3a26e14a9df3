/*
 * Connects four subscriber loops to the engine's frame: construction registers each loop's Update
 * as a callback of its stage, and Subscribe and Unsubscribe pass on to the loop of that subscriber
 * kind. PlayerLoopUtility.Initialize must have run before, since adding a callback looks up the
 * stage's list.
 */
namespace Tallbrook.Framework.Core;

/// <summary>The subscribers that the engine's frame calls. There is one manager for each run.</summary>
public sealed class EngineUpdateSubscriptionManager : IUpdateSubscriptionManager, IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the loops exist when their Update
    /// methods are registered.
    /// </summary>
    private readonly BeforeUpdateLoop m_beforeUpdateSubscribers = new();
    private readonly AfterUpdateLoop m_afterUpdateSubscribers = new();
    private readonly AfterLateUpdateLoop m_afterLateUpdateSubscribers = new();
    private readonly FrameEndLoop m_frameEndSubscribers = new();

    /// <summary>
    /// Priority orders callbacks only within one stage: Low runs after Normal ones there, High
    /// before them.
    /// </summary>
    public EngineUpdateSubscriptionManager() => PlayerLoopUtility.AddCustomLoopSystems(
    [
        new(PlayerLoopInjectPoint.BeforeUpdate, typeof(BeforeUpdateLoop), m_beforeUpdateSubscribers.Update, CustomLoopPriority.Low),
        new(PlayerLoopInjectPoint.AfterUpdate, typeof(AfterUpdateLoop), m_afterUpdateSubscribers.Update, CustomLoopPriority.High),
        new(PlayerLoopInjectPoint.AfterLateUpdate, typeof(AfterLateUpdateLoop), m_afterLateUpdateSubscribers.Update, CustomLoopPriority.High),
        new(PlayerLoopInjectPoint.FrameEnd, typeof(FrameEndLoop), m_frameEndSubscribers.Update, CustomLoopPriority.High),
    ]);

    public void Subscribe(IBeforeUpdateSubscriber subscriber) => m_beforeUpdateSubscribers.Subscribe(subscriber);

    public void Subscribe(IAfterLateUpdateSubscriber subscriber) => m_afterLateUpdateSubscribers.Subscribe(subscriber);

    public void Unsubscribe(IBeforeUpdateSubscriber subscriber) => m_beforeUpdateSubscribers.Unsubscribe(subscriber);

    public void Unsubscribe(IAfterLateUpdateSubscriber subscriber) => m_afterLateUpdateSubscribers.Unsubscribe(subscriber);

    /// <summary>
    /// A pass under way still finishes its copied list; later passes return at once.
    /// </summary>
    public void Dispose()
    {
        m_beforeUpdateSubscribers.Dispose();
        m_afterUpdateSubscribers.Dispose();
        m_afterLateUpdateSubscribers.Dispose();
        m_frameEndSubscribers.Dispose();
    }
}
