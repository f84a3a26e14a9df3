/*
 * Follows the tutorials for upgrade, repair, revenge and multiplier in a running game, including
 * runs that a restart cuts short. Each test puts tutorial flags, tickets and buildings into the
 * save through the callback of GamePlayer.AtLevel, acts with the pointer, and then reads the flags
 * back together with the cost. The flags decide what the next start does: a tutorial not yet
 * played is resumed or finished, and one whose hit has landed must not start over.
 */
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;
using Tallbrook.Meta;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.Meta;

/// <summary>The town's tutorials, followed with the pointer.</summary>
public sealed class TownTutorialTests
{
    private static UserInventory Inventory => UserInventory.Default;

    private static BuildingManager Buildings => TestTown.Buildings;

    /// <summary>
    /// Lists the finished tutorials by name in the order of the enum's values, not in the order of
    /// play.
    /// </summary>
    private static string Played => string.Join(' ', Enum.GetValues<MetaTutorialType>().Where(MetaTutorialManager.IsTutorialPlayed));

    [Fact]
    public void The_first_upgrades_leave_no_other_button_and_are_had_even_without_tickets()
    {
        using GamePlayer player = GamePlayer.AtLevel(3, () =>
        {
            MetaTutorialManager.ResetAllTutorials();
            // Fewer than the two upgrades cost: the test below begins with 100 and also ends at 0.
            // The balance stops there and the second upgrade is still given.
            Inventory.Ticket = 70;
        });
        foreach (string expected in (string[])["Upgrade", "card", "card"])
        {
            player.WaitFor(expected, () => Screen.Find<HighlightableButton>().Exists(item => item.IsInFront && item.SceneObject.Name == expected));
            player.Wait(1);
            // Each button within reach must belong to the highlighted step. An empty screen would
            // pass this check, but Last then throws on the next line.
            Assert.All(Screen.Buttons, button => Assert.Equal(expected, button.Screen));
            player.Click(Screen.Buttons.Last().Pixel);
        }

        player.WaitForHome();
        Assert.Equal(("Upgrade", 2, 0), (Played, Buildings.GetProgress().CurrentStep, Inventory.Ticket));
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void The_fifth_win_leads_through_repair_and_revenge_and_the_next_attack_shows_the_multiplier()
    {
        using GamePlayer player = GamePlayer.AtLevel(5, () => TestTown.SetLevels(0, 1, 2, 1));
        player.StartLevel();
        Assert.True(player.PlayBoard());
        player.WaitForResult();
        Assert.Equal(2, Buildings.GetDemolishedBuildingCount());
        int gold = Inventory.Gold;
        int tickets = Inventory.Ticket;
        int attacks = Inventory.AttackCount;
        List<string> reports = [];
        // Subscribed before the result is left, so that the first step of the repair is caught.
        // Other events add an empty string and leave no trace in the joined text.
        NorbelAnalytics.OnBeforeSendEvent += evt => reports.Add(evt switch
        {
            TutorialStartAnalyticsEvent start => $"{start.tutorial_id} ",
            TutorialStepAnalyticsEvent step => $"{step.step} ",
            TutorialEndAnalyticsEvent => "end ",
            _ => "",
        });

        player.LeaveResult();
        player.WaitForHome();
        Assert.Equal(("Upgrade Repair Attack", 0), (Played, Buildings.GetDemolishedBuildingCount()));
        Assert.False(AttackDataManager.Get().IsRevengeAvailable(), "The revenge hit somebody else.");
        // Measured from the result screen: the repairs cost 45 tickets and the revenge one attack,
        // while 50 gold came in.
        Assert.Equal((gold + 50, tickets - 45, attacks - 1), (Inventory.Gold, Inventory.Ticket, Inventory.AttackCount));
        Assert.Empty(Screen.TextsOf("Hints"));

        PressAttack(player);
        player.Wait(5);
        player.Press("Multiplier", "Multiplier");
        player.Press("Raid", "Target");
        // Taps an empty spot while waiting, to move past whatever waits for a tap before the
        // choice appears.
        player.WaitFor("the choice", static () => Screen.Buttons.Any(static button => button.Name == "Claim"), () => player.Click(new(100f, 30f)));
        player.Press("NextOpponents", "Claim");
        player.Wait(6);
        // The second raid ran at the raised multiplier and took two attacks, which makes three
        // with the revenge, and it brought 150 tickets.
        Assert.Equal((tickets - 45 + 150, attacks - 3), (Inventory.Ticket, Inventory.AttackCount));
        Assert.Equal("repair_tutorial 1 2 3 4 5 6 end attack_multiplier_tutorial 1 end ", string.Concat(reports));
        Assert.Empty(player.FindLeftovers());
        Assert.Empty(player.Faults);
    }

    /// <summary>
    /// Both cases begin with 100 tickets and must end with two steps done, whether before or after
    /// the restart: the upgrades use up everything, the repairs leave 60.
    /// </summary>
    [Theory]
    [InlineData(MetaTutorialType.Upgrade, 3, 100, 0)]
    [InlineData(MetaTutorialType.Repair, 6, 100, 60)]
    public void A_tutorial_cut_short_is_finished_at_the_next_start(MetaTutorialType type, int level, int tickets, int left)
    {
        using GamePlayer player = GamePlayer.AtLevel(level, () =>
        {
            MetaTutorialManager.ResetTutorialPlayed(type);
            Inventory.Ticket = tickets;
            // Puts the targets where the tutorial expects them: bare sites for the upgrade,
            // demolished buildings of level 1 for the repair.
            foreach (ConfigDataSource target in MetaTutorialManager.TutorialTargetBuildings.Select(details => new ConfigDataSource(details)))
            {
                target.SetLevel(type == MetaTutorialType.Repair ? 1 : 0);
                target.SetDemolishState(type == MetaTutorialType.Repair);
            }
        });
        player.Press("Upgrade", "Upgrade");
        player.Press("card", "card");
        // Just three frames, so that the restart falls into the middle of the first card's show.
        player.Step(3);

        player.Restart();
        player.WaitFor("the home screen", () => player.IsAtHome);
        Assert.True(MetaTutorialManager.IsTutorialPlayed(type));
        Assert.Equal((2, 0, left), (Buildings.GetProgress().CurrentStep, Buildings.GetDemolishedBuildingCount(), Inventory.Ticket));
        // The repair goes on to prepare a revenge, which the upgrade does not.
        Assert.Equal(type == MetaTutorialType.Repair, AttackDataManager.Get().IsRevengeSelected());
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_revenge_cut_short_before_its_hit_stays_open_when_somebody_else_is_hit()
    {
        using GamePlayer player = GamePlayer.AtLevel(6, () => MetaTutorialManager.ResetTutorialPlayed(MetaTutorialType.Attack));
        player.WaitForHome();
        AttackManager.AddRandomOpponentToRevengeList();
        AttackDataManager.SelectOpponent(AttackDataManager.Get().GetActiveOpponents().Keys.Single());
        PressAttack(player);
        player.Wait(5);

        player.Restart();
        player.WaitFor("the home screen", () => player.IsAtHome);
        Assert.True(AttackDataManager.Get().IsRevengeSelected());
        // Turns the next raid away from the waiting opponent. The tutorial may then finish on
        // somebody else, but the revenge must remain open, as its target was never hit.
        AttackDataManager.SelectOpponent(AttackDataManager.RandomOpponentId);
        PressAttack(player);
        player.FollowTutorials();
        Assert.True(MetaTutorialManager.IsTutorialPlayed(MetaTutorialType.Attack));
        Assert.True(AttackDataManager.Get().IsRevengeAvailable());
    }

    [Fact]
    public void A_revenge_cut_short_after_its_hit_does_not_begin_again()
    {
        using GamePlayer player = GamePlayer.AtLevel(6, () =>
        {
            // Started but not played is the state that a run leaves when it ends between the hit
            // and the close. The raid must then open as an ordinary one, with its targets free to
            // press.
            MetaTutorialManager.ResetTutorialPlayed(MetaTutorialType.Attack);
            MetaTutorialManager.SetTutorialStarted(MetaTutorialType.Attack);
        });
        PressAttack(player);
        Assert.False(TownTutorialPlay.IsPlaying);
        player.Press("Raid", "Target");
    }

    [Fact]
    public void A_tutorial_whose_town_is_gone_ends()
    {
        using GamePlayer player = GamePlayer.AtLevel(6, () => MetaTutorialManager.ResetTutorialPlayed(MetaTutorialType.Attack));
        TutorialTargetData target = EngineHost.Current.Assets.Get<MetaTutorialData>("attacks/MetaTutorialData").Targets[0];
        // Changes the loaded asset after the start and before the raid reads it. A city without a
        // scene must send the player home and count the tutorial as played, or it would block each
        // later attack.
        target.Opponent = target.Opponent with { CityName = "Atlantis" };
        PressAttack(player);
        player.Wait(3);
        Assert.Equal((true, false, true), (player.IsAtHome, IMetaTutorials.IsAnyActive, MetaTutorialManager.IsTutorialPlayed(MetaTutorialType.Attack)));
    }

    /// <summary>
    /// Waits for the home screen itself, so callers can use it straight after a start or a finished
    /// raid.
    /// </summary>
    private static void PressAttack(GamePlayer player)
    {
        player.WaitForHome();
        player.Press("the attack button", button => button.Button == DI.Resolve<ReceivedAttackButton>().Button);
    }
}
