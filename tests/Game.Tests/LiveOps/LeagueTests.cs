/*
 * Plays the league through whole runs of the game: its levels, its end and prize, and the ways
 * between its sea and the town. Begin gives the player a past beyond the last main level, and
 * BeginInTown goes on from there until he stands in the town. Time is moved by a pause up to
 * EventEndTime or by a restart, and the tests then check that the result comes at the right moment
 * and pays once. Restarts go through the local Restart, which keeps the tournament from mixing its
 * popups in.
 */
using Tallbrook.App;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Game.Tests.Meta;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Player;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Game.Tests.LiveOps;

/// <summary>The league in the real game, for a player who has won the last level.</summary>
public sealed class LeagueTests
{
    private const string View = "Captains League";

    private static CaptainsLeagueManager League => CaptainsLeagueManager.Instance;

    private static int LevelCount => ShippedLevels.MainCount;

    private static int Gold => Variable.GetValue("Int_Gold", 0);

    /// <summary>
    /// The player's own row is the one without a behaviour group; the rows of bots name theirs.
    /// Single fails if there is no such row or more than one.
    /// </summary>
    private static int OwnPoints => League.EventUsersNoIdle.Single(static row => row.BehaviourGroupId.Length == 0).CurrentProgression;

    /// <summary>
    /// The scene being enabled is not enough: while a town is loaded as well, the sea does not
    /// count as shown.
    /// </summary>
    private static bool IsSeaShown => ScenePrefabManager.IsEnabled(CaptainsLeagueSceneManager.SceneReference) && Screen.Find<AttackMetaSceneDetails>().Count == 0;

    [Fact]
    public void Two_leagues_follow_each_other_with_their_own_levels_and_pay_once()
    {
        using GamePlayer player = Begin();
        Win(player);
        Settle(player);
        // A win in the league gives a point and moves the league's own level from 1 to 2, while
        // the main level stays just past the last one.
        Assert.Equal((1, 2, LevelCount + 1), (OwnPoints, CaptainsLeagueUtility.CurrentCaptainsLeagueLevel.Value, Variable.GetValue("Int_CurrentLevel", 0)));
        Assert.True(IsSeaShown);

        // Closed on the result screen.
        player.StartLevel();
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        player.WaitForResult();
        Assert.Contains(Screen.Find<UiImage>(), static image => image.Sprite?.Name == "ui/helm");
        // The program ends before the result screen is left. The point must have been saved by
        // then, so the next start shows 2.
        Restart(player, TimeSpan.Zero);
        Settle(player);
        Assert.Equal((2, true), (OwnPoints, IsSeaShown));

        // Far more points than a rival has, so that the player ends first and the prize of rank 1
        // can be read beforehand.
        League.RewardVariable.Value = 100;
        int prize = League.GetEndRewards(1).Single(static reward => reward.Type == RewardType.Gold).Amount;
        // One hour more than a league lasts, so it is over whenever it began.
        Restart(player, TimeSpan.FromHours(League.GetDurationInHours() + 1));
        player.DismissUntil("the result", static () => Screen.TextsOf(View).Contains("#1"));
        // Read before the claim, so that the sum below shows the prize paid once in spite of the
        // restart at the gift box.
        int gold = Gold;
        player.Press(View, "Claim", clicks: 2);
        player.WaitFor("the gift box", static () => Config.Exists(PendingRewards.PopupKey));
        Restart(player, TimeSpan.Zero);
        player.WaitFor("the result", static () => Screen.TextsOf(View).Contains("Continue"));
        Settle(player);
        Assert.Equal((gold + prize, 0, 1, false), (Gold, OwnPoints, CaptainsLeagueUtility.CurrentCaptainsLeagueLevel.Value, League.IsCompleted()));

        Win(player);
        Settle(player);
        Assert.Equal(1, OwnPoints);

        // This one runs out on its open page.
        player.Press("the league", static button => button.Name == "helm");
        player.Wait(1);
        // Pauses for exactly the time that is left, so that the league ends while its page is
        // open.
        player.Pause(League.EventEndTime - WorldTournamentService.Now);
        player.WaitFor("its result", static () => Screen.TextsOf(View).Contains("Your rank"));
        player.Press(View, "Claim");
        Settle(player);
        Assert.Equal((0, false), (OwnPoints, League.IsCompleted()));
        Assert.Empty(player.FindLeftovers());
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void The_player_visits_the_town_and_returns_to_it_for_good_when_there_are_new_levels()
    {
        using GamePlayer player = Begin();
        player.WaitForHome();
        player.Press("Home page", "ticket pill");
        Assert.Contains(Screen.TextsOf("EarnStars"), static text => text.Contains("attack cities"));
        player.Wait(1);
        player.PressEscape();
        player.OpenPreLevel();
        Assert.Contains("League 1", Screen.TextsOf("PreLevel"));

        // The game is closed while the chest of a finished area waits.
        TestTown.Complete(0);
        // The first two areas are finished and the chest of the second is marked as collected, but
        // the move to the third has not been played. On his way out the player must therefore
        // arrive in Cities[2].
        TestTown.Complete(1);
        AreaSave.MoveTo(TestTown.Cities[1]);
        AreaSave.SetCityRewardCollected(TestTown.Cities[1].Name);
        AreaSave.CurrentSceneIndex++;
        Restart(player, TimeSpan.Zero);
        Settle(player);
        Assert.True(IsSeaShown);

        // Nobody attacks the town for the time that he has spent here.
        UserInventory.Default.ShieldCount = 4;
        player.Pause(TimeSpan.FromHours(48));
        player.TakeMouse();
        Settle(player);
        player.Press("the way out", static button => button.Name == "City");
        player.Wait(1);
        Settle(player);
        Assert.Equal(4, UserInventory.Default.ShieldCount);
        Assert.Equal((false, true, 1), (CaptainsLeagueUtility.IsInLeagueScene, CaptainsLeagueUtility.IsActive, Screen.Find<AttackMetaSceneDetails>().Count));
        Assert.Equal((TestTown.Cities[2], TestTown.Cities[2]), (TestTown.Buildings.City, WorldView.Instance.CurrentCity));
        player.Press("the way back", static button => button.Name == "helm");
        player.Wait(2);
        Assert.True(IsSeaShown);

        // Puts the player before the last main level, as if new ones had been added. A main level
        // to play ends the league for good.
        LevelUtility.JumpTo(LevelCount);
        Restart(player, TimeSpan.Zero);
        player.DismissUntil("the end of the league", static () => !CaptainsLeagueUtility.IsInLeagueScene && !CaptainsLeagueUtility.IsActive);
        Settle(player);
        Assert.False(ScenePrefabManager.IsLoaded(CaptainsLeagueSceneManager.SceneReference));
        player.StartLevel();
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        player.LeaveResult();
        Settle(player);
        // The main count goes on by one and a single town is there, so this win belonged to the
        // main levels and not to the league.
        Assert.Equal((LevelCount + 1, 1), (Variable.GetValue("Int_CurrentLevel", 0), Screen.Find<AttackMetaSceneDetails>().Count));
        Assert.Empty(player.FindLeftovers());
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void One_that_runs_out_while_the_player_is_in_the_town_shows_him_its_result_when_he_is_back()
    {
        using GamePlayer player = BeginInTown();
        // Time is moved in two parts, so that the player is at rest in the town shortly before the
        // end and the league then runs out around him.
        TimeSpan lastRest = TimeSpan.FromMinutes(6);
        player.Pause(League.EventEndTime - WorldTournamentService.Now - lastRest);
        player.TakeMouse();
        Settle(player);
        player.Pause(lastRest);
        player.Wait(1);
        // The rank on the button is noted after the end. The result page has to show the same one,
        // so the standings may not move between the two.
        string rank = Screen.Find<CaptainsLeagueButton>()[0].SceneObject.GetComponent<EventMedallion>()!.Badge;
        player.Press("Play wheel", "Play");
        player.Press("EnterCaptainsLeaguePopup", "Set sail");
        player.WaitFor("the result", static () => Screen.TextsOf(View).Contains("Your rank"));
        Assert.Contains($"#{rank}", Screen.TextsOf(View));
        player.Press(View, "Claim");
        Settle(player);
        Assert.Equal((true, false), (IsSeaShown, League.IsCompleted()));
        Assert.Empty(player.FindLeftovers());
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void One_that_runs_out_over_the_town_s_cards_takes_them_away_before_its_result()
    {
        using GamePlayer player = BeginInTown();
        // Without tickets a press on a building opens the NotEnoughTickets card, whose "Play"
        // leads back towards the league.
        UserInventory.Default.Ticket = 0;
        player.Press("Home page", "Upgrade");
        // The league ends while the list of upgrades is open, and the cards opened after it must
        // not hide the result for good.
        player.Pause(League.EventEndTime - WorldTournamentService.Now);
        player.Press("a building", static button => button.Name == "card");
        player.Press("NotEnoughTickets", "Play");
        player.DismissUntil("the result", static () => Screen.Shown.Contains(View));
        player.Press(View, "Claim");
        player.Press("League cover", "Enter");
        player.Wait(2);
        Assert.Equal((true, true), (IsSeaShown, player.IsAtHome));
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void One_that_runs_out_during_a_raid_waits_with_its_result_until_the_player_is_back()
    {
        using GamePlayer player = BeginInTown();
        player.Press("the attack button", static button => button.Button == DI.Resolve<ReceivedAttackButton>().Button);
        player.WaitFor("the raid", static () => Screen.Buttons.Any(static button => button.Name == "Target"));
        player.Pause(League.EventEndTime - WorldTournamentService.Now);

        // The steps that were under way when he left end now.
        EventManager.Global.SendEvent(new MainSequenceFinishedEvent());
        player.Wait(1);
        // The end of the main sequence is a moment at which a result could open, but the raid
        // still has the screen.
        Assert.DoesNotContain(View, Screen.Shown);

        player.Press("Raid", "Target");
        player.WaitFor("the result", static () => Screen.Shown.Contains(View), player.PressEscape);
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_start_in_the_league_counts_the_news_and_lets_a_season_pay_out_before_the_league()
    {
        using GamePlayer player = Begin();
        player.OpenPreLevel();
        // A received attack that failed makes one piece of news, which the button has to count
        // after the restart.
        AttackDataManager.Get().SaveReceivedAttackData(AttackDataManager.Get().Create(noShield: false, attackSuccess: false, isForPlayer: false));
        CityPassSavedData.InGameProgress = 5;
        CityPassManager.Instance.TryStartEvent();
        Restart(player, TimeSpan.Zero);
        Settle(player);
        Assert.Equal("1", Screen.Find<CityNewsButton>()[0].SceneObject.GetComponentInChildren<UiText>()!.Text);

        // Fifteen days are past the end of both the season and the league, so both have something
        // to show at the same start.
        Restart(player, TimeSpan.FromDays(15));
        player.DismissUntil("the season's end", static () => Screen.Shown.Contains("CityPassEventEnd"));
        // The order matters here: the result of the league may not be open while the end of the
        // season is.
        Assert.DoesNotContain(View, Screen.Shown);
        player.DismissUntil("the league's result", static () => Screen.Shown.Contains(View));
        Assert.False(CityPassSavedData.HasCycle);
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void One_with_damaged_rows_begins_anew_and_once_it_is_over_offers_its_prize_in_place_of_a_level()
    {
        using GamePlayer player = Begin();
        player.OpenPreLevel();
        // This text breaks off in the middle of an object and can't be parsed. The league must
        // start with new rows and report a single fault.
        Config.Set(League.UserDataKey, "[{");
        Restart(player, TimeSpan.Zero);
        Settle(player);
        // A prize of 77 is set on the event in memory, so the gain can be told from other gold. It
        // holds because the game is paused below and not restarted.
        League.CurrentEvent!.EndRewards[0].Rewards = [new(RewardType.Gold, 77)];
        League.RewardVariable.Value = 100;
        // Has the standings worked out again with the 100 points, so that the player is first when
        // the time runs out.
        League.TryUpdateProgression(ignoreBotProgression: false).Forget();
        int gold = Gold;

        Assert.Equal("Play", PreLevelPopupEnterHelper.GetButtonText(null));
        player.Pause(TimeSpan.FromHours(League.GetDurationInHours() + 1));
        // The same call answers differently once the league is over: the button no longer promises
        // a level, and pressing it leads to the result.
        Assert.Equal("Continue", PreLevelPopupEnterHelper.GetButtonText(null));
        PreLevelPopupEnterHelper.TryEnterPreLevelPopup(null);
        player.DismissUntil("the result", static () => Screen.Shown.Contains(View));
        player.Press(View, "Claim", clicks: 2);
        Settle(player);

        Assert.Equal((gold + 77, 0, false), (Gold, OwnPoints, League.IsCompleted()));
        Assert.Contains("can't be read", Assert.Single(player.Faults));
    }

    [Fact]
    public void Past_the_end_of_its_list_the_levels_are_drawn_from_all_of_it()
    {
        using GamePlayer player = new();
        int count = RuntimeLevelDatabase.Instance.GetLevelCount(CaptainsLeagueUtility.ManifestId);
        Assert.Equal(count, CaptainsLeagueUtility.GetCurrentLevel(count));
        // Every number up to the count is a fixed level; beyond it a level is drawn at random.
        // With 40 draws for each level and even chances, one given level is missed with a
        // probability of about e to the power of -40, so the test does not fail by chance.
        Assert.Equal(Enumerable.Range(1, count), Enumerable.Range(0, 40 * count).Select(_ => CaptainsLeagueUtility.GetCurrentLevel(count + 1)).Distinct().Order());
    }

    /// <summary>
    /// The past is given during the setup, before the game runs, so that the home screen already
    /// starts with no main level left.
    /// </summary>
    private static GamePlayer Begin() => GamePlayer.AtLevel(1, static () =>
    {
        GamePlayer.GivePast(LevelCount + 1);
        KeepTournamentAway();
    });

    /// <summary>
    /// The league is entered by OpenPreLevel, and the restart then begins in its sea. Only from
    /// there does the "City" button lead to the town.
    /// </summary>
    private static GamePlayer BeginInTown()
    {
        GamePlayer player = Begin();
        player.OpenPreLevel();
        Restart(player, TimeSpan.Zero);
        Settle(player);
        player.Press("the way out", static button => button.Name == "City");
        player.Wait(1);
        Settle(player);
        return player;
    }

    /// <summary>
    /// No player reaches this level, so the tournament can't start. The value is set on the running
    /// instance, which is why Restart hands this method over each time.
    /// </summary>
    private static void KeepTournamentAway() => WorldTournamentService.Instance.MinLevelToStartEvent = int.MaxValue;

    private static void Restart(GamePlayer player, TimeSpan away) => player.Restart(away, KeepTournamentAway);

    private static void Win(GamePlayer player)
    {
        player.StartLevel();
        // Makes sure that the level comes from the league's own list, as a main level would also
        // be won but give no point.
        Assert.Equal(CaptainsLeagueUtility.ManifestId, GameSession.Current!.Level.OwnerManifest);
        GameSession.Current.WinConditionManager.SetAllConditionsSatisfied();
        player.LeaveResult();
    }

    /// <summary>
    /// Steps and popups can still begin just after the home screen is reached. Four more seconds
    /// let them start, and the second wait sees them through.
    /// </summary>
    private static void Settle(GamePlayer player)
    {
        player.WaitForHome();
        player.Wait(4);
        player.WaitForHome();
    }
}
