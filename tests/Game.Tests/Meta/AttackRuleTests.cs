/*
 * Pins down the rules of attacks between towns: what a won level earns, what raiders take, how a
 * feud ends and what the save keeps. Most tests open a TestTown, whose callback writes save values
 * before the scenes are enabled, then change the inventory, call the managers or send an event and
 * compare the state left behind. Two tests drive a GamePlayer through levels and restarts instead,
 * because they check what outlives a session. Tests and running game share their state through
 * accessors such as UserInventory.Default and AttackDataManager.Get(), and disposing a TestTown
 * asserts that its host has no errors left to report.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.Platform;
using Tallbrook.Meta;
using Tallbrook.Meta.Events;
using Tallbrook.Player;
using Tallbrook.Social;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Meta;

public sealed class AttackRuleTests
{
    private const float Surely = 1000f;

    private static UserInventory Inventory => UserInventory.Default;

    private static AttackDataManager Data => AttackDataManager.Get();

    /// <summary>
    /// The step lies between levels 5 and 6: the first earns nothing, the second earns both while
    /// two shields are held. A third shield takes the shield out of the rewards, and switching the
    /// attack meter on takes the attack out.
    /// </summary>
    [Theory]
    [InlineData(5, 0, false, "")]
    [InlineData(6, 2, false, "Attack Shield")]
    [InlineData(6, 3, false, "Attack")]
    [InlineData(6, 0, true, "Shield")]
    public void Won_levels_earn_attacks_and_shields(int level, int shields, bool hasMeter, string expected)
    {
        using TestTown town = new(() => Config.Set("attack_progress_mode_enabled", hasMeter));
        // Has to follow the TestTown constructor, which sets this value to 3. The attack counter
        // is filled to its maximum along with it, so the cases also show that a full counter does
        // not suppress the Attack reward.
        Inventory.MaxReachedLevel.Value = level;
        (Inventory.AttackCount, Inventory.ShieldCount) = (Inventory.AttackCountVariable.Max, shields);
        // The event carries this list to its handlers, which fill it before SendEvent returns, so
        // it can be read straight afterwards. The comparison depends on order: attack before
        // shield.
        List<LevelRewardV2> rewards = [];
        EventManager.Global.SendEvent(new LevelSuccessRewardCollectEvent(rewards, 0));
        Assert.Equal(expected, string.Join(' ', rewards.Select(r => r.Type).Where(type => type is LevelRewardType.Attack or LevelRewardType.Shield)));
    }

    [Fact]
    public void Nobody_else_bears_the_name_of_the_player()
    {
        using TestTown town = new();
        // With the player's own name as one of just two choices, a generator that failed to
        // exclude it would be very unlikely to return "Somebody" twenty times in a row.
        UserNameGenerator.Database.Usernames = [Profiles.CurrentProfile.Username, "Somebody"];
        Assert.All(Enumerable.Range(0, 20), static _ => Assert.Equal("Somebody", Data.Create(false, true, isForPlayer: true).UserName));
    }

    [Fact]
    public void A_win_brings_both_home_and_a_pot_left_in_the_save_is_paid_once()
    {
        using GamePlayer player = GamePlayer.AtLevel(6);
        player.StartLevel();
        Assert.True(player.PlayBoard());
        player.LeaveResult();
        player.WaitForHome();
        Assert.Equal((4, 1), (Inventory.AttackCount, Inventory.ShieldCount));

        (int gold, int hammers) = (Inventory.Gold, Inventory.PowerUp1);
        AttackManager.Instance.SetMultiplier(3);
        Data.AddRewards([new(RewardType.Gold, 50)], RewardCategoryType.Gold, ignoreMultiplier: false);
        Data.AddRewards([new(RewardType.Gold, 45)], RewardCategoryType.Gold, ignoreMultiplier: true);
        Data.AddRewards([new(RewardType.Hammer, 1)], RewardCategoryType.Chest, ignoreMultiplier: false);
        // Fifteen days back, far enough for the next start to drop "old", a successful attack.
        // "held" has the same age but is not marked as a success, and it stays. Selecting "old"
        // beforehand shows that the selection falls back to "random" once its opponent is gone.
        long longAgo = TimeUtility.UnixMilliseconds - (15 * TimeSpan.MillisecondsPerDay);
        Data.SaveReceivedAttackData(new OpponentData { Id = "old", IsAttackSuccess = true, CreationDateMs = longAgo });
        Data.SaveReceivedAttackData(new OpponentData { Id = "held", CreationDateMs = longAgo });
        AttackDataManager.SelectOpponent("old");
        // The first restart pays the pot and the second must add nothing, so both rounds expect
        // the same totals. Gold is 50 × 3 under the multiplier plus 45 that ignores it, 195 in
        // all; the chest's hammer stays at one although it was added with ignoreMultiplier false.
        for (int start = 0; start < 2; start++)
        {
            player.Restart();
            player.WaitForHome();
            Assert.Equal((gold + 195, hammers + 1), (Inventory.Gold, Inventory.PowerUp1));
            Assert.Equal(("held", "random"), (Assert.Single(Data.GetActiveOpponents()).Key, AttackDataManager.SelectedOpponentId));
        }

        Assert.Empty(player.Faults);
    }

    [Fact]
    public void The_win_that_unlocks_them_earns_both_though_the_window_is_closed_over_it()
    {
        using GamePlayer player = GamePlayer.AtLevel(5);
        player.StartLevel();
        Assert.True(player.PlayBoard());
        // Restarts while the result window is still up, so the counts below can come just from
        // what was saved at the moment of winning.
        player.Restart();
        Assert.Equal((4, 1), (Inventory.AttackCount, Inventory.ShieldCount));

        player.WaitForHome();
        player.Press("Navigation bar", "World");
        player.Wait(1);
        player.Press("Navigation bar", "Home");
        player.Wait(1);
        // Changed after the home page was left and entered again, to show that its counter still
        // follows the variable.
        Inventory.AttackCount = 2;
        player.Wait(1);
        Assert.Contains("2/5", Screen.TextsOf("Home page"));
    }

    [Fact]
    public void Shields_break_first_then_up_to_four_buildings_fall_but_none_before_the_tutorial()
    {
        using TestTown town = new(() => TestTown.SetLevels(0, 1, 1, 1, 1, 1));
        Inventory.MaxReachedLevel.Value = 5;
        Inventory.ShieldCount = 3;
        // Gives the raiders something to steal; the last assertion balances this sum against the
        // StolenMoney of the active opponents.
        Inventory.Ticket = 1000;
        AttackManager.TryAttack(canTrySecondary: true, Surely);
        Assert.Empty(Data.GetActiveOpponents());

        Inventory.MaxReachedLevel.Value = 25;
        // Makes the thirty random attempts repeatable. Three are absorbed by the shields and
        // become claimable, four demolish a building and become revenge targets, and the rest
        // change nothing, so one of the five buildings is left standing.
        RandomCache.Seed(1);
        for (int attempt = 0; attempt < 30; attempt++)
            AttackManager.TryAttack(canTrySecondary: true, Surely);
        Assert.Equal((3, 4), (Data.GetClaimableCount(), Data.GetRevengeTargetCount()));
        Assert.Equal((0, 4), (Inventory.ShieldCount, TestTown.Buildings.GetDemolishedBuildingCount()));
        Assert.Equal(1000 - Data.GetActiveOpponents().Values.Sum(attacker => attacker.StolenMoney), Inventory.Ticket);
    }

    [Fact]
    public void Others_attack_while_the_game_is_closed()
    {
        using TestTown town = new(() =>
        {
            // These values must be in place before the home scenes open, because the attacks of
            // the absence are made up during start-up. After 300 hours away both buildings that
            // have a level are down, each with an attacker to take revenge on.
            Inventory.MaxReachedLevel.Value = 25;
            TestTown.SetLevels(0, 1, 1);
            Config.Set("attack_session_start_time", TimeUtility.UnixMilliseconds - (300 * TimeSpan.MillisecondsPerHour));
        });
        Assert.Equal((2, 2), (TestTown.Buildings.GetDemolishedBuildingCount(), Data.GetRevengeTargetCount()));
    }

    [Fact]
    public void A_blocked_revenge_costs_the_opponent_a_shield_and_a_hit_ends_the_feud()
    {
        using TestTown town = new();
        // Saved under a fixed Id so that it can be selected by name; two shields leave one after
        // the blocked hit.
        Data.SaveReceivedAttackData(Data.Create(noShield: false, attackSuccess: true, isForPlayer: false) with { Id = "foe", ShieldCount = 2 });
        AttackDataManager.SelectOpponent("foe");

        Hit(success: false, multiplier: 2);
        Assert.Equal((1, 1, """{"Mill":"{}"}"""), (Inventory.AttackCount, Data.GetSelectedOpponent().ShieldCount, Data.GetSelectedOpponent().CityData));
        // Costs two attacks again while one is left, and the counter stops at 0. The success
        // removes the revenge, and the selection moves on to "cf_preset".
        Hit(success: true, multiplier: 2);
        Assert.Equal((0, 1, false), (Inventory.AttackCount, AttackManager.Instance.SuccessfulAttacks, Data.IsRevengeAvailable()));
        Assert.Equal("cf_preset", Data.GetSelectedOpponent().Id);

        // Sends the event of a finished hit without playing a raid. The selected opponent is read
        // anew on each call, so the second hit carries the shield count that the first one
        // lowered.
        static void Hit(bool success, int multiplier) => EventManager.Global.SendEvent(
            new BuildingAttackedEvent(TestTown.Buildings.GetBuilding(0)!, new EmptyCard(), success, Data.GetSelectedOpponent(), multiplier) { CityData = new() { ["Mill"] = "{}" } });
    }

    [Fact]
    public void Every_made_up_town_has_a_building_for_each_reward_and_shield()
    {
        using TestTown town = new();
        // Towns are random, so the rule is tried on a hundred of them. Each group of rewards and
        // each shield needs its own standing building: three groups and two shields would call for
        // five with a level above 0 and no demolition.
        for (int round = 0; round < 100; round++)
        {
            OpponentData opponent = Data.Create(noShield: false, attackSuccess: true, isForPlayer: true);
            List<RewardData> rewards = Data.GenerateRewards(opponent.ShieldCount, -1);
            Dictionary<string, string> city = AttackDataManager.CreateRandomCityData(opponent.CityName, rewards.Count, opponent.ShieldCount);
            int standing = AttackManager.GetCity(opponent.CityName)!.Buildings
                .Select(details => new JsonDataSource(details, city[details.Name])).Count(data => data.GetLevel() > 0 && !data.GetDemolishState());
            Assert.Equal(rewards.Count + opponent.ShieldCount, standing);
            Assert.Distinct(rewards.SelectMany(group => group.Rewards));
            Assert.All(rewards.SelectMany(group => group.Rewards), reward => Assert.True(reward.Amount is >= 30 and <= 120 && reward.Amount % 5 == 0));
        }
    }

    [Fact]
    public void Buttons_that_are_locked_say_so_in_full_beside_themselves()
    {
        using TestTown town = new(static () => Inventory.MaxReachedLevel.Value = 2);
        World world = town.Host.Host.World;
        UiText warning = world.FindFirst<WarningTextCanvas>()!.SceneObject.GetComponentInChildren<UiText>()!;
        // The warning text must lie within its canvas from left to right, and must begin to the
        // right of the button's right edge or above its top edge, so that the button does not
        // cover it.
        foreach (Component button in (Component[])[world.FindFirst<CityNewsButton>()!, world.FindFirst<ReceivedAttackButton>()!, world.FindFirst<UpgradeProgressButton>()!])
        {
            town.Click(button);
            town.Wait(0.4);
            Assert.StartsWith("Unlocks at", warning.Text, StringComparison.Ordinal);
            (Vector3 from, Vector3 to) = CornersOf(warning);
            (Vector3 left, Vector3 right) = CornersOf(warning.SceneObject.GetComponentInParent<WarningTextCanvas>()!);
            Assert.True(from.X >= left.X && to.X <= right.X, $"{button}: from {from.X} to {to.X}");
            (left, right) = CornersOf(button);
            Assert.True(from.X >= right.X || from.Y >= right.Y, $"{button} lies over its warning.");
        }

        static (Vector3 BottomLeft, Vector3 TopRight) CornersOf(Component part)
        {
            Vector3[] corners = new Vector3[4];
            // Fills the corners clockwise from the bottom left, so indices 0 and 2 span the
            // rectangle.
            part.SceneObject.RectTransform.GetWorldCorners(corners);
            return (corners[0], corners[2]);
        }
    }

    [Fact]
    public void A_throw_is_heard_as_the_bomb_leaves()
    {
        using TestTown town = new();
        AttackUIManager view = AttackUIManager.Get();
        List<UiImage> images = [];
        view.SceneObject.GetComponentsInChildren(images, includeInactive: true);
        // Buttons can show the same sprite, so images below a Button are left out; Single fails if
        // more than one candidate remains.
        Transform bomb = images.Single(static image => image.Sprite?.Name == "attacks/bomb" && image.SceneObject.GetComponentInParent<Button>() is null).Transform;
        view.PlayAttackStartAnimation().Forget();
        town.Wait(1 / 30.0);
        // The height after one frame stands for the bomb still in the hand. Its first rise marks
        // the throw, and the sound must be playing two frames later.
        float held = bomb.LocalPosition.Y;
        town.WaitFor(() => bomb.LocalPosition.Y > held);
        town.Wait(2 / 30.0);
        Assert.Contains(SoundingHost.FindSources(town.Host.Host.World), static source => source.Clip!.Name == "power_ups/hammer_swing");
    }

    [Fact]
    public void Damaged_text_is_set_aside()
    {
        using TestTown town = new(() => Config.Set("attack_opponent_data", "{\"a\":"));
        Assert.Equal((false, "{\"a\":"), (Config.Exists("attack_opponent_data"), Config.Get<string>("attack_opponent_data_damaged")));
    }

    /// <summary>
    /// Fills the card slot of the event without adding rewards or a building. IsShield stays true
    /// even for the hit sent as a success, so the outcome asserted there follows the event's flag.
    /// </summary>
    private sealed class EmptyCard : IAttackCard
    {
        public Building? Building => null;

        public bool IsShield => true;

        public RewardCategoryType GetRewardCategoryType() => RewardCategoryType.None;

        public List<Reward> GetAssignedRewards() => [];
    }
}
