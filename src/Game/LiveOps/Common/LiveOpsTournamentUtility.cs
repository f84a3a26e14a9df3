/*
 * Wraps one reward for CollectIcon: an unlimited one counts as time, and clicks are off.
 */
using Tallbrook.Economy;

namespace Tallbrook.LiveOps;

public static class LiveOpsTournamentUtility
{
    public static CollectIconData ToCollectIconData(Reward reward) =>
        new(RewardService.Instance.GetRewardIcon(reward.Type), reward.IsUnlimited(), EnableClick: false, [reward]);
}
