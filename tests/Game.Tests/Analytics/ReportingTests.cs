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
        LivesManager.Instance.SetLivesAdmin(0);
        player.OpenPreLevel();
        player.Press("PreLevel", "Play");
        player.WaitForState("MainAddLives");
        player.Wait(1);
        player.PressEscape();
        player.WaitForState("PreLevel");
        player.Wait(1);
        player.PressEscape();
        AdminMode.IsEnabled = true;

        Assert.Equal(["play_click", "out_of_lives_open", "out_of_lives_cancel", "play_cancel", "admin_mode"], records.Names);
        Assert.Equal(1, records.Last("admin_mode").GetProperty("enabled").GetInt32());
    }

    [Fact]
    public void A_group_that_is_drawn_while_the_services_start_is_reported()
    {
        using DeviceHost host = new();
        RecordingDispatcher records = new();
        Assert.True(AnalyticsManager.Instance.ExecutionOrder < LocalABService.Instance.ExecutionOrder);
        EventManager.Global.SendEvent(new LocalABTestAssignedEvent("price", "low"));
        Assert.Equal(("low", "1"), (records.Last("ab_test_info").GetProperty("ab_test_variant").GetString(), records.ParametersOf("ab_test_info")["is_local"]));
    }

    [Fact]
    public void Attribution_hears_of_all_events_and_its_findings_become_events()
    {
        using DeviceHost host = new();
        RecordingDispatcher records = new();
        host.Device.Attribution.Receiver!.OnConversionDataSuccess("[]");
        Assert.Single(host.Headless.TakeErrors());
        host.Device.Attribution.Receiver.OnConversionDataSuccess("""{"a":"b"}""");
        host.Device.Attribution.ReceiveDeepLink(new DeepLinkEventsArgs("x", DeepLinkStatus.NOT_FOUND));

        Assert.Equal(["adjust_attribution", "af_deep_link"], records.Names);
        Assert.Equal(["NOT_FOUND", "TIMEOUT", "x"], records.ParametersOf("af_deep_link").Values.TakeLast(3));
        Assert.Equal(
            [("mmp_attribution", "_null_"), ("af_deep_link", "_null_")],
            host.Device.Attribution.Events.ToArray().TakeLast(2).Select(evt => (evt.Name, evt.Values["event_id"]!)));
    }
}
