/*
 * Plays the collecting event through whole runs of the game: levels are won or lost, time passes
 * in pauses or restarts, and popups are pressed as a player would. Begin puts a definition into
 * Config before the game starts, mostly Short, whose window is 10:00 to 20:00 on Thursdays, so
 * each jump in time is chosen to land inside or outside it. Progress exists twice:
 * ZivavavSave.ProgressInGame is what has been collected, and the progress of the bar follows it
 * when the home screen shows the gain. Many tests compare Tools before and after to prove that a
 * step was paid exactly once.
 */
using Tallbrook.Analytics;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.LiveOps;
using Tallbrook.Player;
using Tallbrook.Screens;

namespace Tallbrook.Game.Tests.LiveOps;

/// <summary>The collecting event in the real game. Its clock starts on a Thursday at noon, when none of the shipped events is on.</summary>
public sealed class CollectingEventTests
{
    private const int Level = 12;

    /// <summary>Hearts, on every Thursday: 3 for two hydrants, then 3 more for a box with two trains and gold.</summary>
    private const string Short = """
        [{ "Name": "Short", "Id": "S", "IsRecurring": true, "TargetTemplate": { "Value": 1856203447 },
           "StartDate": { "DateTime": "2024-01-04T10:00:00" }, "EndDate": { "DateTime": "2024-01-04T20:00:00" },
           "Steps": [{ "TargetAmount": 3, "Rewards": [{ "Type": 1, "Amount": 2 }] },
                     { "TargetAmount": 3, "Rewards": [{ "Type": 2, "Amount": 2 }, { "Type": 0, "Amount": 5 }] }] }]
        """;

    /// <summary>
    /// Resolved anew at each use and not kept in a local, as the tests go on using it after
    /// player.Restart.
    /// </summary>
    private static MainZivavavController Controller => DI.Resolve<MainZivavavController>();

    private static int InGame => ZivavavSave.ProgressInGame.Value;

    /// <summary>
    /// The counts of the two tools that Short pays out: hydrants for its first step, trains for its
    /// second.
    /// </summary>
    private static (int, int) Tools => (Variable.GetValue("Int_PowerUp_Hydrant", 0), Variable.GetValue("Int_PowerUp_Train", 0));

    /// <summary>
    /// The second row ends the program while the rewards are waiting to be shown. The sums at the
    /// end are the same for both rows, so a payment that is cut off must be neither lost nor made
    /// twice.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_starts_pays_each_step_once_ends_and_comes_again_next_week(bool closesAtFirstReward)
    {
        using GamePlayer player = Begin(Short);
        (int hydrants, int trains) = Tools;
        List<string> records = [];
        NorbelAnalytics.OnBeforeSendEvent += Note;
        Win(player);
        Assert.Contains(Screen.Find<UiImage>(), IsRewardOfResult);
        if (closesAtFirstReward)
        {
            // Once this key exists the rewards are on record in Config, so the restart below has
            // something to resume from.
            player.WaitFor("the rewards", static () => Config.Exists(PendingRewards.PopupKey));
            player.Wait(3);
            Assert.DoesNotContain(Screen.Find<UiImage>(), IsRewardOfResult);
            player.Restart();
        }

        player.WaitForHome();
        player.Wait(3);
        // The event is static, so a handler left on it would outlive this test.
        NorbelAnalytics.OnBeforeSendEvent -= Note;
        Assert.Equal(((hydrants + 2, trains + 2), false, 0), (Tools, Controller.IsActive, InGame));
        Assert.Equal(2, records.Count(name => name == "zivavav_step_completed"));
        Assert.Empty(player.FindLeftovers());

        // An hour later it is still Thursday and inside the window, yet the finished event must
        // not begin again. Only the jump of seven days reaches the next window.
        player.Restart(TimeSpan.FromHours(1));
        player.WaitForHome();
        Assert.False(Controller.IsActive);
        player.Restart(TimeSpan.FromDays(7));
        player.WaitForHome();
        Assert.Equal(((hydrants + 2, trains + 2), true), (Tools, Controller.IsActive));
        Assert.Empty(player.Faults);

        void Note(AnalyticsEvent record) => records.Add(record.event_name);
    }

    /// <summary>
    /// Progress of 5 fills the first step with 3 and leaves 2 of the 3 that the second needs. So
    /// the hydrants are due and the trains are not.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Steps_finished_in_time_are_paid_once_when_it_runs_out_before_they_were_shown(bool isRecurring)
    {
        using GamePlayer player = Begin(isRecurring ? Short : Short.Replace("\"IsRecurring\": true", "\"IsRecurring\": false").Replace("2024-01-04", "2026-01-01"));
        (int hydrants, int trains) = Tools;
        ZivavavSave.ProgressInGame.Value = 5;
        List<string> records = [];
        // The first start comes a day after the window and pays. The second must pay nothing more,
        // and the two together may send only one record of the end.
        for (int start = 0; start < 2; start++)
        {
            player.Restart(TimeSpan.FromDays(1), () => NorbelAnalytics.OnBeforeSendEvent += record => records.Add(record.event_name));
            player.WaitForHome();
            Assert.Equal(((hydrants + 2, trains), false), (Tools, Controller.IsActive));
        }

        Assert.Single(records, "zivavav_time_finished");
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_bar_that_fills_as_the_player_comes_back_after_the_end_pays_once_and_leaves_the_next_event_nothing()
    {
        using GamePlayer player = Begin(Short);
        (int hydrants, int trains) = Tools;
        player.StartLevel();
        ZivavavSave.InLevel.Add(5, 6);
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        player.LeaveResult();
        // A valid handle means that the fill is moving. The pause has to fall into this moment,
        // when the step is reached but not yet paid.
        player.WaitFor("the bar", static () => Screen.Find<ZivavavProgressAnimator>().Any(static bar => bar.ProgressBar.Fill.ProgressHandle.IsValid));
        // Noon plus ten hours is 22:00, two hours after the window has closed.
        player.Pause(TimeSpan.FromHours(10));
        player.TakeMouse();
        player.Wait(3);
        player.WaitForHome();
        Assert.Equal(((hydrants + 2, trains), false, 0), (Tools, Controller.IsActive, Controller.Progress));
    }

    /// <summary>
    /// The number is the value of Controller.Progress at which the bar is pressed: 0, or the 2 that
    /// were collected in the game.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_press_on_the_bar_as_it_fills_or_leaves_after_the_end_opens_nothing_and_costs_nobody_the_next_event(int progress)
    {
        using GamePlayer player = Begin(Short);
        ZivavavSave.ProgressInGame.Value = 2;
        // Seven days lead from one window straight into the next, so the old event is over while a
        // new one is already due.
        player.Pause(TimeSpan.FromDays(7));
        // Not awaited, so that the press below can fall into the running sequence.
        Controller.ExecuteSequenceAsync().Forget();
        player.TakeMouse();
        player.WaitFor("the bar", () => Controller.Progress == progress);
        player.Press("the bar", static button => button.Name == "Collecting bar");
        Assert.Empty(Screen.OpenStates);
        player.Wait(1);
        player.WaitForHome();
        Assert.True(Controller.IsActive);
    }

    [Fact]
    public void However_many_steps_a_level_fills_the_bar_takes_no_longer_than_for_two()
    {
        // Eight steps of one item each replace the steps of Short. The definition is cut just
        // before its "Steps" and closed again by hand.
        string steps = string.Join(", ", Enumerable.Repeat("""{ "TargetAmount": 1, "Rewards": [{ "Type": 1, "Amount": 1 }] }""", 8));
        using GamePlayer player = Begin($$"""{{Short[..Short.IndexOf("\"Steps\"", StringComparison.Ordinal)]}} "Steps": [{{steps}}] }]""");
        double start = player.Host.Clock.Time;
        Screen.Find<ZivavavProgressAnimator>()[0].Animate(Controller.ActiveEvent!, 0, 8).Forget();
        player.WaitFor("the rewards", static () => Config.Exists(PendingRewards.PopupKey));
        // Measured on the clock of the host, so the speed of the machine plays no part. The lower
        // bound shows that the bar was animated and did not jump.
        Assert.InRange(player.Host.Clock.Time - start, 1, 2.5);
    }

    [Fact]
    public void A_level_that_is_left_gives_back_only_its_own_items_and_the_next_event_follows_when_time_is_up()
    {
        using GamePlayer player = GamePlayer.AtLevel(Level);
        player.WaitForHome();
        Assert.False(Controller.IsActive);
        // Friday at noon, when the shipped event Star Fair is on.
        player.Restart(TimeSpan.FromDays(1));
        player.StartLevel();
        GameSession.Current!.MoveCounter.MovesLeft += 10;
        Assert.True(player.PlayBoard());
        player.WaitForResult();
        int won = InGame;
        Assert.True(won > 0);

        player.Restart();
        // The restart took the player from the result screen before the bar had moved. It has to
        // catch up with what was collected in the game.
        player.WaitFor("the bar", () => ZivavavSave.Progress.Value == won);
        player.StartLevel();
        // Nothing has been collected in this level yet, so leaving it would cost nothing.
        Assert.False(StakeCheck.Current.Event);
        // Four moves are enough to collect something but not to win, which leads to the offer of
        // more moves and then to the warning about the loss.
        GameSession.Current!.MoveCounter.MovesLeft = 4;
        Assert.False(player.PlayBoard());
        Assert.True(InGame > won);
        player.Press("AddMoves", "close");
        player.WaitForState("ZivavavAndWinStreakContinue");
        // The warning names only the items of this level, without those won before.
        Assert.Contains($"{InGame - won}", Screen.TextsOf("ZivavavAndWinStreakContinue"));

        // What a program that dies in a level leaves in the save.
        int counted = InGame;
        player.Restart();
        player.WaitForHome();
        Assert.Equal(won, InGame);
        // Begin is called while the progress still stands at the won amount, and only then is it
        // raised. The save then looks like that of a level in play, and the next start must go
        // back to the won amount.
        ZivavavSave.InLevel.Begin();
        ZivavavSave.ProgressInGame.Value = counted;
        player.Restart();
        player.WaitForHome();
        Assert.Equal(("Star Fair", won), (Controller.ActiveEvent?.Name, InGame));

        // Two days after Friday another shipped event is on. It must start from 0 and not take
        // over the progress of Star Fair.
        player.Restart(TimeSpan.FromDays(2));
        player.WaitForHome();
        Assert.Equal(("Leaf Harvest", 0), (Controller.ActiveEvent?.Name, InGame));
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_bar_that_comes_back_after_the_end_counts_down_to_no_other_week()
    {
        using GamePlayer player = Begin(Short);
        // Sunday at noon. The event recurs, so a bar that looked for the nearest window would
        // count down to the coming Thursday.
        player.Pause(TimeSpan.FromDays(3));
        Screen.Find<ZivavavProgressAnimator>()[0].TrySetupZivavavBar();
        player.Step();
        Assert.Contains("FINISHED", Screen.TextsOf("Home page"));
    }

    [Fact]
    public void The_bar_of_one_that_has_run_out_leads_to_the_next()
    {
        using GamePlayer player = Begin(Short);
        OpenCard(player);
        // The card belongs to the window that has just run out. It has to close by itself, and the
        // same bar must then open the card of the new window.
        player.Pause(TimeSpan.FromDays(7));
        player.WaitFor("the end of its card", static () => !Screen.Shown.Contains("ZivavavStartPopup"));

        OpenCard(player);
        Assert.False(Controller.ActiveEvent.IsExpired());
        Assert.Empty(player.Faults);
    }

    /// <summary>
    /// At level 24 both the tournament and the collecting event have a start to show. The first
    /// says "Continue" because another card follows, and only the last one says "Play".
    /// </summary>
    [Fact]
    public void A_start_promises_a_level_only_if_no_other_follows()
    {
        using GamePlayer player = GamePlayer.AtLevel(24, static () => Config.Set(MainZivavavController.ZivavavDataKey, Short));
        player.DismissUntil("the tournament", static () => Screen.Shown.Contains("WorldTournamentStart"));
        Assert.Contains("Continue", Screen.TextsOf("WorldTournamentStart"));
        player.Press("WorldTournamentStart", "Play");
        player.WaitForState("ZivavavStartPopup");
        Assert.Contains("Play", Screen.TextsOf("ZivavavStartPopup"));
    }

    [Fact]
    public void The_bar_leads_to_the_list_of_rewards_and_back_and_on_to_the_level()
    {
        using GamePlayer player = Begin(Short);
        OpenCard(player);
        Assert.Contains("0/3", Screen.TextsOf("ZivavavStartPopup"));
        player.Press("ZivavavStartPopup", "Rewards");
        player.WaitForState("ZivavavDetailsPopup");
        Assert.Contains("x2", Screen.TextsOf("ZivavavDetailsPopup"));
        player.Press("ZivavavDetailsPopup", "Back");
        player.Press("ZivavavStartPopup", "Play");
        player.WaitForState("PreLevel");
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void Its_start_and_its_bar_lead_on_to_the_level_although_the_pass_has_a_step_that_could_run()
    {
        using GamePlayer player = GamePlayer.AtLevel(25, () =>
        {
            Config.Set(MainZivavavController.ZivavavDataKey, Short);
            // Gives the pass enough progress for a step of its own, which could otherwise come
            // between the card and the level.
            CityPassSavedData.InGameProgress = CityPassSavedData.ButtonProgress = 40;
            LevelStartButton.DidTutorialPlay = true;
        });
        player.DismissUntil("the start", static () => Screen.Shown.Contains("ZivavavStartPopup"));
        player.Press("ZivavavStartPopup", "Play");
        player.WaitForState("PreLevel");
        player.Press("PreLevel", "close");
        player.WaitForHome();
        // Makes sure that the pass is really active, as the second way to the level would prove
        // nothing without it.
        Assert.True(CityPassManager.Instance.HasActiveEvent());
        player.Press("the bar", static button => button.Name == "Collecting bar");
        player.Press("ZivavavStartPopup", "Play");
        player.WaitForState("PreLevel");
    }

    /// <summary>
    /// The rows give broken JSON, no steps, targets of 0 and rewards without an amount. The quotes
    /// around "Amount" belong to the pattern, so "TargetAmount" is left alone.
    /// </summary>
    [Theory]
    [InlineData("\"Steps\": [", "\"Steps\": [[")]
    [InlineData("\"Steps\"", "\"Other\"")]
    [InlineData("\"TargetAmount\": 3", "\"TargetAmount\": 0")]
    [InlineData("\"Amount\"", "\"Other\"")]
    public void An_absurd_remote_definition_gives_way_to_the_shipped_ones(string good, string bad)
    {
        using GamePlayer player = Begin(Short);
        // The jump to Friday lets a shipped event take over, as none would be on at Thursday noon.
        player.Restart(TimeSpan.FromDays(1), () => Config.Set(MainZivavavController.ZivavavDataKey, Short.Replace(good, bad)));
        player.WaitForHome();
        Assert.Equal("Star Fair", Controller.ActiveEvent?.Name);
        // Exactly one fault also shows that the valid definition of the first start raised none.
        Assert.Contains("refused", Assert.Single(player.Faults));
    }

    [Fact]
    public void Neither_an_absurd_event_in_a_list_nor_a_step_without_rewards_spoils_the_others()
    {
        // Takes the rewards from the first step only, as the second has other types. Below,
        // gap[1..] drops the opening bracket so that the bad event can be put at the head of the
        // same list.
        string gap = Short.Replace("""Rewards": [{ "Type": 1, "Amount": 2 }]""", """StartProgress": 0""");
        using GamePlayer player = Begin("""[{ "Name": "Bad", "Steps": 1 }, """ + gap[1..]);
        (int hydrants, int trains) = Tools;
        Assert.Contains("left out", Assert.Single(player.Faults));
        Win(player);
        player.WaitForHome();
        player.Wait(3);
        // The first step has nothing to give but still has to be passed, or the trains of the
        // second would never be reached.
        Assert.Equal(((hydrants, trains + 2), false), (Tools, Controller.IsActive));
        Assert.Single(player.Faults);
    }

    private static GamePlayer Begin(string definitions)
    {
        GamePlayer player = GamePlayer.AtLevel(Level, () =>
        {
            Config.Set(MainZivavavController.ZivavavDataKey, definitions);

            // It begins at nothing, whatever an earlier one has left in the save.
            ZivavavSave.Progress.Value = 5;
        });
        player.WaitForHome();
        return player;
    }

    private static void OpenCard(GamePlayer player)
    {
        player.Press("the bar", static button => button.Name == "Collecting bar");
        player.WaitForState("ZivavavStartPopup");
    }

    /// <summary>
    /// Looks two parents up for the "Reward" object that holds the icon. A scale of 0 means that
    /// the reward is not to be seen, so it does not count.
    /// </summary>
    private static bool IsRewardOfResult(UiImage image) => image.SceneObject.GetComponentInParent<WellDoneView>() is not null
        && image.Transform.Parent?.Parent is { SceneObject.Name: "Reward", LocalScale.X: > 0f };

    private static void Win(GamePlayer player)
    {
        player.StartLevel();
        // Ten more moves let PlayBoard win, and leave room to collect the six items that both
        // steps of Short need.
        GameSession.Current!.MoveCounter.MovesLeft += 10;
        Assert.True(player.PlayBoard());
        player.LeaveResult();
    }
}
