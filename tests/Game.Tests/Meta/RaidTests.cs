/*
 * Plays raids through the real screens, from the attack button on the home page to the payout, and
 * checks the views around them: the news, the meter and the failed attack. Most tests start a
 * GamePlayer at a level, open a raid with PressAttack, turn over a card with Hit and then compare
 * inventory and attack data with values noted beforehand. Hit needs a raid that is already
 * opening, so PressAttack or a revenge button comes first. Two tests use the lighter TestTown
 * because they handle a single view. Many end by asserting that the player met no faults.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Meta;
using Tallbrook.Player;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Meta;

/// <summary>Attacks on other towns, played with the pointer.</summary>
public sealed class RaidTests
{
    private static UserInventory Inventory => UserInventory.Default;

    [Fact]
    public void The_first_attack_is_blocked_a_revenge_wins_a_chest_and_the_pot_is_paid_once()
    {
        using GamePlayer player = GamePlayer.AtLevel(6);
        player.WaitForHome();
        AttackManager.AddRandomOpponentToRevengeList();
        AttackDataManager data = AttackDataManager.Get();
        // Stores the same opponent again under its Id with one shield, which replaces the entry
        // and does not add a second revenge.
        data.SaveReceivedAttackData(data.GetActiveOpponents().Values.Single() with { ShieldCount = 1 });
        (int gold, int items) = (Inventory.Gold, CountItems());

        PressAttack(player);
        Hit(player, card => card.IsShield, "Blocked!");
        player.Press("NextOpponents", "Revenge");
        player.Press("NextOpponents", "Attack");
        // The blocked hit took one of the three attacks; raising the multiplier lets the winning
        // hit use up the other two, hence the 0 below.
        player.Press("Raid", "Multiplier");
        Hit(player, card => card.GetRewardCategoryType() == RewardCategoryType.Chest, "Successful!");
        Dictionary<RewardType, Reward> pot = data.GetCurrentAttackSessionRewards(clone: true);
        Assert.Equal((3, 0, false), (pot.Count, Inventory.AttackCount, data.IsRevengeAvailable()));

        // Escape is pressed while waiting; the multiplier falling back to 1 is the sign that the
        // session is over and its pot handed out.
        player.WaitFor("the pot", () => AttackManager.Instance.SelectedMultiplier == 1, player.PressEscape);
        player.Wait(3);
        Assert.Empty(player.FindLeftovers());
        // With the counter at 0 the same button must lead to the NoAttacks state and not into a
        // raid.
        PressAttack(player);
        player.WaitForState("NoAttacks");

        player.Restart();
        player.WaitForHome();
        // Read after a restart, so a pot paid a second time from the save would show here.
        // CountItems covers boosters and power-ups but not unlimited lives; a pot with those
        // therefore adds one item where another adds two.
        Assert.Equal((gold + 15, items + (pot.ContainsKey(RewardType.LivesUnlimited) ? 1 : 2)), (Inventory.Gold, CountItems()));
        Assert.Empty(player.Faults);

        static int CountItems() => Inventory.PreLevelBooster1 + Inventory.PreLevelBooster2 + Inventory.PreLevelBooster3
            + Inventory.PowerUp1 + Inventory.PowerUp2 + Inventory.PowerUp3 + Inventory.PowerUp4 + Inventory.PowerUp5;
    }

    [Fact]
    public void An_opponent_whose_area_is_gone_is_dropped_and_the_player_comes_home()
    {
        using GamePlayer player = GamePlayer.AtLevel(6);
        player.WaitForHome();
        // No scene belongs to this city name, so opening the raid has to fail. The failure must be
        // reported once, remove the opponent and leave the three attacks unspent, after which a
        // new raid can be played.
        AttackDataManager.Get().SaveReceivedAttackData(new OpponentData { Id = "lost", CityName = "Atlantis", IsAttackSuccess = true });
        AttackDataManager.SelectOpponent("lost");
        PressAttack(player);
        player.Wait(3);
        Assert.Contains("Scene reference not found for Atlantis", Assert.Single(player.Faults), StringComparison.Ordinal);
        Assert.Equal((0, 3), (AttackDataManager.Get().GetActiveOpponentCount(), Inventory.AttackCount));
        PressAttack(player);
        player.Press("Raid", "Target");
    }

    [Fact]
    public void No_page_can_be_opened_beside_an_attack()
    {
        using GamePlayer player = GamePlayer.AtLevel(6);
        player.WaitForHome();
        // Both spots are noted while the home page is at rest, because the clicks below aim at a
        // pixel whether or not its button is still usable.
        Vector2 attack = Screen.Buttons.Single(static button => button.Name == "Attack").Pixel;
        Vector2 world = Screen.Buttons.Single(static button => button.Name == "World").Pixel;
        MainMenuPageController pages = Assert.Single(Screen.Find<MainMenuPageController>());
        // The two clicks follow one another without a wait, so the attack is pressed while the
        // page is already changing. The page must win and no raid may appear.
        player.Click(world);
        player.Click(attack);
        player.Wait(3);
        Assert.DoesNotContain(Screen.Buttons, static button => button.Screen == "Raid");

        player.Press("Navigation bar", "Home");
        PressAttack(player);
        // Long enough for the raid to have begun opening, short enough for the navigation bar to
        // be still within reach.
        player.Wait(0.2);
        // Any show that ends meanwhile does this.
        GlobalInputBlocker.Instance.UnblockInput();
        player.Click(world);
        player.Press("Raid", "Target");
        Assert.Equal(MainMenuPageController.HomePage, pages.SelectedIndex);
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_hasty_player_hits_one_target_and_only_when_all_have_come()
    {
        using GamePlayer player = GamePlayer.AtLevel(12);
        player.WaitForHome();
        PressAttack(player);
        // Any show that ends meanwhile does this.
        player.Stepped += static _ => GlobalInputBlocker.Instance.UnblockInput();
        // Clicks on the first target there is, or on the middle of the view while there is none,
        // until the claim button appears. Targets that could be hit too early or twice would cost
        // more than one attack and leave fewer than 2.
        player.WaitFor("the choice", static () => Screen.Buttons.Any(static button => button is { Screen: "NextOpponents", Name: "Claim" }), () =>
            player.Click(Screen.Buttons.Where(static button => button.Name == "Target").Select(static button => button.Pixel).FirstOrDefault(player.Host.View.Size / 2f)));
        Assert.Equal(2, Inventory.AttackCount);
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_win_fills_the_attack_meter_and_one_hit_empties_it_and_leads_home()
    {
        using GamePlayer player = GamePlayer.AtLevel(6, () => Config.Set("attack_progress_mode_enabled", true));
        // One short of full, so a single win completes the meter.
        AttackDataManager.AttackProgressUnclamped = AttackDataManager.MaxAttackProgress - 1;
        player.StartLevel();
        // Wins the level without playing the board, as the moves do not matter here.
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        player.WaitForResult();
        Assert.Contains(Screen.Find<UiText>(), text => text.Text == "Full!");
        player.LeaveResult();
        player.WaitForHome();
        int gold = Inventory.Gold;
        PressAttack(player);
        Hit(player, card => card.IsShield, "Blocked!");
        // After this hit the view closes by itself, without a choice of further opponents. The
        // meter paid for the attack: the counter keeps its 3, while CanAttack turns false because
        // the meter is empty.
        player.WaitFor("the end", () => !DI.Resolve<NextOpponentsView>().IsVisible);
        player.Wait(3);
        Assert.Equal((gold + 50, 3, false), (Inventory.Gold, Inventory.AttackCount, AttackManager.CanAttack()));
        Assert.Empty(player.FindLeftovers());
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void An_attack_won_with_a_full_counter_pays_a_coin()
    {
        using GamePlayer player = GamePlayer.AtLevel(6, () => Inventory.AttackCount = 5);
        player.StartLevel();
        Assert.True(player.PlayBoard());
        player.WaitForResult();
        player.Wait(10);
        // Noted after the result has had ten seconds to settle, so that the level's own gold is
        // already counted and the difference of 1 is the coin given in place of the sixth attack.
        int gold = Inventory.Gold;
        player.LeaveResult();
        player.WaitForHome();
        Assert.Equal((gold + 1, 5), (Inventory.Gold, Inventory.AttackCount));
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void The_news_pay_for_shields_that_held_even_if_closed_meanwhile_and_lead_to_revenge()
    {
        using GamePlayer player = GamePlayer.AtLevel(6);
        player.WaitForHome();
        AttackDataManager data = AttackDataManager.Get();
        // Two attacks that shields held and one that got through. The first two can be claimed for
        // 20 gold each, which makes the 40 below, and the third remains as the one active
        // opponent.
        foreach (bool hasHit in (bool[])[false, false, true])
            data.SaveReceivedAttackData(data.Create(noShield: true, hasHit, isForPlayer: false));
        int gold = Inventory.Gold;

        PressNews();
        player.Press("News", "Claim");
        player.Wait(3);
        player.Press("News", "info");
        player.WaitForState("AttackInfoPopup");
        // The first tap comes while the lines are still appearing and must not close the popup;
        // the same tap two seconds later does.
        player.Click(new(100f, 300f));
        player.Wait(2);
        Assert.True(Screen.IsOpen("AttackInfoPopup"), "It was tapped away before all of its lines were there.");
        player.Click(new(100f, 300f));
        player.Wait(1);
        player.Press("News", "Claim");
        // Closes the news right after the claim, before its show can end; the gold must arrive all
        // the same.
        player.Press("News", "close");
        player.Wait(3);
        Assert.Equal((gold + 40, 1), (Inventory.Gold, data.GetActiveOpponentCount()));
        Assert.Empty(player.FindLeftovers());

        PressNews();
        player.Press("News", "Revenge");
        player.Press("News", "Attack");
        Hit(player, card => !card.IsShield, "Successful!");
        Assert.False(data.IsRevengeAvailable());
        Assert.Empty(player.Faults);

        // Looks for the component and not for a name, as the button is told apart by its
        // CityNewsButton.
        void PressNews() => player.Press("the news", button => button.Button.SceneObject.GetComponent<CityNewsButton>() is not null);
    }

    [Fact]
    public void The_news_open_at_the_newest_attack_wherever_the_player_had_scrolled()
    {
        using TestTown town = new();
        AttackDataManager data = AttackDataManager.Get();
        OpponentData[] raid = [.. Enumerable.Range(0, 10).Select(_ => data.Create(noShield: true, attackSuccess: false, isForPlayer: false))];
        foreach (OpponentData hit in raid[..4])
            data.SaveReceivedAttackData(hit);
        // Removing two between the saves leaves a gap at the front, and saving raid[2] again later
        // changes an old entry. Neither may disturb the order: the rows must run from raid[9] down
        // to raid[2].
        data.RemoveOpponent(raid[0].Id);
        data.RemoveOpponent(raid[1].Id);
        foreach (OpponentData hit in raid[4..])
            data.SaveReceivedAttackData(hit);
        data.SaveReceivedAttackData(raid[2] with { IsAttackSuccess = true });
        ReceivedAttacksView news = ReceivedAttacksView.Get();
        news.Show(isReset: false);
        town.Wait(1);
        ScrollView list = news.SceneObject.GetComponentInChildren<ScrollView>()!;
        List<OpponentView> rows = [];
        list.Content.SceneObject.GetComponentsInChildren(rows);
        // The first OpponentView found is not one of the saved attacks and is skipped.
        Assert.Equal(raid[2..].Reverse().Select(static hit => hit.Id), rows.Skip(1).Select(static row => row.GetAssignedId()));
        list.JumpTo(list.MaxPosition);
        // Makes sure that the list was long enough to scroll, since a short one would stand at 0
        // anyway.
        Assert.True(list.Position > 500f);
        news.HideAsync(isInstant: false, changeVisibility: true).Forget();
        town.Wait(1);
        news.Show(isReset: false);
        town.Wait(1);
        Assert.Equal(0f, list.Position);
    }

    [Fact]
    public void The_view_of_a_failed_attack_stays_until_it_has_come_in_and_closes_once()
    {
        using TestTown town = new();
        ProgressAttackFailedView view = DI.Resolve<ProgressAttackFailedView>();
        int closed = 0;
        view.Show(() => closed++);
        // Adds 10 so that a wrong callback shows in the total: 1 means that just the first one
        // ran, once, despite the double click.
        view.Show(() => closed += 10);
        view.Hide();
        town.Wait(2);
        Assert.Equal((true, 0), (view.SceneObject.ActiveSelf, closed));

        town.Click(view, clicks: 2);
        town.Wait(2);
        Assert.Equal((false, 1), (view.SceneObject.ActiveSelf, closed));
    }

    /// <summary>
    /// Matches the button instance and not its name, since other screens have a button called
    /// "Attack" too.
    /// </summary>
    private static void PressAttack(GamePlayer player) => player.Press("the attack button", button => button.Button == DI.Resolve<ReceivedAttackButton>().Button);

    /// <summary>
    /// Presses a card that meets the condition, waits until the verdict is shown and taps a free
    /// spot to move on. The condition and the verdict have to agree: a shield card brings
    /// "Blocked!", any other "Successful!".
    /// </summary>
    private static void Hit(GamePlayer player, Func<AnimatedAttackButton, bool> isWanted, string verdict)
    {
        player.Press("a card", button => AttackUIManager.Get().Cards.Any(card => card.Button == button.Button && isWanted(card)));
        player.WaitFor(verdict, () => Screen.TextsOf("NextOpponents").Contains(verdict));
        player.Wait(1);
        player.Click(new(100f, 300f));
    }
}
