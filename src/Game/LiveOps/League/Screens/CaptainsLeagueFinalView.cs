/*
 * Shows rank and prize under the leaderboard once the league is complete, and runs the claim. A
 * press reads the rank, pays what is still owed and then has the manager end the league, which
 * starts the next one or leads back to town.
 */
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>The player's result in a league that is over. Its button pays and then ends the league.</summary>
public sealed class CaptainsLeagueFinalView : RankRewardPanel
{
    private const float EndDelay = 0.4f;

    private bool m_actionButtonClicked;

    protected override bool IsRewardClaimed
    {
        get => League.IsRewardClaimed();
        set => League.SetRewardClaimed(value);
    }

    private static CaptainsLeagueManager League => CaptainsLeagueManager.Instance;

    /// <summary>
    /// The delay is above zero, so the manager blocks input for 0.4 seconds before it changes the
    /// scene.
    /// </summary>
    public static void TryEndEvent() => League.OnEventEnd(EndDelay).Forget();

    public void Setup(bool isCompleted, Reward[] rewards, int rank)
    {
        ShowResult(isShown: isCompleted, isCompleted, rewards, rank);
        if (isCompleted)
            Array.ForEach(Clocks, static clock => clock.FinishClock());
    }

    public override void PrepareClocks() => Array.ForEach(Clocks, CaptainsLeagueUtility.SetLeagueClockEndDate);

    public override async Promise OnActionButtonClickAsync()
    {
        if (m_actionButtonClicked)
            return;
        // Set before the first await, so a second press cannot pay twice. OnEnabled clears it for
        // the next showing.
        m_actionButtonClicked = true;
        int rank = await League.GetUserRank();
        // A reward already marked as claimed is not paid again, but the league still ends.
        Reward[] rewards = IsRewardClaimed ? [] : League.GetEndRewards(rank);
        if (rewards.Length == 1)
        {
            await ClaimSingleReward(rewards);
        }
        else
        {
            // Several rewards, or none, take this way. With a single one the view stays until the
            // league's end hides it.
            DI.Resolve<CaptainsLeagueView>().Hide();
            await ClaimGiftBox(rewards, rank);
        }

        TryEndEvent();
    }

    internal static CaptainsLeagueFinalView Add(StandingsLayout layout, float footHeight) =>
        Add<CaptainsLeagueFinalView>(layout, footHeight, "Congratulations");

    protected override void OnEnabled() => m_actionButtonClicked = false;
}
