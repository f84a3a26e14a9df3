/*
 * Lets the board rest for a random time, then shows possible moves one after another until an
 * event stops it. StartHintTimer sets the phase to Waiting, and from there the board updates lead
 * through Showing and Pausing and back to Showing. ShowNextHint takes its hints from a queue,
 * which FindHints refills when it is empty. Stop hides the hint, empties the queue and leaves the
 * phase Off until StartHintTimer is called again. After the end of a level that call only stops,
 * until added moves clear m_isLevelOver.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <summary>
/// Shows a player who hesitates what he could do: the best thing first, then the next one, and so on until he does something.
/// </summary>
public sealed partial class MatchHintModule :
    GameSystemModule<MatchManager>,
    IEventHandler<CascadeStableEvent>,
    IEventHandler<CascadeUnstableEvent>,
    IEventHandler<BoardUpdateEvent>,
    IEventHandler<ItemInteractedEvent>,
    IEventHandler<MatchSwapSuccessEvent>,
    IEventHandler<LevelSuccessEvent>,
    IEventHandler<LevelFailEvent>,
    IEventHandler<LevelFail_AddMovesEvent>,
    IEventHandler<LevelSuccessWithMovesLeftEvent>,
    IEventHandler<WinConditionsSatisfiedEvent>,
    IEventHandler<ChangeEvent<bool>>
{
    /// <summary>What is still to be shown before the board is searched again.</summary>
    private readonly Queue<Hint> m_hints = new();

    /// <summary>The player's setting.</summary>
    [Designer]
    private BoolVariable? m_hintEnabled;

    /// <summary>How many seconds the board rests before the first hint.</summary>
    [Designer(Min = 0)]
    private float m_minHintDelay = 3f;

    /// <inheritdoc cref="m_minHintDelay"/>
    [Designer(Min = 0)]
    private float m_maxHintDelay = 5f;

    /// <summary>How many seconds a hint is seen.</summary>
    [Designer(Min = 0)]
    private float m_showNextBestComboDelay = 4f;

    /// <summary>The seconds from one hint to the next.</summary>
    [Designer(Min = 0)]
    private float m_delayBetweenCombos = 1f;

    /// <summary>
    /// Set it through Enter, which restarts m_phaseTime as well.
    /// </summary>
    private Phase m_phase;
    private float m_phaseTime;

    /// <summary>The seconds that the board has rested.</summary>
    private float m_idleTime;
    /// <summary>
    /// Drawn anew at each start of the timer and compared with m_idleTime, not with m_phaseTime.
    /// </summary>
    private float m_nextHintDelay;
    /// <summary>
    /// While this is set, a board that comes to rest starts no hints, for instance in the cascades
    /// that follow a win with moves left.
    /// </summary>
    private bool m_isLevelOver;

    private enum Phase
    {
        /// <summary>
        /// The initial value, so no hint comes before the timer is first started. ShowNextHint also
        /// stays here when it may not or cannot show anything.
        /// </summary>
        Off,
        Waiting,
        Showing,
        Pausing,
    }

    public override void OnCreate()
    {
        base.OnCreate();
        CreatePairOutline();
    }

    public override void ResolveDependencies(
        GameSession session, MatchManager system, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, system, boardContainer, sceneContainer);
        CreatePairEffect();
    }

    public override void SubscribeToEvents(GameSession session, MatchManager system, EventManager eventManager)
    {
        base.SubscribeToEvents(session, system, eventManager);
        eventManager.AddListener<CascadeStableEvent>(this);
        eventManager.AddListener<CascadeUnstableEvent>(this);
        eventManager.AddListener<BoardUpdateEvent>(this);
        eventManager.AddListener<ItemInteractedEvent>(this);
        eventManager.AddListener<MatchSwapSuccessEvent>(this);
        eventManager.AddListener<LevelSuccessEvent>(this);
        eventManager.AddListener<LevelFailEvent>(this);
        eventManager.AddListener<LevelFail_AddMovesEvent>(this);
        eventManager.AddListener<LevelSuccessWithMovesLeftEvent>(this);
        eventManager.AddListener<WinConditionsSatisfiedEvent>(this);
        // The setting has its own listener, apart from the event manager, and DisposeInternal has
        // to remove it again.
        m_hintEnabled?.AddValueChangedListener(this);
    }

    /// <summary>Hides what is shown and waits for the next hint. The time that the board has rested already counts.</summary>
    public void StartHintTimer()
    {
        // Comes before the check of the level, so that a hint on show disappears in either case.
        Stop();
        if (m_isLevelOver)
            return;
        Enter(Phase.Waiting);
        // If the board rested 2.5 seconds before a tap and the new delay is 4, the hint comes 1.5
        // seconds after the restart, because m_idleTime is kept.
        m_nextHintDelay = RandomCache.Next(m_minHintDelay, m_maxHintDelay);
    }

    public void OnEventReceived(ref CascadeStableEvent evt) => StartHintTimer();

    public void OnEventReceived(ref CascadeUnstableEvent evt)
    {
        Stop();
        // Only movement on the board takes the rested time back to zero during play; a tap or a
        // swap by itself just stops the hints.
        m_idleTime = 0f;
    }

    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        m_phaseTime += evt.DeltaTime;
        switch (m_phase)
        {
            case Phase.Waiting:
                m_idleTime += evt.DeltaTime;
                if (m_idleTime >= m_nextHintDelay)
                    ShowNextHint();
                break;
            // With the default of 4 seconds an update at 3.98 still pulses, and the first one at 4
            // or later reaches the next case, which hides the hint. The guarded case must
            // therefore stand before the plain one.
            case Phase.Showing when m_phaseTime < m_showNextBestComboDelay:
                Pulse(m_phaseTime);
                break;
            case Phase.Showing:
                HideHint();
                Enter(Phase.Pausing);
                break;
            // No case matches until the pause is over, so the screen stays without a hint for that
            // time.
            case Phase.Pausing when m_phaseTime >= m_delayBetweenCombos:
                ShowNextHint();
                break;
        }
    }

    public void OnEventReceived(ref ItemInteractedEvent evt)
    {
        // It decides itself now where it is drawn.
        m_liftedItems.Remove(evt.Item);
        Stop();
    }

    public void OnEventReceived(ref MatchSwapSuccessEvent evt) => Stop();

    public void OnEventReceived(ref LevelSuccessEvent evt) => EndLevel();

    public void OnEventReceived(ref LevelFailEvent evt) => EndLevel();

    public void OnEventReceived(ref LevelSuccessWithMovesLeftEvent evt) => EndLevel();

    public void OnEventReceived(ref WinConditionsSatisfiedEvent evt) => EndLevel();

    public void OnEventReceived(ref LevelFail_AddMovesEvent evt)
    {
        // Must be cleared first, since StartHintTimer returns early while it is set.
        m_isLevelOver = false;
        StartHintTimer();
    }

    public void OnEventReceived(ref ChangeEvent<bool> evt)
    {
        if (evt.NewValue)
            StartHintTimer();
        else
            Stop();
    }

    public override void DestroyModule()
    {
        base.DestroyModule();
        m_pairOutline.Destroy();
        m_pairMaterial?.Destroy();
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_hintEnabled?.RemoveValueChangedListener(this);
        Forget();
        // Ends the tween before the effect is destroyed, so that it no longer runs on an object
        // that is gone.
        m_pairFade.Kill();
        m_pairEffect?.SceneObject.Destroy();
        m_pairEffect = null;
        m_hints.Clear();
        Enter(Phase.Off);
        m_idleTime = 0f;
        m_isLevelOver = false;
    }

    private void Stop()
    {
        HideHint();
        m_hints.Clear();
        Enter(Phase.Off);
    }

    private void EndLevel()
    {
        m_isLevelOver = true;
        Stop();
    }

    private void Enter(Phase phase)
    {
        m_phase = phase;
        m_phaseTime = 0f;
    }

    private void ShowNextHint()
    {
        // The early returns below leave the phase Off, so a refused hint isn't tried again with
        // each update but waits for the next StartHintTimer.
        Enter(Phase.Off);
        // A missing m_hintEnabled counts as switched off.
        if (m_hintEnabled is not { Value: true } || Session.Level.ContainsAny(LevelFlags.DisableHints) || !Session.TutorialManager.IsPlayFree())
            return;
        // An empty queue means the first hint or the end of a round. The search then starts the
        // round over from its first hint.
        if (m_hints.Count == 0)
            FindHints();
        if (!m_hints.TryDequeue(out Hint hint))
            return;
        Enter(Phase.Showing);
        ShowHint(hint);
    }

    private void FindHints()
    {
        // Queued before the simple matches, so that pairs of special pieces are shown first.
        foreach (MatchBoosterCombo combo in System.Combo.GetAllCombos())
            m_hints.Enqueue(new Hint(combo.First, combo.Second, MatchCells: null));
        // The cells are copied, so that a hint can wait in the queue without depending on the list
        // of the solution.
        foreach (MatchSolution move in System.Solver.GetAllSolutions())
            m_hints.Enqueue(new Hint(move.SrcCell, move.DstCell, move.AllCells.AsSpan().ToArray()));
    }

    /// <param name="MatchCells">The items that would match; null for two special pieces that would act together.</param>
    private readonly record struct Hint(int SourceCell, int TargetCell, int[]? MatchCells);
}
