/*
 * Plays the arrival of new pass points on the button at home. PlayProgressAnimationAsync finds the
 * stretch that the ring shows, sends icons from m_animStartTarget to m_iconTarget and then fills
 * the ring. The saved button progress is raised after the fill, and the feedback for a completed
 * step comes last because its badge is counted from that progress. Timings and looks come from
 * m_settings.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>New points fly in as keys, and the ring follows.</summary>
public sealed partial class CityPassButton
{
    public static readonly int CollectProperty = AnimatorHash.Of("Collect");
    public static readonly int IdleProperty = AnimatorHash.Of("ReturnIdle");
    public static readonly int StepCompletedProperty = AnimatorHash.Of("StepCompleted");

    private const float LongestRowSeconds = 1f;

    private X2RewardAnimation m_x2RewardAnimation = null!;
    private ParticleImage m_iconReachedEffect = null!;
    private ParticleImage m_stepCompletedEffect = null!;
    private Transform m_scaleTransform = null!;
    private IconAnimator m_iconTarget = null!;
    private Transform m_animStartTarget = null!;

    public async Promise PlayProgressAnimationAsync(int buttonProgress, int inGameProgress)
    {
        // The stretch is taken at the old progress, so the ring finishes the step it already
        // shows. If that step starts at 20 and needs 10, going from 25 to 32 brings 7 points, and
        // 32 - 20 = 12 completes it.
        int required = GetRequiredProgressNoAnim(buttonProgress, Pass, out int start);
        await PlayProgressIconAnimation(inGameProgress - buttonProgress, Pass.Has2xReward, isStepCompleted: inGameProgress - start >= required);
        await PlayProgressBarAnimationAsync(inGameProgress - start, required);
    }

    /// <param name="progress">How many points are new.</param>
    public async Promise PlayProgressIconAnimation(int progress, bool has2xReward, bool isStepCompleted)
    {
        m_characterAnimator.SetTrigger(CollectProperty);
        if (has2xReward)
        {
            // Runs alongside the icons; the start delay alone holds them back.
            m_x2RewardAnimation.PlayAnimation(progress).Forget();
            await Promise.Wait(m_settings.IconAnimStartDelay);
        }

        await PlayEventIconsAnimation(progress);
        m_characterAnimator.SetBool(StepCompletedProperty, isStepCompleted);
        m_characterAnimator.SetTrigger(IdleProperty);
    }

    /// <summary>One icon for each point.</summary>
    public async Promise PlayEventIconsAnimation(int earnedCupCount)
    {
        float flightSeconds = 0f;
        // The row is capped at MostInARow. A set delay of 0.125 seconds holds for up to 8 icons,
        // while 10 would get 1 / 10 = 0.1. For zero points the float division gives infinity, so
        // the set delay wins and nothing is launched.
        int iconCount = Math.Min(earnedCupCount, EventIconCollectAnimation.MostInARow);
        // The home screen waits for them, so a long row hurries.
        float delay = Math.Min(m_settings.DelayBetweenAnim, LongestRowSeconds / iconCount);
        for (int launched = 0; launched < iconCount && IsRunning; launched++)
        {
            flightSeconds = LaunchIcon(isSpread: earnedCupCount > 1).GetDuration();
            await Promise.Wait(delay);
        }

        // The seconds are those of the last icon launched, so the row has landed before the ring
        // moves.
        await Promise.Wait(flightSeconds + m_settings.AnimEndDelay);
    }

    /// <summary>From its end on, the points count as shown.</summary>
    public async Promise PlayProgressBarAnimationAsync(int currentStepProgress, int requiredProgress)
    {
        float target = GetFillAmount(currentStepProgress, requiredProgress);
        await JobTweenExt.JTFloat(m_fillImage.FillAmount, target, m_settings.FillDuration, m_settings.FillEase, (_, amount) => SetFill(amount));
        // Comes before the feedback, whose badge count reads the button progress. Unlike the
        // feedback, it does not depend on IsRunning.
        CollectAllSequenceRewards();
        if (currentStepProgress >= requiredProgress && IsRunning)
            PlayStepCompleteFeedback();
    }

    public void PlayStepCompleteFeedback()
    {
        m_stepCompletedEffect.Play();
        m_scaleTransform.JTScale(m_settings.ScaleTarget, m_settings.ScaleDuration, m_settings.ScaleEase).SetLoops(TweenLoopType.Yoyo, 1);
        // The gift stays until RefreshVisuals brings the key back.
        ShowCollectLook(true);
        NorbelVibration.Vibrate(m_settings.StepCompleteVibrationPreset);
        Kit.Play("pass/step");
        RefreshUnclaimedRewardCount();
    }

    private EventIconCollectAnimation LaunchIcon(bool isSpread)
    {
        EventIconCollectAnimation icon = EventIconCollectAnimation.Rent(
            m_animStartTarget, m_settings.RewardIconSprite, m_iconTarget, m_settings.RewardVibrationPreset, "rewards/land");
        Vector4 area = m_settings.RandomSpawnArea;
        // X and Y bound the shift sideways, Z and W the shift in height. A lone icon leaves from
        // the start point itself. The flight must not reset the position, or the shift would be
        // lost.
        if (isSpread)
            icon.Transform.Position += new Vector3(RandomCache.Next(area.X, area.Y), RandomCache.Next(area.Z, area.W), 0f);
        icon.SetCustomVfx(m_iconReachedEffect.System, burstAtSelfPosition: true);
        icon.SetEndTargetOffset(m_settings.AnimEndTargetOffset);
        icon.SetCanvasSorting(isFront: true, sortingOrder: CanvasOrder.Bars + 4);
        icon.PlayAnimation(resetPosition: false);
        return icon;
    }
}
