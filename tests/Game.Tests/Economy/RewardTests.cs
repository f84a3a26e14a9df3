/*
 * Tests that rewards are paid exactly once and that the counters on screen catch up with them
 * smoothly. Rewards are first stored as owed in PendingRewards, then paid by a popup or animation;
 * after a crash SettleLastRun pays what is left. Several tests therefore capture the save file at
 * many moments and start a new TestHome from each copy. Others sample the gold text while time
 * passes, as the inventory is ahead of what the counter shows. TestHome, TestTown and GamePlayer
 * supply the running game.
 */
using System.Globalization;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Game.Tests.Board;
using Tallbrook.Game.Tests.Meta;
using Tallbrook.Meta;
using Tallbrook.Player;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Game.Tests.Economy;

public sealed class RewardTests
{
    /// <summary>
    /// Gold appears twice, apart from each other, so the lists also test that amounts of one type
    /// add up: 50 + 20 = 70.
    /// </summary>
    private static readonly Reward[] s_rewards = [new(RewardType.Gold, 50), new(RewardType.Hammer, 2), new(RewardType.Ticket, 7), new(RewardType.Gold, 20), new(RewardType.TNT, 1)];
    /// <summary>
    /// The order is that of Counters: gold, hammers, tickets, TNT.
    /// </summary>
    private static readonly int[] s_amounts = [70, 2, 7, 1];

    private static IntVariable[] Counters =>
        [UserInventory.Default.GoldVariable, UserInventory.Default.PowerUp1Variable, UserInventory.Default.TicketVariable, UserInventory.Default.PreLevelBooster2Variable];

    /// <summary>
    /// Measured from the default values, so what a new player starts with does not count as a gain.
    /// </summary>
    private static int[] Gains => [.. Counters.Select(counter => counter.Value - counter.DefaultValue)];

    /// <summary>
    /// Outside the league, 0 and 100 left over both pay 200 tickets and 30 gold, while 101 pays 101
    /// tickets and 31 gold. In the league there are no tickets but a rudder, and 45 left over
    /// raises the gold from 30 to 45.
    /// </summary>
    [Theory]
    [InlineData(0, false, 200, 30)]
    [InlineData(100, false, 200, 30)]
    [InlineData(101, false, 101, 31)]
    [InlineData(0, true, 0, 30)]
    [InlineData(45, true, 0, 45)]
    public void A_win_pays_by_what_was_left_over(int earned, bool isInLeague, int tickets, int gold)
    {
        using TestHome home = new();
        CaptainsLeagueUtility.IsActive = isInLeague;
        List<LevelRewardV2> rewards = [];
        // The event carries the list itself, and its listeners add the rewards to it.
        EventManager.Global.SendEvent(new LevelSuccessRewardCollectEvent(rewards, earned));
        LevelRewardV2[] expected = [new(LevelRewardType.Ticket, tickets), new(LevelRewardType.Gold, gold), new(LevelRewardType.Rudder, isInLeague ? 1 : 0)];
        // A reward of zero must be missing from the list rather than be listed with a count of 0.
        Assert.Equal(expected.Where(reward => reward.Count > 0), rewards);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_show_loses_nothing_and_pays_nothing_twice_wherever_the_process_dies(bool isGrid)
    {
        string[] saves = RecordSaves(() => isGrid
            ? DI.Resolve<GridRewardAnimation>().StartAnimationAsync(s_rewards, "Header", "Info", useMixedIcons: true, save: true)
            : DI.Resolve<RewardAnimationController>().StartRewardAnimation(s_rewards, EngineHost.Current.Assets.Get<RewardAnimationSettings>("rewards/popup_chest"), default, ChestType.Chest));
        // Fewer than three different states would mean that the saves between start and end were
        // not caught.
        Assert.True(saves.Length >= 3);
        // Each save stands for a process that died at that moment. Paid and owed rewards together
        // must make the full amounts, neither less nor more.
        Assert.All(saves, save =>
        {
            using TestHome home = new(save);
            PendingRewards.SettleLastRun();
            Assert.Equal(s_amounts, Gains);
            Assert.Empty(Owed.Rewards);
        });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_claim_reaches_the_disk_with_what_it_pays_even_if_an_older_list_is_still_owed(bool hasPopup)
    {
        List<string> saves = [];
        using (TestHome home = new())
        {
            // An older list already lies under the key that the popup uses, so the new claim must
            // not overwrite it.
            new PendingRewards(PendingRewards.PopupKey).Save(s_rewards);
            // Pins the stored form: types are saved as numbers, with Gold as 0 and Hammer as 3.
            // Changing those numbers would change what existing saves mean.
            Assert.StartsWith("""[{"Type":0,"Amount":50},{"Type":3,""", Config.Get<string>(PendingRewards.PopupKey));
            // Without the controller GiftBox has no popup to show, and the rewards must still be
            // paid.
            if (!hasPopup)
                DI.Dispose<RewardAnimationController>();
            GlobalSave.CurrentFile.Saving += () => saves.Add(home.ReadDisk());
            // The claim is marked before its rewards are handed over. A save holding the mark
            // without the rewards would lose them for good.
            Config.Set("is_claimed", true);
            GiftBox.OpenAsync(s_rewards, "Header").Forget();
            saves.Add(home.ReadDisk());
        }

        Assert.All(saves, save =>
        {
            using TestHome home = new(save);
            PendingRewards.SettleLastRun();
            // The older list is paid in any case. If the save contains the mark, the claimed list
            // must be paid as well, which makes 140 gold instead of 70.
            Assert.Equal(s_amounts.Select(static amount => Config.Get("is_claimed", false) ? 2 * amount : amount), Gains);
        });
    }

    [Fact]
    public void A_popup_pays_a_left_over_list_and_keeps_that_of_the_popup_that_its_end_opens()
    {
        using TestHome home = new();
        RewardAnimationController popup = DI.Resolve<RewardAnimationController>();
        Reward[] hammer = [new(RewardType.Hammer, 1)];
        new PendingRewards(PendingRewards.PopupKey).Save([new(RewardType.Ticket, 7)]);
        int ends = 0;
        // The end of the first popup opens a second one from inside the event, so the second list
        // is stored while the first popup is still finishing.
        EventManager.Global.AddListener(new Listener<RewardAnimationCompletedEvent>((ref RewardAnimationCompletedEvent _) =>
        {
            if (ends++ == 0)
                popup.StartRewardAnimation(hammer, null, default).Forget();
        }));

        popup.StartRewardAnimation(hammer, null, default).Forget();
        foreach (int hammers in (int[])[1, 2])
        {
            home.Wait(1.2);
            home.Tap();
            home.Wait(1.2);
            Assert.Equal([0, hammers, 7, 0], Gains);
            // After the first round the key must still be on disk, since it now holds the second
            // popup's list; clearing it late would lose that hammer. After the second round
            // nothing is owed.
            Assert.Equal(hammers == 1, home.ReadDisk().Contains(PendingRewards.PopupKey));
        }
    }

    [Fact]
    public void The_escape_key_takes_a_reward_as_a_tap_does()
    {
        using TestHome home = new();
        DI.Resolve<RewardAnimationController>().StartRewardAnimation([new(RewardType.Hammer, 1)], null, default).Forget();
        home.Wait(2.4);
        // Waiting alone pays nothing; the popup stays until it is dismissed.
        Assert.Equal([0, 0, 0, 0], Gains);
        home.Host.Host.Input.PressKey(Key.Escape);
        home.Wait(1.2);
        Assert.Equal([0, 1, 0, 0], Gains);
    }

    [Fact]
    public void The_rewards_of_a_level_count_up_at_home_and_then_the_result_screen_goes()
    {
        using TestHome home = new();
        UiText text = home.FindAll<TopBar>()[0].Gold.Text;
        // The gold is already in the inventory, while Int_Reward_Gold says how much of it has not
        // been shown. The top bar therefore starts at 340 - 40 = 300.
        UserInventory.Default.GoldVariable.Add(40);
        Variable.Get<IntVariable>("Int_Reward_Gold").Value = 40;
        List<string> shown = [];
        EventManager.Global.AddListener(new Listener<LevelSuccessRewardRequest>((ref LevelSuccessRewardRequest request) => request.Rewards = [new(LevelRewardType.Gold, 40)]));
        EventManager.Global.AddListener(new Listener<WellDoneScreenHideRequest>((ref WellDoneScreenHideRequest _) => shown.Add("hide")));

        DI.Resolve<WellDoneRewardSequencePlayer>().ExecuteSequenceAsync().Forget();
        home.Wait(0.6);
        home.Wait(2, () => shown.Add(text.Text));
        Assert.Equal(("300", "340"), (shown[0], shown[^1]));
        // At least seven different entries, one of them "hide", show that the text counts up
        // instead of jumping to 340.
        Assert.True(shown.Distinct().Count() > 6);
        Assert.Single(shown, "hide");
        // The unshown amount is cleared; -1 would mean that the variable does not exist.
        Assert.Equal(0, Variable.GetValue("Int_Reward_Gold", -1));
    }

    [Fact]
    public void Rewards_claimed_one_soon_after_another_count_up_without_a_jump()
    {
        using TestTown town = new(() => UserInventory.Default.MaxReachedLevel.Value = 8);
        string[] attackers = ["a", "b", "c"];
        foreach (string id in attackers)
            AttackDataManager.Get().SaveReceivedAttackData(new OpponentData { Id = id, CreationDateMs = TimeUtility.UnixMilliseconds });
        ReceivedAttacksView news = ReceivedAttacksView.Get();
        news.Show(isReset: false);
        town.Wait(1);

        List<IntObserver> counters = [];
        news.SceneObject.GetComponentsInChildren(counters);
        // The gold counter is found by the variable it observes, not by its place in the view.
        UiText text = counters.Single(static counter => counter.Variable == UserInventory.Default.GoldVariable).SceneObject.GetComponent<UiText>()!;
        List<int> shown = [UserInventory.Default.Gold];
        int expected = UserInventory.Default.Gold + (attackers.Length * AttackDataManager.DefenseReward);
        foreach (string id in attackers)
        {
            news.OnClaimClicked(news.GetOpponentView(id)!).Forget();
            // Eight frames of 1/30 second are about 0.27 seconds between claims, so that the next
            // one arrives while the counter is still moving.
            for (int frame = 0; frame < 8; frame++)
                Record();
        }

        town.WaitFor(() => news.GetActiveRewardAnimationCount() == 0, Record);
        Assert.Equal(expected, shown[^1]);
        // Compares neighbouring samples: from frame to frame the number may stay or rise by up to
        // 6, but not fall back or jump.
        Assert.All(shown.Zip(shown.Skip(1), static (before, now) => now - before), static step => Assert.InRange(step, 0, 6));

        void Record()
        {
            town.Wait(1 / 30.0);
            shown.Add(int.Parse(text.Text, CultureInfo.InvariantCulture));
        }
    }

    [Fact]
    public void A_shield_that_held_is_paid_once_even_if_pressed_as_the_list_closes_up()
    {
        using TestTown town = new(() => UserInventory.Default.MaxReachedLevel.Value = 8);
        foreach (string id in (string[])["a", "b"])
            AttackDataManager.Get().SaveReceivedAttackData(new OpponentData { Id = id, CreationDateMs = TimeUtility.UnixMilliseconds });
        ReceivedAttacksView news = ReceivedAttacksView.Get();
        news.Show(isReset: false);
        int expected = UserInventory.Default.Gold + (2 * AttackDataManager.DefenseReward);

        // The view is taken before the list closes up, as a player's finger would already be on
        // it. It must go on standing for "b" after "a" has been removed.
        OpponentView pressed = news.GetOpponentView("b")!;
        news.OnClaimClicked(news.GetOpponentView("a")!).Forget();
        town.WaitFor(() => news.GetActiveRewardAnimationCount() == 0);
        Assert.Null(news.GetOpponentView("a"));
        Assert.Same(pressed, news.GetOpponentView("b"));
        // The second press comes before the first has finished and must not pay again, so the
        // total is two rewards.
        news.OnClaimClicked(pressed).Forget();
        news.OnClaimClicked(pressed).Forget();
        Assert.Equal(expected, UserInventory.Default.Gold);
    }

    [Fact]
    public void A_win_with_all_attacks_at_hand_never_counts_gold_back()
    {
        using GamePlayer player = GamePlayer.AtLevel(6, static () => UserInventory.Default.AttackCount = 100);
        player.StartLevel();
        Assert.True(player.PlayBoard());
        List<int> shown = [];
        player.Stepped += _ =>
        {
            // The top bar is not there in every step, so only steps that have one are sampled.
            if (player.Host.World.FindFirst<TopBar>() is { } bar)
                shown.Add(int.Parse(bar.Gold.Text.Text, CultureInfo.InvariantCulture));
        };
        player.LeaveResult();
        player.WaitForHome();
        player.Wait(3);
        Assert.Equal(UserInventory.Default.Gold, shown[^1]);
        // A list that equals its sorted copy has no later value below an earlier one.
        Assert.Equal(shown.Order(), shown);
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void Gold_that_was_never_shown_is_in_the_counter_at_the_next_start()
    {
        using TestHome home = new("""{"Int_Gold":"340","Int_Reward_Gold":"40"}""");
        Assert.Equal("340", home.FindAll<TopBar>()[0].Gold.Text.Text);
    }

    [Fact]
    public void The_daily_reward_can_be_left_while_it_is_claimed_and_its_gold_then_flies_home()
    {
        using TestHome home = new("""{"Int_CurrentLevel":"21"}""");
        Config.Set("daily_reward_enabled", true);
        DailyRewardManager.Instance.ExecuteSequenceAsync().Forget();
        home.Wait(1);
        DailyRewardPopup popup = home.FindAll<DailyRewardPopup>()[0];
        // Exit is tapped straight after the claim, before the reward has been shown.
        home.Tap(popup.ActionButton);
        home.Tap(popup.ExitButton);
        home.Wait(0.5);
        UiText counter = home.FindAll<TopBar>()[0].Gold.Text;
        // The gold is paid at once, 300 + 50 = 350, but the counter waits at 300 until the coins
        // arrive.
        Assert.Equal((false, 350, "300"), (popup.IsCanvasEnabled(), UserInventory.Default.Gold, counter.Text));
        home.Wait(2);
        Assert.Equal(("350", 1), (counter.Text, DailyRewardManager.Instance.CurrentRewardIndex));
    }

    [Fact]
    public void The_daily_reward_comes_once_in_24_hours_also_after_a_restart_and_begins_again_after_a_week()
    {
        string save;
        using (TestHome home = new("""{"Int_CurrentLevel":"21"}"""))
        {
            // The level alone is not enough; the reward stays off until its setting is turned on.
            Assert.False(DailyRewardManager.Instance.CanExecuteSequence());
            Config.Set("daily_reward_enabled", true);
            bool isDone = false;
            DailyRewardManager.Instance.ExecuteSequenceAsync().ContinueWithOnMainThread(() => isDone = true);
            home.Wait(1);
            home.Tap(home.FindAll<DailyRewardPopup>()[0].ActionButton);
            home.Wait(4);
            Assert.Equal((true, 350), (isDone, UserInventory.Default.Gold));
            GlobalSave.SaveToDisk();
            save = home.ReadDisk();
        }

        using TestHome next = new(save, TimeSpan.FromHours(23));
        // One hour short of a day, the restart must not make the reward available early.
        Assert.False(DailyRewardManager.Instance.CanExecuteSequence());
        // Days 2 to 7 complete the week, and day 8 takes the first reward again.
        for (int day = 2; day <= 8; day++)
        {
            next.Host.Time.Advance(TimeSpan.FromHours(24));
            DailyRewardManager.Instance.CollectAllSequenceRewards();
        }

        // The first day has made 350, the rest of the week adds 300 and the new first day 50. The
        // index of 1 shows that the sequence began again.
        Assert.Equal((1, 350 + 300 + 50), (DailyRewardManager.Instance.CurrentRewardIndex, UserInventory.Default.Gold));
    }

    /// <summary>Taps through a popup, and gives every state of the save file from its start to its end.</summary>
    private static string[] RecordSaves(Func<Promise> play)
    {
        using TestHome home = new();
        GlobalInputBlocker.Instance.SetBlockable(true);
        List<string> saves = [];
        // Listening to the counters catches the save at the very moment of a payment, between the
        // frames that home.Wait records.
        foreach (IntVariable counter in Counters)
            counter.AddValueChangedListener(new Listener<ChangeEvent<int>>((ref ChangeEvent<int> _) => Record()));

        bool isDone = false;
        play().ContinueWithOnMainThread(() => isDone = true);
        // Taps once a second until the show ends; the limit of ten keeps a show that hangs from
        // looping forever.
        for (int taps = 0; taps < 10 && !isDone; taps++)
        {
            home.Tap();
            home.Wait(1, Record);
        }

        home.Wait(0.5);
        Assert.True(isDone);
        Assert.Equal(s_amounts, Gains);
        Assert.False(GlobalInputBlocker.Instance.IsBlocked);
        // Objects rented for the animation must be back in their pool once it is over.
        Assert.Empty(home.FindAll<PoolObject>());
        // Equal states would only repeat the same restart, so each is returned once.
        return [.. saves.Distinct()];

        void Record() => saves.Add(home.ReadDisk());
    }
}
