/*
 * Plays the effects and haptics of building and attacking, and swaps the scene's music for the
 * attack music and back. Building events arrive through the listeners set in OnCreated; everything
 * else is called directly, through Get. Add creates the one object with its own music controller
 * and hands that over before the object comes on. EnableAttackMusic has to go before
 * DisableAttackMusic, because it is what remembers the controller to return to.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Platform;

namespace Tallbrook.Meta;

/// <summary>What the player hears and feels of building and attacking, and the change of music between home and an opponent's town.</summary>
public sealed class AttackFeedbackManager : Component,
    IEventHandler<BuildingRepairStartedEvent>, IEventHandler<BuildingUpgradeStartedEvent>, IEventHandler<BuildingDemolishEvent>
{
    /// <summary>From the otter's appearance until the bomb leaves.</summary>
    internal const float ThrowSeconds = 0.3f;

    private const float MusicFadeSeconds = 0.5f;

    /// <summary>
    /// Effects are optional: Find gives null for a missing asset, and every play goes through a
    /// null check. The lookup runs during construction, so the engine host must be up by then.
    /// </summary>
    private readonly Feedback? m_upgradeFeedback = Find("upgrade");
    private readonly Feedback? m_repairFeedback = Find("repair");
    private readonly Feedback? m_demolishFeedback = Find("demolish");
    private readonly Feedback? m_shieldFeedback = Find("shield");
    private readonly Feedback? m_shuffleFeedback = Find("shuffle");
    private readonly Feedback? m_attackZoomFeedback = Find("zoom");
    private readonly Feedback? m_piggyBombThrowFeedback = Find("throw");
    private readonly Feedback? m_bombFallFeedback = Find("fall");
    /// <summary>
    /// Unlike the effects, haptics are fetched with Get and have no null path here.
    /// </summary>
    private readonly HapticTimelineAsset m_shieldHaptic = GetHaptic("shield_step");
    private readonly HapticTimelineAsset m_upgradeStepHaptic = GetHaptic("upgrade_step");
    private readonly HapticTimelineAsset m_repairStepHaptic = GetHaptic("repair_step");

    [Designer]
    private float m_repairFeedbackDelay = 0.3f;

    [Designer]
    private float m_upgradeFeedbackDelay = 0.3f;

    [Designer]
    private float m_bombFallFeedbackDelay = 0.2f;

    /// <summary>
    /// Handed over as the target volume, where FadeInMusic uses 1 for full: 0.5 fades to half, not
    /// by a share of time.
    /// </summary>
    [Designer]
    private float m_musicFadeOutPercentage = 0.5f;

    /// <summary>
    /// Set by the initialiser in Add.
    /// </summary>
    private MusicController m_musicController = null!;
    /// <summary>
    /// Null until the first EnableAttackMusic.
    /// </summary>
    private MusicController? m_mainMusicController;

    public static AttackFeedbackManager Get() => DI.Resolve<AttackFeedbackManager>();

    public static async Promise DelayedFeedback(Feedback? feedback, float delay)
    {
        // The wait takes place even with no effect to play, so a caller that awaits this keeps its
        // timing when an asset is missing.
        await Promise.Wait(delay);
        feedback?.Play();
    }

    public void PlayAttackZoomFeedback() => m_attackZoomFeedback?.Play();

    [PublicAPI]
    public void PlayShuffleFeedback() => m_shuffleFeedback?.Play();

    /// <summary>
    /// Only the haptic; the shield's effect comes with the BuildingDemolishEvent of a failed
    /// attack.
    /// </summary>
    public void PlayShieldFeedback() => HapticPlayer.PlayTimeline(m_shieldHaptic);

    public void PlayUpgradeFeedback() => HapticPlayer.PlayTimeline(m_upgradeStepHaptic);

    public void PlayRepairFeedback() => HapticPlayer.PlayTimeline(m_repairStepHaptic);

    /// <summary>
    /// The promise completes as the effect starts, so a caller can await it to know when the throw
    /// happens.
    /// </summary>
    public Promise PlayPiggyBombThrowFeedbackAsync() => DelayedFeedback(m_piggyBombThrowFeedback, ThrowSeconds);

    public Promise PlayBombFallFeedbackAsync() => DelayedFeedback(m_bombFallFeedback, m_bombFallFeedbackDelay);

    public void EnableAttackMusic()
    {
        // A second call while the attack music is already current must not overwrite the
        // remembered controller, or there would be no way back to the home music.
        if (MusicController.Current != m_musicController)
            m_mainMusicController = MusicController.Current;
        Switch(m_mainMusicController, m_musicController);
    }

    /// <summary>
    /// Without an earlier EnableAttackMusic this silences the attack music and starts nothing.
    /// </summary>
    public void DisableAttackMusic() => Switch(m_musicController, m_mainMusicController);

    /// <summary>
    /// Both fades touch the attack controller only; the home music keeps its volume.
    /// </summary>
    public void FadeOutMusic() => m_musicController.FadeMusicVolume(m_musicFadeOutPercentage, MusicFadeSeconds, delay: 0f);

    public void FadeInMusic(float delay) => m_musicController.FadeMusicVolume(1f, MusicFadeSeconds, delay);

    /// <summary>
    /// An async method can't take a ref parameter, so the handler passes on just the effect and the
    /// delay, and lets the wait run by itself.
    /// </summary>
    public void OnEventReceived(ref BuildingRepairStartedEvent evt) => DelayedFeedback(m_repairFeedback, m_repairFeedbackDelay).Forget();

    public void OnEventReceived(ref BuildingUpgradeStartedEvent evt) => DelayedFeedback(m_upgradeFeedback, m_upgradeFeedbackDelay).Forget();

    public void OnEventReceived(ref BuildingDemolishEvent evt) => (evt.IsSuccess ? m_demolishFeedback : m_shieldFeedback)?.Play();

    internal static void Add(Transform parent)
    {
        // Built while it is off, or the attack music would pass for the scene's own.
        SceneObject root = new("Feedback", parent);
        root.SetActive(false);
        MusicController music = MusicController.Add(root.Transform, "music/attack");
        // Off separately from the root, so that the music stays silent when the root comes on,
        // until Switch turns it on.
        music.SceneObject.SetActive(false);
        root.AddComponent<AttackFeedbackManager>(manager => manager.m_musicController = music);
        root.SetActive(true);
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        this.Listen<BuildingRepairStartedEvent>();
        this.Listen<BuildingUpgradeStartedEvent>();
        this.Listen<BuildingDemolishEvent>();
    }

    /// <summary>
    /// "upgrade" is looked up as "feedbacks/town_upgrade".
    /// </summary>
    private static Feedback? Find(string name) => EngineHost.Current.Assets.TryGet($"feedbacks/town_{name}", out Feedback? feedback) ? feedback : null;

    private static HapticTimelineAsset GetHaptic(string name) => EngineHost.Current.Assets.Get<HapticTimelineAsset>($"haptics/{name}");

    /// <summary>
    /// The old controller goes off before the new one comes on, so the two are not on together.
    /// Either may be null, and that side is then skipped.
    /// </summary>
    private static void Switch(MusicController? from, MusicController? to)
    {
        from?.SceneObject.SetActive(false);
        to?.SceneObject.SetActive(true);
        to?.ToggleMusic(true);
    }
}
