/*
 * Plays the town through clicks and direct attacks, and checks tickets, saved levels and the look
 * of the buildings. A test builds a TestTown, whose callback sets inventory and levels first, then
 * opens the upgrade view, clicks, and lets time pass with Wait where a building must finish
 * changing. Attacks skip the view and go through Buildings.TryDemolishBuilding. The last test
 * follows an attack into analytics, with Card standing in for the cards a player would be dealt.
 */
using Tallbrook.Analytics;
using Tallbrook.App;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.Meta;
using Tallbrook.Meta.Events;
using static Tallbrook.Game.Tests.Meta.TestTown;

namespace Tallbrook.Game.Tests.Meta;

public sealed class UpgradeTests
{
    [Fact]
    public void A_double_click_buys_one_level_and_a_poor_player_is_sent_to_play()
    {
        using TestTown town = new(() => Inventory.Ticket = 159);
        List<string> reported = [];
        NorbelAnalytics.OnBeforeSendEvent += evt => reported.Add(evt.event_name);
        town.OpenUpgradeView();
        BuildingInteractionButton mill = View.BuildingInteractionButtons[1];

        // Both clicks land before any time passes. The first takes 159 - 60 = 99 tickets and saves
        // level 1 at once, while the plot keeps its old look until the wait is over; the second
        // must neither pay nor report again.
        town.Click(mill);
        town.Click(mill);
        Assert.Equal((99, 1, "town/plot"), (Inventory.Ticket, Config.Get<int>("building_0_1_level"), LookOf(1)));
        town.Wait(2.5);
        Assert.Equal("mill_meadow/mill_1", LookOf(1));
        Assert.Single(reported, "building_upgraded");
        Assert.Null(town.Host.Host.World.FindFirst<AnimationCallbackListener>());

        // 99 tickets do not cover the next level, so the click opens the popup and takes nothing.
        town.Click(mill);
        Assert.True(town.Host.Host.World.FindFirst<NotEnoughTicketsPopup>()!.IsOpen);
        Assert.Equal(99, Inventory.Ticket);
    }

    [Fact]
    public void A_ruin_must_be_repaired_before_anything_else_is_built()
    {
        using TestTown town = new(() =>
        {
            SetLevels(0, 0, 0, 2);
            Inventory.Ticket = 85;
            Inventory.ShieldCount = 1;
        });
        // The single shield absorbs the first attack, the second ruins building 2, and the third
        // finds nothing left to hit, although it is a certain one. The saved state 4 equals 1 <<
        // 2, for index 2.
        Buildings.TryDemolishBuilding(false, out _, out AttackResult first, out _);
        Buildings.TryDemolishBuilding(false, out _, out AttackResult second, out _);
        Buildings.TryDemolishBuilding(true, out _, out AttackResult third, out _);
        Assert.Equal([AttackResult.Defended, AttackResult.Success, AttackResult.NoBuilding], [first, second, third]);
        Assert.Equal((4, "mill_meadow/ruins/inn_2"), (Config.Get<int>("building_0_demolish_state"), LookOf(2)));
        town.OpenUpgradeView();
        Assert.Equal("mill_meadow/inn_2", Cities[0].IconContainer.GetIcon(Buildings.GetBuilding(2)!)?.Name);

        // Building 0 is refused while the ruin stands, so the 85 tickets stay whole. They then pay
        // exactly for the repair and the first bakery level, leaving 0.
        town.Click(View.BuildingInteractionButtons[0]);
        Assert.Equal(85, Inventory.Ticket);
        town.Click(View.BuildingInteractionButtons[2]);
        town.Click(View.BuildingInteractionButtons[0]);
        town.Wait(2.5);

        Assert.Equal((0, "mill_meadow/inn_2", "mill_meadow/bakery_1"), (Inventory.Ticket, LookOf(2), LookOf(0)));
    }

    [Fact]
    public void Attacks_spare_the_last_building_and_a_certain_one_ignores_shields()
    {
        using TestTown town = new(() => SetLevels(0, 1, 1, 1, 1, 1));
        Inventory.ShieldCount = 2;

        // Count runs the lambda once per number, so this makes six attacks on five buildings: four
        // fall, and the last two attacks fail. Both shields remain unspent.
        int fallen = Enumerable.Range(0, 6).Count(attack => Buildings.TryDemolishBuilding(true, out _, out _, out _));

        Assert.Equal((4, 4, 2), (fallen, Buildings.GetDemolishedBuildingCount(), Inventory.ShieldCount));
    }

    [Fact]
    public void The_view_opens_from_level_three_and_closes_at_a_tap_on_the_town_and_sells_nothing_on_its_way_out()
    {
        using TestTown town = new(() => (Inventory.MaxReachedLevel.Value, Inventory.Ticket) = (2, 99));
        town.OpenUpgradeView();
        Assert.False(View.IsActive);

        Inventory.MaxReachedLevel.Value = 3;
        town.OpenUpgradeView();
        // A tap beside the button, on its parent's first child, must not count as a tap on the
        // town.
        town.Click(View.BuildingInteractionButtons[0].Transform.Parent!.Children[0]);
        Assert.True(View.IsActive);
        town.Click(town.Host.Host.View.Size / 2f);
        Assert.False(View.IsActive);
        // The click goes to a pixel position because the view is already closing; 99 tickets would
        // otherwise be enough to buy.
        town.Click(SharedScene.Camera.WorldToPixel(View.BuildingInteractionButtons[0].Transform.Position));
        Assert.Equal(99, Inventory.Ticket);
    }

    [Fact]
    public void An_attack_is_reported_with_a_letter_for_each_building()
    {
        using TestTown town = new(() => SetLevels(0, 1, 1, 1, 1));
        Building[] buildings = SagaSceneHandler.Instance.LoadedDetails!.Buildings;
        buildings[0].Demolish();
        Card[] cards = [new(buildings[1], true, RewardCategoryType.Gold), new(buildings[2], false, RewardCategoryType.Money)];

        // The buildings go in reversed, yet the letters come out by index: 0 demolished F, 1 with
        // a shield card S, 2 with a Money card M, 3 standing without a card U, 4 given no level E.
        AttackAnalyticsManager.Get().SetOutgoingAttackRewardGroups(buildings.Reverse(), cards);
        EventManager.Global.SendEvent(new BuildingAttackedEvent(buildings[2], cards[1], true, new OpponentData { UserName = "Pim" }, 2));

        OutgoingAttackAnalyticsEvent attack = AttackAnalyticsManager.Get().ActiveOutgoingAttackAnalyticsEvent;
        Assert.Equal(("FSMUE", 1, 75, "Inn"), (attack.reward_groups, attack.reward_type, attack.reward_amount, attack.attacked_building_name));
    }

    private sealed record Card(Building Building, bool IsShield, RewardCategoryType CategoryType) : IAttackCard
    {
        public RewardCategoryType GetRewardCategoryType() => CategoryType;

        /// <summary>
        /// The 75 here is what the test expects back as reward_amount.
        /// </summary>
        public List<Reward> GetAssignedRewards() => [new(RewardType.Ticket, 75)];
    }
}
