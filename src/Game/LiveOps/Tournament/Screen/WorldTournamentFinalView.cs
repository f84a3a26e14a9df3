/*
 * Shows the player's final result and carries out the claim behind its button. Setup chooses what
 * the panel shows, and OnActionButtonClickAsync gathers rank, score and rewards, ends the
 * tournament and hands the rewards to one of two ways of claiming. Whether the reward is claimed
 * is kept by WorldTournamentUtility, not by the panel.
 */
using Tallbrook.Economy;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>The player's result. It shows once the ladder is complete, and has its button when the time is over.</summary>
public sealed class WorldTournamentFinalView : RankRewardPanel
{
    protected override bool IsRewardClaimed
    {
        get => WorldTournamentUtility.IsRewardClaimed();
        set => WorldTournamentUtility.SetRewardClaimed(value);
    }

    /// <summary>
    /// A full ladder with time left passes true and false: the result shows, but the button waits.
    /// </summary>
    public void Setup(bool isCompleted, bool isAllRewardsCollected, Reward[] rewards, int rank) =>
        ShowResult(isCompleted || isAllRewardsCollected, isCompleted, rewards, rank);

    public override void PrepareClocks() => Array.ForEach(Clocks, WorldTournamentUtility.SetWorldTournamentClockEndDate);

    public override async Promise OnActionButtonClickAsync()
    {
        WorldTournamentView view = DI.Resolve<WorldTournamentView>();
        int rank = await WorldTournamentUtility.GetUserRank();
        int score = await WorldTournamentUtility.GetUserProgression();
        Reward[] rewards = await WorldTournamentUtility.GetUserRewards();

        // Asked after the waits, in which a second click may have come.
        if (IsRewardClaimed)
        {
            if (view.SceneObject.ActiveSelf)
                view.OnExitClicked();
            return;
        }

        // Rank, score and rewards are read before this, while the tournament they belong to hasn't
        // been ended.
        WorldTournamentService.Instance.OnWorldTournamentEventEnded(rank, score);
        if (rewards.Length == 1)
        {
            await ClaimSingleReward(rewards);
            return;
        }

        // Reached with any number of rewards but one; the view is hidden before the box opens.
        view.Hide();
        await ClaimGiftBox(rewards, rank);
    }

    internal static WorldTournamentFinalView Add(StandingsLayout layout, float footHeight) =>
        Add<WorldTournamentFinalView>(layout, footHeight, "World Tournament\nCompleted!");
}
