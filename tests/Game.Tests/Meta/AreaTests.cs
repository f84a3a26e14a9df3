/*
 * Runs the town with its areas, upgrades and camera, and checks that finishing an area pays its
 * reward once and leads to the next. Most tests store building levels before the town starts, so a
 * single upgrade or the start itself triggers the step under test. FinishArea makes that upgrade,
 * and TapSky moves the rewards along while WaitFor checks for the outcome. Money is compared with
 * the gold held before payment, and the area both by name and by its stored index.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Meta;
using Tallbrook.Meta.Events;
using Tallbrook.Player;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;
using static Tallbrook.Game.Tests.Meta.TestTown;

namespace Tallbrook.Game.Tests.Meta;

public sealed class AreaTests
{
    /// <summary>
    /// Area 0 has four buildings at level 3 and the fifth at 2, one upgrade short of complete.
    /// </summary>
    [Fact]
    public void The_last_upgrade_pays_the_area_and_opens_the_next()
    {
        using TestTown town = new(() => SetLevels(0, 3, 3, 3, 3, 2));
        int gold = Inventory.Gold;
        UpgradableAreaUnlockAnimation unlock = DI.Resolve<UpgradableAreaUnlockAnimation>();

        FinishArea(town);
        town.WaitFor(() => Cities[1].IsCurrent, () => TapSky(town));
        town.Wait(3);
        // Two clicks must open just one area; the index has to be 1 afterwards, not 2.
        town.Click(unlock.Button, clicks: 2);
        town.Wait(6);

        Assert.Equal(("Market Square", 1, gold + 500), (Buildings.GetCurrentCityName(), AreaSave.CurrentSceneIndex, Inventory.Gold));
        // A blocker or loading screen left behind would lock the player out of the new area.
        Assert.False(GlobalInputBlocker.Instance.IsBlocked || LoadingScreen.Instance.IsUp);
        Inventory.Ticket = 150;
        town.OpenUpgradeView();
        town.Click(View.BuildingInteractionButtons[0]);
        // The upgrade must be stored under area 1, building 0, which shows that the buttons now
        // belong to the new area.
        Assert.Equal(1, Config.Get<int>("building_1_0_level"));
    }

    [Fact]
    public void After_the_last_area_more_is_said_to_be_coming()
    {
        using TestTown town = new(() =>
        {
            SetLevels(3, 3, 3, 3, 3, 2);
            AreaSave.MoveTo(Cities[3]);
        });

        FinishArea(town);
        // The reward must be both marked as collected and gone from the pending ones, or the wait
        // could end with the popup still up.
        town.WaitFor(() => Cities[3].RewardCollected && !Config.Exists(PendingRewards.PopupKey), () => TapSky(town));
        town.Wait(3);
        town.OpenUpgradeView();

        Assert.True(town.Host.Host.World.FindFirst<AreaComingSoonPopup>()!.IsOpen);
    }

    /// <summary>
    /// A complete area pays 500 at the start unless it is marked as collected, and moves on to the
    /// next one. Rewards still owed, 70 here, are paid whether or not the area is complete; at
    /// level 2 the player stays in Mill Meadow.
    /// </summary>
    [Theory]
    [InlineData(3, false, false, "Market Square", 500)]
    [InlineData(3, true, false, "Market Square", 0)]
    [InlineData(3, true, true, "Market Square", 70)]
    [InlineData(2, false, true, "Mill Meadow", 70)]
    public void A_start_settles_what_the_last_run_left(int lastLevel, bool isCollected, bool isOwed, string area, int paid)
    {
        int gold = 0;
        using TestTown town = new(() =>
        {
            // Read inside the callback, before the start pays anything.
            gold = Inventory.Gold;
            SetLevels(0, 3, 3, 3, 3, lastLevel);
            if (isCollected)
                AreaSave.SetCityRewardCollected(Cities[0].Name);
            if (isOwed)
                new PendingRewards(PendingRewards.PopupKey).Save([new Reward(RewardType.Gold, 70)]);
        });

        Assert.Equal((area, area, gold + paid), (Buildings.GetCurrentCityName(), WorldView.Instance.CurrentCity.Name, Inventory.Gold));
    }

    [Fact]
    public void An_unlock_that_was_missed_is_shown_at_the_next_start()
    {
        using GamePlayer player = GamePlayer.AtLevel(7, () =>
        {
            // Areas 0 and 1 are complete, but the save still stands at 1, as if the game had
            // closed before the unlock was shown.
            Complete(0);
            Complete(1);
            AreaSave.MoveTo(Cities[1]);
        });
        player.Press("the unlock", button => button.Button == DI.Resolve<UpgradableAreaUnlockAnimation>().Button);
        player.WaitForHome();

        Assert.Equal(Cities[2], Buildings.City);
        Assert.Empty(player.FindLeftovers());
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void A_finished_area_can_be_visited_from_the_world_page()
    {
        using TestTown town = new(() =>
        {
            Complete(0);
            AreaSave.MoveTo(Cities[1]);
        });
        EventManager.Global.SendEvent(new NavigationPageChangeRequest(4));
        town.Wait(1.5);
        WorldView.Instance.CenterInScroll(Cities[0]);
        town.Wait(0.5);

        town.Click(town.FindButton("Visit"));
        town.WaitFor(() => ScenePrefabManager.IsEnabled("Areas/Mill Meadow"));
        town.Wait(1);
        town.Click(town.FindButton("Back"));
        town.Wait(1);

        // The visited scene must be removed, not just hidden, and the input released.
        Assert.False(ScenePrefabManager.IsInstantiated("Areas/Mill Meadow") || GlobalInputBlocker.Instance.IsBlocked);
        // A visit doesn't move the player's own area, and the camera is back at its resting place.
        Assert.Equal(("Market Square", 0f), (Buildings.GetCurrentCityName(), DI.Resolve<SagaCamera>().Camera.Transform.Position.X));
    }

    [Fact]
    public void The_camera_comes_closer_to_a_place_on_request()
    {
        using TestTown town = new();
        Camera camera = DI.Resolve<SagaCamera>().Camera;
        (Vector3 place, float size) = (camera.Transform.Position, camera.OrthographicSize);

        // The target lies 5 units to the right, but moveDistance limits the move to 2. The factor
        // 0.5 halves the orthographic size.
        EventManager.Global.SendEvent(new CameraZoomRequest(place + new Vector3(5f, 0f, 0f), moveDistance: 2f, zoomPercentage: 0.5f));
        town.Wait(1);

        Assert.Equal(place.X + 2f, camera.Transform.Position.X, 0.01f);
        Assert.Equal(size / 2f, camera.OrthographicSize, 0.01f);
    }

    [Fact]
    public void Every_area_fits_its_prices_and_the_view_and_a_copy_has_a_state_of_its_own()
    {
        using TestTown town = new();

        foreach (City city in Cities)
        {
            // Built inactive, as a second set of buildings beside those in play.
            Building[] buildings = AreaScene.Build(new SceneObject("Copy", isActive: false), city).Buildings;
            Assert.Equal(View.BuildingInteractionButtons.Count, buildings.Length);
            Assert.Equal(city.Buildings.Select(details => details.GetMaxLevel()), buildings.Select(building => building.MaxLevel));
            // For area 0 the key is building_0_3_level. The copy takes its level 2 from this text,
            // while the player's own progress must stay at 0.
            buildings[3].InitializeForAttack($$"""{"building_{{city.Order}}_3_level":2}""");
            Assert.Equal((2, 0), (buildings[3].Level, city.GetProgress().CurrentStep));
        }
    }

    [Fact]
    public void A_home_at_rest_allocates_nothing_and_takes_few_draws()
    {
        using TestTown town = new(() => SetLevels(0, 3, 3, 3, 3, 2));
        // Lets the start and its animations finish, so that only the resting screen is measured.
        town.Host.Step(300);

        int allocatingFrames = 0;
        for (int frame = 0; frame < 200; frame++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            town.Host.Step();
            // Counts frames, not bytes: a frame that allocates adds 1 however much it takes, and
            // up to 20 of the 200 may do so.
            allocatingFrames += GC.GetAllocatedBytesForCurrentThread() > before ? 1 : 0;
        }

        // A few times a second a service stores something, and now and then the runtime compiles anew.
        Assert.InRange(allocatingFrames, 0, 20);
        // The lower bound makes sure that something is drawn at all, as an empty picture would
        // pass a mere upper limit.
        Assert.InRange(((RecordingDevice)town.Host.Platform.GraphicsDevice).Passes.Sum(pass => pass.List.Calls.Length), 5, 39);
    }

    private static void FinishArea(TestTown town)
    {
        // Enough tickets for the last upgrade, whatever was held before.
        Inventory.Ticket = 2000;
        town.OpenUpgradeView();
        town.Click(View.BuildingInteractionButtons[4]);
        // Input must be blocked right after the click, so the player can't interfere while the
        // area is completed.
        Assert.True(GlobalInputBlocker.Instance.IsBlocked);
    }

    /// <summary>
    /// Half the width and three quarters of the height, given as shares of the view so that it fits
    /// any size.
    /// </summary>
    private static void TapSky(TestTown town) => town.Click(town.Host.Host.View.Size * new Vector2(0.5f, 0.75f));
}
