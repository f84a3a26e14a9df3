/*
 * Checks what happens around the start of the game: reset rules, the update wall, a start without
 * preferences, and the loading screen. Apart from the reset rule, the tests run a whole game
 * through GamePlayer, whose prepare callback sets up the state the start is to find.
 */
using Tallbrook.App;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Player;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.App;

public sealed class StartupTests
{
    /// <summary>
    /// The rule stands at build 345. Going from 344 to 346 passes it and fires; from 345 it
    /// doesn't, since that build was already reached. The case of the platform's name doesn't
    /// matter.
    /// </summary>
    [Theory]
    [InlineData("android", -1, 1, true)]
    [InlineData("Android", 0, 1, false)]
    [InlineData("iOS", -1, 1, false)]
    public void A_reset_rule_fires_on_the_first_start_at_its_build(string platform, int before, int after, bool fires) =>
        Assert.Equal(fires, new ResetProgressRule(platform, 345).Matches("Android", 345 + before, 345 + after));

    /// <summary>
    /// The last rules are cut off: they must not stop the start, but they leave one fault.
    /// </summary>
    [Theory]
    [InlineData("""{"Rules":[{"Platform":"android","ClientMin":0,"ClientMax":2000000000}]}""", true, 0)]
    [InlineData("""{"Rules":[{"Platform":"iOS","ClientMin":0,"ClientMax":2000000000}]}""", false, 0)]
    [InlineData("""{"Rules":[""", false, 1)]
    public void The_update_wall_stops_the_start_and_leads_to_the_store(string rules, bool stops, int faults)
    {
        using GamePlayer player = new(prepare: () =>
        {
            EngineHost.Current.Platform.Preferences.SetString("app_version_update", "1.0.beta");
            Config.Set("update_wall_rules", rules);
        });
        player.Wait(2);
        Assert.Equal((!stops, faults), (ScenePrefabManager.IsEnabled(GameScenes.Board), player.Faults.Count));
        if (!stops)
            return;
        player.Press("UpdateWall", "Button_Store");
        Assert.Single(((HeadlessPlatform)player.Host.Platform).OpenedUrls);
    }

    [Fact]
    public void A_player_whose_preferences_are_lost_begins_at_home()
    {
        using GamePlayer player = new(prepare: static () => LevelUtility.JumpTo(2));
        player.Wait(2);
        Assert.True(ScenePrefabManager.IsEnabled(GameScenes.Main));
    }

    [Fact]
    public void A_loading_screen_that_is_shown_again_while_it_leaves_stays_up()
    {
        using GamePlayer player = new();
        player.WaitForLevel();
        LoadingScreen screen = LoadingScreen.Instance;
        screen.ShowAsync(1f).Forget();
        player.Wait(0.5);
        screen.HideAsync(1f).Forget();
        // Just two steps, so that the screen is still leaving when it is shown again.
        player.Step(2);
        screen.ShowAsync(1f).Forget();
        // Gives the interrupted leaving time to end; if it still took the screen away, buttons
        // would turn up.
        player.Wait(1);
        Assert.Empty(Screen.Buttons);
        Assert.Equal(2, screen.LoadingScreenIndex);

        // Leaving must still work after the interruption, and bring the buttons back.
        screen.HideAsync(1f).Forget();
        player.Wait(0.5);
        Assert.NotEmpty(Screen.Buttons);
    }
}
