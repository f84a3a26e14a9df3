/*
 * Carries a single reward icon into its counter and then runs the number up. Collect first scales
 * the icon in place, then moves and shrinks it at the same time, while the counter's reaction and
 * the feedback wait out their own delays beside the flight. The counter's animator and, where the
 * number is to run up, its text consumer are switched off at the start and restored only at the
 * end, so an early exit in between must restore both.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>The reward flies onto the counter's icon, and the number runs up.</summary>
public sealed class MoveToIconAnimatorAnimation : RewardCollectAnimationBase
{
    /// <summary>The counter's icon begins to give way just before the reward is there.</summary>
    private const float StretchShare = 0.95f;

    private const float PulseScale = 0.9f;
    private const float PulseSeconds = 0.1f;

    public override async Promise Collect(
        Reward reward, Transform collectIcon, RewardContainer container, RewardAnimationSettings settings, RewardAnimationData animData)
    {
        IconAnimator counter = container.IconAnimator;
        Vector3 target = counter.Icon.Position;
        counter.SetAnimatorEnabled(false);
        // The text must stop following the variable before the run-up writes its own numbers into
        // it. The same flag decides about the run-up later.
        if (container.PlayValueIncreaseAnimation)
            UtilityFunctions.DetachConsumer(container);
        await collectIcon.JTScale(
            new Vector3(settings.MoveToIconInitialScaleTarget), settings.MoveToIconInitialScaleDuration, settings.MoveToIconInitialScaleEase);

        // The container's target counts only if it asks for that and IgnoreOverrides is off;
        // otherwise the settings decide.
        float scale = container.OverrideScaleDownTarget && !IgnoreOverrides ? container.ScaleDownTarget : settings.MoveToIconScaleDownTarget;
        TweenHandle flight = collectIcon.JTMove(target, settings.MoveToIconCollectDuration, settings.MoveToIconCollectEase);
        TweenHandle shrink = collectIcon.JTScale(new Vector3(scale), settings.MoveToIconScaleDownDuration, settings.MoveToIconScaleDownEase)
            .SetDelay(container.ScaleDownDelay);
        // Counted from the start of the flight. With 0.5 s for the move and 0.4 s for the
        // shrinking it is 0.5, so the stretch begins after 0.475 s and the pulse after 0.5 s.
        float arrival = Math.Max(settings.MoveToIconCollectDuration, settings.MoveToIconScaleDownDuration);
        Promise answer = container.PlayStretchAnimation
            ? counter.PlayStretchAndSquashAnimationAsync(
                settings.MoveToIconStretchStrength, settings.MoveToIconStretchFrequency,
                settings.MoveToIconStretchDuration, arrival * StretchShare)
            : counter.PlayScaleAnimationYoyoAsync(PulseScale, PulseSeconds, JTEase.Linear, arrival);
        // Not awaited, as the reaction has to overlap with the flight instead of preceding it.
        answer.Forget();
        PlayFeedback(counter.Icon.Position, container, arrival).Forget();
        // Both tweens have to end before the icon is hidden, or the longer one would be cut off.
        await Promise.WhenAll(flight.ToPromise(), shrink.ToPromise());

        collectIcon.SceneObject.SetActive(false);
        await TryPlayCollectAnimation(container, reward, settings);
        counter.SetAnimatorEnabled(true);
    }

    public override Promise OnCollectComplete(RewardContainer container) => Promise.Resolved();

    /// <summary>The reward isn't granted yet, so the variable has the number to start from.</summary>
    private static async Promise TryPlayCollectAnimation(RewardContainer container, Reward reward, RewardAnimationSettings settings)
    {
        // Without a variable or a text to write to, the run-up is skipped, but the consumer is
        // still attached below.
        if (container is { PlayValueIncreaseAnimation: true, Observer.Variable: { } variable }
            && CounterText.Of(container.Observer, container.TextConsumer) is { } counter)
        {
            // The variable itself isn't changed here: with 120 in it and a reward of 30, the text
            // runs from 120 to 150.
            int total = variable.Value + reward.Amount;
            await counter.RunUp(variable.Value, total, settings.CollectTextAnimationDuration, settings.CollectTextAnimationEase);
        }

        UtilityFunctions.AttachConsumer(container);
    }
}
