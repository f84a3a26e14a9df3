using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Economy;

/// <summary>The reward shrinks away, and the home screen's counters grant it and let it fly as many icons.</summary>
public sealed class BatchCollectAnimation : RewardCollectAnimationBase
{
    /// <summary>The icons appear before the reward is quite gone.</summary>
    private const float ShrinkShareToWait = 0.75f;

    private bool m_isHandedOver;

    /// <summary>Only if something failed before the counters got the reward.</summary>
    public override bool ShouldSaveAfterAnimation => !m_isHandedOver;

    public override async Promise Collect(
        Reward reward, Transform collectIcon, RewardContainer container, RewardAnimationSettings settings, RewardAnimationData animData)
    {
        UtilityFunctions.DetachConsumer(container);
        collectIcon.JTScale(Vector3.Zero, settings.BatchCollectScaleDownDuration, settings.BatchCollectScaleDownEase);
        await Promise.Wait(settings.BatchCollectScaleDownDuration * ShrinkShareToWait);

        MainRewardController counters = DI.Resolve<MainRewardController>();
        // Throws for a kind without a counter, which the popup then grants.
        counters.GetRewardAnimationData(MainRewardController.GetRewardType(reward.Type));
        m_isHandedOver = true;
        OnGranting?.Invoke(reward);
        await counters.PlayAnimation(reward, collectIcon);
    }

    public override Promise OnCollectComplete(RewardContainer container)
    {
        UtilityFunctions.AttachConsumer(container);
        return Promise.Resolved();
    }
}
