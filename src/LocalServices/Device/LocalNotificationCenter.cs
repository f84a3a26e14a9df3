/*
 * Holds pending notifications in a list that is written to a file after each change. Initialize
 * has to come first: it notes the start time, subscribes to the frame updates and loads the file,
 * which replaces the list. Before each update the due notifications are delivered: taken off the
 * list, shown as a banner and announced through Received. Banners are remembered by notification
 * id so that they can be dismissed early.
 */
using System.Numerics;
using System.Text;
using System.Text.Json;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.LocalServices;

/// <summary>
/// Keeps the scheduled notifications in a file and shows those that become due as a banner. While the game is closed nothing
/// can show.
/// </summary>
public sealed class LocalNotificationCenter(EngineHost host, IPermissions permissions) : INotificationCenter, IBeforeUpdateSubscriber
{
    private const float BannerSeconds = 4f;

    /// <summary>
    /// How late a notification may be and still be shown.
    /// </summary>
    private static readonly TimeSpan s_freshness = TimeSpan.FromMinutes(1);

    private readonly string m_path = Path.Combine(host.Platform.DataFolder, "notifications.json");
    private readonly Dictionary<int, SceneObject> m_banners = [];
    private List<LocalNotification> m_pending = [];
    private DateTime m_start;

    public event Action<LocalNotification>? Received;

    public bool IsInitialized { get; private set; }

    public IReadOnlyList<LocalNotification> Pending => m_pending;

    public void Initialize(params NotificationChannel[] channels)
    {
        IsInitialized = true;
        m_start = host.Clock.LocalNow;
        DI.Resolve<IUpdateSubscriptionManager>().Subscribe(this);
        Load();
    }

    public void Schedule(LocalNotification notification)
    {
        // An id is pending at most once; scheduling it again replaces the earlier notification.
        m_pending.RemoveAll(pending => pending.Id == notification.Id);
        m_pending.Add(notification);
        Save();
    }

    public void Cancel(int id)
    {
        if (m_pending.RemoveAll(pending => pending.Id == id) > 0)
            Save();
    }

    public void Dismiss(int id)
    {
        // The banner's own timer may have destroyed it already, as that doesn't clear the entry
        // here.
        if (m_banners.Remove(id, out SceneObject? banner) && banner.Exists())
            banner.Destroy();
    }

    public void DismissAll()
    {
        // The keys are copied first because Dismiss removes entries from the same dictionary.
        foreach (int id in m_banners.Keys.ToArray())
            Dismiss(id);
    }

    public void OnBeforeUpdate()
    {
        // Runs backwards because Deliver removes the entry at i; going forwards would skip the one
        // that moves into its place.
        for (int i = m_pending.Count - 1; i >= 0; i--)
        {
            // What fell due before this start isn't delivered. It stays pending until it is
            // cancelled or its id is scheduled anew.
            if (m_pending[i].DeliveryTime >= m_start && m_pending[i].DeliveryTime <= host.Clock.LocalNow)
                Deliver(m_pending[i]);
        }
    }

    private static SceneObject ShowBanner(string text)
    {
        Canvas screen = Kit.AddScreen(null, "Notification", LocalPermissions.SystemOrder);
        RectTransform frame = screen.Transform.AddFrame(new Vector2(1000f, 190f)).Pin(Alignment.Top, 0f, -130f);
        frame.AddParagraph(text, place: new Vector2(0f, 8f));
        screen.SceneObject.Destroy(BannerSeconds);
        return screen.SceneObject;
    }

    private void Deliver(LocalNotification notification)
    {
        // Comes before the checks, so that a notification that is late or not permitted is dropped
        // too and not tried again at each frame. One due at 12:00:00 and first seen at 12:01:30 is
        // 90 seconds late, over the limit of 60: it goes without a banner or a Received.
        Cancel(notification.Id);
        // After a sleep of the machine it is no news.
        if (host.Clock.LocalNow - notification.DeliveryTime > s_freshness || !permissions.IsGranted(NativeNotificationAndroidServiceHelper.Permission))
            return;
        m_banners[notification.Id] = ShowBanner(notification.Body);
        Received?.Invoke(notification);
    }

    /// <summary>
    /// The list is turned into text before the write begins, so later changes don't touch it.
    /// Nobody waits for the write.
    /// </summary>
    private void Save() => FileUtility.WriteAllTextAsync(m_path, JsonSerializer.Serialize(m_pending), Encoding.UTF8).Forget();

    private void Load()
    {
        try
        {
            // Without a file the list stays as it is, and null entries are left out. An unreadable
            // file is only logged; the next save writes over it.
            if (File.Exists(m_path))
                m_pending = [.. (JsonSerializer.Deserialize<LocalNotification?[]>(File.ReadAllText(m_path)) ?? []).NotNull()];
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The notifications in {m_path} are lost: {exception.Message}");
        }
    }
}
