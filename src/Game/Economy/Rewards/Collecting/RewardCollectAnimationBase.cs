using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>The way of one reward from the popup into its counter.</summary>
public abstract class RewardCollectAnimationBase
{
    /// <summary>Lets the settings decide how far the reward shrinks, whatever the container says.</summary>
    public bool IgnoreOverrides { get; set; }

    /// <summary>For an animation that grants the reward itself: to be called right before.</summary>
    public Action<Reward>? OnGranting { get; set; }

    /// <summary>Whether the reward is still to be granted after <see cref="Collect"/>.</summary>
    public virtual bool ShouldSaveAfterAnimation => true;

    public abstract Promise Collect(
        Reward reward, Transform collectIcon, RewardContainer container, RewardAnimationSettings settings, RewardAnimationData animData);

    /// <summary>Runs after the grant.</summary>
    public abstract Promise OnCollectComplete(RewardContainer container);

    public virtual async Promise PlayFeedback(Vector3 iconPosition, RewardContainer container, float delay)
    {
        await Promise.Wait(delay);
        container.ReachTargetVfx?.BurstAt(iconPosition, random: true);
        NorbelVibration.Vibrate(container.VibrationPreset);
        Kit.Play("rewards/land");
    }
}
