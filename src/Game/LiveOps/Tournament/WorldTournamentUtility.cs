/*
 * Answers questions about the world tournament by passing them to the shared
 * WorldTournamentService, and keeps no state of its own. The calls about the player chain: the
 * user name is awaited, then the rank for it, and the rank picks a row of the current event's end
 * rewards. The plain properties of the service are read at the moment of the call, so an answer
 * can change between two calls.
 */
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Framework.Async;

namespace Tallbrook.LiveOps;

/// <summary>What the screens of the tournament ask.</summary>
public static class WorldTournamentUtility
{
    private static WorldTournamentService Tournament => WorldTournamentService.Instance;

    /// <summary>The last one when all are collected. There must be a definition.</summary>
    public static WorldTournamentRewardStep GetCurrentStep() => Tournament.CurrentEvent!.GetCurrentStep(Tournament.CurrentStepIndex);

    /// <summary>
    /// Without a current event the comparison is with null and yields false. With three rewards,
    /// index 2 is false and index 3 is true.
    /// </summary>
    public static bool IsProgressAllRewardsClaimed() => Tournament.CurrentStepIndex >= Tournament.CurrentEvent?.ProgressRewards.Length;

    [PublicAPI]
    public static bool IsCompleted() => Tournament.IsCompleted();

    /// <summary>
    /// A step index of 0 hides the view even while an event is on.
    /// </summary>
    public static bool CanShowTournamentView() => Tournament.CurrentEvent is not null && Tournament.CurrentStepIndex > 0;

    /// <summary>Empty for a rank outside the table.</summary>
    public static Reward[] GetEndRewards(int rank) => Tournament.CurrentEvent?.EndRewards.ElementAtOrDefault(rank - 1)?.Rewards ?? [];

    /// <summary>
    /// Rank 1 reads element 0 of the table. Rank 0 would ask for element -1, which gives an empty
    /// array instead of an exception.
    /// </summary>
    public static async Promise<Reward[]> GetEndRewards(string userId) => GetEndRewards(await GetRankAsync(userId));

    public static Promise<int> GetRankAsync(string userId) => Tournament.GetRankAsync(userId);

    public static async Promise<int> GetUserRank() => await GetRankAsync(await Tournament.GetUserNameAsync());

    public static Promise<int> GetUserProgression() => Tournament.GetUserProgression();

    public static async Promise<Reward[]> GetUserRewards() => await GetEndRewards(await Tournament.GetUserNameAsync());

    public static bool IsRewardClaimed() => Tournament.IsRewardClaimed;

    public static void SetRewardClaimed(bool isClaimed) => Tournament.IsRewardClaimed = isClaimed;

    public static void SetWorldTournamentClockEndDate(Clock? clock) => clock?.SetEndDate(Tournament.EventEndTime);

    public static CollectIconData ToCollectIconData(WorldTournamentRewardStep step) =>
        LiveOpsTournamentUtility.ToCollectIconData(step.Rewards, enableClick: true, useChest: true, giftIndex: 0);
}
