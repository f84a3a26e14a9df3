/*
 * Turns what happens on the board and around it into sounds. SubscribeToEvents registers a handler
 * for each event, and the handlers choose a clip and pass it to QueueAudio in the other half of
 * the class, which plays it at once. Most of them map one event to one designer field; the rest
 * look at the item, the match or the swap result first. The cascade counter is shared by the match
 * handlers and picks the sound of each further automatic match. Two sounds come later than their
 * event: a power-up's finishing clip and the second half of a refused swap.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.PowerUps;
using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <content>Which event is heard how.</content>
public sealed partial class AudioManager :
    IEventHandler<WillDestroyItemEvent>,
    IEventHandler<ObstacleDamagedEvent>,
    IEventHandler<PowerUpSoundEvent>,
    IEventHandler<PropellerUsedEvent>,
    IEventHandler<PropellerExplodedEvent>,
    IEventHandler<PropellerCreatedEvent>,
    IEventHandler<BombUsedEvent>,
    IEventHandler<BearBoxExplodedEvent>,
    IEventHandler<BearHitEvent>,
    IEventHandler<LollipopDamagedEvent>,
    IEventHandler<LevelFail_AddMovesEvent>,
    IEventHandler<AutoMatchCompletedEvent>,
    IEventHandler<ManualMatchCompletedEvent>,
    IEventHandler<MatchSwapSuccessEvent>,
    IEventHandler<MatchSwapFailEvent>,
    IEventHandler<ItemFallEndEvent>,
    IEventHandler<GoalReachedUITargetEvent>,
    IEventHandler<CascadeStableEvent>,
    IEventHandler<TriggerLevelCompletedPopUpEvent>,
    IEventHandler<WinStreakChestFlyEvent>,
    IEventHandler<WinStreakChestOpenEvent>,
    IEventHandler<WinStreakChestCloseEvent>,
    IEventHandler<WinStreakChestRewardPlacedEvent>,
    IEventHandler<WinStreakProgressLostEvent>
{
    /// <summary>
    /// Gap between the swap sound and the refusal sound, so that the two are heard one after the
    /// other.
    /// </summary>
    private const float SwapBackDelaySeconds = 0.15f;

    /// <summary>
    /// Automatic matches without a reward since the last reset, used as the index into
    /// m_autoMatchCompletedAudio. A manual match, a stable board and a new session set it back to
    /// 0.
    /// </summary>
    private int m_cascadeMatchCount;

    /// <summary>
    /// A handler is heard only if its event is registered here, so a new IEventHandler on the class
    /// needs its line too. Board events go through the session's event manager, the level-end and
    /// win streak events through ListenGlobally.
    /// </summary>
    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<WillDestroyItemEvent>(this, Priority.VeryLow);
        eventManager.AddListener<ObstacleDamagedEvent>(this, Priority.VeryLow);
        // The one listener at VeryHigh; the others are registered at VeryLow.
        eventManager.AddListener<PowerUpSoundEvent>(this, Priority.VeryHigh);
        eventManager.AddListener<PropellerUsedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<PropellerExplodedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<PropellerCreatedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<BombUsedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<BearBoxExplodedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<BearHitEvent>(this, Priority.VeryLow);
        eventManager.AddListener<LollipopDamagedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<LevelFail_AddMovesEvent>(this, Priority.VeryLow);
        eventManager.AddListener<AutoMatchCompletedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<ManualMatchCompletedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<MatchSwapSuccessEvent>(this, Priority.VeryLow);
        eventManager.AddListener<MatchSwapFailEvent>(this, Priority.VeryLow);
        eventManager.AddListener<ItemFallEndEvent>(this, Priority.VeryLow);
        eventManager.AddListener<GoalReachedUITargetEvent>(this, Priority.VeryLow);
        eventManager.AddListener<CascadeStableEvent>(this, Priority.VeryLow);
        ListenGlobally<TriggerLevelCompletedPopUpEvent>(Priority.VeryLow);
        ListenGlobally<WinStreakChestFlyEvent>(Priority.VeryLow);
        ListenGlobally<WinStreakChestOpenEvent>(Priority.VeryLow);
        ListenGlobally<WinStreakChestCloseEvent>(Priority.VeryLow);
        ListenGlobally<WinStreakChestRewardPlacedEvent>(Priority.VeryLow);
        ListenGlobally<WinStreakProgressLostEvent>(Priority.VeryLow);
    }

    /// <summary>
    /// Internal destructions and items flagged DisableSounds stay silent. Otherwise a
    /// DestroyedAudioClip on the item's template wins over the default sound.
    /// </summary>
    public void OnEventReceived(ref WillDestroyItemEvent evt)
    {
        if (evt.IsInternal || evt.Item.Flags.HasFlag(BoardFlags.DisableSounds))
            return;
        if (GetItemTemplate(evt.Item.TemplateId).TryGetComponent<DestroyedAudioClip>(out DestroyedAudioClip? own))
            QueueAudio(own.Clip);
        else
            QueueAudio(m_defaultItemDestroyedAudio);
    }

    /// <summary>
    /// Prefers the hit clip and falls back to the destruction clip. Unlike a destruction, a hit on
    /// an item without its own component makes no sound.
    /// </summary>
    public void OnEventReceived(ref ObstacleDamagedEvent evt)
    {
        if (evt.Item.IsValid && GetItemTemplate(evt.Item.TemplateId).TryGetComponent<DestroyedAudioClip>(out DestroyedAudioClip? own))
            QueueAudio(own.HitClip ?? own.Clip);
    }

    /// <summary>
    /// Plays the use clip now and leaves the finishing clip to the scheduler, with the definition's
    /// delay turned from seconds into milliseconds.
    /// </summary>
    public void OnEventReceived(ref PowerUpSoundEvent evt)
    {
        PowerUpDefinition powerUp = evt.PowerUpDefinition;
        QueueAudio(powerUp.AudioClipOnUse);
        // The callback is static and captures nothing: the manager travels as Context1 and the
        // clip as Context2, and the casts must match that order.
        DI.Resolve<TimedScheduler>().ScheduleOffset(
            new ContextParams(this, powerUp.AudioClipOnFinish),
            TimeUtility.SecToMs(powerUp.AudioClipOnFinishDelay),
            static (ref data, _) => ((AudioManager)data.ContextParameters.Context1!).QueueAudio((AudioClip?)data.ContextParameters.Context2));
    }

    public void OnEventReceived(ref PropellerUsedEvent evt) => QueueAudio(m_propellerLaunchAudio);

    /// <summary>
    /// Heard for each propeller, while BoardVibrationSystem answers only the last one in the air.
    /// </summary>
    public void OnEventReceived(ref PropellerExplodedEvent evt) => QueueAudio(m_propellerExplosionAudio);

    public void OnEventReceived(ref PropellerCreatedEvent evt) => QueueAudio(m_propellerCreatedAudio);

    public void OnEventReceived(ref BombUsedEvent evt) => QueueAudio(m_bombExplosionAudio);

    public void OnEventReceived(ref BearBoxExplodedEvent evt) => QueueAudio(m_bearBoxExplosionAudio);

    public void OnEventReceived(ref BearHitEvent evt) => QueueAudio(m_bearCollectedAudio);

    /// <summary>
    /// The event is sent for hits and for the final blow alike; IsDestroyed tells them apart.
    /// </summary>
    public void OnEventReceived(ref LollipopDamagedEvent evt) => QueueAudio(evt.IsDestroyed ? m_lollipopBoxDestroyedAudio : m_lollipopDamagedAudio);

    public void OnEventReceived(ref LevelFail_AddMovesEvent evt) => QueueAudio(m_addMovesAudio);

    /// <summary>
    /// With three sets, successive matches play sets 0, 1, 2, 2 and so on. The length check keeps
    /// an empty array from being indexed with -1. A match with a reward neither sounds nor advances
    /// the counter.
    /// </summary>
    public void OnEventReceived(ref AutoMatchCompletedEvent evt)
    {
        // What a match creates is heard by itself.
        if (!evt.Shape.Reward.IsValid && m_autoMatchCompletedAudio.Length > 0)
            QueueAudio(m_autoMatchCompletedAudio[Math.Min(m_cascadeMatchCount++, m_autoMatchCompletedAudio.Length - 1)]);
    }

    /// <summary>
    /// The player's own match begins a new cascade.
    /// </summary>
    public void OnEventReceived(ref ManualMatchCompletedEvent evt)
    {
        // Reset before the reward check, so that a match that makes a special piece also starts
        // the count anew.
        m_cascadeMatchCount = 0;
        if (!evt.Shape.Reward.IsValid)
            QueueAudio(m_manualMatchCompletedAudio);
    }

    /// <summary>
    /// Once the board is at rest, the next automatic match starts again with the first set.
    /// </summary>
    public void OnEventReceived(ref CascadeStableEvent evt) => m_cascadeMatchCount = 0;

    public void OnEventReceived(ref MatchSwapSuccessEvent evt) => QueueAudio(m_matchSwapSuccessAudio);

    /// <summary>
    /// Only SwapResult.Fail is heard; other results return early. The swap sounds like a good one
    /// at first, and the refusal follows after the delay.
    /// </summary>
    public void OnEventReceived(ref MatchSwapFailEvent evt)
    {
        if (evt.Result != SwapResult.Fail)
            return;
        QueueAudio(m_matchSwapSuccessAudio);
        // Not awaited, because the handler must return while the delay runs.
        PlaySwapBackAsync().Forget();
    }

    public void OnEventReceived(ref ItemFallEndEvent evt) => QueueAudio(m_itemLandedAudio);

    public void OnEventReceived(ref GoalReachedUITargetEvent evt) => QueueAudio(m_goalReachedAudio);

    public void OnEventReceived(ref TriggerLevelCompletedPopUpEvent evt) => QueueAudio(m_levelEndAudio);

    public void OnEventReceived(ref WinStreakChestFlyEvent evt) => QueueAudio(m_winStreakChestProgressAudio);

    public void OnEventReceived(ref WinStreakChestOpenEvent evt) => QueueAudio(m_winStreakChestOpenAudio);

    public void OnEventReceived(ref WinStreakChestCloseEvent evt) => QueueAudio(m_winStreakChestCloseAudio);

    public void OnEventReceived(ref WinStreakChestRewardPlacedEvent evt) => QueueAudio(m_winStreakChestRewardPlacedAudio);

    public void OnEventReceived(ref WinStreakProgressLostEvent evt) => QueueAudio(m_winStreakChestProgressLostAudio);

    /// <summary>
    /// Waits on the session rather than on a plain timer. When the wait yields false, the refusal
    /// sound is dropped.
    /// </summary>
    private async Promise PlaySwapBackAsync()
    {
        if (await Session.WaitAsync(SwapBackDelaySeconds))
            QueueAudio(m_matchSwapFailAudio);
    }
}
