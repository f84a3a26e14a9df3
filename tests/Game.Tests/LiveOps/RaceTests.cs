/*
 * Plays the weekly attack race in the running game: hits on buildings move the player towards 3
 * points, rivals move too, and a finished race is shown, paid and replaced by the next. Begin
 * brings a player home with a race open, Hit sends the global event that a raid would cause, and
 * WaitForResult dismisses screens until the result opens by itself. Restart, with or without a
 * jump in time, checks what survives in the save. Most tests end by asserting that the game logged
 * no faults.
 */
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Meta.Events;
using Tallbrook.Player;
using Tallbrook.Social;

namespace Tallbrook.Game.Tests.LiveOps;

/// <summary>The race in the real game. Its clock starts on a Thursday at noon, in the middle of a window.</summary>
public sealed class RaceTests
{
    private const string RaceScreen = "Race screen";

    private static AttackRaceManager Race => AttackRaceManager.Instance;

    /// <summary>
    /// The player's row is the one without a behaviour group. Single also fails the test if a
    /// rename or reload has lost or doubled that row.
    /// </summary>
    private static TournamentUser Own => Race.EventUsersNoIdle.Single(row => row.BehaviourGroupId == "");

    private static int Gold => UserInventory.Default.Gold;

    /// <summary>
    /// The results agree with weeks that begin on Sunday. A Monday window is still given on
    /// Thursday after it closed, but on Sunday the next one is given. A window from Saturday to
    /// Monday runs over that border, so on Sunday it is found only by looking at last week. Seconds
    /// are dropped, and a first window that has not ended yet is returned unchanged.
    /// </summary>
    [Theory]
    [InlineData("2024-01-01 10:00:45", "2024-01-03 10:00:45", "2024-03-05 09:00", true, "2024-03-04 10:00")]
    [InlineData("2024-01-01 10:00", "2024-01-03 10:00", "2024-03-07 09:00", true, "2024-03-04 10:00")]
    [InlineData("2024-01-01 10:00", "2024-01-03 10:00", "2024-03-10 08:00", true, "2024-03-11 10:00")]
    [InlineData("2024-01-06 20:00", "2024-01-08 20:00", "2024-03-10 12:00", true, "2024-03-09 20:00")]
    [InlineData("2024-01-06 20:00", "2024-01-08 20:00", "2024-03-10 12:00", false, "2024-03-16 20:00")]
    [InlineData("2024-01-06 20:00", "2024-01-08 20:00", "2024-03-11 21:00", true, "2024-03-16 20:00")]
    [InlineData("2024-01-06 20:00", "2024-06-01 20:00", "2024-03-11 21:00", true, "2024-01-06 20:00")]
    public void A_window_comes_again_each_week_once_it_has_passed(DateTime start, DateTime end, DateTime now, bool looksAtLastWeek, DateTime expected) =>
        Assert.Equal(new WeeklyWindow(expected, expected + (end - start)), new WeeklyWindow(start, end).At(now, looksAtLastWeek));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Three_hits_win_a_prize_that_is_paid_once_and_the_next_race_follows(bool closesAtPrize)
    {
        using GamePlayer player = Begin();
        int gold = Gold;
        // A hit stopped by a shield gives no point, so three hits here make 2.
        Hit(hasShield: true);
        Hit();
        Hit();
        Assert.Equal(2, Own.CurrentProgression);
        Hit();
        // This hit is one more than the goal needs. The screen must still read 3/3 later.
        Hit();
        player.Step();
        Race.MakeBotsComplete().Forget();
        // Finish times are stored by user name. The rename has to move the player's entry, or the
        // lookup below throws, and it must keep its time, which is the earliest because the rivals
        // finished afterwards.
        EventManager.Global.SendEvent(new UsernameChangedEvent(Own.UserName, Own.UserName + "2", true));
        Assert.Equal(Race.EventProgressCompletionDates.Values.Min(), Race.EventProgressCompletionDates[Own.UserName]);
        // Only the event was sent and the profile kept its name, so the row is renamed back to
        // match it before the restart.
        EventManager.Global.SendEvent(new UsernameChangedEvent(Own.UserName, Profiles.CurrentProfile.Username, true));

        // The second visit finds nothing changed.
        Open(player);
        player.Wait(0.3);
        // The screen opens on the progress last shown, 0, and then climbs to 3.
        Assert.Contains("0/3", Screen.TextsOf(RaceScreen));
        player.Wait(4);
        Assert.Contains("3/3", Screen.TextsOf(RaceScreen));
        player.Restart();
        WaitForResult(player);
        Assert.True(Screen.Find<AttackRaceButton>()[0].HasNews);
        // Two clicks on Claim must pay only once. In one of the two cases the game is also closed
        // straight afterwards, and the prize must be neither lost nor repeated.
        player.Press(RaceScreen, "Claim", clicks: 2);
        if (closesAtPrize)
            player.Restart();
        // After a restart the manager may not exist yet, so HasInstance is asked before Race is
        // used. The clicks dismiss whatever the prize shows on the way.
        player.WaitFor("the next race", static () => AttackRaceManager.HasInstance() && Race.HasActiveEvent(), () => player.Click(new(5f, 600f)));
        player.WaitForHome();
        player.Wait(3);

        Assert.Equal((gold + 150, 0), (Gold, Own.CurrentProgression));
        Assert.Empty(player.FindLeftovers());
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void Rivals_move_with_won_levels_and_a_lost_race_ends_when_it_has_been_seen()
    {
        using GamePlayer player = Begin();
        Hit();
        // Each group gets a single outcome of 3 points, which takes chance out of the rivals'
        // moves. The won level then brings four of them to the goal: 4 × 3 and the player's 1 make
        // the 13 asserted below.
        Array.ForEach(Race.CurrentEvent!.UserBehaviourCollection.UserBehaviourGroups, static entry => entry.UserBehaviourGroup!.WhenAboveUser = [new(3, 1f)]);
        Variable.Get<BoolVariable>("Bool_FirstRewardGiven").Value = true;
        player.StartLevel();
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        player.LeaveResult();
        WaitForResult(player);

        // The win's cups bring the rank into the tournament's badge as they land.
        Assert.NotEqual("", DI.Resolve<WorldTournamentButton>().SceneObject.GetComponent<EventMedallion>()!.Badge);
        Assert.Equal((13, true), (Race.EventUsersNoIdle.Sum(row => row.CurrentProgression), Screen.Find<AttackRaceButton>()[0].HasNews));

        int gold = Gold;
        player.Wait(3);
        Assert.Contains("FINISHED", Screen.TextsOf(RaceScreen));
        Assert.Equal(4, Screen.Find<AttackRaceEntry>().Count(lane => lane.HasFinished));
        // The player has not finished, so there is nothing to claim. Closing the result is what
        // ends the race, and it leaves the gold as it was.
        Assert.DoesNotContain(Screen.Buttons, button => button.Name == "Claim");
        player.Press(RaceScreen, "close");
        player.WaitForState("AttackRaceStartPopup");
        Assert.Equal((gold, 0), (Gold, Race.EventUsersNoIdle.Sum(row => row.CurrentProgression)));
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_race_that_others_win_without_the_player_leaves_him_alone_and_his_next_hit_begins_another()
    {
        using GamePlayer player = Begin();
        Race.MakeBotsComplete().Forget();
        player.Restart();
        player.WaitForHome();
        // Three recorded finishes decide the race although the player has no point. The button
        // reports news, but no result is forced on him.
        Assert.Equal(3, Race.EventProgressCompletionDates.Count);
        Assert.True(Screen.Find<AttackRaceButton>()[0].HasNews);

        // The hit is not added to the decided race. It opens a new one, in which the rivals'
        // points and the finish times are cleared and this hit is the first point.
        Hit();

        Assert.Equal((1, 1, 0), (Own.CurrentProgression, Race.EventUsersNoIdle.Sum(row => row.CurrentProgression), Race.EventProgressCompletionDates.Count));
        Assert.Empty(player.Faults);
    }

    /// <summary>
    /// Three days on, the window has closed: 2 points are dropped with their race, while 3 points
    /// keep it open for the unclaimed prize. Seven days on, the next window is open, so there is a
    /// race again, but it starts from 0.
    /// </summary>
    [Theory]
    [InlineData(2, 3, false)]
    [InlineData(3, 3, true)]
    [InlineData(2, 7, true)]
    public void A_race_ends_with_its_window_unless_a_prize_waits(int hits, int daysAway, bool hasRace)
    {
        using GamePlayer player = Begin();
        for (int hit = 0; hit < hits; hit++)
            Hit();

        player.Restart(TimeSpan.FromDays(daysAway));
        player.DismissUntil("home or the result", () => player.IsAtHome || Screen.Shown.Contains(RaceScreen));

        Assert.Equal((hasRace, hits == 3 ? 3 : 0), (Race.HasActiveEvent(), Race.EventUsersNoIdle.Sum(row => row.CurrentProgression)));
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_prize_outlasts_the_window_and_damaged_times_and_is_paid_once_by_leaving()
    {
        using GamePlayer player = Begin();
        Race.MakePlayerComplete().Forget();
        // The text is not valid JSON. Losing the finish times must cost one logged fault and not
        // the prize.
        Config.Set(Race.EventProgressionCompletionDatesKey, "{[");
        player.Restart(TimeSpan.FromDays(3));
        WaitForResult(player);
        int gold = Gold;

        // Leaving the result pays as Claim does, and the second click must not pay again. The gift
        // waits under a key in Config until it has been shown, so the test follows that key
        // appearing and going.
        player.Press(RaceScreen, "close", clicks: 2);
        player.WaitFor("the gift", static () => Config.Exists(PendingRewards.PopupKey));
        player.DismissUntil("the end of the gift", static () => !Config.Exists(PendingRewards.PopupKey));
        player.Restart();
        player.WaitForHome();

        Assert.Equal((gold + 150, false), (Gold, Race.HasActiveEvent()));
        Assert.Contains("can't be read", Assert.Single(player.Faults));
    }

    [Fact]
    public void The_attack_that_wins_leads_home_to_the_result()
    {
        using GamePlayer player = Begin();
        Hit();
        Hit();
        AttackManager.AddRandomOpponentToRevengeList();
        AttackDataManager data = AttackDataManager.Get();
        // A shielded building would give no point, so the shields are removed. The with expression
        // makes a changed copy, which takes effect only once it is saved back.
        OpponentData opponent = data.GetActiveOpponents().Values.First() with { ShieldCount = 0 };
        data.SaveReceivedAttackData(opponent);
        AttackDataManager.SetCertainFailOpponentUsed();
        AttackDataManager.SelectOpponent(opponent.Id);

        player.Press("the attack button", button => button.Button == DI.Resolve<ReceivedAttackButton>().Button);
        player.Press("Raid", "Target");

        player.WaitFor("the last point", static () => Own.CurrentProgression == 3);
        // Clicking goes on until the choice of the next opponent appears. Claiming there must lead
        // to the race result, since this raid scored the third point.
        player.WaitFor(
            "the choice",
            static () => Screen.Buttons.Any(static button => button is { Screen: "NextOpponents", Name: "Claim" }),
            () => player.Click(new(100f, 300f)));
        player.Press("NextOpponents", "Claim");
        player.WaitFor("the result", static () => Screen.TextsOf(RaceScreen).Contains("Claim"));
        Assert.Empty(player.Faults);
    }

    private static GamePlayer Begin()
    {
        // The assertion guards the tests' starting point: without an open race, the hits that
        // follow would prove nothing.
        GamePlayer player = GamePlayer.AtLevel(35);
        player.WaitForHome();
        Assert.True(Race.HasActiveEvent());
        return player;
    }

    private static void Hit(bool hasShield = false) => EventManager.Global.SendEvent(new BuildingAttackedNoReferenceEvent(hasShield));

    /// <summary>It opens by itself.</summary>
    private static void WaitForResult(GamePlayer player) => player.DismissUntil("the result", static () => Screen.Shown.Contains(RaceScreen));

    private static void Open(GamePlayer player) => player.Press("the race", static button => button.Name == "race");
}
