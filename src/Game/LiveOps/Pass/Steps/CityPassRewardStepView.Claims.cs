/*
 * Turns taps into claims and plays the animations of a row. The claim button and the card can both
 * lead to Claim, which marks the reward and starts CollectReward; a card that cannot be claimed
 * opens the bubble instead. The animations work on the claim button's scale, its animator and the
 * lock's rotation, and bring them back to rest when they end.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.LiveOps;

/// <summary>What taps on a row do.</summary>
public sealed partial class CityPassRewardStepView
{
    private const float PopSeconds = 0.35f;
    private const float SecondsUntilLabels = 0.275f;

    private TweenHandle m_shakeLockTween;

    /// <summary>Lets a claim button pop in.</summary>
    public static async Promise AnimateButtonScale(Button button, float delay, float duration)
    {
        button.SceneObject.SetActive(false);
        SetBeckoning(button, false);
        await (delay > 0f ? Promise.Wait(delay) : Promise.NextFrame());
        // Scaled to zero while still hidden, so the button does not flash up at full size.
        button.Transform.LocalScale = Vector3.Zero;
        button.SceneObject.SetActive(true);
        await button.Transform.JTScale(Vector3.One, duration, JTEase.OutBack);
        button.IsInteractable = true;
        SetBeckoning(button, true);
    }

    public void OnRegularRewardClaimButtonClicked() => Claim(isPremium: false);

    public void OnPremiumRewardClaimButtonClicked() => Claim(isPremium: true);

    public void OnRegularRewardInfoButtonClicked() => OnRewardClicked(isPremium: false);

    public void OnPremiumRewardInfoButtonClicked()
    {
        // In the tutorial a tap on the card only starts those animations: no shake, no claim and
        // no bubble.
        if (IsInTutorial)
        {
            CityPassManager.PlayPremiumPassStateRecoveryAnimations();
            return;
        }

        ShakeLock();
        OnRewardClicked(isPremium: true);
    }

    /// <summary>Claims the column if that can be, and otherwise tells what it holds.</summary>
    public void OnRewardClicked(bool isPremium)
    {
        if (CanBeClaimed(isPremium))
            Claim(isPremium);
        else if (DI.TryResolve<RewardPopupView>(out RewardPopupView? bubble))
            bubble.Show(this, m_index, isPremium);
    }

    /// <summary>Grants and reports inside the call; the show follows.</summary>
    public async Promise CollectReward(bool isPremium)
    {
        CityPassRewardColumn column = GetColumn(isPremium);
        Reward[] rewards = m_rewardStep.Reward.GetRewards(isPremium);
        RewardService.Instance.GiveRewards(rewards);
        NorbelAnalytics.SendEvent(new CityPassStepRewardCollectedAnalyticsEvent(isPremium, rewards), save: true);
        EngineLog.Info("pass step reward collected event sent");

        SetBeckoning(column.ClaimButton, false);
        // Not awaited: the labels start after 0.275 of its 0.35 seconds. The tick then waits
        // another 0.075 and so begins to grow at 0.35, just as the button is gone.
        column.ClaimButton.Transform.JTScale(Vector3.Zero, PopSeconds, JTEase.InBack);
        await Promise.Wait(SecondsUntilLabels);
        LaunchLabels(rewards, column.Item);
        column.Tick.Transform.LocalScale = Vector3.Zero;
        column.Tick.Enabled = true;
        await column.Tick.Transform.JTScale(Vector3.One, PopSeconds, JTEase.OutBack).SetDelay(0.075f);

        // Once the button is hidden, its scale and animator go back to normal, ready for the next
        // time it is shown.
        column.ClaimButton.SceneObject.SetActive(false);
        column.ClaimButton.Transform.LocalScale = Vector3.One;
        SetBeckoning(column.ClaimButton, true);
        RefreshVisuals(isAnimated: false);
    }

    public void ShakeLock()
    {
        // A tap may come in the middle of a shake, so the lock is set upright first and the new
        // shake starts from rest.
        m_shakeLockTween.Kill();
        m_lockRotationParent.LocalRotation = Quaternion.Identity;
        if (!m_lockAnimator.IsRunning)
            return;
        m_shakeLockTween = m_lockRotationParent
            .JTShakeLocalRotation(
                m_settings.Strength, m_settings.Period, m_settings.Duration,
                m_settings.FrequencyEase, m_settings.StrengthEase, m_settings.Randomization)
            .OnCompleted(m_lockRotationParent, static shaken => shaken.LocalRotation = Quaternion.Identity);
    }

    public async Promise PlayPremiumUnlockAnimationAsync()
    {
        m_lockAnimator.Unlock();
        // Leaves the lock object and the premium button alone, as the one is still springing open
        // and the other pops in below.
        RefreshVisuals(isAnimated: true);
        await Promise.NextFrame();
        // A row with nothing to claim ends here. The others show the button after 0.25 seconds,
        // let it grow for 0.35 and only then refresh, which hides the lock if the tutorial is
        // completed.
        if (!CanBeClaimed(isPremium: true))
            return;

        await AnimateButtonScale(Premium.ClaimButton, 0.25f, PopSeconds);
        RefreshVisuals(isAnimated: false);
    }

    /// <summary>The button's own animator would fight a tween of its scale.</summary>
    private static void SetBeckoning(Button button, bool beckons) => button.SceneObject.GetComponent<Animator>()?.Enabled = beckons;

    /// <summary>The flag reaches the disk with what it grants.</summary>
    private void Claim(bool isPremium)
    {
        // Stops a second tap, since the flag is set before the reward is granted.
        if (IsClaimed(isPremium))
            return;
        CityPassSavedData.MarkClaimed(m_index, isPremium);
        CollectReward(isPremium).Forget();
    }

    private void LaunchLabels(Reward[] rewards, CityPassRewardItem item)
    {
        Vector3[] offsets = m_settings.MultiRewardOffsets;
        foreach ((int place, Reward reward) in rewards.Index())
        {
            PoolObject rented = PrefabPool.Rent(RewardCollectAnimator.Template);
            RewardCollectAnimator label = (RewardCollectAnimator)rented.CustomReference!;
            // Several rewards take the offsets in turn: with three offsets the fourth label uses
            // the first again, as 3 % 3 is 0. A single reward gets none, and neither does an empty
            // list of offsets, where the remainder would divide by zero.
            Vector3 offset = rewards.Length > 1 && offsets.Length > 0 ? offsets[place % offsets.Length] : Vector3.Zero;
            label.SetData(reward, rented, item, offset, m_settings.DelayBetweenRewards * place);
            label.PlayAnimationAsync().Forget();
        }
    }
}
