/*
 * Runs the city pass through its life: start conditions, weekly windows, points climbing twenty
 * steps and then a bank, the guided first visit, claims, and the end with its payout. The pass
 * keeps its state in static places such as CityPassSavedData and UserInventory.Default, so a test
 * first opens a TestHome, TestBoard or GamePlayer and only then touches them. Most tests call
 * Start to set level and points, then move time with Wait or Advance and act through taps. Tests
 * about interruption read the save from one home and open a second home on it.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.Board;
using Tallbrook.Game.Tests.Economy;
using Tallbrook.LiveOps;
using Tallbrook.Player;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.LiveOps;

public sealed class PassCycleTests
{
    private static CityPassManager Pass => CityPassManager.Instance;

    /// <summary>
    /// Level 25 and 5 points are both needed. Points gathered too early are kept, so the third
    /// value of the tuple is the same whether or not the cycle starts.
    /// </summary>
    [Theory]
    [InlineData(24, 100, false)]
    [InlineData(25, 4, false)]
    [InlineData(25, 5, true)]
    public void A_cycle_needs_the_level_and_the_points_of_the_first_step(int level, int points, bool starts)
    {
        using TestHome home = new();

        Start(points, level);

        Assert.Equal((starts, starts ? 8 : 5, points), (Pass.HasActiveEvent(), UserInventory.Default.LivesVariable.Max, CityPassSavedData.InGameProgress));
        // A running pass raises the cap on lives from 5 to 8, so lives that were full start to
        // refill. Without a pass the cap stays at 5 and nothing regenerates.
        home.Host.Step();
        Assert.Equal(starts, LivesManager.Instance.IsRegenerating);
    }

    /// <summary>
    /// With windows of 7 days, 14.5 days after the start the third window has been open for half a
    /// day. Exactly 7 days after, the second window begins at that moment. A start 10 days ahead is
    /// brought forward by one whole window, to 3 days ahead.
    /// </summary>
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

        // The first step takes 5 points and the second 6, so 4 points are still in step 0, 10 in
        // step 1, and 11 have just reached step 2. Totals beyond the steps stay at the last index,
        // 19.
        Assert.Equal([0, 1, 2, 19], new[] { 4, 10, 11, 999 }.Select(Pass.GetStepIndex));
        // 11 points finish two steps with two rewards each, and one of the four is claimed, which
        // leaves 3. Only the in-game points were set, so the count by button progress is 0.
        Assert.Equal((3, 0), (Pass.GetUnclaimedRewardCount(useButtonProgress: false), Pass.GetUnclaimedRewardCount(useButtonProgress: true)));
        // The figures agree with a last step that ends at 251 and pays the first 100 coins,
        // followed by 100 for each further 10 points. 536 is 285 points past it: 28 whole tens and
        // the first payment make 2900. The bank holds at most 3000.
        Assert.Equal([0, 100, 2900, 3000], new[] { 250, 251, 536, 999 }.Select(CityPassPremiumBank.GetBankCoinProgress));
    }

    [Fact]
    public void A_level_won_with_bought_moves_earns_its_point_once()
    {
        using TestBoard board = TestBoard.From("rgby\nbyrg\nrgby");
        // The manager is added before the restart, so it is already there when the level whose
        // events follow begins.
        CityPassManager.Add(new SceneObject("Home").Transform);
        board.Restart();

        // The level fails, goes on with 5 bought moves and is then won. Only the win may count,
        // and the failure before it must neither cancel the point nor double it.
        board.Session.EventManager.SendEvent(new LevelFailEvent(isFromQuit: false));
        board.Session.EventManager.SendEvent(new LevelFail_AddMovesEvent(5));
        board.Session.EventManager.SendEvent(new LevelSuccessEvent(26));

        Assert.Equal(1, CityPassSavedData.InGameProgress);
    }

    [Fact]
    public void Setting_the_clock_back_gives_no_reward_again()
    {
        string save;
        // This home runs 30 days ahead of the second one. Its save is read before it is disposed,
        // and it is closed before the next home takes over the shared state.
        using (TestHome first = new(later: TimeSpan.FromDays(30)))
        {
            Start(5);
            CityPassSavedData.SetPremiumRewardClaimed(0);
            save = first.ReadDisk();
        }

        using TestHome home = new(save);
        Pass.TryStartEvent();

        Assert.True(Pass.HasActiveEvent());
        // The pair is regular, then premium. The premium claim made at the later date still holds,
        // although the clock now stands in an earlier window.
        Assert.Equal((false, true), Pass.GetRewardClaimStatus(0));
    }

    [Fact]
    public void A_season_that_ends_before_the_player_s_eyes_shows_no_time_of_the_next_and_is_closed_with_its_page()
    {
        using TestHome home = new();
        Start(5);
        CityPassSavedData.TutorialCompleted = true;
        // Moving on by a full duration leaves the current window wherever in it the test began.
        // The next window is then open, and its remaining time must not appear on this page.
        home.Host.Time.Advance(TimeSpan.FromDays(Pass.ActiveEvent!.DurationInDays));

        DI.Resolve<CityPassView>().Show(noRefresh: false);
        home.Wait(1);

        Assert.Equal(["FINISHED"], home.FindAll<Tallbrook.LiveOps.Clock>().Select(static clock => clock.SceneObject.GetComponentInChildren<UiText>()!.Text));
        home.Tap(home.FindAll<Button>().Single(static button => button.AnswersEscape));
        home.Wait(2);
        Assert.True(home.FindAll<CityPassEventEndPopup>()[0].IsOpen);
    }

    [Fact]
    public void An_end_that_is_cut_short_pays_everything_once()
    {
        string save;
        int gold;
        using (TestHome first = new())
        {
            // 541 points finish the twenty steps and fill the bank to 3000 coins, so the end has
            // everything to pay.
            Start(541);
            // The expected total is worked out before anything is paid: the gold now held, the
            // full bank, and the gold among the regular and premium rewards of the steps.
            gold = UserInventory.Default.Gold + 3000 + Pass.ActiveEvent!.Steps
                .SelectMany(step => step.Reward.RegularRewards.Concat(step.Reward.PremiumRewards)).Where(r => r.Type == RewardType.Gold).Sum(r => r.Amount);
            first.Host.Time.Advance(TimeSpan.FromDays(14));
            CloseEndPopup(first);
            first.Wait(4);
            first.Tap();
            first.Wait(6);
            // The save must be taken between two stages: the bank is already paid, but the event
            // is still waiting to be ended. The second home has to pay the rest without paying the
            // bank again.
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
            home.Wait(2);
            // With no button to press, a tap anywhere is the only thing that moves the lesson on.
            Assert.Empty(Screen.Buttons);
            home.Tap();
        }

        home.Wait(4);
        home.Tap(view.RewardSteps[0].Premium.ClaimButton);
        // The second tap falls on a reward that is already claimed. The gold below would exceed
        // 100 if it paid again.
        home.Tap(view.RewardSteps[0].Premium.ClaimButton);
        home.Wait(1);
        Assert.Equal(((true, true), gold + 100, 8), (Pass.GetRewardClaimStatus(0), UserInventory.Default.Gold, UserInventory.Default.Lives));

        view.Hide();
        // TestShow adds to the points held, so 5 becomes 12. That passes the 11 points which
        // finish row 1, while row 2 stays out of reach.
        view.TestShow(7);
        home.Wait(5);
        // Tapping a reward that is not reached opens a popup about it instead of claiming. A tap
        // on the row closes the popup, and row 1 then pays 50 more gold.
        home.Tap(view.RewardSteps[2].Regular.Item);
        Assert.True(DI.Resolve<RewardPopupView>().IsRunning);
        home.Tap(view.RewardSteps[2]);
        home.Tap(view.RewardSteps[1].Regular.ClaimButton);
        Assert.Equal((gold + 150, false, false), (UserInventory.Default.Gold, Pass.HasClaimedReward(2, premium: false), DI.Resolve<RewardPopupView>().IsRunning));
    }

    [Fact]
    public void A_lesson_that_was_cut_short_after_its_first_claim_goes_on_with_the_second_reward()
    {
        using TestHome home = new();
        Start(5);
        // This is the state left by a lesson broken off after its first claim: the regular reward
        // is taken, but the lesson is not marked as completed.
        CityPassSavedData.SetRegularRewardClaimed(0);
        home.Wait(0.2);
        home.Tap(home.FindAll<CityPassButton>()[0]);

        // Who could leave at once would take the lesson home, where nothing answers then.
        home.Wait(0.5, () =>
        {
            home.Host.Host.Input.PressKey(Key.Escape);
            home.Host.Host.Input.ReleaseKey(Key.Escape);
        });
        home.Wait(3);

        // The wheel over it must not move it off the screen, where nothing else can be pressed.
        CityPassRewardItem reward = DI.Resolve<CityPassView>().RewardSteps[0].Premium.Item;
        home.Host.Host.Input.MovePointer(ViewCamera.Main.WorldToPixel(reward.Transform.Position));
        home.Host.Host.Input.TurnWheel(new Vector2(0f, -3f));
        home.Wait(0.5);
        home.Tap(reward);
        home.Wait(1);
        Assert.True(CityPassSavedData.TutorialCompleted);
    }

    /// <summary>
    /// The steps cost 5, 6, 7, 8 and so on at first. 5 + 15 = 20 points use up 18 on three steps
    /// and leave 2 of the next 8, reporting steps 1 and 2. 236 + 32 = 268 is 17 past the last step,
    /// so the bank shows 7 of its current 10. A full bank is reported as 999.
    /// </summary>
    [Theory]
    [InlineData(5, 3, "3/6", new int[0])]
    [InlineData(5, 15, "2/8", new[] { 1, 2 })]
    [InlineData(5, 6, "0/7", new[] { 1 })]
    [InlineData(236, 32, "7/10", new[] { 19 })]
    [InlineData(525, 40, "Completed!", new[] { 999 })]
    public void New_points_climb_the_steps_and_then_the_bank_and_each_finish_is_reported(int shown, int added, string bar, int[] reported)
    {
        using TestHome home = new();
        Start(shown);
        CityPassSavedData.TutorialCompleted = true;
        List<int> steps = [];
        // The event is static and would go on calling Note after the test, so the same handler is
        // taken off below.
        NorbelAnalytics.OnBeforeSendEvent += Note;
        CityPassView view = DI.Resolve<CityPassView>();

        view.TestShow(added);
        home.Wait(9);

        NorbelAnalytics.OnBeforeSendEvent -= Note;
        string[] texts = [.. home.FindAll<UiText>().Where(text => text.IsRunning).Select(text => text.Text)];
        Assert.Equal(reported, steps);
        Assert.Contains(bar, texts);
        // Below the bank the calculated coins may be under zero, but the text stays at 0.
        Assert.Contains($"{Math.Max(0, CityPassPremiumBank.GetBankCoinProgress(shown + added))}/3000", texts);
        // A finished row has its mask at 0 and any other row at 1, including the one that is
        // partly filled.
        Assert.Equal(
            Enumerable.Range(0, 20).Select(row => Pass.IsStepCompleted(row, shown + added) ? 0f : 1f),
            view.RewardSteps.Select(row => MathF.Round(row.SceneObject.GetComponentInChildren<UVPositionMask>()!.GetRatio(), 2)));

        void Note(AnalyticsEvent record) => steps.AddRange(record is CityPassStepAnalyticsEvent step ? [step.step_id] : []);
    }

    [Fact]
    public void Closing_the_screen_at_any_moment_of_the_show_leaves_nothing_behind()
    {
        using TestHome home = new();
        CityPassView view = DI.Resolve<CityPassView>();
        Start(5);
        CityPassSavedData.TutorialCompleted = true;
        // The moments are spread over the animation, so Hide interrupts it at different stages.
        // Each round also adds its 12 points.
        foreach (double seconds in (double[])[0.3, 0.9, 1.5, 2.4, 3.1])
        {
            view.TestShow(12);
            home.Wait(seconds);
            view.Hide();
        }

        view.TestShow(12);
        home.Wait(6);
        // Rented objects may only be the reward rows. Anything else from the pool would be an
        // effect that an interrupted show failed to return, and a lock not at full scale would be
        // a tween stopped halfway.
        Assert.All(home.FindAll<PoolObject>(), rented => Assert.Same(CityPassRewardStepView.Template, rented.Template));
        Assert.Equal(Vector3.One, home.FindAll<CityPassStepProgressAnimator>()[0].Lock.LocalScale);
    }

    [Fact]
    public void In_the_real_game_a_win_fills_the_button_and_the_rows_outlast_a_level()
    {
        using GamePlayer player = GamePlayer.AtLevel(26, static () => CityPassSavedData.InGameProgress = 5);
        player.WaitForHome();
        player.Press("the pass", static button => button.Name == "key");
        player.Wait(1);
        player.WaitForHome();
        Assert.True(CityPassSavedData.TutorialCompleted);

        player.StartLevel();
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        player.LeaveResult();
        player.WaitForHome();
        Assert.True(CityPassSavedData.ButtonProgress > 5);
        player.Press("the pass", static button => button.Name == "key");
        player.Press("Pass screen", "Claim");

        player.Restart(TimeSpan.FromDays(14));
        player.WaitForHome();
        Assert.True(CityPassSavedData.EndSequencePlayed);
        Assert.Empty(player.Faults);
    }

    private static void Start(int points, int level = 30)
    {
        // Level and points go in before TryStartEvent, because it checks both. The interval is
        // fixed at 100 so that the coin figures in the tests do not depend on the configured
        // event.
        UserInventory.Default.MaxReachedLevel.Value = level;
        Pass.ActiveEvent!.BankRewardInterval = 100;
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
