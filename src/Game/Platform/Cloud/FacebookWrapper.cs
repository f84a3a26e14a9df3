/*
 * Starts the social network's kit through the work queue and then keeps its tracking settings in
 * step with the player's permission. Initialize queues the start, which ends in OnFBInitialized
 * either directly or as the kit's callback. Only there is the permission listener added, so the
 * kit is initialized before it is given any tracking setting.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Starts the social network's kit, where there is one.</summary>
public sealed class FacebookWrapper
{
    /// <summary>
    /// Resolved anew on each access. Initialize checks the binding first, and the other uses follow
    /// from it.
    /// </summary>
    private static ISocialNetwork Network => DI.Resolve<ISocialNetwork>();

    /// <param name="trackingPermitted">Not looked at: the permission is followed in the configuration.</param>
    public void Initialize(bool trackingPermitted)
    {
        if (!DI.CanResolve<ISocialNetwork>())
            return;
        Enqueue("FB.Init", static () =>
        {
            // A kit that is already running gets no second Initialize, but the steps after it
            // still have to run.
            if (Network.IsInitialized)
                OnFBInitialized();
            else
                Network.Initialize(OnFBInitialized, OnFBHideUnity);
        });
    }

    private static void Enqueue(string name, Action action) =>
        WorkManager.Instance.Enqueue(new Work(action).SetName(name).SetRetryPolicy(RetryPolicy.Default));

    private static void OnFBInitialized()
    {
        Network.ActivateApp();
        Network.SetAutoLogAppEvents(true);
        Config.AddListener<bool>(SDKManager.TrackingPermissionKey, OnAppTrackingPermissionReceived);
        Enqueue("FB.ActivateApp", Network.ActivateApp);
    }

    private static void OnAppTrackingPermissionReceived(bool permitted)
    {
        // A failure in the kit ends here as a log entry and doesn't reach the configuration that
        // called the listener.
        try
        {
            Network.SetAdvertiserTracking(permitted);
            Network.SetAdvertiserIdCollection(permitted);
        }
        catch (Exception exception)
        {
            Log.Error($"Facebook: Failed to set app tracking permission. {exception.Message}");
        }
    }

    /// <summary>
    /// Stops the game clock while the game is hidden. Showing it again sets 1, not the scale it had
    /// before.
    /// </summary>
    private static void OnFBHideUnity(bool isGameShown) => EngineHost.Current.Clock.TimeScale = isGameShown ? 1f : 0f;
}
