using Tallbrook.Board.Events;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.Board;
using Tallbrook.Game.Tests.Economy;
using Tallbrook.LiveOps;

namespace Tallbrook.Game.Tests.LiveOps;

public sealed class PassCycleTests
{
    private static CityPassManager Pass => CityPassManager.Instance;

    [Theory]
    [InlineData(24, 100, false)]
    [InlineData(25, 4, false)]
    [InlineData(25, 5, true)]
    public void A_cycle_needs_the_level_and_the_points_of_the_first_step(int level, int points, bool starts)
    {
        using TestHome home = new();

        Start(points, level);

        Assert.Equal((starts, starts ? 8 : 5, points), (Pass.HasActiveEvent(), UserInventory.Default.LivesVariable.Max, CityPassSavedData.InGameProgress));
    }

    [Theory]
    [InlineData(14.5, -0.5)]
    [InlineData(7, 0)]
    [InlineData(-10, 3)]
    public void Windows_are_counted_from_the_start_date(double daysSinceStart, double daysToWindow)
    {
        using TestHome home = new();
        DateTime now = CityPassUtility.Now;

        new CityPassEvent { StartDate = now.AddDays(-daysSinceStart), DurationInDays = 7 }.GetDates(out DateTime start, out DateTime end);

        Assert.Equal((now.AddDays(daysToWindow), now.AddDays(daysToWindow + 7)), (start, end));
    }

    [Fact]
    public void Steps_follow_each_other_and_the_bank_follows_the_last()
    {
        using TestHome home = new();
        Start(11);
        CityPassSavedData.UIProgress = 11;
        CityPassSavedData.SetRegularRewardClaimed(0);

        Assert.Equal([0, 1, 2, 19], new[] { 4, 10, 11, 999 }.Select(Pass.GetStepIndex));
        Assert.Equal((3, 0), (Pass.GetUnclaimedRewardCount(useButtonProgress: false), Pass.GetUnclaimedRewardCount(useButtonProgress: true)));
        Assert.Equal([0, 100, 2900, 3000], new[] { 250, 251, 536, 999 }.Select(CityPassPremiumBank.GetBankCoinProgress));
    }

    [Fact]
    public void A_level_won_with_bought_moves_earns_its_point_once()
    {
        using TestBoard board = TestBoard.From("rgby\nbyrg\nrgby");
        CityPassManager.Add(new SceneObject("Home").Transform);
        board.Restart();

        board.Session.EventManager.SendEvent(new LevelFailEvent(isFromQuit: false));
        board.Session.EventManager.SendEvent(new LevelFail_AddMovesEvent(5));
        board.Session.EventManager.SendEvent(new LevelSuccessEvent(26));

        Assert.Equal(1, CityPassSavedData.InGameProgress);
    }

    [Fact]
    public void Setting_the_clock_back_gives_no_reward_again()
    {
        string save;
        using (TestHome first = new(later: TimeSpan.FromDays(30)))
        {
            Start(5);
            CityPassSavedData.SetPremiumRewardClaimed(0);
            save = first.ReadDisk();
        }

        using TestHome home = new(save);
        Pass.TryStartEvent();

        Assert.True(Pass.HasActiveEvent());
        Assert.Equal((false, true), Pass.GetRewardClaimStatus(0));
    }

    [Fact]
    public void An_end_that_is_cut_short_pays_everything_once()
    {
        string save;
        int gold;
        using (TestHome first = new())
        {
            Start(541);
            gold = UserInventory.Default.Gold + 3000 + Pass.ActiveEvent!.Steps
                .SelectMany(step => step.Reward.RegularRewards.Concat(step.Reward.PremiumRewards)).Where(r => r.Type == RewardType.Gold).Sum(r => r.Amount);
            first.Host.Time.Advance(TimeSpan.FromDays(14));
            CloseEndPopup(first);
            first.Wait(4);
            first.Tap();
            first.Wait(6);
            Assert.True(CityPassSavedData.BankPaid && Pass.CanEndEvent());
            save = first.ReadDisk();
        }

        using TestHome home = new(save, TimeSpan.FromDays(15));
        CloseEndPopup(home);

        Assert.Equal((gold, 0, false, 5), (UserInventory.Default.Gold, CityPassSavedData.InGameProgress, Pass.CanEndEvent(), UserInventory.Default.LivesVariable.Max));
    }

    [Fact]
    public void The_player_is_shown_round_and_then_claims_what_new_points_reach()
    {
        using TestHome home = new();
        Start(5);
        home.Wait(0.2);
        int gold = UserInventory.Default.Gold;
        CityPassView view = DI.Resolve<CityPassView>();
        home.Tap(home.FindAll<CityPassButton>()[0]);
        home.Wait(3.5);
        home.Tap(view.RewardSteps[0].Regular.ClaimButton);
        home.Wait(1.5);
        home.Tap(view.RewardSteps[0].Premium.Item);
        for (int tap = 0; tap < 3; tap++)
        {
            home.Wait(1.5);
            home.Tap();
        }

        home.Wait(4);
        home.Tap(view.RewardSteps[0].Premium.ClaimButton);
        home.Tap(view.RewardSteps[0].Premium.ClaimButton);
        home.Wait(1);
        Assert.Equal(((true, true), gold + 100, 8), (Pass.GetRewardClaimStatus(0), UserInventory.Default.Gold, UserInventory.Default.Lives));

        view.Hide();
        view.TestShow(7);
        home.Wait(5);
        home.Tap(view.RewardSteps[2].Regular.Item);
        Assert.True(view.Bubble.IsRunning);
        home.Tap(view.RewardSteps[2]);
        home.Tap(view.RewardSteps[1].Regular.ClaimButton);
        Assert.Equal((gold + 150, false, false), (UserInventory.Default.Gold, Pass.HasClaimedReward(2, premium: false), view.Bubble.IsRunning));
    }

    private static void Start(int points, int level = 30)
    {
        UserInventory.Default.MaxReachedLevel.Value = level;
        CityPassSavedData.InGameProgress = points;
        Pass.TryStartEvent();
    }

    private static void CloseEndPopup(TestHome home)
    {
        Pass.TryEndEvent();
        home.Wait(1);
        home.Tap(home.FindAll<CityPassEventEndPopup>()[0].ActionButton);
        home.Wait(1);
    }
}
