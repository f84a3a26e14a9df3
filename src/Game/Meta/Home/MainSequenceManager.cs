using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Meta;

/// <summary>
/// Plays what waits for the player whenever the home screen comes into view, and when he comes back to one that was left open: rewards,
/// starts of events and the like. It yields to a player who wants to play.
/// </summary>
public sealed class MainSequenceManager :
    Component,
    IEventHandler<PreLevelPopupShownEvent>,
    IEventHandler<PreLevelPopupActionButtonClickedEvent>,
    IEventHandler<PreLevelPopupExitButtonClickedEvent>,
    IEventHandler<SagaScenePrefabEnabledEvent>,
    IEventHandler<SagaSceneLoadedNoDetailEvent>,
    IEventHandler<CaptainsLeagueSceneEnabledEvent>,
    IEventHandler<SequenceStateChangeRequest>
{
    private const float ResumeDelay = 0.2f;

    /// <summary>By then a hand has reached its button, and what a press or a closed popup leads to has opened.</summary>
    private const float QuietSeconds = 1f;

    /// <summary>In pixels. A hand that takes the mouse only to click moves it less.</summary>
    private const float LongestTremor = 30f;

    /// <summary>When the pointer has rested for longer, the player was away.</summary>
    private static readonly TimeSpan s_longestRest = TimeSpan.FromMinutes(5);

    private bool m_isCancelled;
    private bool m_isSequenceRunning;
    private bool m_isStarting;

    /// <summary>A run can outlive the screen and meet the next one; then only the newest has a say.</summary>
    private int m_newestRun;

    private int m_firstLoadFrame = -1;

    private Vector2 m_pointer;
    private DateTime m_lastMove;
    private double m_lastBusy;

    /// <summary>The player has come back since the last run, so something may have fallen due.</summary>
    private bool m_isBack;

    private static Sequence Steps => HomeSequence.Steps;

    /// <summary>Whether steps are playing.</summary>
    public bool IsSequenceRunning => m_isSequenceRunning;

    /// <param name="delay">In seconds.</param>
    public async Promise StartSequence(float delay)
    {
        m_isStarting = delay > 0f;
        if (m_isStarting)
        {
            await Promise.Wait(delay);

            // What a press is about to open would lie below the steps, where nobody could close it.
            await Promise.WaitUntil(static () => EngineHost.Current.Input is { PointerIsDown: false, PointerWentUp: false });
            if (!m_isStarting)
                return;
            m_isStarting = false;
        }

        if (m_isSequenceRunning)
        {
            Log.Error("MainSequenceManager: Sequence is already running");
            return;
        }

        int run = ++m_newestRun;
        try
        {
            BeginRun();
            await Steps.ExecuteSequenceAsync();
            EndRun(run);
            if (run == m_newestRun)
                EventManager.Global.SendEvent(new MainSequenceFinishedEvent());
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("MainSequenceManager: Sequence execution failed", exception));
            EndRun(run);
        }
        finally
        {
            if (run == m_newestRun)
                GlobalInputBlocker.Instance.SetBlockable(true);
        }
    }

    [PublicAPI]
    public bool WillAnySequenceExecuteAfter(ISequence sequence) => Steps.WillAnySequenceExecuteAfter(sequence);

    public bool CanBlockInput() => Steps.WillExecuteBlockAction();

    public void CollectAllSequenceRewards() => Steps.CollectAllSequenceRewards();

    public void OnEventReceived(ref PreLevelPopupShownEvent evt)
    {
        if (!m_isSequenceRunning && !m_isStarting)
            return;
        m_isStarting = false;
        m_isCancelled = true;
        Steps.Cancel();
    }

    public void OnEventReceived(ref PreLevelPopupActionButtonClickedEvent evt)
    {
        if (m_isBack)
        {
            // The steps come after the level, but it counts for the events that they would have begun.
            foreach (HomePopup popup in Steps.Children.OfType<HomePopup>())
                popup.CollectAllSequenceRewards();
        }
        else if (m_isCancelled)
        {
            m_isCancelled = false;
            CollectAllSequenceRewards();
        }
    }

    public void OnEventReceived(ref PreLevelPopupExitButtonClickedEvent evt)
    {
        if (m_isCancelled)
            GoOn(delay: 0f);
    }

    public void OnEventReceived(ref SagaScenePrefabEnabledEvent evt)
    {
        // The change to the next area may be a step of the run that is under way, and the first area has just begun one by its load.
        if (evt.SagaSceneLoaded && !m_isSequenceRunning && EngineHost.Current.Clock.FrameCount != m_firstLoadFrame)
            StartSequence(0f).Forget();
    }

    public void OnEventReceived(ref SagaSceneLoadedNoDetailEvent evt)
    {
        EventManager.Global.RemoveListener<SagaSceneLoadedNoDetailEvent>(this);
        m_firstLoadFrame = EngineHost.Current.Clock.FrameCount;
        StartSequence(0f).Forget();
    }

    public void OnEventReceived(ref CaptainsLeagueSceneEnabledEvent evt) => StartSequence(0f).Forget();

    public void OnEventReceived(ref SequenceStateChangeRequest evt)
    {
        if (evt.IsCancel)
        {
            m_isStarting = false;
            Steps.Cancel();
        }
        else
        {
            GoOn(ResumeDelay);
        }
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        this.Listen<PreLevelPopupShownEvent>(Priority.VeryLow);
        this.Listen<PreLevelPopupActionButtonClickedEvent>();
        this.Listen<PreLevelPopupExitButtonClickedEvent>();
        this.Listen<SagaScenePrefabEnabledEvent>(Priority.VeryLow);
        this.Listen<SagaSceneLoadedNoDetailEvent>(Priority.VeryLow);
        this.Listen<CaptainsLeagueSceneEnabledEvent>(Priority.VeryLow);
        this.Listen<SequenceStateChangeRequest>(Priority.VeryLow);
    }

    protected override void OnEnabled() => (m_isSequenceRunning, m_lastMove) = (false, EngineHost.Current.Clock.UtcNow);

    /// <summary>
    /// The window may stay in front all night. Since events begin when the player sees them, the steps wait for his hand, which may be on
    /// its way to a button, and then for what its press opens.
    /// </summary>
    protected override void OnUpdate()
    {
        EngineHost host = EngineHost.Current;
        (InputState input, Clock clock) = (host.Input, host.Clock);
        // On its way to another window the pointer may cross this one.
        if (host.IsFocused && (input.PointerIsDown || Vector2.Distance(input.PointerPosition, m_pointer) > LongestTremor))
        {
            bool hasRested = clock.UtcNow - m_lastMove > s_longestRest;
            (m_pointer, m_lastMove, m_lastBusy) = (input.PointerPosition, clock.UtcNow, clock.Time);
            if (hasRested)
            {
                m_isBack = true;
                EventManager.Global.SendEvent(new PlayerReturnedEvent());
            }
        }

        if (!m_isBack || m_isSequenceRunning)
            return;
        if (!DI.Resolve<NavigationBar>().IsPlayInReach)
            m_lastBusy = clock.Time;
        else if (clock.Time - m_lastBusy > QuietSeconds)
            GoOn(delay: 0f);
    }

    /// <summary>What a run had left to show waits until the screen is back.</summary>
    protected override void OnDisabled()
    {
        m_isSequenceRunning = m_isStarting = false;
        Steps.Cancel();
    }

    /// <summary>After a cancellation. The step that was under way then may still be.</summary>
    private void GoOn(float delay)
    {
        m_isCancelled = false;
        if (m_isSequenceRunning)
            Steps.Resume();
        else
            StartSequence(delay).Forget();
    }

    private void BeginRun()
    {
        m_isCancelled = m_isBack = false;
        EventManager.Global.SendEvent(new MainSequenceStartedEvent());
        bool blocks = CanBlockInput();
        GlobalInputBlocker.Instance.SetBlockable(blocks);
        if (blocks)
            GlobalInputBlocker.Instance.BlockInput(ignoreBlockable: false);
        m_isSequenceRunning = true;
    }

    /// <summary>The last step of a run that was overtaken may have blocked input again after the newest had ended.</summary>
    private void EndRun(int run)
    {
        if (run != m_newestRun && m_isSequenceRunning)
            return;
        m_isSequenceRunning = false;
        GlobalInputBlocker.Instance.UnblockInput();
    }
}
