/*
 * Keeps a static count of milliseconds that can be read without a reference to the session.
 * ResolveDependencies notes the start, each BoardFixedUpdateEvent refreshes the count, and
 * DisposeInternal puts it back to 0. Between two steps the value stands still.
 */
using Tallbrook.Board.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>Counts the real time since the session began, as it was at the last step of the board.</summary>
public sealed class SessionTimeManager : GameSystem<SessionTimeManager>, IEventHandler<BoardFixedUpdateEvent>
{
    private long m_sessionStartTime;

    /// <summary>0 between sessions.</summary>
    public static int SessionTimeMilliseconds { get; private set; }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_sessionStartTime = TimeUtility.UnixMilliseconds;
        SessionTimeMilliseconds = 0;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<BoardFixedUpdateEvent>(this, Priority.Critical);
    }

    /// <summary>
    /// Takes the whole difference anew instead of adding up steps, so a late step leaves no lasting
    /// error. An int holds about 24.8 days of it.
    /// </summary>
    public void OnEventReceived(ref BoardFixedUpdateEvent evt) =>
        SessionTimeMilliseconds = (int)(TimeUtility.UnixMilliseconds - m_sessionStartTime);

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        SessionTimeMilliseconds = 0;
    }
}
