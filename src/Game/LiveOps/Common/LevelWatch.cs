using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.WinStreak;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>Follows each level to its real end, from its creation until it is disposed. A level that was lost can still be won with bought moves.</summary>
public sealed class LevelWatch : IDisposable, IEventHandler<SessionInitializedEvent>, IEventHandler<LevelSuccessEvent>, IEventHandler<LevelFailEvent>
{
    private GameSession? m_session;

    public LevelWatch() => EventManager.Global.AddListener<SessionInitializedEvent>(this);

    /// <summary>What one point of the level is worth: more in a hard one, and double on a streak that was full when it began.</summary>
    public static int PointWorth
    {
        get
        {
            RewardService.Instance.TryGetLastRewardMultiplier(out int worth);
            return WinStreakManager.Shared.Has2xStreakReward ? 2 * worth : worth;
        }
    }

    public Action<GameSession>? Started { get; init; }

    /// <summary>At most once for a level.</summary>
    public Action<LevelSuccessEvent>? Won { get; init; }

    /// <summary>Each time the level is lost, whether or not it goes on afterwards: not its end.</summary>
    public Action? Lost { get; init; }

    public void OnEventReceived(ref SessionInitializedEvent evt)
    {
        m_session = evt.Session;
        if (m_session is null)
            return;

        // A session's bus ends with it, so a level that is never won leaves nothing behind.
        m_session.EventManager.AddListener<LevelSuccessEvent>(this);
        m_session.EventManager.AddListener<LevelFailEvent>(this);
        Started?.Invoke(m_session);
    }

    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        if (m_session is null)
            return;
        m_session = null;
        Won?.Invoke(evt);
    }

    public void OnEventReceived(ref LevelFailEvent evt)
    {
        if (m_session is not null)
            Lost?.Invoke();
    }

    public void Dispose()
    {
        m_session = null;
        EventManager.Global.RemoveListener<SessionInitializedEvent>(this);
    }
}
