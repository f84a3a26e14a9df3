/*
 * Turns the board's reports of rest and unrest into CascadeStableEvent and CascadeUnstableEvent.
 * Both handlers go by m_cascadeStable, which holds what was told last, so repeated reports of the
 * same kind cause no second message. SubscribeToEvents registers them with a priority ahead of the
 * others, so that a rest reported while instability remains can be consumed in time.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Simulation;

/// <summary>Tells when everything that a move set off has ended.</summary>
public sealed class CascadeManager : GameSystem<CascadeManager>, IEventHandler<BoardStabilizedEvent>, IEventHandler<BoardDestabilizedEvent>
{
    /// <summary>Before all others, to keep from them that a board has come to rest when it hasn't.</summary>
    private const Priority First = (Priority)(-10);

    private bool m_cascadeStable;

    public CascadeState State { get; private set; }

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        sceneContainer.Bind(this);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        // Starts as unstable, so the first true rest of a session sends CascadeStableEvent, while
        // unrest before it sends nothing.
        m_cascadeStable = false;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<BoardStabilizedEvent>(this, First);
        eventManager.AddListener<BoardDestabilizedEvent>(this, First);
    }

    public void ForceAdvanceState() => State = CascadeState.None;

    /// <param name="delay">In milliseconds of the session's time.</param>
    public void ForceAdvanceState(long delay) => Session.FixedLoop.RunDelayed(delay, this, static manager => manager.ForceAdvanceState());

    public void OnEventReceived(ref BoardStabilizedEvent evt)
    {
        if (Session.StabilityManager.HasInstability)
        {
            evt.IsConsumed = true;
            // Sends a message only if the cascade was last reported as stable.
            NotifyUnstable();
            return;
        }

        ForceAdvanceState();
        Session.BoardViewManager.SetOverlaySpeedUpTrigger(false);
        if (m_cascadeStable)
            return;
        // Changed before sending, so that a listener which disturbs the board at once still sets
        // off the matching CascadeUnstableEvent.
        m_cascadeStable = true;
        Session.EventManager.SendEvent(default(CascadeStableEvent));
    }

    public void OnEventReceived(ref BoardDestabilizedEvent evt)
    {
        Session.BoardViewManager.SetOverlaySpeedUpTrigger(true);
        NotifyUnstable();
    }

    private void NotifyUnstable()
    {
        if (!m_cascadeStable)
            return;
        m_cascadeStable = false;
        Session.EventManager.SendEvent(default(CascadeUnstableEvent));
    }
}
