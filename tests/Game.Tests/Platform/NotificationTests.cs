/*
 * Checks which notifications are scheduled and how permission is asked for, on a DeviceHost whose
 * clock and pending list can be read. The first test carries the saved notifications file from one
 * host to a second, later one. The other clicks through the permission dialogs and collects
 * authorization events in m_announced, for which the class itself is the listener.
 */
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Game.Tests.Platform;

public sealed class NotificationTests : IEventHandler<NotificationAuthorizationChangedEvent>
{
    private readonly List<bool> m_announced = [];

    void IEventHandler<NotificationAuthorizationChangedEvent>.OnEventReceived(ref NotificationAuthorizationChangedEvent evt) => m_announced.Add(evt.IsAuthorized);

    [Fact]
    public void Running_out_of_lives_schedules_a_message_for_when_all_are_back_but_not_twice_a_day()
    {
        string file = "";
        using (DeviceHost host = new(static _ => Config.Set("Int_CurrentLevel", 16)))
        {
            Assert.Equal([(2, 24 * 60)], Pending(host));
            LivesManager.Instance.SetLivesAdmin(0);
            // Losing all lives adds message 1, due in 150 minutes; getting one back removes it
            // below.
            Assert.Equal([(2, 24 * 60), (1, 150)], Pending(host));
            string path = Path.Combine(host.Headless.Platform.DataFolder, "notifications.json");
            // The frames take no time, so the due times do not shift during the wait. The closing
            // bracket guards against reading a half-written file.
            host.StepUntil(() => File.Exists(path) && (file = File.ReadAllText(path)).Contains("refilled") && file.EndsWith(']'), frameSeconds: 0);
            LivesManager.Instance.IncreaseLives(1);
            Assert.Equal([(2, 24 * 60)], Pending(host));
        }

        using DeviceHost later = new(headless =>
        {
            Config.Set("Int_CurrentLevel", 16);
            File.WriteAllText(Path.Combine(headless.Platform.DataFolder, "notifications.json"), file);
            headless.Time.Advance(3 * 3600);
        });
        // Three hours exceed the 150 minutes, so the first message has come due; running out again
        // the same day must not add another.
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
        // Not awaited, because the sequence cannot finish before the test has answered the dialog.
        service.ExecuteSequenceAsync().Forget();
        Answer(host, "Never");
        Assert.Equal((false, false), (service.CanExecuteSequence(), service.IsNotificationAuthorized()));
        Assert.Contains("permission_result", events);
        Assert.Empty(host.Device.Notifications.Pending);

        Config.Set("remote_notification_auth_request", false);
        service.RequestNotificationAuthorizationWithUI();
        // Two requests in a row must lead to one dialog and one announcement. The earlier refusal
        // announced nothing.
        service.OpenSettingsPage();
        Answer(host, "Allow");
        Assert.Equal([true], m_announced);
    }

    private static void Answer(DeviceHost host, string label)
    {
        List<UiText> texts = [];
        host.Headless.Host.World.FindAll(texts);
        // Single throws if the label is missing or shown twice, so this also proves that one
        // dialog is open.
        texts.Single(text => text.Text == label).SceneObject.GetComponentInParent<Button>()!.Clicked.Invoke();
        host.Headless.Step(3);
    }

    /// <summary>
    /// Due times are whole minutes from the host's present, so they can be compared after the clock
    /// has moved.
    /// </summary>
    private static IEnumerable<(int Id, int Minutes)> Pending(DeviceHost host) =>
        host.Device.Notifications.Pending.Select(n => (n.Id, (int)Math.Round((n.DeliveryTime - host.Headless.Host.Clock.LocalNow).TotalMinutes)));
}
