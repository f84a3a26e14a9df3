/*
 * Pays out the rewards while their icons fly to the counters. The first method walks the list and
 * starts overlapping flights through the second, which finds the container and the icon registered
 * for the kind, plays the animation and grants. Where a grant is made here, onGranting runs first,
 * so that the popup's list of owed rewards is shortened before the reward is given.
 */
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

public sealed partial class RewardAnimationController
{
    /// <summary>Collects the rewards that show, one after the other. Those that found no place are simply granted.</summary>
    /// <param name="onGranting">Runs right before each grant.</param>
    public async Promise StartRewardCollectAnimations(
        IReadOnlyList<Reward> rewards, RewardAnimationSettings? settings, RewardAnimationData animData, int count, Action<Reward>? onGranting = null)
    {
        settings ??= m_defaultSettings;
        List<Promise> flights = [];
        foreach ((int index, Reward reward) in rewards.Index())
        {
            // Zero amounts are skipped but still use up an index, which keeps index and place the
            // same as when the icons appeared.
            if (reward.Amount == 0)
            {
                Log.Error($"Reward amount is 0 for {reward.Type}", this);
            }
            else if (index >= count)
            {
                // With seven kinds and five places, indexes 5 and 6 come here and are granted at
                // once, without a pause.
                onGranting?.Invoke(reward);
                SaveReward(reward);
            }
            else
            {
                flights.Add(StartRewardCollectAnimation(reward, settings, animData, ignoreOverrides: false, onGranting).Preserve());
                await Promise.Wait(settings.DelayBetweenRewardAnimationStart);
            }
        }

        // The caller cleans up after this, which would take icons away in mid-flight if it didn't
        // wait.
        await Promise.WhenAll(flights);
    }

    /// <summary>Sends a reward that shows to its counter. It is granted once, whatever becomes of the animation.</summary>
    /// <param name="onGranting">Runs right before the grant.</param>
    public async Promise StartRewardCollectAnimation(
        Reward reward, RewardAnimationSettings? settings, RewardAnimationData animData, bool ignoreOverrides, Action<Reward>? onGranting = null)
    {
        if (reward.Amount == 0)
            return;

        RewardContainer container = UtilityFunctions.FindEntry(m_containers, reward.Type, returnLastIfFail: true).Value;
        RewardCollectAnimationBase? animation = UtilityFunctions.GetRewardCollectAnimation(container);
        if (animation is null)
        {
            Log.Error($"Collect animation not found for {reward.Type}", this);
        }
        else if (!m_rewardPoolObjects.TryGetValue(reward.Type, out PoolObject? icon))
        {
            Log.Error($"Reward pool object not found for {reward.Type}, saving reward directly.", this);
        }
        else
        {
            animation.IgnoreOverrides = ignoreOverrides;
            // Handed over for an animation that makes the grant itself.
            animation.OnGranting = onGranting;
            StopAndReturnShineParticle(icon).Forget();
            await animation.Collect(reward, icon.Transform, container, settings ?? m_defaultSettings, animData);
            ReturnPoolObject(icon);
        }

        // A missing animation gives null, which also differs from false, so the reward is still
        // granted here. Only an explicit false skips this.
        if (animation?.ShouldSaveAfterAnimation != false)
        {
            onGranting?.Invoke(reward);
            SaveReward(reward);
        }

        if (animation is not null)
            await animation.OnCollectComplete(container);
    }
}
