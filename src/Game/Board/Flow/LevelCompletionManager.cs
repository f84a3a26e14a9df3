using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Ends the level, won or lost, once the board has come to rest.</summary>
public sealed class LevelCompletionManager :
    GameSystem<LevelCompletionManager>,
    IEventHandler<CascadeStableEvent>,
    IEventHandler<CascadeUnstableEvent>,
    IEventHandler<LevelFailEvent>,
    IEventHandler<LevelFail_AddMovesEvent>,
    IEventHandler<BoardFixedUpdateEvent>
{
    /// <summary>How long the board must have been at rest.</summary>
    private const long DecisionDelayMs = 500;

    /// <summary>A goal item that got lost on its way must not hold up the level for ever.</summary>
    private const long BlockerTimeoutMs = 4000;

    private readonly List<(object Blocker, long AddedAt)> m_blockers = new(128);
    private bool m_areGoalsDone;
    private bool m_areMovesAvailable;
    private bool m_isCascadeStable;
    private bool m_isDecided;

    /// <summary>Grows with everything that makes a pending decision out of date.</summary>
    private int m_decisionId;

    public bool AreGoalsDone => m_areGoalsDone;

    /// <summary>Whether the player has no more say in how the level ends, although the board may still be falling.</summary>
    public bool IsPlayOver => m_areGoalsDone || !m_areMovesAvailable || !Session.IsActive;

    public bool HasBlockers => m_blockers.Count > 0;

    private bool IsBoardBusy => Session.GravityManager.IsGravityActive || HasBlockers || Session.StabilityManager.HasInstability;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_areMovesAvailable = true;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<CascadeStableEvent>(this, Priority.VeryLow);
        eventManager.AddListener<CascadeUnstableEvent>(this, Priority.VeryLow);
        eventManager.AddListener<LevelFailEvent>(this);
        eventManager.AddListener<LevelFail_AddMovesEvent>(this);
        eventManager.AddListener<BoardFixedUpdateEvent>(this);
    }

    /// <summary>Puts the end off. A blocker is reported and dropped after 4 seconds.</summary>
    /// <param name="removeAfterMs">Ends it by itself, in the session's time.</param>
    public void AddBlocker(object blocker, long? removeAfterMs = null)
    {
        m_blockers.Add((blocker, Session.FixedLoop.CurrentTime));
        if (removeAfterMs is { } delayMs)
            Session.FixedLoop.RunDelayed(delayMs, this, blocker, static (manager, blocker) => manager.RemoveBlocker(blocker));
    }

    /// <summary>Removes it once, if it is there.</summary>
    public void RemoveBlocker(object blocker)
    {
        for (int i = 0; i < m_blockers.Count; i++)
        {
            if (!ReferenceEquals(m_blockers[i].Blocker, blocker))
                continue;
            m_blockers.RemoveAt(i);
            return;
        }
    }

    public void SetMovesAvailable(bool available)
    {
        if (m_areMovesAvailable == available)
            return;
        m_areMovesAvailable = available;
        SetInputBlocked(!available);
    }

    public void SetGoalsDone(bool done)
    {
        if (m_areGoalsDone == done)
            return;
        m_areGoalsDone = done;
        if (!done)
            m_isDecided = false;
        else if (m_isCascadeStable)
            DecideAsync().Forget();
        SetInputBlocked(done);
    }

    /// <summary>Loses the level as soon as the cascade has ended.</summary>
    public async Promise NotifyLevelFail()
    {
        GameSession session = Session;
        EngineLog.Info("Notify Level Fail");
        if (await session.WaitUntilAsync(this, static manager => manager.m_isCascadeStable))
            session.EventManager.SendEvent(new LevelFailEvent(isFromQuit: false));
    }

    public void OnEventReceived(ref CascadeStableEvent evt)
    {
        m_isCascadeStable = true;
        DecideAsync().Forget();
    }

    public void OnEventReceived(ref CascadeUnstableEvent evt)
    {
        m_isCascadeStable = false;
        m_decisionId++;
    }

    public void OnEventReceived(ref LevelFailEvent evt) => SetInputBlocked(true);

    public void OnEventReceived(ref LevelFail_AddMovesEvent evt)
    {
        EngineLog.Info("Moves added after level fail");
        m_isDecided = false;
        SetMovesAvailable(true);

        // A level can be lost with moves left, too.
        SetInputBlocked(m_areGoalsDone);
    }

    public void OnEventReceived(ref BoardFixedUpdateEvent evt)
    {
        long latest = Session.FixedLoop.CurrentTime - BlockerTimeoutMs;
        for (int i = m_blockers.Count - 1; i >= 0; i--)
        {
            if (m_blockers[i].AddedAt > latest)
                continue;
            EngineLog.Exception(new TimeoutException($"Blocker {m_blockers[i].Blocker} timed out"), this);
            m_blockers.RemoveAt(i);
        }
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_blockers.Clear();
    }

    /// <summary>Ends the level unless something happens on the board before it has been at rest for a while.</summary>
    private async Promise DecideAsync()
    {
        if (m_isDecided)
            return;
        GameSession session = Session;
        int id = ++m_decisionId;
        bool goesOn = await session.WaitForStepAsync(DecisionDelayMs);
        while (goesOn && m_decisionId == id && IsBoardBusy)
            goesOn = await session.NextFrameAsync();
        if (!goesOn || m_decisionId != id || m_isDecided)
            return;

        // A last move that meets the last goal wins.
        if (m_areGoalsDone)
            Win();
        else if (!m_areMovesAvailable)
            Lose();
    }

    private void Win()
    {
        EndDecision();
        EngineLog.Info("Notify Level Success");
        EventManager.Global.SendEvent(new TriggerLevelCompletedPopUpEvent(Session.MoveCounter.MovesLeft));
    }

    private void Lose()
    {
        EndDecision();
        EngineLog.Error("Level Failed");
        NotifyLevelFail().Forget();
    }

    private void EndDecision()
    {
        m_isDecided = true;
        m_decisionId++;
        SetInputBlocked(true);
    }

    private void SetInputBlocked(bool isBlocked)
    {
        if (isBlocked)
            Session.InputManager.BlockInput(this);
        else
            Session.InputManager.UnblockInput(this);
    }
}
