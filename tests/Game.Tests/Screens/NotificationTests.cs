/*
 * Checks when the game schedules local notifications, when it asks for permission and how the
 * settings switch follows the answer. Two tests step a DeviceHost and look at its pending
 * notifications directly, and the other two play the game through a GamePlayer, which can also put
 * the machine to sleep. The class itself listens for changes of the permission and collects them
 * in a list. Time is the main input, so hosts are started later, or put to sleep, to bring about
 * refills and reminders.
 */
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.Platform;
using Tallbrook.Platform;
using Tallbrook.Player;
using Tallbrook.Screens;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Game.Tests.Screens;

public sealed class NotificationTests : IEventHandler<NotificationAuthorizationChangedEvent>
{
    private static readonly Machine s_phone = new() { Cloud = CloudState.Well };

    /// <summary>
    /// Filled by the handler below once a test has registered this object with the global event
    /// manager.
    /// </summary>
    private readonly List<bool> m_announced = [];

    void IEventHandler<NotificationAuthorizationChangedEvent>.OnEventReceived(ref NotificationAuthorizationChangedEvent evt) => m_announced.Add(evt.IsAuthorized);

    [Fact]
    public void Running_out_of_lives_schedules_a_message_for_when_all_are_back_but_not_twice_a_day()
    {
        // Carries the notification file from the first host to the second, which starts with a
        // data folder of its own.
        string file = "";
        using (DeviceHost host = new(static _ => Config.Set("Int_CurrentLevel", 16)))
        {
            Assert.Equal([(2, 24 * 60)], Pending(host));
            LivesManager.Instance.SetLivesAdmin(0);
            // Message 1 is due when all five lives are back: 5 times 30 minutes make 150. Message
            // 2 is the reminder after a day.
            Assert.Equal([(2, 24 * 60), (1, 150)], Pending(host));
            string path = Path.Combine(host.Headless.Platform.DataFolder, "notifications.json");
            // The file may appear late or half written, so frames are stepped until it names the
            // refill and ends with its closing bracket. Frames of zero seconds keep the game's
            // clock where it is.
            host.StepUntil(() => File.Exists(path) && (file = File.ReadAllText(path)).Contains("refilled") && file.EndsWith(']'), frameSeconds: 0);
            // With a life in hand the message about the refill is withdrawn.
            LivesManager.Instance.IncreaseLives(1);
            Assert.Equal([(2, 24 * 60)], Pending(host));
        }

        using DeviceHost later = new(headless =>
        {
            Config.Set("Int_CurrentLevel", 16);
            File.WriteAllText(Path.Combine(headless.Platform.DataFolder, "notifications.json"), file);
            headless.Time.Advance(3 * 3600);
        });
        // Three hours later the lives run out again, but the copied file shows that the message
        // was already used that day, so the reminder alone is pending.
        LivesManager.Instance.SetLivesAdmin(0);
        Assert.Equal([(2, 24 * 60)], Pending(later));
    }

    [Fact]
    public void The_home_screen_asks_once_at_level_5_and_the_settings_can_change_the_answer()
    {
        using DeviceHost host = new();
        EventManager.Global.AddListener<NotificationAuthorizationChangedEvent>(this);
        List<string> events = [];
        NorbelAnalytics.OnBeforeSendEvent += evt => events.Add(evt.event_name);
        NotificationService service = NotificationService.Instance;
        Assert.False(service.CanExecuteSequence());
        Config.Set("Int_MaxReachedLevel", 5);
        Assert.True(service.CanExecuteSequence());
        // The sequence is started without waiting, because its question appears only after the
        // main sequence has finished. Until that event no answer may be on screen.
        service.ExecuteSequenceAsync().Forget();
        host.Headless.Step(3);
        Assert.Empty(FindAnswers(host, "Never"));
        EventManager.Global.SendEvent(new MainSequenceFinishedEvent());
        Answer(host, "Never");
        // "Never" leaves the permission off and also keeps the sequence from asking again.
        Assert.Equal((false, false), (service.CanExecuteSequence(), service.IsNotificationAuthorized()));
        Assert.Contains("permission_result", events);

        // Whoever gets far enough is reminded from his next start on.
        UserInventory.Default.CurrentLevel.Value = 16;
        host.Headless.Step(3);
        Assert.Empty(host.Device.Notifications.Pending);

        // With the request switched off remotely, the permission is announced as given. The list
        // covers the whole test, so the earlier refusal and the settings call must have announced
        // nothing.
        Config.Set("remote_notification_auth_request", false);
        service.RequestNotificationAuthorizationWithUI();
        service.OpenSettingsPage();
        Assert.Equal([true], m_announced);
    }

    [Fact]
    public void The_switch_in_the_settings_shows_what_the_player_has_allowed_and_takes_it_back()
    {
        using GamePlayer player = new(machine: s_phone, prepare: static () => GamePlayer.GivePast(20));
        player.WaitForHome();
        player.Press("the settings", static button => button.Name == "gear");
        AssertSwitch(isOn: false);
        Switch();

        // No answer takes a press that was meant for what lay below.
        player.Wait(0.8);
        // The prompt is up by now but must not offer its buttons yet.
        Assert.DoesNotContain(Screen.Buttons, static button => button.Screen == "Permission");
        player.Press("Permission", "Not now");
        AssertSwitch(isOn: false);

        Switch();
        player.Press("NotificationEnablePopup", "Allow");
        player.WaitForState("SettingsPopup");
        AssertSwitch(isOn: true);
        Switch();
        AssertSwitch(isOn: false);

        // Leaves the settings and lets three hours pass, to see that the switch is still off when
        // the player returns.
        player.PressEscape();
        player.Sleep(TimeSpan.FromHours(3));
        player.TakeMouse();
        player.WaitForHome();
        player.Press("the settings", static button => button.Name == "gear");
        AssertSwitch(isOn: false);
        Assert.Empty(player.Faults);

        // The notification switch is the last one on the screen, and AssertSwitch picks it the
        // same way.
        void Switch()
        {
            player.Wait(0.5);
            player.Click(Screen.Switches.Last());
        }

        void AssertSwitch(bool isOn)
        {
            player.Wait(0.5);
            // The fallback is the opposite of what is expected, so a variable that was never set
            // fails the check instead of passing by chance.
            Assert.Equal(
                (isOn, isOn, isOn),
                (NotificationService.Instance.IsNotificationAuthorized(), Variable.GetValue("Bool_NotificationsEnabled", !isOn), Screen.Find<ToggleSwitch>()[^1].Toggle.IsOn));
        }
    }

    [Fact]
    public void A_machine_that_slept_with_the_game_in_front_is_like_a_player_who_was_away()
    {
        using GamePlayer player = new(machine: s_phone, prepare: static () =>
        {
            GamePlayer.GivePast(20);
            // The permission is granted before the start, so that reminders can be scheduled
            // without a question.
            EngineHost.Current.Platform.Preferences.SetInt(NativeNotificationAndroidServiceHelper.Permission, (int)PermissionAnswer.Granted);
        });
        player.WaitForHome();
        LivesManager.Instance.SetLivesAdmin(0);
        // Thirty hours are far more than the 150 minutes that five lives need.
        player.Sleep(TimeSpan.FromHours(30));
        player.Wait(0.2);
        Assert.Equal(5, UserInventory.Default.Lives);
        LocalNotification reminder = Assert.Single(DI.Resolve<INotificationCenter>().Pending);
        // The reminder must count 24 hours from the waking, not from before the sleep. The
        // tolerance of 0.1 hours is six minutes.
        Assert.Equal(24, (reminder.DeliveryTime - player.Host.Clock.LocalNow).TotalHours, 0.1);
        Assert.DoesNotContain("Notification", Screen.Shown);
    }

    private static void Answer(DeviceHost host, string label)
    {
        // Invokes the button above the label directly, without a pointer. Single fails if the
        // label is missing or there twice.
        FindAnswers(host, label).Single().SceneObject.GetComponentInParent<Button>()!.Clicked.Invoke();
        host.Headless.Step(3);
    }

    private static IEnumerable<UiText> FindAnswers(DeviceHost host, string label)
    {
        List<UiText> texts = [];
        host.Headless.Host.World.FindAll(texts);
        return texts.Where(text => text.Text == label);
    }

    /// <summary>
    /// Minutes are rounded, so the few frames since the scheduling do not matter. The order of the
    /// pending list is kept, and the tests compare it as well.
    /// </summary>
    private static IEnumerable<(int Id, int Minutes)> Pending(DeviceHost host) =>
        host.Device.Notifications.Pending.Select(n => (n.Id, (int)Math.Round((n.DeliveryTime - host.Headless.Host.Clock.LocalNow).TotalMinutes)));
}
