/*
 * Grants an amount to DataVariable and then shows it as coins that fly into a counter.
 * SetReferences must come before PlayRewardAnimation, which uses the icon animator without a
 * check. A play changes the variable and saves at once; the coins, sound, vibration and text
 * run-up are started without being awaited and only follow the timings in Flight. Each coin runs
 * its own async method, and m_objectsInUse tells these methods which coins still fly. The coin
 * that empties the list ends the play, while OnDisabled empties it early and so stops them all.
 */
using System.Numerics;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>Grants an amount to one counter at once, and then lets coins fly into the counter while its text runs up.</summary>
public sealed class RewardPlayer : Component
{
    private const float PulseScale = 1.05f;

    /// <summary>
    /// A coin is in this list from its spawn until it lands. The async methods look here after each
    /// wait: a coin that is missing was already returned by OnDisabled and must not be touched or
    /// returned again.
    /// </summary>
    private readonly List<PoolObject> m_objectsInUse = [];

    private IconAnimator m_iconAnimator = null!;
    private IntObserver? m_observer;
    private TextConsumer? m_consumer;
    private ParticleSystem? m_collectVfx;
    /// <summary>
    /// Null means the icon's own transform, which the next play fills in. OnDisabled clears this
    /// and the target, so a later play falls back to the icon unless SetReferences is called again.
    /// </summary>
    private Transform? m_animationParent;
    private Transform? m_rewardCollectTarget;
    private bool m_pageClosed;

    /// <summary>Tells how many plays run on the same icon, so that only the last one lets it rest. Forgotten after each play.</summary>
    public Func<int>? GetActiveRewardAnimationCount { get; set; }

    public IntVariable DataVariable { get; set; } = null!;

    public RewardFlight Flight { get; set; } = null!;

    /// <summary>Adds one that pays gold. Its coins come from a pool of the home screen.</summary>
    public static RewardPlayer AddForGold(SceneObject owner) => owner.AddComponent<RewardPlayer>(player =>
    {
        player.DataVariable = UserInventory.Default.GoldVariable;
        player.Flight = EngineHost.Current.Assets.Get<RewardFlight>("rewards/flight_gold");
    });

    public static async Promise GiveVibrationFeedbackDelayed(float vibrationDelay, VibrationPreset? vibrationPreset)
    {
        await Promise.Wait(vibrationDelay);
        NorbelVibration.Vibrate(vibrationPreset);
    }

    public static async Promise GiveAudioFeedbackDelayed(float audioDelay, AudioClip? collectAudio)
    {
        await Promise.Wait(audioDelay);
        GlobalAudio.Instance.PlayOneShot(collectAudio);
    }

    /// <param name="animParent">The icon, unless it is given; so is the target.</param>
    public void SetReferences(
        IconAnimator iconAnimator,
        IntObserver observer,
        TextConsumer consumer,
        IText countText,
        ParticleSystem? collectVfx,
        Transform? animParent,
        Transform? rewardCollectTarget)
    {
        m_iconAnimator = iconAnimator;
        m_observer = observer;
        m_consumer = consumer;
        consumer.Text = countText;
        m_collectVfx = collectVfx;
        m_animationParent = animParent;
        m_rewardCollectTarget = rewardCollectTarget;
    }

    /// <param name="duration">Seconds until the last coin has landed.</param>
    public void PlayRewardAnimation(int rewardCount, Transform animStartRef, bool blockInputOnStart, bool unblockInputOnComplete, out float duration)
    {
        m_animationParent ??= m_iconAnimator.Icon;
        m_rewardCollectTarget ??= m_iconAnimator.Icon;
        if (blockInputOnStart)
            GlobalInputBlocker.Instance.BlockInput();

        // Detached before the amount is added, so that the text doesn't follow the variable while
        // RunUp counts. OnLastLanding or OnDisabled attaches it again.
        DetachConsumer();
        DataVariable.Add(rewardCount);
        PlayCountIncrementAnimation(rewardCount);
        m_iconAnimator.SetAnimatorEnabled(false);
        GiveVibrationFeedbackDelayed(Flight.FirstLanding, Flight.VibrationPreset).Forget();
        GiveAudioFeedbackDelayed(Flight.CollectAudioPlayDelay, Flight.CollectAudio).Forget();
        PlayRewardAnimationMultiAsync(animStartRef).Forget();

        // Matches the last coin's landing. With a FirstLanding of 1 s, an interval of 0.1 s and 5
        // coins, they land at 1.1, 1.2 and so on to 1.5 s, and this gives 1 + 0.1 * 5 = 1.5 s.
        duration = Flight.FirstLanding + Flight.LandingsDuration;
        if (unblockInputOnComplete)
            GlobalInputBlocker.Instance.UnblockInputDelayed(duration).Forget();
        GlobalSave.SaveToDisk();
    }

    /// <summary>Coins that haven't set out yet end where they are.</summary>
    public void SetPageClosed() => m_pageClosed = true;

    public void AttachConsumer() => UtilityFunctions.AttachConsumer(m_observer, m_consumer);

    public void DetachConsumer() => UtilityFunctions.DetachConsumer(m_observer, m_consumer);

    protected override void OnEnabled()
    {
        m_pageClosed = false;
        AttachConsumer();
    }

    protected override void OnDisabled()
    {
        AttachConsumer();
        // A null parent also ends the spawn loop in PlayRewardAnimationMultiAsync, which tests it
        // before each coin.
        m_animationParent = m_rewardCollectTarget = null;
        m_objectsInUse.ForEach(FlyingIcons.Return);
        m_objectsInUse.Clear();
    }

    private void PlayCountIncrementAnimation(int rewardCount)
    {
        // The amount is already in the variable, so the old value is worked out backwards: after
        // 25 are added to 100, the text runs from 125 - 25 = 100 to 125.
        int before = DataVariable.Value - rewardCount;
        CounterText.Of(m_observer, m_consumer)?.RunUp(before, DataVariable.Value, Flight.LandingsDuration).SetDelay(Flight.FirstLanding);
    }

    private async Promise PlayRewardAnimationMultiAsync(Transform start)
    {
        for (int i = 0; i < Flight.SpawnCount && m_animationParent is { } parent; i++)
        {
            PlayRewardAnimationSingleAsync(FlyingIcons.Spawn(Flight, parent, start.Position, i)).Forget();
            await Promise.Wait(Flight.SpawnInterval);
        }
    }

    private async Promise PlayRewardAnimationSingleAsync(PoolObject coin)
    {
        m_objectsInUse.Add(coin);
        // The extra SpawnInterval lets the next coin join the list before this one can land.
        // Without it the list could run empty between two coins and OnLastLanding would come too
        // early.
        await Promise.Wait(Flight.ScaleUpDuration + Flight.SpawnInterval + Flight.MoveStartDelay);
        if (!m_objectsInUse.Contains(coin))
            return;

        TweenHandle shrink = coin.Transform.JTScale(new Vector3(Flight.ScaleDownTarget), Flight.ScaleDownDuration, Flight.ScaleDownEase);
        // Repeated for each coin, because the last landing of an earlier play may have switched
        // the animator on again since this play began.
        m_iconAnimator.SetAnimatorEnabled(false);
        // The delay makes the growth end just as the coin lands: it starts one SpawnInterval
        // before the end of the move and takes that long.
        m_iconAnimator.Root.JTScaleBy(new Vector3(PulseScale), Flight.SpawnInterval, JTEase.InOutQuad)
            .SetLoops(TweenLoopType.Yoyo, 1).SetDelay(Flight.MoveDuration - Flight.SpawnInterval);
        if (!m_pageClosed)
            await coin.Transform.JTMove(m_rewardCollectTarget!.Position, Flight.MoveDuration, Flight.MoveEase);
        // The shrinking may outlast the move, and must not go on scaling a coin that is back in
        // its pool.
        shrink.Kill();
        if (!m_objectsInUse.Remove(coin))
            return;

        m_collectVfx?.BurstAt(coin.Transform.Position, random: true);
        FlyingIcons.Return(coin);
        if (m_objectsInUse.Count == 0)
            OnLastLanding();
    }

    private void OnLastLanding()
    {
        AttachConsumer();
        // Without a callback this play counts as the only one. With others still running on the
        // icon, its scale and animator are left to them.
        if ((GetActiveRewardAnimationCount?.Invoke() ?? 1) <= 1)
        {
            m_iconAnimator.Root.LocalScale = Vector3.One;
            m_iconAnimator.SetAnimatorEnabled(true);
        }

        GetActiveRewardAnimationCount = null;
    }
}
