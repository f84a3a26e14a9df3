namespace Tallbrook.Platform;

public sealed record NotificationChannel(string Id, string Name, string Description);

/// <param name="Group">The id of its channel.</param>
/// <param name="DeliveryTime">In local time.</param>
public sealed record LocalNotification(int Id, string Body, string Group, DateTime DeliveryTime);

/// <summary>The device's own notifications.</summary>
public interface INotificationCenter
{
    /// <summary>One became due while the game ran.</summary>
    event Action<LocalNotification>? Received;

    bool IsInitialized { get; }

    /// <summary>Those that were scheduled, also if they became due while the game was closed.</summary>
    IReadOnlyList<LocalNotification> Pending { get; }

    void Initialize(params NotificationChannel[] channels);

    /// <summary>Takes the place of one with the same id.</summary>
    void Schedule(LocalNotification notification);

    void Cancel(int id);

    /// <summary>Takes a delivered one out of the tray.</summary>
    void Dismiss(int id);

    void DismissAll();
}
