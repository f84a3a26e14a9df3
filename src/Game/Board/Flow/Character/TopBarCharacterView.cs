/*
 * Turns events of a session into moods of the character's animator. PrepareForSession subscribes
 * to the board's events and to the global win event; most handlers go through React, which
 * triggers a state and schedules the mood that is to follow it. Whether a motion plays is drawn by
 * weight from the settings, and a draw of none leaves state and animator alone. Dispose
 * unsubscribes and cancels what is still scheduled, so it has to come before the next
 * PrepareForSession.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>The character above the board. He idles, fears the last moves, cheers a win and mourns a loss.</summary>
public sealed partial class TopBarCharacterView :
    BoardSceneComponent<TopBarCharacterView>,
    IEventHandler<MovesLeftChangedEvent>,
    IEventHandler<WinConditionsSatisfiedEvent>,
    IEventHandler<BoardUpdateEvent>,
    IEventHandler<LevelFailEvent>,
    IEventHandler<LevelFail_AddMovesEvent>,
    IEventHandler<PropellerUsedEvent>
{
    private const float ReactionSeconds = 1f;
    private const float WinSeconds = 4f;

    /// <summary>
    /// Handles of rollbacks that have already run stay in here too, until Dispose cancels and
    /// clears them all.
    /// </summary>
    private readonly List<ScheduledEventHandle> m_rollbacks = [];
    private TopBarCharacterSettings m_settings = null!;
    private SkeletalAnimatorHelper m_mecanimHelper = null!;
    private GameSession? m_session;
    /// <summary>
    /// Clock time of the last attempt at an idle motion, or of the last added moves if that was
    /// later.
    /// </summary>
    private double m_idleTimer;
    private int m_movesLeft;
    /// <summary>
    /// Once set, RollBack drops the moods scheduled before the win, which nothing has cancelled.
    /// </summary>
    private bool m_didWin;

    public TopBarCharacterState State { get; private set; }

    public Animator Animator => m_mecanimHelper.Animator;

    /// <summary>
    /// The threshold itself counts: with 5, he is in his last moves at 5 but not at 6.
    /// </summary>
    public bool IsInLastMoves => m_movesLeft <= m_settings.AfraidMovesLeftThreshold;

    [PublicAPI]
    public TopBarCharacterState GetRollbackState() => IsInLastMoves ? TopBarCharacterState.Afraid : TopBarCharacterState.Idle;

    public void PrepareForSession(GameSession session)
    {
        // UnsubscribeFromEvents finds the board's event manager through this, so it has to be kept
        // for as long as the view listens.
        m_session = session;
        EventManager board = session.EventManager;
        board.AddListener<MovesLeftChangedEvent>(this);
        board.AddListener<BoardUpdateEvent>(this);
        board.AddListener<LevelFailEvent>(this);
        board.AddListener<LevelFail_AddMovesEvent>(this);
        board.AddListener<PropellerUsedEvent>(this);
        EventManager.Global.AddListener<WinConditionsSatisfiedEvent>(this);
        (m_mecanimHelper as ExtendedSkeletalAnimatorHelper)?.ResetBones();
        m_mecanimHelper.ResetAnimator();
        m_didWin = false;
        m_movesLeft = session.Level.Moves;
        State = TopBarCharacterState.Idle;
    }

    /// <summary>Ends his session, so that no mood of it comes over him in the next one.</summary>
    public void Dispose()
    {
        UnsubscribeFromEvents();
        m_rollbacks.ForEach(static rollback => rollback.Cancel());
        m_rollbacks.Clear();
    }

    public void UnsubscribeFromEvents()
    {
        // After a win this runs a second time from Dispose. The session is null by then, so the
        // board's part is skipped.
        if (m_session?.EventManager is { } board)
        {
            board.RemoveListener<MovesLeftChangedEvent>(this);
            board.RemoveListener<BoardUpdateEvent>(this);
            board.RemoveListener<LevelFailEvent>(this);
            board.RemoveListener<LevelFail_AddMovesEvent>(this);
            board.RemoveListener<PropellerUsedEvent>(this);
        }

        EventManager.Global.RemoveListener<WinConditionsSatisfiedEvent>(this);
        m_session = null;
    }

    /// <returns>False if no motion was drawn for the state; then nothing changes.</returns>
    public bool TryTriggerState(TopBarCharacterState state)
    {
        int index = GetRandomAnimIndex(state);
        if (index == -1)
            return false;
        State = state;
        // State and index go in before the trigger, so that the transition it sets off finds the
        // new values.
        Animator.SetInt(TopBarCharacterHashes.State, (int)state);
        Animator.SetInt(TopBarCharacterHashes.Index, index);
        Animator.SetTrigger(TopBarCharacterHashes.Act);
        return true;
    }

    /// <returns>-1 for none.</returns>
    public int GetRandomAnimIndex(TopBarCharacterState state)
    {
        // The weights share out the range from 0 to 1 in their order. With 0.5 and 0.3, a draw of
        // 0.4 gives the first, 0.7 the second, and 0.9 lies beyond their sum of 0.8 and gives -1.
        float drawn = Chance.Shared.NextSingle();
        float sum = 0f;
        foreach (CharacterAnimWeight weight in GetWeights(state))
        {
            sum += weight.Probability;
            if (drawn <= sum)
                return weight.Index;
        }

        return -1;
    }

    /// <summary>Nothing but another cheer follows a win.</summary>
    public void TriggerDelayedRollbackState(TopBarCharacterState state, float delaySeconds) =>
        m_rollbacks.Add(DI.Resolve<TimedScheduler>().ScheduleOffset(
            new ContextParams(this) { IntValue = (int)state },
            (long)(delaySeconds * 1000f),
            static (ref data, _) => ((TopBarCharacterView)data.ContextParameters.Context1!).RollBack((TopBarCharacterState)data.ContextParameters.IntValue)));

    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        double now = EngineHost.Current.Clock.Time;
        if (State != TopBarCharacterState.Idle || now <= m_idleTimer + m_settings.IdleRepeatTime)
            return;
        // Set before the draw, so a draw of none also uses up the turn and he waits a whole repeat
        // time again.
        m_idleTimer = now;
        TryTriggerState(TopBarCharacterState.Idle);
    }

    public void OnEventReceived(ref MovesLeftChangedEvent evt)
    {
        // Compares the count before with the count after, which is why m_movesLeft is updated
        // last. With a threshold of 5, going from 6 to 5 starts the last moves, and going from 4
        // to 5 shows his joy at added ones.
        int threshold = m_settings.AfraidMovesLeftThreshold;
        if (m_movesLeft > threshold && evt.MovesLeft <= threshold && State != TopBarCharacterState.Afraid)
            React(TopBarCharacterState.LastMovesStart, then: TopBarCharacterState.Afraid, ReactionSeconds);
        else if (m_movesLeft < threshold && evt.MovesLeft >= threshold)
            React(TopBarCharacterState.AddLives, then: TopBarCharacterState.Afraid, ReactionSeconds);
        m_movesLeft = evt.MovesLeft;
    }

    public void OnEventReceived(ref PropellerUsedEvent evt)
    {
        // In the last moves his fear isn't interrupted by a propeller.
        if (IsInLastMoves || !evt.Item.IsValid)
            return;
        int level = m_session!.ItemDatabase.GetItemTemplate(evt.Item.TemplateId).Level;
        if (level == 2)
            React(TopBarCharacterState.ConfidentPropeller2, then: TopBarCharacterState.Idle, ReactionSeconds);
        else if (level == 3)
            React(TopBarCharacterState.ConfidentPropeller3, then: TopBarCharacterState.Idle, ReactionSeconds);
    }

    public void OnEventReceived(ref WinConditionsSatisfiedEvent evt)
    {
        // Has to be set although he stops listening below: rollbacks scheduled earlier still
        // arrive, and this flag makes RollBack ignore them.
        m_didWin = true;
        React(TopBarCharacterState.WonNormal, then: TopBarCharacterState.Idle, WinSeconds);
        UnsubscribeFromEvents();
    }

    /// <summary>
    /// No rollback is scheduled here, so a loss lasts until something else changes his state.
    /// </summary>
    public void OnEventReceived(ref LevelFailEvent evt) => TryTriggerState(TopBarCharacterState.Lost);

    public void OnEventReceived(ref LevelFail_AddMovesEvent evt)
    {
        // Written without a trigger, so the animator plays on undisturbed while OnEventReceived
        // for board updates may start idle motions again.
        State = TopBarCharacterState.Idle;
        m_movesLeft += evt.AddedMoves;
        // It has long been due, and would take the place of his joy in the very next frame.
        m_idleTimer = EngineHost.Current.Clock.Time;
    }

    private CharacterAnimWeight[] GetWeights(TopBarCharacterState state)
    {
        // The first condition for the state counts. Without one the empty array makes
        // GetRandomAnimIndex return -1, so the state can't be triggered.
        foreach (CharacterAnimCondition condition in m_settings.AnimationConditions)
        {
            if (condition.State == state)
                return condition.AnimWeights;
        }

        return [];
    }

    private void React(TopBarCharacterState state, TopBarCharacterState then, float afterSeconds)
    {
        // If no motion was drawn, the following mood isn't scheduled either, and he stays as he
        // was.
        if (TryTriggerState(state))
            TriggerDelayedRollbackState(then, afterSeconds);
    }

    private void RollBack(TopBarCharacterState state)
    {
        // The view may have been destroyed during the delay, so it is checked before its animator
        // is touched.
        if (this.Exists() && (state == TopBarCharacterState.WonNormal || !m_didWin))
            TryTriggerState(state);
    }
}
