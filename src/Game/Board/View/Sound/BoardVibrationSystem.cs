/*
 * Answers matches, refused swaps, power-ups and propellers with vibration. Matches play a Feedback
 * chosen by their reward, while the others send a preset straight to NorbelVibration. Repeated
 * vibrations run through Repeat on the TimedScheduler. All propellers in the air share one ticking
 * timer: the first launch starts it, and the last explosion or the disposal of the system stops
 * it.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Board.View;

/// <summary>Lets the player feel matches, refused swaps and flying propellers.</summary>
public sealed class BoardVibrationSystem :
    GameSystem<BoardVibrationSystem>,
    IEventHandler<AutoMatchCompletedEvent>,
    IEventHandler<ManualMatchCompletedEvent>,
    IEventHandler<MatchSwapFailEvent>,
    IEventHandler<PowerUpUsedEvent>,
    IEventHandler<PropellerUsedEvent>,
    IEventHandler<PropellerExplodedEvent>
{
    /// <summary>
    /// Time between the pulses of a power-up that vibrates more than once.
    /// </summary>
    private const int PowerUpIntervalMs = 110;
    /// <summary>
    /// Ends the ticking even if no explosion is reported: at the default interval of 80 ms, 100
    /// ticks last 8 seconds.
    /// </summary>
    private const int MaxMidAirTicks = 100;

    private TimedScheduler m_timedScheduler = null!;
    /// <summary>
    /// Raised by each launch and lowered by each explosion.
    /// </summary>
    private int m_activePropellerCount;
    /// <summary>
    /// Null when no propeller timer has been started or the last one was stopped.
    /// </summary>
    private ScheduledEventHandle? m_propellerVibrationTimerHandle;

    [Designer]
    private Feedback? m_autoMatchFeedback;

    [Designer]
    private Feedback? m_manualMatchFeedback;

    /// <summary>For every match that makes a special piece.</summary>
    [Designer]
    private Feedback? m_manualMatchRewardedFeedback;

    [Designer]
    private VibrationPreset? m_matchSwapFailVibration;

    [Designer]
    private VibrationPreset? m_propellerLaunchVibration;

    /// <summary>When the last one in the air lands.</summary>
    [Designer]
    private VibrationPreset? m_propellerExplosionVibration;

    [Designer]
    private VibrationPreset? m_propellerMidAirSingleVibration;

    /// <summary>In milliseconds.</summary>
    [Designer(Min = 1)]
    private int m_propellerMidAirVibrationInterval = 80;

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        boardContainer.Bind(this);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_timedScheduler = DI.Resolve<TimedScheduler>();
        // Propellers still in the air when a session ended must not count in the next.
        m_activePropellerCount = 0;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<AutoMatchCompletedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<ManualMatchCompletedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<MatchSwapFailEvent>(this, Priority.VeryLow);
        eventManager.AddListener<PowerUpUsedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<PropellerUsedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<PropellerExplodedEvent>(this, Priority.VeryLow);
    }

    public void OnEventReceived(ref AutoMatchCompletedEvent evt) => Play(evt.Shape, m_autoMatchFeedback);

    public void OnEventReceived(ref ManualMatchCompletedEvent evt) => Play(evt.Shape, m_manualMatchFeedback);

    public void OnEventReceived(ref MatchSwapFailEvent evt) => NorbelVibration.Vibrate(m_matchSwapFailVibration);

    /// <summary>
    /// The first pulse comes at once and counts as one. With a VibrationCount of 3, two more follow
    /// after 110 and 220 ms.
    /// </summary>
    public void OnEventReceived(ref PowerUpUsedEvent evt)
    {
        NorbelVibration.Vibrate(evt.PowerUpDefinition.VibrationOnUse);
        if (evt.PowerUpDefinition.VibrationCount > 1)
            Repeat(evt.PowerUpDefinition.VibrationOnUse, evt.PowerUpDefinition.VibrationCount - 1, PowerUpIntervalMs);
    }

    public void OnEventReceived(ref PropellerUsedEvent evt)
    {
        NorbelVibration.Vibrate(m_propellerLaunchVibration);
        // Further launches keep the timer that exists, so several propellers don't tick on top of
        // each other.
        if (++m_activePropellerCount >= 1)
            m_propellerVibrationTimerHandle ??= Repeat(m_propellerMidAirSingleVibration, MaxMidAirTicks, m_propellerMidAirVibrationInterval);
    }

    /// <summary>
    /// With two in the air, the first explosion leaves a count of 1 and does nothing; the second
    /// reaches 0, stops the ticks and gives the landing vibration.
    /// </summary>
    public void OnEventReceived(ref PropellerExplodedEvent evt)
    {
        if (--m_activePropellerCount > 0)
            return;

        StopTicking();
        NorbelVibration.Vibrate(m_propellerExplosionVibration);
    }

    /// <summary>
    /// The scheduler isn't owned by this system, so a running timer has to be cancelled here.
    /// </summary>
    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        StopTicking();
    }

    /// <summary>
    /// Vibrates count times, first after one interval and not at once. The lambda counts down its
    /// own captured copy, so parallel repeats don't disturb each other. Moving ExecutesAt on
    /// schedules the next pulse; leaving it alone makes this pulse the last.
    /// </summary>
    private ScheduledEventHandle Repeat(VibrationPreset? preset, int count, int intervalMs) =>
        m_timedScheduler.ScheduleOffset(default, intervalMs, (ref ScheduledEventData data, long now) =>
        {
            NorbelVibration.Vibrate(preset);
            if (--count > 0)
                data.ExecutesAt = now + intervalMs;
        });

    private void StopTicking()
    {
        // The timer may have run out by itself, and then there is nothing to cancel.
        if (m_propellerVibrationTimerHandle is { IsActive: true } timer)
            timer.Cancel();

        // Cleared so that the next launch can start a new timer through its null check.
        m_propellerVibrationTimerHandle = null;
    }

    /// <summary>
    /// A reward overrides the caller's feedback, for automatic and manual matches alike. A feedback
    /// left unset means no vibration.
    /// </summary>
    private void Play(MatchShape shape, Feedback? plainFeedback)
    {
        Feedback? feedback = shape.Reward.IsValid ? m_manualMatchRewardedFeedback : plainFeedback;
        feedback?.Play();
    }
}
