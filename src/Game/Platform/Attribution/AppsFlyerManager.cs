/*
 * Passes analytics events on to the attribution service, and turns the conversion data, deep links
 * and errors it reports into analytics events. Add makes the component and gives it the service,
 * then OnStart configures the service, subscribes to it and starts it. The service answers through
 * the IConversionReceiver methods and OnDeepLink, while outgoing events go through
 * OnBeforeNorbelEvent. OnDestroyed takes the component off the analytics, deep link and push token
 * notifications.
 */
using System.Text;
using System.Text.Json;
using Tallbrook.Analytics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>What a release tells the attribution service of itself.</summary>
public sealed class AttributionSettings : DataAsset
{
    [Designer]
    public string DevKey { get; set; } = "";

    [Designer]
    public string IosAppId { get; set; } = "";

    [Designer]
    public bool Debug { get; set; }
}

/// <summary>Reports every analytics event to the <see cref="IAttribution"/>, and makes events of what that finds out. It outlives scenes.</summary>
public sealed class AppsFlyerManager : Component, IConversionReceiver
{
    private const string PushTokenKey = "fcm_token";
    private const float IdDelaySeconds = 5f;

    /// <summary>
    /// Reused for each event to save allocations. That works because IAttribution.SendEvent takes
    /// the values before it returns, so the next Clear can't empty a map still in use.
    /// </summary>
    private readonly Dictionary<string, string?> m_valuesMap = new(8);
    private IAttribution m_sdk = null!;

    /// <summary>Adds nothing where no service is bound.</summary>
    public static void Add()
    {
        if (DI.TryResolve<IAttribution>(out IAttribution? sdk))
            new SceneObject(nameof(AppsFlyerManager)).AddComponent<AppsFlyerManager>(m => m.m_sdk = sdk).SceneObject.KeepAcrossScenes();
    }

    /// <summary>
    /// Asks for the id once, five seconds after the start. If it is null or empty by then, that is
    /// logged and not tried again.
    /// </summary>
    public async Promise GetAppsFlyerIdAsync()
    {
        await Promise.Wait(IdDelaySeconds);
        if (m_sdk.DeviceId is { Length: > 0 } id)
            Config.Set("norbel_appsflyer_id", id, ConfigFlags.Runtime);
        else
            Log.Exception(new InvalidOperationException("Failed to get AppsFlyer ID"));
    }

    public void OnBeforeNorbelEvent(AnalyticsEvent evt)
    {
        m_valuesMap.Clear();
        m_valuesMap.Add("norbel_session_id", evt.session_id);
        m_valuesMap.Add("event_id", evt.event_id);
        // Each "adjust" in the name becomes "mmp", with letter case counting: "adjust_attribution"
        // goes out as "mmp_attribution".
        m_sdk.SendEvent(evt.event_name.Replace("adjust", "mmp", StringComparison.Ordinal), m_valuesMap);
    }

    public void OnDeepLink(object? sender, EventArgs e)
    {
        Log.Message("AppsFlyer deep link.");
        // The service declares a plain EventHandler, so the arguments have to be cast. Those of
        // another type are logged and dropped.
        if (e is not DeepLinkEventsArgs link)
        {
            Log.Exception(new InvalidCastException($"Failed to cast to DeepLinkEventsArgs. Received type: {e.GetType().FullName}"));
            return;
        }

        Log.Message($"AF deep link: {link.Payload}");
        // Status and error travel as the names of their enum members, such as "NOT_FOUND".
        NorbelAnalytics.SendEvent(new AFDeepLinkAnalyticsEvent(link.Status.ToString(), link.Error.ToString(), link.Payload), save: true);
    }

    public void OnConversionDataSuccess(string conversionData)
    {
        m_sdk.DebugLog("AppsFlyer, onConversionDataSuccess", conversionData);
        Log.Message($"AF conversion: {conversionData}");
        try
        {
            // Parsed only as a check, the result is thrown away and the event carries the raw
            // text. An array, broken JSON or the literal null throws, so it is logged and no event
            // is sent.
            _ = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(conversionData) ?? throw new JsonException("It is no object.");
            NorbelAnalytics.SendEvent(new AdjustAttributionAnalyticsEvent(conversionData), save: true);
        }
        catch (Exception exception)
        {
            Log.Exception(new FormatException("Failed to parse conversion data", exception));
        }
    }

    public void OnConversionDataFail(string error)
    {
        m_sdk.DebugLog("AppsFlyer, onConversionDataFail", error);
        NorbelAnalytics.SendEvent(new AFAttributionFailAnalyticsEvent(error), save: true);
    }

    public void OnAppOpenAttribution(string attributionData)
    {
        m_sdk.DebugLog("AppsFlyer, onAppOpenAttributionObsolete", attributionData);
        Log.Message($"AF attribution: {attributionData}");
        NorbelAnalytics.SendEvent(new AFAppOpenAttrAnalyticsEvent(attributionData), save: true);
    }

    public void OnAppOpenAttributionFailure(string error)
    {
        m_sdk.DebugLog("AppsFlyer, onAppOpenAttributionFailureObsolete", error);
        Log.Message($"AF attribution error: {error}");
        NorbelAnalytics.SendEvent(new AFAppOpenAttributionFailAnalyticsEvent(error), save: true);
    }

    public void OnIOSDeviceTokenChanged(string token) => RegisterIOSUninstallToken(token);

    public void RegisterIOSUninstallToken(string token)
    {
        try
        {
            m_sdk.RegisterUninstall(Encoding.UTF8.GetBytes(token));
            // Reached only when the registration didn't throw. After a failure a listener stays in
            // place, and the next token brings another try.
            Config.RemoveListener<string>("ios_remote_device_token", OnIOSDeviceTokenChanged);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("Failed to register uninstall", exception));
        }
    }

    protected override void OnStart()
    {
        AttributionSettings settings = EngineHost.Current.Assets.Get<AttributionSettings>("platform/attribution");
        // From here on events are forwarded, including those this component sends itself.
        NorbelAnalytics.OnBeforeSendEvent += OnBeforeNorbelEvent;
        m_sdk.SetDebugMode(settings.Debug);
        // The response handlers are attached before Initialize, so that answers to the earliest
        // requests are logged too.
        m_sdk.RequestResponded += (status, error) => LogResponse("AppsFlyerOnRequestResponse", status, error);
        m_sdk.InAppResponded += (status, error) => LogResponse("AppsFlyerOnInAppResponse", status, error);
        // Passing this makes the component the receiver of conversion and app-open results.
        m_sdk.Initialize(settings.DevKey, appId: null, this);
        m_sdk.SetCustomerUserId(CommonAnalyticsValues.DeviceId);
        m_sdk.AddPushNotificationDeepLinkPath(["af_push_link"]);
        // Subscribed before Start, so that a link reported right at the start isn't missed.
        m_sdk.DeepLinkReceived += OnDeepLink;
        Config.AddListener<string>(PushTokenKey, OnPushToken);
        Log.Message("AppsFlyer startSDK");
        m_sdk.Start();
        // Not awaited, so OnStart returns at once and the delay runs beside it.
        GetAppsFlyerIdAsync().Forget();
    }

    protected override void OnDestroyed()
    {
        // The analytics event is static and would otherwise keep the destroyed component alive and
        // go on calling it.
        NorbelAnalytics.OnBeforeSendEvent -= OnBeforeNorbelEvent;
        m_sdk.DeepLinkReceived -= OnDeepLink;
        Config.RemoveListener<string>(PushTokenKey, OnPushToken);
    }

    /// <summary>
    /// A null error is written as "no_error": status 200 without an error gives " status code 200
    /// || error: no_error".
    /// </summary>
    private void LogResponse(string tag, int status, string? error) => m_sdk.DebugLog(tag, $" status code {status} || error: {error ?? "no_error"}");

    private void OnPushToken(string token)
    {
        Log.Message("AppsFlyer registerUninstall: ");
        m_sdk.UpdateServerUninstallToken(token);
    }
}
