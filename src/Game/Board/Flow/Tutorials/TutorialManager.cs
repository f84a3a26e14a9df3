/*
 * Takes a level's tutorials through their life, one at a time and in list order.
 * ResolveDependencies creates them, the event that the board is playable starts the first, and
 * each end leads through OnTutorialCompleted and Complete to the next. When the next has to wait
 * for the board to settle, a later cascade event can start it. ActiveTutorial and m_index hold the
 * place in the sequence, and TryContinueTutorials returns at once while a tutorial runs, so
 * several triggers may call it. DisposeInternal empties the list and resets that place.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Runs the level's tutorials one after the other, each time the level is played.</summary>
public sealed class TutorialManager : GameSystem<TutorialManager>, IEventHandler<InitializeBoardPlayableEvent>, IEventHandler<CascadeStableEvent>
{
    private const float SlowMotion = 0.75f;
    private const int SlowMotionMs = 1333;

    private readonly List<Tutorial> m_tutorials = new(16);
    /// <summary>
    /// Kept so that disposal can cancel them; a timer that has fired stays listed until then.
    /// </summary>
    private readonly List<ScheduledEventHandle> m_timers = [];

    /// <summary>
    /// Milliseconds of wall time between the end of a pausing tutorial and the board moving again.
    /// </summary>
    [Designer(Min = 0)]
    private int m_unpauseFixedLoopDelay = 300;

    private TutorialView? m_tutorialView;
    /// <summary>
    /// Index of the next tutorial to start, so one past the running one: while the first runs it is
    /// 1.
    /// </summary>
    private int m_index;
    private double m_activeTutorialStartTime;
    private bool m_initReceived;

    public Tutorial? ActiveTutorial { get; private set; }

    public bool HasTutorials => m_tutorials.Exists(static tutorial => !tutorial.IsDynamic);

    public bool HasActiveTutorial => ActiveTutorial is not null;

    [PublicAPI]
    public int TutorialLayerValue => m_tutorialView!.TutorialLayerValue;

    /// <summary>Nothing more is taught once the level is decided.</summary>
    internal bool IsLevelOpen => Session.IsActive && !Session.CompletionManager.AreGoalsDone;

    /// <summary>Also true in a level without any.</summary>
    public bool IsTutorialCompleted() => m_index >= m_tutorials.Count && ActiveTutorial is null;

    /// <summary>Whether the player is on his own: all is taught, or a tutorial waits for an item that he may never make.</summary>
    public bool IsPlayFree() => IsTutorialCompleted() || ActiveTutorial is ForceInteractionDynamicTutorial { IsWaitingForTarget: true };

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_tutorialView = sceneContainer.Resolve<TutorialView>();
        m_tutorialView.SetManager(this);
        m_initReceived = false;
        foreach (TutorialEntry entry in session.Level.Tutorials ?? [])
            m_tutorials.Add(CreateTutorial(entry));
    }

    /// <summary>A level that follows another at once takes moves while it slides in, and one of those would spoil what is to be shown.</summary>
    public override void Initialize(GameSession session)
    {
        base.Initialize(session);
        // InitTutorials lifts this block. Dynamic tutorials alone don't cause it, as HasTutorials
        // leaves them out.
        if (HasTutorials && session.StartTrigger == GameSessionTriggerType.ForceContinue)
            session.InputManager.BlockInput(this);
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardPlayableEvent>(this);
        if (m_tutorials.Count > 0)
            eventManager.AddListener<CascadeStableEvent>(this);
    }

    public void OnEventReceived(ref InitializeBoardPlayableEvent evt)
    {
        Session.EventManager.RemoveListener<InitializeBoardPlayableEvent>(this);
        InitTutorials();
    }

    public void OnEventReceived(ref CascadeStableEvent evt)
    {
        if (m_initReceived)
            ContinueWhenNothingFallsAsync(Session).Forget();
    }

    /// <summary>Starts the sequence, unless it has begun.</summary>
    public void InitTutorials()
    {
        if (m_initReceived)
            return;
        m_initReceived = true;
        Session.InputManager.UnblockInput(this);
        TryContinueTutorials();
    }

    /// <summary>Starts the next tutorial if none runs.</summary>
    public void TryContinueTutorials()
    {
        if (ActiveTutorial is not null || m_index >= m_tutorials.Count)
            return;
        Tutorial tutorial = ActiveTutorial = m_tutorials[m_index];
        if (m_index == 0)
            Session.EventManager.SendEvent(new TutorialStartEvent(tutorial));
        // The index moves before Start, so a tutorial that ends at once already finds it right.
        // Starting the last one, say the second of two, makes it 2, and no cascade needs to be
        // heard any more.
        if (++m_index == m_tutorials.Count)
            Session.EventManager.RemoveListener<CascadeStableEvent>(this);

        // Assigned either way: a tutorial that doesn't pause frees the loop at once, even if the
        // last one's unpause timer is still running.
        Session.FixedLoop.IsPaused = tutorial.PauseGameLoop;
        Session.TimeManager.SetMultiplier(tutorial, tutorial.TimeScale);
        m_tutorialView!.SetTapToSkip(tutorial.TapToSkip);
        if (tutorial.TapToSkip)
            Session.InputManager.BlockInput(this);
        tutorial.Start();
        m_activeTutorialStartTime = EngineHost.Current.Clock.UnscaledTime;
        // Seconds become milliseconds, so 2.5 gives 2500; zero or less sets no timer.
        if (tutorial.ExitAfter > 0f)
            Schedule((long)(tutorial.ExitAfter * 1000f), () => ActiveTutorial?.Finish());
    }

    public void TrySkip()
    {
        // Time counts from just after Start and on the unscaled clock, so a tutorial's time scale
        // doesn't lengthen the wait.
        if (ActiveTutorial is { TapToSkip: true } tutorial && EngineHost.Current.Clock.UnscaledTime - m_activeTutorialStartTime > tutorial.TapToSkipDelay)
            tutorial.Finish();
    }

    /// <summary>The running tutorial has finished. The next one follows in a fixed step, unless those are paused.</summary>
    public void OnTutorialCompleted()
    {
        if (ActiveTutorial is null)
            Report("Active tutorial is null");
        else if (ActiveTutorial.PauseGameLoop)
            Complete();
        else
            Session.FixedLoop.RunDelayed(0, this, static manager => manager.Complete());
    }

    /// <inheritdoc cref="TutorialKinds.Create"/>
    public Tutorial CreateTutorial(TutorialEntry entry)
    {
        Tutorial tutorial = TutorialKinds.Create(entry);
        tutorial.Session = Session;
        tutorial.Manager = this;
        tutorial.TutorialView = m_tutorialView!;
        return tutorial;
    }

    /// <summary>Undoes what the manager did for the tutorial, and announces its end.</summary>
    public void FinalizeTutorial(Tutorial? tutorial)
    {
        if (tutorial is null || Session is null)
        {
            Report(tutorial is null ? "Tutorial is null" : "Session is null");
            return;
        }

        if (tutorial.TapToSkip)
            Session.InputManager.UnblockInput(this);
        if (tutorial.PrefabInstance is { } instance)
            PrefabPool.ReturnInstance(instance, showErrors: true);
        tutorial.PrefabInstance = null;
        if (tutorial.PauseGameLoop)
            Schedule(m_unpauseFixedLoopDelay, () => UnpauseAfter(tutorial));
        // m_index has already moved on, so the step reported is zero-based: 0 for the first
        // tutorial.
        Session.EventManager.SendEvent(new TutorialStepEvent(tutorial, m_index - 1));
    }

    /// <summary>
    /// The order matters: finalizing needs m_index before its reset and may schedule an unpause,
    /// which the cancelling below then drops. The view is hidden while it is still known, which
    /// also puts back what it lifted.
    /// </summary>
    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        if (ActiveTutorial is { } active)
        {
            FinalizeTutorial(active);
            active.Dispose();
        }

        m_index = 0;
        ActiveTutorial = null;
        m_timers.ForEach(static timer => timer.Cancel());
        m_timers.Clear();
        if (m_tutorialView.Exists())
        {
            m_tutorialView.Hide(hideInstant: true);
            m_tutorialView.SetManager(null);
        }

        m_tutorialView = null;
        m_tutorials.ForEach(static tutorial => tutorial.DestroyNow());
        m_tutorials.Clear();
    }

    private static void Report(string message) => EngineLog.Exception(new InvalidOperationException(message));

    /// <summary>
    /// Several cascades can leave several waits behind; the first to end starts a tutorial, and the
    /// others do nothing while it runs. Whether the level is open is asked after the wait, because
    /// it may be decided meanwhile.
    /// </summary>
    private async Promise ContinueWhenNothingFallsAsync(GameSession session)
    {
        if (await session.WaitUntilAsync(session, static session => !session.GravityManager.IsGravityActive) && IsLevelOpen)
            TryContinueTutorials();
    }

    private void Complete()
    {
        if (Session is not { IsCurrent: true } || ActiveTutorial is not { } tutorial)
        {
            Report(Session is null ? "Session is null" : Session.IsCurrent ? "Active tutorial is null" : "Session is different");
            return;
        }

        ActiveTutorial = null;
        FinalizeTutorial(tutorial);
        Session.TimeManager.RemoveMultiplier(tutorial);
        // The manager is the key here, so this multiplier is separate from the tutorial's own,
        // which has just gone.
        if (tutorial.SlowMotionAfter)
        {
            Session.TimeManager.SetMultiplier(this, SlowMotion);
            Session.FixedLoop.RunDelayed(SlowMotionMs, this, static manager => manager.Session.TimeManager.RemoveMultiplier(manager));
        }

        // Must come before the next start, because Show returns early while the view counts as
        // visible.
        m_tutorialView!.Hide(hideInstant: false);
        // Ends the sequence, leaves the next tutorial waiting for the board, or starts it now. A
        // waiting one isn't active yet and m_index still points at it, so the next call of
        // TryContinueTutorials starts it.
        if (m_index >= m_tutorials.Count)
            Session.EventManager.SendEvent(new TutorialsCompletedEvent(m_tutorials.Count));
        else if (m_tutorials[m_index].WaitForStabilization)
            m_tutorials[m_index].BeginWaitForStabilization();
        else
            TryContinueTutorials();
    }

    /// <summary>
    /// Another pausing tutorial may have begun within the delay. The loop then stays paused, and
    /// the end of that one schedules its own unpause.
    /// </summary>
    private void UnpauseAfter(Tutorial tutorial)
    {
        if (ActiveTutorial is { PauseGameLoop: true })
            return;
        Session.FixedLoop.IsPaused = false;
        EngineLog.Info($"Unpaused fixed loop after {tutorial.Name}");
    }

    /// <summary>Goes by the wall clock, which runs on while the board is paused, and ends with the session.</summary>
    private void Schedule(long delayMs, Action action) => m_timers.Add(
        DI.Resolve<TimedScheduler>().ScheduleOffset(new ContextParams(action), delayMs, static (ref data, _) => ((Action)data.ContextParameters.Context1!)()));
}
