/*
 * Plays the world tournament through the running game with a tiny definition, and checks what is
 * counted, paid and shown when play is interrupted, time runs out or the data is bad. Begin stores
 * the definition and the minimum level before the game starts; the tests then win levels or set
 * cups and steps directly on the service. Restart closes the game and reopens it later, while
 * player.Pause lets time pass in the open game, and the two take different paths to the result.
 * Payment is judged by the difference from Tools, which therefore has to be read before the cups
 * in question arrive.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.App;
using Tallbrook.App.Admin;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Game.Tests.Platform;
using Tallbrook.LiveOps;
using Tallbrook.Player;
using Tallbrook.Social;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Game.Tests.LiveOps;

/// <summary>The tournament in the real game, opened at an early level so that no other event joins in.</summary>
public sealed class TournamentTests
{
    /// <summary>
    /// Serves both as the level the player starts at and as the minimum level for a tournament, so
    /// one can run from the beginning.
    /// </summary>
    private const int Level = 4;
    private const string View = "World Tournament";

    /// <summary>1 cup for two hydrants, 2 more for a train. The one rival gains 1 for each win; only the first rank earns something.</summary>
    private const string Short = """
        { "StartDate": { "DateTime": "2024-01-01T00:00:00" }, "EndDate": { "DateTime": "2100-01-01T00:00:00" }, "DurationInHours": 2,
          "ProgressRewards": [{ "Required": 1, "Rewards": [{ "Type": 1, "Amount": 2 }] }, { "Required": 2, "Rewards": [{ "Type": 2, "Amount": 1 }] }],
          "EndRewards": [{ "Rewards": [{ "Type": 1, "Amount": 10 }, { "Type": 2, "Amount": 20 }] }],
          "UserBehaviourCollection": { "UserBehaviourGroups": [
            { "CountInGroup": 1, "UserBehaviourGroup": { "Id": "a", "WhenAboveUser": [{ "Level": 1, "Weight": 5 }] } }] } }
        """;

    /// <summary>
    /// Looked up afresh on each use, so that no test holds on to a service from before a restart.
    /// </summary>
    private static WorldTournamentService Tournament => WorldTournamentService.Instance;

    /// <summary>
    /// Hydrants come first and trains second, matching the reward types 1 and 2 of the short
    /// definition.
    /// </summary>
    private static (int, int) Tools => (Variable.GetValue("Int_PowerUp_Hydrant", 0), Variable.GetValue("Int_PowerUp_Train", 0));

    /// <summary>
    /// The player's own row is the one with an empty BehaviourGroupId. Single throws unless exactly
    /// one row matches, so a rival with an empty id or a missing own row fails the test here.
    /// </summary>
    private static int OwnCups => Tournament.SourceTournamentUsers!.Single(static row => row.BehaviourGroupId.Length == 0).CurrentProgression;

    [Fact]
    public void It_starts_counts_a_level_won_with_bought_moves_pays_steps_and_rank_once_and_comes_again()
    {
        using GamePlayer player = Begin(Short);
        (int hydrants, int trains) = Tools;
        // Gold to pay for the extra moves that are offered when the level fails.
        Variable.Get<IntVariable>("Int_Gold").Value = 5000;
        player.StartLevel();
        // The level fails with no moves left, and the press on the offer lets play go on, so the
        // win that follows is one with bought moves.
        InGameOptionsTabController.MoveCount = 0;
        GameSession.Current!.CompletionManager.NotifyLevelFail().Forget();
        player.WaitForState("AddMoves");
        player.Press("the offer", static button => Screen.Find<Popup>().Exists(popup => popup.IsOpen && popup.ActionButton == button.Button));
        player.WaitForLevel();
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        player.LeaveResult();
        player.WaitFor("the first reward's popup", static () => Config.Exists(PendingRewards.PopupKey));
        Settle(player);
        // One cup fills the first step, which needs 1, so two hydrants are paid and the index goes
        // from 0 to 1. The trains are unchanged because the second step still needs 2 cups.
        Assert.Equal(((hydrants + 2, trains), 1, 1), (Tools, Tournament.CurrentStepIndex, OwnCups));

        // Raises the own standing above the rival's but pays no steps: 5 cups would cover the
        // second step, yet the trains at the end grow by the 20 of the rank prize alone.
        Tournament.UpdateProgressionAsync(5).Forget();
        RestartToResult(player, TimeSpan.FromHours(3));
        Assert.Contains("#1", Screen.TextsOf(View));
        // The second click checks that an impatient player isn't paid twice.
        player.Press(View, "Claim", clicks: 2);
        player.WaitFor("the gift box", static () => Config.Exists(PendingRewards.PopupKey));
        // The game closes while the prize still waits in the gift box; the next start has to pay
        // it, and just once.
        Restart(player, TimeSpan.FromMinutes(1));
        // The 12 hydrants are 2 from the first step and 10 from the first rank.
        Assert.Equal((hydrants + 12, trains + 20), Tools);
        Assert.Equal((true, 0, 0), (Tournament.HasActiveEvent(includeRewardClaimed: true), Tournament.CurrentStepIndex, OwnCups));
        Assert.Empty(player.FindLeftovers());
        Assert.Empty(player.Faults);
    }

    /// <summary>
    /// With 5 cups the player is first and claims 10 hydrants; with none there is no prize, and the
    /// same button reads Continue. Dropping the second end reward from the definition leaves a
    /// prize of a single item.
    /// </summary>
    [Theory]
    [InlineData(5, "Claim", 10)]
    [InlineData(0, "Continue", 0)]
    public void A_rank_with_one_reward_or_none_is_settled_once_and_the_next_tournament_follows_the_next_win(int cups, string offer, int prize)
    {
        using GamePlayer player = Begin(Short.Replace(""", { "Type": 2, "Amount": 20 }""", ""));
        (int hydrants, int trains) = Tools;
        Tournament.UpdateProgressionAsync(cups).Forget();
        // Marks the first step as filled. A tournament that ends at step 0 makes way for the next
        // without showing a result, so the wait for the result below would fail without this.
        Tournament.CurrentStepIndex = 1;
        RestartToResult(player, TimeSpan.FromDays(30));
        List<string> records = [];
        // Subscribed once the result is up, so the list holds what settling and the next start
        // send, not what came before.
        NorbelAnalytics.OnBeforeSendEvent += record => records.Add(record.event_name);
        Assert.Contains(offer, Screen.TextsOf(View));
        // The result can't be closed unsettled: it offers no close button, just the one named
        // Claim, whatever its text says.
        Assert.DoesNotContain(Screen.Buttons, static button => button is { Screen: View, Name: "close" });

        player.Press(View, "Claim", clicks: 2);
        Settle(player);
        OpenView(player);
        // Opening the page again after the claim shows the settled result, with nothing left to
        // collect.
        Assert.Contains("Continue", Screen.TextsOf(View));
        player.PressEscape();
        player.WaitFor("home", () => player.IsAtHome);
        Win(player);

        // The win that brings the next tournament isn't counted in it: one is active again, but
        // the own cups are 0. The prize has been added once despite the two clicks.
        Assert.Equal(((hydrants + prize, trains), true, 0), (Tools, Tournament.HasActiveEvent(includeRewardClaimed: true), OwnCups));
        // An end and a finished race are reported after the result came up only where there was a
        // prize to claim; without one, the start of the next tournament is the sole record.
        Assert.Equal(
            prize > 0 ? ["live_ops_event_ended", "world_race_finished", "live_ops_event_started"] : ["live_ops_event_started"],
            records.Where(static name => name.StartsWith("live_ops", StringComparison.Ordinal) || name == "world_race_finished"));
        Assert.Empty(player.Faults);
    }

    /// <param name="evening">The button whose page stays open over the night.</param>
    /// <param name="morning">The first press; without one, the player only takes the mouse.</param>
    [Theory]
    [InlineData(null, null)]
    [InlineData(null, "Play")]
    [InlineData(null, "trophy")]
    [InlineData("trophy", "Claim")]
    public void After_a_night_in_the_open_game_a_claimed_one_has_made_way_for_the_next_before_the_first_win(string? evening, string? morning)
    {
        using GamePlayer player = Begin(Short.Replace(""", { "Type": 2, "Amount": 20 }""", ""));
        // First place with the first step filled, so that three hours later there is a result to
        // claim before the night.
        Tournament.UpdateProgressionAsync(5).Forget();
        Tournament.CurrentStepIndex = 1;
        RestartToResult(player, TimeSpan.FromHours(3));
        player.Press(View, "Claim", clicks: 2);
        Settle(player);
        // Read after the prize has been paid, so that the last check sees just the hydrants of the
        // new tournament's first step.
        int hydrants = Tools.Item1;
        if (evening is not null)
            player.Press(evening, button => button.Name == evening);
        player.Wait(1);

        // The game stays open all this time, so the change to the next tournament has to happen
        // without a restart.
        player.Pause(TimeSpan.FromHours(8));
        if (morning is null)
            player.TakeMouse();
        else
            player.Press(morning, button => button.Name == morning);
        player.Wait(2);
        // Pressing Play in the morning may already have opened this page; the other mornings leave
        // the player at home and need it opened.
        if (!Screen.IsOpen("PreLevel"))
            player.OpenPreLevel();
        player.Press("PreLevel", "Play");
        WinLevel(player);
        // The new tournament was running before the win, so the win counts: one cup, the first
        // step filled and its two hydrants paid. Had it begun only with the win, the cups would be
        // 0.
        Assert.Equal((hydrants + 2, 1), (Tools.Item1, OwnCups));
        Assert.Empty(player.FindLeftovers());
        Assert.Empty(player.Faults);
    }

    /// <summary>
    /// The first case leaves a single prize, the second puts the removed text back and so keeps
    /// both. Hydrants are 10 either way.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData(""", { "Type": 2, "Amount": 20 }""")]
    public void One_that_runs_out_on_its_open_page_is_claimed_there(string secondPrize)
    {
        using GamePlayer player = Begin(Short.Replace(""", { "Type": 2, "Amount": 20 }""", secondPrize));
        int hydrants = Tools.Item1;
        Tournament.UpdateProgressionAsync(5).Forget();
        Tournament.CurrentStepIndex = 1;
        OpenView(player);
        // Waits exactly the time that is left, so the tournament ends while its page is showing.
        player.Pause(Tournament.EventEndTime - WorldTournamentService.Now);
        player.Wait(0.1);
        Assert.Contains("#1", Screen.TextsOf(View));
        // Just after the end the rank is there but the button isn't yet; the press below relies on
        // it turning up.
        Assert.DoesNotContain(Screen.Buttons, static button => button is { Screen: View, Name: "Claim" });

        player.Press(View, "Claim", clicks: 2);
        // The clicks beside the page carry the player past whatever is shown before the prize is
        // paid.
        player.WaitFor("the prize", () => Tools.Item1 == hydrants + 10, () => player.Click(new(5f, 600f)));
        Assert.True(Tournament.IsRewardClaimed);
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_claim_in_the_morning_waits_for_the_next_win_like_any_other()
    {
        using GamePlayer player = Begin(Short);
        Tournament.UpdateProgressionAsync(5).Forget();
        Tournament.CurrentStepIndex = 1;
        RestartToResult(player, TimeSpan.FromHours(3));
        // The night passes with the prize still unclaimed, unlike the nights above, where the
        // claim came before it.
        player.Pause(TimeSpan.FromHours(8));
        player.Press(View, "Claim");
        Settle(player);
        player.Press("the town", static button => button.Name == "Upgrade");
        player.Wait(1);
        player.PressEscape();
        Settle(player);
        // Claimed, yet no new tournament has begun, even after a visit to the town and back: after
        // such a claim the next one waits for a win.
        Assert.Equal((true, false), (Tournament.IsRewardClaimed, Tournament.HasActiveEvent(includeRewardClaimed: true)));
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void Cups_that_still_come_home_are_paid_though_the_game_is_closed_right_after_the_result_has_come_up()
    {
        using GamePlayer player = Begin(Short);
        int trains = Tools.Item2;
        Tournament.UpdateProgressionAsync(0).Forget();
        // The first step counts as filled, so the 2 cups set below are just what the second step
        // needs for its one train.
        Tournament.CurrentStepIndex = 1;
        OpenView(player);
        Tournament.LastEarnedCupCount = 2;
        DI.Resolve<WorldTournamentButton>().ExecuteSequenceAsync().Forget();
        // Time runs out while the cups are still on their way to the button.
        player.Pause(Tournament.EventEndTime - WorldTournamentService.Now);
        // Nothing is pressed in this test, so the flag has to be set as the result comes up. The
        // restart right after it tests that the train was stored by then.
        player.WaitFor("the result", static () => Tournament.IsRewardClaimed);
        Restart(player, TimeSpan.Zero);
        Assert.Equal(trains + 1, Tools.Item2);
    }

    [Fact]
    public void One_that_runs_out_before_its_first_cups_are_home_opens_again_after_its_result()
    {
        using GamePlayer player = Begin(Short);
        Tournament.UpdateProgressionAsync(1).Forget();
        // The step index is still 0 here, and a tournament without a full step shows no result.
        // The cup on its way has to fill the first step, which needs 1, for the result to appear
        // at all.
        Tournament.LastEarnedCupCount = 1;
        SceneObject button = DI.Resolve<WorldTournamentButton>().SceneObject;
        // Switching the button's object off and on makes it go through being enabled again, with
        // the cup still waiting.
        button.SetActive(false);
        button.SetActive(true);
        player.Pause(Tournament.EventEndTime - WorldTournamentService.Now);
        player.TakeMouse();
        player.WaitFor("the result", static () => Screen.TextsOf(View).Contains("Your rank"));
        player.Press(View, "Claim");
        Settle(player);
        OpenView(player);
        Assert.Contains("Continue", Screen.TextsOf(View));
    }

    /// <summary>
    /// 1.5 hours lie within the tournament's two, so the badge is only brought up to date by
    /// opening the page. After 3 hours the tournament is over and the badge has to show the final
    /// rank by itself.
    /// </summary>
    [Theory]
    [InlineData(1.5, true)]
    [InlineData(3, false)]
    public void The_rank_at_home_is_the_present_one_once_the_page_was_opened_and_at_the_end(double hours, bool isOpened)
    {
        using GamePlayer player = Begin(Short.Replace("\"Id\": \"a\"", "\"Id\": \"a\", \"MaxIdleDailyProgression\": 48"));
        // The one cup puts the player first, so the badge starts at 1. MaxIdleDailyProgression
        // lets the rival gain without any win by the player, and it has overtaken him by the time
        // of the second check.
        Tournament.UpdateProgressionAsync(1).Forget();
        Tournament.CurrentStepIndex = 1;
        WorldTournamentButton button = DI.Resolve<WorldTournamentButton>();
        button.RefreshVisuals();
        player.Step();
        EventMedallion medallion = button.SceneObject.GetComponent<EventMedallion>()!;
        Assert.Equal("1", medallion.Badge);

        player.Pause(TimeSpan.FromHours(hours));
        if (isOpened)
            OpenView(player);
        Assert.Equal("2", medallion.Badge);
    }

    [Fact]
    public void None_begins_after_the_last_date_of_the_definition()
    {
        using GamePlayer player = Begin(Short);
        // Moves the end of the definition's window to the present, so three hours later there is
        // no room for a successor.
        Tournament.CurrentEvent!.SetEndToNow();
        player.Pause(TimeSpan.FromHours(3));
        OpenView(player);
        // Pressing the button opens nothing then and leaves the player at home.
        Assert.Equal((false, true), (Tournament.HasActiveEvent(includeRewardClaimed: true), player.IsAtHome));
    }

    [Fact]
    public void The_bar_leaves_the_view_together_with_its_button()
    {
        using GamePlayer player = Begin(Short);
        EventManager.Global.SendEvent(new ButtonLayoutAnimationRequest(false));
        player.Wait(1);
        RectTransform bar = DI.Resolve<WorldTournamentRewardBar>().SceneObject.RectTransform;
        RectTransform page = bar.SceneObject.GetComponentInParent<Canvas>()!.SceneObject.RectTransform;
        // The bar's right edge, taken into the page's own coordinates, must lie at or beyond the
        // page's left edge; only then is none of the bar visible.
        Assert.True(page.ToLocalPoint(bar.ToWorldPoint(new Vector3(bar.Rect.Max, 0f))).X <= page.Rect.Min.X);
    }

    /// <summary>
    /// The times cut the show at different moments. Three cases close the game in the middle of it,
    /// the last one skips it while the game goes on.
    /// </summary>
    [Theory]
    [InlineData(0.5, false)]
    [InlineData(2.2, false)]
    [InlineData(2.9, false)]
    [InlineData(2.2, true)]
    public void Cups_whose_show_is_cut_short_are_counted_and_paid_once(double seconds, bool isSkipped)
    {
        using GamePlayer player = Begin(Short);
        (int hydrants, int trains) = Tools;
        Tournament.LastEarnedCupCount = 2;
        DI.Resolve<WorldTournamentButton>().ExecuteSequenceAsync().Forget();
        player.Wait(seconds);
        if (isSkipped)
            DI.Resolve<WorldTournamentRewardBar>().OnSequenceSkip(0);
        else
            Restart(player, TimeSpan.Zero);
        Settle(player);
        // Of the 2 cups the first fills step 0 and pays two hydrants, the second leaves step 1 at
        // 1 of 2. Cups lost or counted twice would change the index or the progress.
        Assert.Equal(((hydrants + 2, trains), 1, 1), (Tools, Tournament.CurrentStepIndex, Tournament.CurrentStepProgress));
        Assert.Empty(player.FindLeftovers());
    }

    [Theory]
    [InlineData(0.5)]
    [InlineData(2)]
    public void Cups_still_pay_if_the_time_runs_out_while_they_come_home(double seconds)
    {
        using GamePlayer player = Begin(Short);
        (int hydrants, int trains) = Tools;
        Tournament.LastEarnedCupCount = 1;
        DI.Resolve<WorldTournamentButton>().ExecuteSequenceAsync().Forget();
        player.Wait(seconds);
        // Ends the tournament in the middle of the show; the cup was earned before that, so its
        // step still pays.
        Tournament.EndEvent();
        player.WaitFor("the reward", () => Tools == (hydrants + 2, trains));
    }

    /// <summary>
    /// 0.01 hours are 36 seconds, well within the tournament; 3 hours are past its end. The win
    /// must count in both cases.
    /// </summary>
    [Theory]
    [InlineData(0.01)]
    [InlineData(3)]
    public void A_win_counts_though_the_window_is_closed_over_its_celebration(double hoursAway)
    {
        using GamePlayer player = Begin(Short);
        (int hydrants, int trains) = Tools;
        player.StartLevel();
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        // A few frames only, so the window closes before the player has left the level.
        player.Step(3);
        player.Restart(TimeSpan.FromHours(hoursAway), static () => Tournament.MinLevelToStartEvent = Level);
        player.WaitFor("the first reward", () => Tools == (hydrants + 2, trains));
        Assert.Equal((1, 1), (Tournament.CurrentStepIndex, OwnCups));
    }

    [Fact]
    public void Cups_that_still_arrive_when_the_next_level_begins_are_counted_before_it()
    {
        using GamePlayer player = Begin(Short);
        (int hydrants, int trains) = Tools;
        // Far more than the 1 + 2 cups that the ladder takes, so the show is still running when
        // the next level is opened.
        Tournament.LastEarnedCupCount = 30;
        DI.Resolve<WorldTournamentButton>().ExecuteSequenceAsync().Forget();
        player.OpenPreLevel();
        player.Press("PreLevel", "Play");
        player.WaitFor("the end of the home screen", static () => !ScenePrefabManager.IsEnabled(GameScenes.Main));
        player.Wait(0.3);
        // No sound of the event may play on into the level once the home screen is gone.
        Assert.DoesNotContain(SoundingHost.FindSources(player.Host.World), static source => source.Clip!.Name.StartsWith("events/", StringComparison.Ordinal));
        // Both steps are paid, the index 2 stands for a complete ladder, and none of the 30 cups
        // is left uncredited, the 27 surplus ones included.
        Assert.Equal(((hydrants + 2, trains + 1), 2, 0), (Tools, Tournament.CurrentStepIndex, Tournament.UncreditedCupCount));
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_hard_level_on_a_full_streak_earns_four_cups_for_a_player_who_has_changed_his_name()
    {
        using GamePlayer player = Begin(Short);
        // Taken from the shipped levels by search, so the test doesn't depend on which number is
        // hard.
        LevelUtility.JumpTo(Enumerable.Range(1, ShippedLevels.MainCount).First(static number => ShippedLevels.Get(number).Difficulty == LevelDifficulty.Hard));
        Variable.Get<IntVariable>("Int_WinStreak").Value = 99;
        Win(player);
        EventManager.Global.SendEvent(new UsernameChangedEvent(Profiles.CurrentProfile.Username, "Wren", isSuccess: true));
        // The own row is found by its empty id, so the new name must be in the stored row without
        // touching its 4 cups.
        Assert.Contains(new TournamentUser("", "Wren", 4), LiveOpsUserUtility.Load(WorldTournamentService.UserDataKey)!);
        // 4 cups cover both steps, which need 1 + 2.
        Assert.True(WorldTournamentUtility.IsProgressAllRewardsClaimed());
    }

    [Fact]
    public void Damaged_rows_are_set_aside_for_new_ones()
    {
        using GamePlayer player = Begin(Short);
        // Cut-off JSON, in place of the stored standings, that the next start has to cope with.
        Config.Set(WorldTournamentService.UserDataKey, "[{");
        Restart(player, TimeSpan.Zero);
        Win(player);
        Assert.Equal(1, OwnCups);
        // The damage is reported once, while the tournament goes on with new rows and counts the
        // win.
        Assert.Contains("can't be read", Assert.Single(player.Faults));
    }

    [Fact]
    public void One_that_ends_without_a_full_step_makes_way_for_the_next()
    {
        using GamePlayer player = Begin(Short.Replace("\"Required\": 1", "\"Required\": 9"));
        Win(player);
        // The first step now needs 9 cups, so one win leaves the index at 0 and the progress at 1.
        Assert.Equal((0, 1), (Tournament.CurrentStepIndex, Tournament.CurrentStepProgress));
        MainWorldTournamentController firstReward = Assert.Single(Screen.Find<MainWorldTournamentController>());
        Assert.Equal((true, false), (firstReward.CheckIfApplicable(), firstReward.WillExecuteBlockAction()));
        string start = Tournament.EventStartTimeString;
        player.Press("the button", static button => button.Name == "trophy");
        player.WaitForState("WorldTournamentStart");
        // The same start time and the same cup show that opening the start page of a running
        // tournament doesn't begin it anew.
        Assert.Equal((start, 1), (Tournament.EventStartTimeString, OwnCups));

        // The plain Restart waits for home, not for a result: with no step filled there is none,
        // and the next tournament takes over at once.
        Restart(player, TimeSpan.FromHours(3));
        Assert.Equal((true, 0), (Tournament.HasActiveEvent(includeRewardClaimed: true), Tournament.CurrentStepProgress));
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_complete_ladder_claims_nothing_early_and_the_standings_outlast_the_window()
    {
        using GamePlayer player = Begin(Short);
        Tournament.UpdateProgressionAsync(0).Forget();
        // Equal to the number of steps, so the ladder is complete while the tournament still runs.
        // That mustn't settle the rank prize.
        Tournament.CurrentStepIndex = 2;
        OpenView(player);
        Assert.Contains("#2", Screen.TextsOf(View));
        Assert.False(Tournament.IsRewardClaimed);

        Tournament.UpdateProgressionAsync(7).Forget();
        // Start and end of the definition now fall on the same day in 2024, so its window is long
        // over. The result has to come from the stored standings.
        Config.Set(WorldTournamentService.EventRemoteConfigKey, Short.Replace("2100", "2024"));
        RestartToResult(player, TimeSpan.FromHours(3));
        Assert.Contains("#1", Screen.TextsOf(View));
        Assert.Contains("Claim", Screen.TextsOf(View));
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void The_own_row_is_pinned_while_it_lies_below_the_list_and_the_steps_fold_out()
    {
        using GamePlayer player = Begin(Short.Replace("\"CountInGroup\": 1", "\"CountInGroup\": 29"));
        // 29 rivals and the player make 30 rows. With no cups the player is far enough down for
        // his row to lie below the visible part of the list.
        Tournament.UpdateProgressionAsync(0).Forget();
        Tournament.CurrentStepIndex = 1;
        OpenView(player);
        Assert.Contains("Reward Step: 2/2", Screen.TextsOf(View));
        Assert.Single(Screen.Find<FakeTournamentEntry>());
        // The list is recognised by its 30 children. At its end the real row is in view, so the
        // pinned copy has to go.
        Screen.Find<ScrollView>().Single(static list => list.Content.Children.Count() == 30).JumpTo(float.MaxValue);
        Assert.Empty(Screen.Find<FakeTournamentEntry>());

        player.Press(View, "Steps");
        Assert.Equal(2, Screen.Find<DetailsEntry>().Count);
        player.Wait(1);
        RectTransform first = Screen.Find<DetailsEntry>()[^1].SceneObject.RectTransform;
        RectTransform window = first.SceneObject.GetComponentInParent<ScrollView>()!.Viewport;
        // Puts the entry's lower edge on the window's lower edge, measured from the middle: in a
        // window of 400, an entry of 100 has its centre at -150.
        Assert.Equal(-(window.Size.Y - first.Size.Y) / 2f, window.ToLocalPoint(first.Position).Y, 1f);

        player.PressEscape();
        player.Wait(1);
        // Escape folds the steps in and leaves the page itself open.
        Assert.Empty(Screen.Find<DetailsEntry>());
        Assert.Contains("Reward Step: 2/2", Screen.TextsOf(View));
        player.Press(View, "Steps");
        Settle(player);
        OpenView(player);
        // One more entry than the 30 rows, so opening the page again hasn't doubled the list, and
        // the steps left folded out are folded in.
        Assert.Equal((30, 0), (Screen.Find<TournamentEntry>().Count - 1, Screen.Find<DetailsEntry>().Count));
        Assert.Empty(player.Faults);
    }

    /// <summary>
    /// Each case breaks one thing: the JSON itself, the steps, a step that needs nothing, a weight
    /// of zero, or the rivals.
    /// </summary>
    [Theory]
    [InlineData("\"EndRewards\": [", "\"EndRewards\": [[")]
    [InlineData("\"ProgressRewards\"", "\"Other\"")]
    [InlineData("\"Required\": 1", "\"Required\": 0")]
    [InlineData("\"Weight\": 5", "\"Weight\": 0")]
    [InlineData("\"UserBehaviourCollection\"", "\"Other\"")]
    public void An_absurd_remote_definition_gives_way_to_the_shipped_one(string good, string bad)
    {
        using GamePlayer player = Begin(Short.Replace(good, bad));
        // The short definition would give 2 rows, so 30 show that the shipped one is in use.
        Assert.Equal(30, Tournament.SourceTournamentUsers!.Count);
        Assert.Contains("refused", Assert.Single(player.Faults));
    }

    [Fact]
    public void Rivals_without_a_table_of_gains_stand_still()
    {
        using GamePlayer player = Begin(Short.Replace("""{ "Level": 1, "Weight": 5 }""", ""));
        Win(player);
        // The own row leads with its one cup; the rival, with no gains to draw from, stays at 0.
        Assert.Equal([1, 0], Tournament.SourceTournamentUsers!.Select(static row => row.CurrentProgression));
        Assert.Empty(player.Faults);
    }

    private static GamePlayer Begin(string definition)
    {
        // The callback runs before the game starts, since the tournament reads the definition and
        // the level limit from then on.
        GamePlayer player = GamePlayer.AtLevel(Level, () =>
        {
            Tournament.MinLevelToStartEvent = Level;
            Config.Set(WorldTournamentService.EventRemoteConfigKey, definition);
        });
        player.WaitForHome();
        return player;
    }

    private static void Restart(GamePlayer player, TimeSpan away)
    {
        player.Step(3);
        // The level limit is set anew at each start; the stored definition needs no such repeat.
        player.Restart(away, static () => Tournament.MinLevelToStartEvent = Level);
        player.WaitForHome();
    }

    private static void Win(GamePlayer player)
    {
        player.StartLevel();
        WinLevel(player);
    }

    private static void WinLevel(GamePlayer player)
    {
        player.WaitForLevel();
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        player.LeaveResult();
        Settle(player);
    }

    private static void Settle(GamePlayer player)
    {
        player.WaitForHome();
        // Arriving home sets off the show of cups and rewards, and the checks that follow need it
        // finished.
        player.Wait(6);
    }

    /// <summary>It opens by itself.</summary>
    private static void RestartToResult(GamePlayer player, TimeSpan away)
    {
        player.Step(3);
        player.Restart(away, static () => Tournament.MinLevelToStartEvent = Level);
        // Waits for the page instead of for home, because the result covers the home screen as
        // soon as it is due.
        player.WaitFor("the result", static () => Screen.Shown.Contains(View));
        player.Wait(1);
    }

    private static void OpenView(GamePlayer player)
    {
        player.Press("the button", static button => button.Name == "trophy");
        player.Wait(1);
    }
}
