/*
 * Checks that what happens in the running game turns into the right analytics events. Some tests
 * play through the screens with GamePlayer, others raise a service's callback or event on a
 * DeviceHost. Each creates its RecordingDispatcher only when the events of interest are about to
 * begin, since from then on it takes the place of the manager's dispatcher. Names are compared in
 * sequence, so the order of presses and waits is part of each test.
 */
using Tallbrook.Analytics;
using Tallbrook.App.Admin;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.Platform;
using Tallbrook.Platform;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.Analytics;

public sealed class ReportingTests
{
    [Fact]
    public void Screens_report_what_the_player_does_on_them()
    {
        using GamePlayer player = GamePlayer.AtLevel(7);
        player.WaitForHome();
        RecordingDispatcher records = new();
        // Without lives, Play leads to MainAddLives instead of the level, which gives
        // out_of_lives_open after play_click.
        LivesManager.Instance.SetLivesAdmin(0);
        player.OpenPreLevel();
        player.Press("PreLevel", "Play");
        player.WaitForState("MainAddLives");
        player.Wait(1);
        // The first Escape closes the offer of lives and the second, below, the PreLevel screen,
        // so out_of_lives_cancel comes before play_cancel.
        player.PressEscape();
        player.WaitForState("PreLevel");
        player.Wait(1);
        player.PressEscape();
        AdminMode.IsEnabled = true;

        Assert.Equal(["play_click", "out_of_lives_open", "out_of_lives_cancel", "play_cancel", "admin_mode"], records.Names);
        // This value is a member of the record itself and not one of its parameters, so
        // ParametersOf would not find it.
        Assert.Equal(1, records.Last("admin_mode").GetProperty("enabled").GetInt32());
    }

    [Fact]
    public void Settings_report_that_they_open_and_those_of_a_level_that_they_close()
    {
        using GamePlayer player = GamePlayer.AtLevel(12);
        player.WaitForHome();
        RecordingDispatcher records = new();
        player.Press("Navigation bar", "World");
        player.Press("Navigation bar", "Home");
        player.Press("the settings", static button => button.Name == "gear");
        player.WaitForState("SettingsPopup");
        player.Wait(1);
        player.StartLevel();
        player.Press("Settings", "gear");
        player.Wait(1);
        // The menu is closed once by Escape and once by its leave button, and both ways must
        // report level_menu_close.
        player.PressEscape();
        player.Press("Settings", "gear");
        player.Press("Settings", "leave");
        player.Press("Quit", "close");
        // Starting the level sends events of its own, so only the names of interest are compared.
        Assert.Equal(
            ["settings_open", "level_menu_open", "level_menu_close", "level_menu_open", "level_menu_close"],
            records.Names.Where(static name => name is "settings_open" or "level_menu_open" or "level_menu_close"));
    }

    [Fact]
    public void The_tutorial_for_boosters_reports_each_one_that_is_tried()
    {
        using GamePlayer player = GamePlayer.AtLevel(5);
        player.OpenPreLevel();
        // Created after the screen has opened, so that events from its opening are not among the
        // names.
        RecordingDispatcher records = new();
        player.Wait(1);
        // A click in the middle of the screen ends the tutorial. The boosters pressed after it
        // still report a step each.
        player.Click(player.Host.View.Size / 2f);
        player.Press("PreLevel", "tnt");
        player.Press("PreLevel", "rocket");
        Assert.Equal(["tutorial_end", "tutorial_step", "tutorial_step"], records.Names.Where(static name => name.StartsWith("tutorial", StringComparison.Ordinal)));
        Assert.Equal("2", records.ParametersOf("tutorial_step")["tutorial_step_name"]);
    }

    /// <summary>What the player had before he bought lives, has after he bought tools, and in between when he buys moves.</summary>
    [Fact]
    public void A_purchase_reports_the_inventory_that_belongs_to_it()
    {
        using GamePlayer player = GamePlayer.AtLevel(24, static () => UserInventory.Default.GoldVariable.Value = 10_000);
        player.WaitForHome();
        RecordingDispatcher records = new();
        // Two lives leave room for a refill. The event must show these two and the full 10000
        // gold, the state before the purchase.
        LivesManager.Instance.SetLivesAdmin(2);
        player.Press("the lives", static button => button.Name == "life pill");
        player.Press("MainAddLives", "Refill");
        Assert.Equal(("10000", "2"), Read("user_lives"));

        player.WaitForState("PreLevel");
        // With none left, pressing the booster opens its purchase.
        UserInventory.Default.PreLevelBooster2Variable.Value = 0;
        player.Press("PreLevel", "tnt");
        player.Press("PowerUpPurchase", "Buy");
        // Here the event shows the state after the purchase: the gold that is left now, and 3
        // boosters where there were none.
        Assert.Equal(($"{UserInventory.Default.Gold}", "3"), Read("user_plb_2"));

        (string Gold, string Goods) Read(string goods)
        {
            // ParametersOf takes the last spending event, so Read must follow its purchase before
            // the next one is made.
            OrderedDictionary<string, string> spending = records.ParametersOf("spending");
            return (spending["user_gold"], spending[goods]);
        }
    }

    [Fact]
    public void A_group_that_is_drawn_while_the_services_start_is_reported()
    {
        using DeviceHost host = new();
        RecordingDispatcher records = new();
        // Analytics has to come before the service that draws the groups, or an assignment made
        // during the start would find no listener.
        Assert.True(AnalyticsManager.Instance.ExecutionOrder < LocalABService.Instance.ExecutionOrder);
        EventManager.Global.SendEvent(new LocalABTestAssignedEvent("price", "low"));
        Assert.Equal(("low", "1"), (records.Last("ab_test_info").GetProperty("ab_test_variant").GetString(), records.ParametersOf("ab_test_info")["is_local"]));
    }

    [Fact]
    public void Attribution_hears_of_all_events_and_its_findings_become_events()
    {
        using DeviceHost host = new();
        RecordingDispatcher records = new();
        // An empty array is valid JSON but not the object that is expected. It must give one error
        // and no event, so adjust_attribution appears only once below.
        host.Device.Attribution.Receiver!.OnConversionDataSuccess("[]");
        Assert.Single(host.Headless.TakeErrors());
        host.Device.Attribution.Receiver.OnConversionDataSuccess("""{"a":"b"}""");
        host.Device.Attribution.ReceiveDeepLink(new DeepLinkEventsArgs("x", DeepLinkStatus.NOT_FOUND));

        Assert.Equal(["adjust_attribution", "af_deep_link"], records.Names);
        Assert.Equal(["NOT_FOUND", "TIMEOUT", "x"], records.ParametersOf("af_deep_link").Values.TakeLast(3));
        // The attribution service hears of the same two events, the first under another name, and
        // gets _null_ as their event_id.
        Assert.Equal(
            [("mmp_attribution", "_null_"), ("af_deep_link", "_null_")],
            host.Device.Attribution.Events.ToArray().TakeLast(2).Select(evt => (evt.Name, evt.Values["event_id"]!)));
    }
}
