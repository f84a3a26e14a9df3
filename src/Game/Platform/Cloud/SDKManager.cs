/*
 * Brings up Firebase and then Facebook, from one instance that is kept across scene loads. OnStart
 * runs the Start routine, which hooks up deep links, puts the stored remote config values to use
 * and, two yields later, calls ContinueWithoutATTrackingRequest. That one stores the tracking
 * permission and passes it on to ContinueInitialization. ConfigEnvironment is read only there, so
 * it has to be set earlier to have an effect.
 */
using System.Collections;
using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Starts the cloud backend and the social network, and leads to their products. It outlives scenes.</summary>
public sealed class SDKManager : SingletonBehaviour<SDKManager>
{
    public const string TrackingPermissionKey = "app_tracking_permission";

    /// <summary>False where the game was started without a backend. Nobody should wait for one then.</summary>
    public static bool HasCloud => DI.CanResolve<ICloudApp>();

    public ConfigEnvironment ConfigEnvironment { get; set; } = ConfigEnvironment.Production;

    /// <summary>
    /// Created on first access and then kept, which lets Start reach RemoteConfig before Initialize
    /// has been called.
    /// </summary>
    public FirebaseWrapper Firebase => field ??= new FirebaseWrapper();

    public FacebookWrapper Facebook => field ??= new FacebookWrapper();

    public void OnDeepLinkActivated(string deepLink) => Log.Message($"Deep link activated: {deepLink}");

    [PublicAPI]
    public void BeginInit() => ContinueWithoutATTrackingRequest();

    public void ContinueWithoutATTrackingRequest()
    {
        Config.Set(TrackingPermissionKey, true);
        ContinueInitialization(trackingPermitted: true);
    }

    /// <summary>The failure of one doesn't stop the other.</summary>
    public void ContinueInitialization(bool trackingPermitted)
    {
        Attempt(() => Firebase.Initialize(ConfigEnvironment), "Failed to initialize Firebase");
        Attempt(() => Facebook.Initialize(trackingPermitted), "Failed to initialize Facebook");
    }

    protected override void OnCreated() => SetupInstance(persistOnLoad: true);

    protected override void OnStart() => StartRoutine(Start());

    private static void Attempt(Action start, string failure)
    {
        try
        {
            start();
        }
        catch (Exception exception)
        {
            // Catches only what start throws before it returns. A failure in work that goes on
            // afterwards doesn't arrive here.
            CloudLog.Report(failure, exception);
        }
    }

    private IEnumerator Start()
    {
        if (DI.TryResolve<IDeepLinks>(out IDeepLinks? links))
        {
            links.Activated += OnDeepLinkActivated;
            if (!string.IsNullOrEmpty(links.LaunchUrl))
                OnDeepLinkActivated(links.LaunchUrl);
        }

        // A play test has its deep links hooked up by now, but this routine starts neither product
        // for it.
        if (Config.Get("is_play_test", false))
            yield break;
        // Comes before the yields, so the stored values are in use before this routine initializes
        // Firebase.
        Firebase.RemoteConfig.UseStoredValues();
        yield return null;
        yield return null;
        ContinueWithoutATTrackingRequest();
    }
}
