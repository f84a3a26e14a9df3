/*
 * Plays the whole game by pressing buttons, waiting and reading what the screens show. A
 * GamePlayer starts the game, as a newcomer or at a given level with a callback that prepares
 * values, and a test then drives it home or into a level. Wins are often forced through the
 * session's win conditions, losses by leaving a single move. The results are read from state that
 * the whole game shares: the inventory, the variables, the current session and the open screens.
 * The helpers at the end bring a test to a common point or check that home has come to rest.
 */
using System.Numerics;
using Tallbrook.App.Admin;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.PowerUps;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Game.Tests.Analytics;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Meta.Events;
using Tallbrook.Player;
using Tallbrook.Screens;
using Tallbrook.Social;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Game.Tests.App;

/// <summary>The real game, played through its screens.</summary>
public sealed class GameLoopTests
{
    private const int StreakLevel = 12;

    private static UserInventory Inventory => UserInventory.Default;

    private static int Level => Variable.GetValue("Int_CurrentLevel", 0);

    private static IntVariable Streak => Variable.Get<IntVariable>("Int_WinStreak");

    [Fact]
    public void A_start_at_home_sets_up_the_areas_and_runs_the_sequence_once()
    {
        // The listeners are added in the preparing callback, because the events they wait for
        // belong to the start itself. Comparing the whole list checks the order and the number at
        // once: a second run of the sequence within the extra second would add a third entry.
        List<string> heard = [];
        using GamePlayer player = GamePlayer.AtLevel(4, () =>
        {
            EventManager.Global.AddListener(new EventListener<CityManagerSetupEvent>(() => heard.Add("areas")));
            EventManager.Global.AddListener(new EventListener<MainSequenceStartedEvent>(() => heard.Add("sequence")));
        });
        player.WaitForHome();
        player.Wait(1);
        Assert.Equal(["areas", "sequence"], heard);
    }

    [Fact]
    public void A_newcomer_plays_two_levels_comes_home_with_his_rewards_and_finds_all_again_at_the_next_start()
    {
        using GamePlayer player = new();
        // A newcomer begins on a board without passing through home, which is why the main scene
        // has to be off here. PlayBoard returns whether the level was won.
        Assert.True(player.PlayBoard());
        Assert.False(ScenePrefabManager.IsEnabled(GameScenes.Main));
        player.LeaveResult();
        player.WaitForLevel();
        Assert.Equal(2, Level);
        Assert.True(GameSession.Current!.TutorialManager.HasActiveTutorial, "The board takes a move before its tutorial has begun.");

        (int gold, int tickets) = (Inventory.Gold, Inventory.Ticket);
        Assert.True(player.PlayBoard());
        player.WaitForResult();
        // The rewards are taken from the open result view, before the presses below close it. They
        // are added to the amounts noted before the second level, so the expected totals don't
        // depend on what the level happens to pay.
        List<LevelRewardV2> rewards = Screen.Find<WellDoneView>()[0].Rewards!;
        gold += rewards.Single(r => r.Type == LevelRewardType.Gold).Count;
        tickets += rewards.Single(r => r.Type == LevelRewardType.Ticket).Count;
        Assert.All(rewards, reward => Assert.Contains($"{reward.Count}", Screen.TextsOf("Result")));
        player.Press("Result", "Result", clicks: 2);
        AssertAtRest(player);
        // On the way home the tutorial has its target buildings upgraded from step 0, and their
        // prices are paid in tickets. Expected are therefore the tickets from before the level,
        // plus the reward, less the sum of these prices.
        tickets -= MetaTutorialManager.TutorialTargetBuildings.Sum(building => building.GetUpgradePrice(0));
        Assert.Equal((3, 3, gold, tickets, 5), (Level, Inventory.MaxReachedLevelValue, Inventory.Gold, Inventory.Ticket, Inventory.Lives));
        Assert.Contains(Screen.Find<UiText>(), text => text.Text == $"{gold}");

        // The second start has to find the same level, gold and tickets in the save.
        player.Restart();
        player.StartLevel();
        Assert.Equal((3, gold, tickets), (Level, Inventory.Gold, Inventory.Ticket));
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void After_a_win_the_next_level_can_be_started_while_the_rewards_still_come_home()
    {
        using GamePlayer player = GamePlayer.AtLevel(9);
        player.StartLevel();
        // Meets the goals without playing, so the test doesn't depend on how a board falls out.
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        player.WaitForResult();
        player.PressEscape();
        player.Press("Play wheel", "Play");
        // Proves that the test is in the situation it is about: the player is already before the
        // next level while a reward is still waiting to be shown.
        Assert.True(DI.Resolve<MainRewardController>().HasReward);
        player.Press("PreLevel", "Play");
        player.WaitForLevel();
        // Gives anything that home had still under way three seconds to turn up over the board.
        player.Wait(3);
        Assert.Empty(Screen.OpenStates);

        AskToLeave(player);
        player.Press("Quit", "Leave");
        AssertAtRest(player);
        // The rewards were cut short by the level, so the amount shown at home must have caught up
        // with the inventory.
        Assert.Contains(Screen.Find<UiText>(), text => text.Text == $"{Inventory.Gold}");
    }

    [Theory]
    [InlineData("Play")]
    [InlineData("Upgrade")]
    public void Whoever_opens_something_as_he_comes_home_and_closes_it_still_sees_all_that_a_win_brings(string button)
    {
        using GamePlayer player = GamePlayer.AtLevel(9);
        player.StartLevel();
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        // Counting begins before the way home, so that the run which the win brings is included.
        // One run at the end means that the opened popup has neither swallowed the sequence nor
        // made it play again.
        Func<int> runs = CountRuns();
        player.LeaveResult();
        player.Press(button, wanted => wanted.Name == button);
        player.Wait(0.4);
        player.PressEscape();
        AssertAtRest(player);
        Assert.Equal(1, runs());
    }

    [Fact]
    public void Nothing_plays_over_the_town_for_whoever_closes_it_and_opens_it_again_at_once()
    {
        using GamePlayer player = GamePlayer.AtLevel(9);
        player.WaitForHome();
        // Home has already played its steps by now, so the count starts at 0 and covers what
        // closing the town sets off.
        Func<int> runs = CountRuns();
        player.Press("Upgrade", static button => button.Name == "Upgrade");
        player.Wait(1);
        player.PressEscape();

        // The press begins before the steps are due, and opens the town when it ends.
        player.Host.Input.PressPointer(new Vector2(-50f));
        player.Wait(0.5);
        player.Host.Input.ReleasePointer(new Vector2(-50f));
        player.Step();
        // Opens the town directly, one frame after the release. The steps must stay back while it
        // is open and play once after it is closed.
        DI.Resolve<UpgradeProgressButton>().OnButtonClicked();
        player.Wait(1);
        Assert.Equal(0, runs());
        player.PressEscape();
        AssertAtRest(player);
        Assert.Equal(1, runs());
    }

    [Fact]
    public void What_falls_due_while_the_game_is_left_open_waits_for_a_hand_and_a_free_screen()
    {
        using GamePlayer player = GamePlayer.AtLevel(9);
        player.WaitForHome();
        Func<int> runs = CountRuns();

        // Time alone starts nothing: after eight hours the count is still 0, until the mouse is
        // taken. Taking it a second time must not play the steps again, as what was due has been
        // used up.
        player.Pause(TimeSpan.FromHours(8));
        player.Wait(1);
        Assert.Equal(0, runs());
        player.TakeMouse();
        AssertAtRest(player);
        player.TakeMouse();
        Assert.Equal(1, runs());

        // The same rest with the settings open. Now the hand is there but the screen isn't free,
        // so the count stays at 1 until Escape closes the settings, and then becomes 2.
        player.Press("the settings", static button => button.Name == "gear");
        player.Pause(TimeSpan.FromHours(8));
        player.TakeMouse();
        player.Wait(1);
        Assert.Equal(1, runs());
        player.PressEscape();
        AssertAtRest(player);
        Assert.Equal(2, runs());
    }

    /// <summary>
    /// The last number is how many pixels the pointer rests away from the button. With 3 it hardly
    /// has to move to press, with 300 it comes from afar and wakes the game well before the click.
    /// </summary>
    [Theory]
    [InlineData("Play", "PreLevel", 3)]
    [InlineData("gear", "SettingsPopup", 300)]
    [InlineData("Upgrade", "Upgrade", 300)]
    public void A_press_that_ends_a_long_rest_opens_what_it_is_meant_for_before_all_that_is_due(string button, string opened, float way)
    {
        const string Due = "ZivavavStartPopup";
        using GamePlayer player = GamePlayer.AtLevel(13);
        player.WaitForHome();
        Vector2 pixel = Screen.Buttons.First(wanted => wanted.Name == button).Pixel;
        player.Host.Input.MovePointer(pixel + new Vector2(0f, way));
        player.Wait(1);
        player.Pause(TimeSpan.FromHours(30));
        // This movement ends the rest, half a second before the click. What is due could push in
        // between here, and the press would then hit the wrong screen.
        player.Host.Input.MovePointer(pixel);
        player.Wait(0.5);
        player.Click(pixel);
        player.Wait(2);
        Assert.Contains(opened, Screen.Shown);
        Assert.DoesNotContain(Due, Screen.Shown);
        // What was due is put off and not lost: it has to appear once the opened screen is closed.
        player.PressEscape();
        player.WaitForState(Due);
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_level_that_ends_a_long_rest_counts_for_the_event_that_has_followed_the_last_one_meanwhile()
    {
        using GamePlayer player = GamePlayer.AtLevel(22);
        player.WaitForHome();
        player.Pause(TimeSpan.FromHours(20));
        player.TakeMouse();
        player.WaitForState("ZivavavStartPopup");
        MainZivavavController events = DI.Resolve<MainZivavavController>();
        Assert.Equal("Star Fair", events.ActiveEvent?.Name);
        player.Press("ZivavavStartPopup", "Play");
        player.WaitForState("PreLevel");
        // The popup before the level stays open for 60 hours, in which Star Fair ends and Leaf
        // Harvest takes its place. The press on Play then comes straight after the rest, without a
        // visit to home in between.
        player.Pause(TimeSpan.FromHours(60));
        // Switched on just before the press, so that a daily reward is due as the level starts. It
        // must still be there to give afterwards, or it would have been handed out behind the
        // level.
        Config.Set("daily_reward_enabled", true);
        player.Press("PreLevel", "Play");
        player.WaitForLevel();
        Assert.Equal("Leaf Harvest", events.ActiveEvent?.Name);
        Assert.True(DailyRewardManager.Instance.CanGiveReward(), "The player hasn't seen what he got.");
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_step_that_is_still_waiting_when_home_comes_back_lets_nothing_play_twice()
    {
        using GamePlayer player = GamePlayer.AtLevel(4);
        player.WaitForHome();
        MainSequenceManager manager = DI.Resolve<MainSequenceManager>();
        int starts = 0;
        int laterSteps = 0;
        int ends = 0;
        bool isReleased = false;
        HomeSequence.Steps.AddChildRuntime(async () =>
        {
            // The first run goes on to block the input and wait. The second passes straight
            // through, so it can overtake the first, which is still held up here.
            if (++starts > 1)
                return;
            GlobalInputBlocker.Instance.BlockInput(ignoreBlockable: true);
            using ScreenHold hold = new ScreenHold().UnblockInput();
            // The hold lives to the end of this step, so it is disposed after the wait. The check
            // at the end that no input is blocked covers the run that was interrupted as well.
            await Promise.WaitUntil(() => isReleased);
        });
        HomeSequence.Steps.AddChildRuntime(() =>
        {
            laterSteps++;
            return Promise.Resolved();
        });
        EventManager.Global.AddListener(new EventListener<MainSequenceFinishedEvent>(() => ends++));

        // Starts a run, takes home away and brings it back while that run waits in its first step,
        // then starts another. Only then is the wait released, so that the old run wakes up beside
        // the new one.
        manager.StartSequence(0f).Forget();
        manager.SceneObject.SetActive(false);
        manager.SceneObject.SetActive(true);
        manager.StartSequence(0f).Forget();
        isReleased = true;
        player.Wait(1);
        // Both runs enter the first step, but the later step and the end are reached once. The old
        // run must therefore stop as soon as its wait is over.
        Assert.Equal((2, 1, 1), (starts, laterSteps, ends));
        Assert.False(GlobalInputBlocker.Instance.IsBlocked);
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void What_home_had_left_to_show_waits_until_it_is_back()
    {
        using GamePlayer player = GamePlayer.AtLevel(36, static () => AdminMode.IsEnabled = true);
        player.WaitForState("WorldTournamentStart");
        // Leaves for a level while the popups of home are still coming up. The race's popup has
        // not had its turn yet and must follow after the return.
        Screen.Find<LevelExplorationManager>()[0].PlayAsync().Forget();
        player.WaitForLevel();
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        player.LeaveResult();
        player.DismissUntil("the race's popup", static () => Screen.Shown.Contains("AttackRaceStartPopup"));
        player.WaitForHome();
        Assert.Empty(player.FindLeftovers());
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void The_goals_are_explained_before_a_hasty_player_can_make_his_second_move()
    {
        using GamePlayer player = new();
        player.WaitForLevel();
        GameSession session = GameSession.Current!;
        TutorialPlay.Leads(session, out Gesture? first);
        // Makes the move that the first tutorial asks for. It is the one move the player is
        // allowed before the lesson about the goals.
        first!.Value.Make(1, player.Step);
        player.WaitFor("the match", () => session.TutorialManager.ActiveTutorial is null);
        // While it waits, the player keeps trying to move. If the board took input before the
        // lesson, one of these moves would count and MovesUsed would be 2. The fixed seed keeps
        // the choice of moves the same from run to run.
        player.WaitFor(
            "the goals' lesson",
            () => session.TutorialManager.ActiveTutorial is GoalTutorial,
            () => new GoodPlay().Choose(session, new Random(1))?.Make(1, player.Step));
        Assert.Equal(1, session.MoveCounter.MovesUsed);
    }

    [Fact]
    public void A_lost_level_costs_one_life_and_the_streak_and_bought_moves_cost_their_price_once()
    {
        using GamePlayer player = GamePlayer.AtLevel(StreakLevel, () =>
        {
            // A streak of 1 gives the player something to lose. The 3700 gold pay for one offer of
            // 3500 and leave 200, too little for another.
            Streak.Value = 1;
            Inventory.GoldVariable.Value = 3700;
        });
        player.StartLevel();
        RunOutOfMoves(player);

        // Nobody buys with a press that was meant for the board.
        player.Wait(0.8);
        Assert.DoesNotContain(Screen.Buttons, static button => button is { Screen: "AddMoves", Name: "Buy" });
        player.Press("AddMoves", "Buy", clicks: 2);
        player.WaitForLevel();
        // The double click has bought once: 3700 - 3500 = 200 gold and 5 new moves. No life is
        // gone and the streak stands, as the level isn't lost yet.
        Assert.Equal((200, 5, 5, 1), (Inventory.Gold, GameSession.Current!.MoveCounter.MovesLeft, Inventory.Lives, Streak.Value));

        RunOutOfMoves(player);
        // Within the same try the second offer is dearer, 4500 after 3500. The streak's last offer
        // below names 3500 again, and so does the first offer of the next try.
        Assert.Contains("4500", Screen.TextsOf("AddMoves"));
        player.Wait(0.6);
        // One Escape must not give the level up, so the offer is still open 0.6 seconds later. The
        // two that follow, 0.2 seconds apart, lead on to the streak's screen.
        player.PressEscape();
        player.Wait(0.6);
        Assert.True(Screen.IsOpen("AddMoves"));
        player.PressEscape();
        player.Wait(0.2);
        player.PressEscape();
        player.WaitForState("WinStreakContinue");
        Assert.DoesNotContain(Screen.Buttons, static button => button is { Screen: "WinStreakContinue", Name: "Buy" });
        Assert.Contains("3500", Screen.TextsOf("WinStreakContinue"));
        player.Press("WinStreakContinue", "close");
        player.Press("TryAgain", "Try again", clicks: 2);
        player.WaitForLevel();
        // The loss takes one life, 5 to 4, and resets the streak to 0. The double click on the
        // button for another try must not take a second life.
        Assert.Equal((200, 4, 0), (Inventory.Gold, Inventory.Lives, Streak.Value));

        RunOutOfMoves(player);
        Assert.Contains("3500", Screen.TextsOf("AddMoves"));
        player.Press("AddMoves", "close");
        player.Press("TryAgain", "close");
        AssertAtRest(player);
        // The second lost try brings the lives to 3 and the count of losses in a row to 2. The
        // level stays the same.
        Assert.Equal((StreakLevel, 200, 3, 2), (Level, Inventory.Gold, Inventory.Lives, Config.Get("lose_streak_raw", 0)));

        player.StartLevel();
        AskToLeave(player);
        player.Press("Quit", "Leave");
        AssertAtRest(player);
        Assert.Equal(2, Inventory.Lives);

        // With a streak again, leaving goes through one more warning, and another try follows
        // directly. It still costs one life, 2 to 1.
        Streak.Value = 1;
        player.StartLevel();
        AskToLeave(player);
        player.Press("Quit", "Leave");
        player.Press("WinStreakQuitPopup", "Give up");
        player.Press("TryAgain", "Try again");
        player.WaitForLevel();
        Assert.Equal(1, Inventory.Lives);

        RunOutOfMoves(player);
        Assert.Contains("Play on with 5 more moves, or lose a life!", Screen.TextsOf("AddMoves"));
        // Unlimited lives begin while the offer is open. One frame later its text must no longer
        // threaten the loss of a life.
        EventManager.Global.SendEvent(new UnlimitedLivesStartEvent(60f));
        player.Step();
        Assert.Contains("Play on with 5 more moves!", Screen.TextsOf("AddMoves"));
        player.Press("AddMoves", "close");
        player.Press("TryAgain", "Try again");

        player.WaitForLevel();
        AskToLeave(player);
        player.WaitForState("Quit");
        Assert.Contains("Your lives are unlimited!", Screen.TextsOf("Quit"));
        // Lets the 60 seconds of unlimited lives run out with the question open. Its text has to
        // change back, so that the player knows the price before he confirms.
        player.Wait(60);
        Assert.Contains("You will lose a life!", Screen.TextsOf("Quit"));

        // This time the 30 seconds end one screen further on, behind the warning about the streak.
        // As leaving now costs a life that the first question didn't mention, giving up must lead
        // back to that question and not out of the level.
        EventManager.Global.SendEvent(new UnlimitedLivesStartEvent(30f));
        Streak.Value = 1;
        player.Press("Quit", "Leave");
        player.WaitForState("WinStreakQuitPopup");
        player.Wait(60);
        player.Press("WinStreakQuitPopup", "Give up");
        player.WaitForState("Quit");
        Assert.Contains("You will lose a life!", Screen.TextsOf("Quit"));
    }

    /// <summary>
    /// Each row names the screens that belong to the stakes: the last offer after the moves have
    /// run out, and the warning when leaving. Null means that no such screen comes, as in the first
    /// row, where there is nothing but the life to lose.
    /// </summary>
    [Theory]
    [InlineData(false, false, null, null)]
    [InlineData(true, false, "WinStreakContinue", "WinStreakQuitPopup")]
    [InlineData(false, true, "ZivavavContinue", "ZivavavQuit")]
    [InlineData(true, true, "ZivavavAndWinStreakContinue", "ZivavavAndWinStreakQuit")]
    public void What_is_at_stake_is_shown_before_a_level_is_given_up(bool streak, bool collected, string? lastOffer, string? warning)
    {
        using GamePlayer player = GamePlayer.AtLevel(StreakLevel, () => Streak.Value = streak ? 1 : 0);
        if (collected)
            player.Restart(away: TimeSpan.FromDays(1));
        player.StartLevel();
        ZivavavSave.ProgressInGame.Value = collected ? 7 : 0;
        AskToLeave(player);
        Assert.False(GameSession.Current!.InputManager.InputEnabled);
        // Without a warning the question itself is the last screen, and closing it returns to the
        // board. With one, the player has to press Leave first to see it.
        if (warning is not null)
            player.Press("Quit", "Leave");
        player.Press(warning ?? "Quit", "close");

        RunOutOfMoves(player);
        player.Press("AddMoves", "close");
        if (lastOffer is not null)
        {
            // While the last offer is open all 5 lives are still there. The 7 collected pieces
            // must be shown if there are any, and a 0 must not be shown if there are none. The
            // life goes after the offer is declined, which leaves 4.
            Assert.Equal((5, collected), (Inventory.Lives, Screen.TextsOf(lastOffer).Contains($"{ZivavavSave.ProgressInGame.Value}")));
            player.Press(lastOffer, "close");
        }

        Assert.Equal(["TryAgain"], Screen.OpenStates);
        Assert.Equal(4, Inventory.Lives);
        Assert.Empty(player.Faults);
    }

    [Theory]
    [InlineData(true, "Quit", "Leave")]
    [InlineData(true, "WinStreakQuitPopup", "Give up")]
    [InlineData(false, "WinStreakQuitPopup", "Give up")]
    public void A_level_that_is_decided_can_not_be_given_up(bool isWon, string question, string button)
    {
        using GamePlayer player = GamePlayer.AtLevel(StreakLevel, static () => Streak.Value = 1);
        player.StartLevel();
        AskToLeave(player);
        if (question != "Quit")
            player.Press("Quit", "Leave");
        player.WaitForState(question);
        player.Wait(1);
        GameSession session = GameSession.Current!;
        // The pointer goes down while the question is open, and its release is set for the next
        // frame. The level is decided before that frame runs, so the end of the press and the end
        // of the level meet in one step.
        player.Host.Input.PressPointer(Screen.Buttons.Single(b => b.Screen == question && b.Name == button).Pixel);
        player.Step();
        player.Host.Input.ReleasePointer(player.Host.Input.PointerPosition);
        // With one move left, UseMove spends the last one, which ends the level without a win.
        session.MoveCounter.MovesLeft = 1;
        if (isWon)
            session.WinConditionManager.SetAllConditionsSatisfied();
        else
            session.MoveCounter.UseMove();
        player.Step();

        // The question has gone and the press has given nothing up: it is the same session, with
        // the streak at 1 and all 5 lives.
        Assert.Empty(Screen.OpenStates);
        Assert.False(Screen.Find<BoardOverlayView>()[0].IsOn);
        Assert.Equal((session, 1, 5), (GameSession.Current, Streak.Value, Inventory.Lives));
    }

    [Fact]
    public void A_locked_tool_at_the_edge_says_in_full_when_it_unlocks()
    {
        using GamePlayer player = GamePlayer.AtLevel(4);
        player.StartLevel();
        player.Press("the first tool", static button => button.Name == "tool_button");
        player.Wait(0.5);
        UiText warning = Screen.Find<WarningTextCanvas>()[0].SceneObject.GetComponentInChildren<UiText>()!;
        Vector3[] corners = new Vector3[4];
        warning.RectTransform.GetWorldCorners(corners);
        Assert.Equal("Unlocks at\nLevel 8!", warning.Text);
        // Checks where the text begins across the window. Below 0 it would be cut off at the left
        // edge, and above 100 it wouldn't stand at the edge, where the tool is.
        Assert.InRange(warning.SceneObject.GetComponentInParent<Canvas>()!.Camera!.WorldToPixel(corners[0]).X, 0f, 100f);
    }

    [Fact]
    public void The_offer_of_a_tool_goes_when_the_player_gets_one_and_when_the_last_goal_is_met()
    {
        using GamePlayer player = GamePlayer.AtLevel(StreakLevel, static () => Inventory.PowerUp1Variable.Value = 0);
        player.StartLevel();
        player.Press("the hammer", static button => button.Name == "tool_button");
        player.WaitForState("PowerUpPurchase");
        // The tool arrives while its offer is open, for example as a late reward. The offer has
        // lost its purpose and must close without a press.
        Inventory.PowerUp1Variable.Value = 1;
        player.Wait(0.5);
        Assert.Empty(Screen.OpenStates);

        Inventory.PowerUp1Variable.Value = 0;
        player.Press("the hammer", static button => button.Name == "tool_button");
        player.WaitForState("PowerUpPurchase");

        // Nobody buys with a press that was meant for the tool's target, not even when the offer comes up again at once.
        player.Wait(0.8);
        Assert.DoesNotContain(Screen.Buttons, static button => button is { Screen: "PowerUpPurchase", Name: "Buy" });
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        // No frame passes between the win and this check, so the offer has to close within the
        // call that meets the goals.
        Assert.Empty(Screen.OpenStates);
        player.LeaveResult();
        AssertAtRest(player);
    }

    [Theory]
    [InlineData("Success")]
    [InlineData("AddMoves")]
    [InlineData("TryAgain")]
    [InlineData("Quit")]
    public void Nothing_of_the_last_level_stands_over_one_that_is_started_in_its_place(string state)
    {
        using GamePlayer player = GamePlayer.AtLevel(StreakLevel);
        player.StartLevel();
        // Each state is reached in the way a player gets there. TryAgain lies behind AddMoves, so
        // the offer is declined first.
        if (state == "Success")
            GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        else if (state == "Quit")
            AskToLeave(player);
        else
            RunOutOfMoves(player);
        if (state == "TryAgain")
            player.Press("AddMoves", "close");
        player.WaitForState(state);
        player.Wait(1);

        // Starts another level over the old one without closing its screen. The click in the
        // middle of the window then shows whether something invisible has stayed behind that would
        // take the press and lead out of the level.
        SessionRunner.Instance.PlayLevel(StreakLevel + 1);
        player.WaitForLevel();
        Assert.Empty(Screen.OpenStates);
        player.Click(player.Host.View.Size / 2f);
        player.Wait(1);
        Assert.True(player.IsInLevel);
        Assert.True(GameSession.Current!.InputManager.InputEnabled);
    }

    [Theory]
    [InlineData(0)]
    // While the moves that are left fly to the board
    [InlineData(5)]
    public void Closing_the_window_with_the_goals_met_wins_the_level_and_pays_for_the_moves_left(float seconds)
    {
        // Made in the preparing callback, so that it is there before the game sends its first
        // record.
        RecordingDispatcher records = null!;
        using GamePlayer player = new(prepare: () => records = new RecordingDispatcher());
        Assert.True(player.PlayBoard());
        (int gold, int tickets, int movesLeft) = (Inventory.Gold, Inventory.Ticket, GameSession.Current!.MoveCounter.MovesLeft);
        player.Wait(seconds);
        // Ends the game with the level won but its result not yet confirmed, and starts it again.
        // The win has to be settled in between.
        player.Restart();
        AssertAtRest(player);
        Assert.Equal((2, 5), (Level, Inventory.Lives));
        // The pieces that the player has made himself count too.
        int earned = Inventory.Ticket - tickets - RemainingMovesRewardGoldCounter.DefaultTicketReward;
        // Every move left pays at least one ticket on top of the fixed reward. With 10 moves left,
        // between 10 and 19 tickets are accepted.
        Assert.InRange(earned, movesLeft, movesLeft + 9);
        Assert.True(Inventory.Gold > gold);
        Assert.Equal(2, Profiles.LocalProgression.Level);
        // The level is settled once, although the win and the closing of the window could both end
        // it.
        Assert.Single(records.Names, "board_journey");
        Assert.Equal(("1", "1"), (records.ParametersOf("match_level_end")["success"], records.ParametersOf("match_level_end")["app_quit"]));
    }

    [Theory]
    [InlineData(-5)]
    [InlineData(int.MaxValue)]
    public void A_save_with_a_level_that_does_not_exist_still_leads_to_a_board(int level)
    {
        using GamePlayer player = GamePlayer.AtLevel(level);
        player.StartLevel();
        Assert.NotNull(GameSession.Current);
        Assert.Empty(player.Faults);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_level_that_cannot_begin_leads_home_and_costs_no_life(bool followsAnother)
    {
        using GamePlayer player = followsAnother ? new() : GamePlayer.AtLevel(2);
        // The index counts from 0, so 1 is level 2. One case reaches it straight from the win of
        // level 1, the other through the popup at home. Both have to end at home with level 2
        // still to play and 5 lives.
        Spoil(levelIndex: 1);
        if (followsAnother)
        {
            player.PlayBoard();
            player.LeaveResult();
        }
        else
        {
            player.OpenPreLevel();
            player.Press("PreLevel", "Play");
        }

        player.Wait(2);
        player.WaitForHome();
        Assert.Empty(player.FindLeftovers());
        Assert.Equal((2, 5), (Level, Inventory.Lives));
    }

    [Fact]
    public void A_first_start_whose_level_cannot_begin_leads_home_too()
    {
        using GamePlayer player = new();
        // Has to come before the player waits, because a newcomer's first level begins by itself.
        Spoil(levelIndex: 0);
        player.WaitForHome();
        Assert.Equal((1, 5), (Level, Inventory.Lives));
    }

    [Fact]
    public void A_booster_bought_before_a_level_stays_chosen_and_is_spent_only_by_playing()
    {
        using GamePlayer player = GamePlayer.AtLevel(24, () =>
        {
            // With none in stock, a press on the booster opens its purchase instead of choosing
            // it.
            Inventory.PreLevelBooster2Variable.Value = 0;
            Inventory.GoldVariable.Value = 2500;
        });
        player.OpenPreLevel();
        player.Press("PreLevel", "tnt");
        player.Press("PowerUpPurchase", "Buy", clicks: 2);
        // One pack of three costs 1200, so 2500 - 1200 = 1300 gold are left. The double click has
        // paid once, and the booster that was wanted is chosen without another press.
        Assert.Equal((1300, 3), (Inventory.Gold, Inventory.PreLevelBooster2));
        Assert.Single(Screen.Find<PreLevelPopupBoosterUIElement>(), element => element.IsSelected);
        player.Press("PreLevel", "close");

        player.OpenPreLevel();
        // Closing the popup drops the choice but not the stock, so it has to be chosen again
        // below.
        Assert.DoesNotContain(Screen.Find<PreLevelPopupBoosterUIElement>(), element => element.IsSelected);

        // A reward lands late.
        Inventory.PreLevelBooster2Variable.Value = 77;
        player.Wait(0.1);
        Assert.Contains("77", Screen.TextsOf("PreLevel"));
        player.Press("PreLevel", "tnt");
        player.Press("PreLevel", "Play");
        player.WaitForLevel();
        // The choice alone takes nothing. One of the 77 is spent when the level is played, which
        // leaves 76.
        Assert.Equal(76, Inventory.PreLevelBooster2);
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void Boosters_that_were_a_gift_for_the_last_try_are_no_longer_shown_as_free()
    {
        const string Gift = "Free";
        using GamePlayer player = GamePlayer.AtLevel(5);
        player.StartLevel();
        RunOutOfMoves(player);
        player.Press("AddMoves", "close");
        player.WaitForState("TryAgain");
        Assert.Contains(Gift, Screen.TextsOf("TryAgain"));
        player.Press("TryAgain", "close");

        player.StartLevel();
        RunOutOfMoves(player);
        player.Press("AddMoves", "close");
        player.WaitForState("TryAgain");
        // The gift belonged to the try after the first loss. After the second loss the label must
        // be gone, or it would promise something that is no longer given.
        Assert.DoesNotContain(Gift, Screen.TextsOf("TryAgain"));
        Assert.Empty(player.Faults);
    }

    /// <summary>Igloos bring a goal of their own along.</summary>
    [Theory]
    [InlineData(114, 4)]
    [InlineData(150, 5)]
    public void The_popup_before_a_level_shows_the_goals_that_stand_above_its_board(int level, int count)
    {
        using GamePlayer player = GamePlayer.AtLevel(level);
        player.WaitForHome();
        player.OpenPreLevel();
        // Both lists are sorted by the name of the icon, so the test compares which goals are
        // shown and not their order. On the board just the active slots count, as unused ones stay
        // there switched off.
        string[] announced = [.. Screen.Find<PreLevelPopupGoalUIElement>().Select(static goal => goal.IconImage.Sprite!.Name).Order()];
        player.Press("PreLevel", "Play");
        player.WaitForLevel();
        GoalViewManager goals = Assert.Single(Screen.Find<GoalViewManager>());
        Assert.Equal(count, announced.Length);
        Assert.Equal(announced, goals.Slots.Where(static slot => slot.Node.SceneObject.ActiveSelf).Select(static slot => slot.Icon.Sprite!.Name).Order());
    }

    [Fact]
    public void A_booster_whose_free_time_ends_on_the_way_into_the_level_costs_nothing()
    {
        using GamePlayer player = GamePlayer.AtLevel(24, static () => Inventory.PreLevelBooster2Variable.Value = 0);
        player.WaitForHome();
        PreLevelBoosterService.Instance.AddTimeSeconds(TimedVariableType.PLB2, 20f);
        PreLevelBoosterDefinition tnt = PreLevelBoosterService.Instance.GetDefinition(TimedVariableType.PLB2)!;
        player.OpenPreLevel();
        // Play is pressed with less than 0.2 seconds of the 20 left, so the free time ends while
        // the level is loading.
        player.WaitFor("the last moment", () => tnt.FreeRemainingTimeSeconds < 0.2f);
        player.Press("PreLevel", "Play");
        player.WaitForLevel();
        // The booster is no longer free, yet the stock is still 0 and not -1. It works in the
        // level all the same, because it was free when the player pressed Play.
        Assert.Equal((false, 0), (tnt.IsFree, Inventory.PreLevelBooster2));
        Assert.Equal(1, GameSession.Current!.GetSystem<PreLevelBoosterManager>()!.GetEnabledPLBCount());
    }

    [Theory]
    [InlineData(-5, 1)]
    [InlineData(999, 999)]
    public void A_level_that_does_not_exist_still_leads_home(int saved, int expected)
    {
        using GamePlayer player = GamePlayer.AtLevel(saved);
        player.WaitForHome();
        // A level below the first becomes 1, while 999 is kept as it was saved.
        Assert.Equal(expected, Level);
    }

    [Fact]
    public void A_press_on_the_board_hits_no_setting_that_is_on_its_way_out()
    {
        using GamePlayer player = GamePlayer.AtLevel(12);
        player.StartLevel();
        player.Press("Settings", "gear");
        player.Wait(1);
        // The place is noted while the settings are open, as the button can no longer be looked up
        // once they close. The click follows directly after Escape, while the popup is still
        // leaving.
        Vector2 music = Screen.Buttons.Single(static button => button.Name == "music").Pixel;
        player.PressEscape();
        player.Click(music);
        Assert.True(Variable.GetValue("Bool_MusicEnabled", defaultValue: false));
    }

    /// <summary>Leaves it one colour, with which no first board exists.</summary>
    private static void Spoil(int levelIndex)
    {
        // Changes the loaded level in memory, so it has to be called after the game has started
        // and before the level begins. A level that isn't found makes the next lines throw, which
        // fails the test.
        RuntimeLevelDatabase levels = RuntimeLevelDatabase.Instance;
        levels.TryGetLevel(levels.ActiveManifest!.Id!, levelIndex, out LevelV2? level);
        level!.TileGroups![0].Items = [level.TileGroups[0].Items[0]];
    }

    /// <summary>How often the steps of the home screen play from now on.</summary>
    private static Func<int> CountRuns()
    {
        int runs = 0;
        // The counter is a step of the sequence itself and stays in it, so it counts from the
        // moment of this call. It resolves at once and holds up no other step. The caller gets a
        // function, because the number goes on growing.
        HomeSequence.Steps.AddChildRuntime(() =>
        {
            runs++;
            return Promise.Resolved();
        });
        return () => runs;
    }

    private static void RunOutOfMoves(GamePlayer player)
    {
        player.WaitForLevel();
        // One move is too few to meet the goals, so PlayBoard comes back with false and the offer
        // of more moves follows. Waiting for the level first makes the helper usable right after a
        // start or another try.
        GameSession.Current!.MoveCounter.MovesLeft = 1;
        Assert.False(player.PlayBoard());
        player.WaitForState("AddMoves");
    }

    private static void AskToLeave(GamePlayer player)
    {
        // Stops at the question. The level goes on until a caller confirms it.
        player.Press("Settings", "gear");
        player.Press("Settings", "leave");
    }

    private static void AssertAtRest(GamePlayer player)
    {
        player.WaitForHome();
        // Waits three more seconds before it looks, so that rewards or popups that come late are
        // found as leftovers too.
        player.Wait(3);
        Assert.Empty(player.FindLeftovers());
        Assert.Empty(player.Faults);
    }
}
