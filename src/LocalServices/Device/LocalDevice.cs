/*
 * Creates the local versions of the device services and binds each under the interface by which
 * the game resolves it. Bind is the only way to make a device, and returns it so that the caller
 * can reach the concrete types and what they have recorded.
 */
using Tallbrook.Analytics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

/// <summary>What a phone would bring along, except for a motor.</summary>
public sealed class LocalDevice
{
    private LocalDevice(EngineHost host)
    {
        Attribution = new LocalAttribution(host.Platform.Preferences);
        // Has to come before the notification center, which takes this object in its constructor
        // and would otherwise get null.
        Permissions = new LocalPermissions(host.Platform.Preferences);
        Notifications = new LocalNotificationCenter(host, Permissions);
    }

    public RecordingHapticsEngine Haptics { get; } = new();

    public LocalAttribution Attribution { get; }

    public LocalPermissions Permissions { get; }

    public LocalNotificationCenter Notifications { get; }

    public LocalStoreReview Store { get; } = new();

    /// <summary>To be called before the game starts.</summary>
    public static LocalDevice Bind(EngineHost host)
    {
        LocalDevice device = new(host);
        DI.Bind<IHapticsEngine>(device.Haptics);
        DI.Bind<IAttribution>(device.Attribution);
        DI.Bind<IPermissions>(device.Permissions);
        DI.Bind<INotificationCenter>(device.Notifications);
        DI.Bind<IStoreReview>(device.Store);
        AnalyticsWorker worker = new();
        DI.Bind<IAnalyticsWorker>(worker);
        // The worker posts on other threads. Disposing of it cancels its waits and blocks until
        // its current work has ended, so no job outlives the host's quitting.
        host.Quitting += worker.Dispose;
        return device;
    }
}
