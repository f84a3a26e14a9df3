/*
 * Links the device's notification token to push messaging. Initialize listens to a Config key, and
 * a device token there leads to RequestPermission, which attaches the messaging events and asks
 * for permission. A token that then arrives is stored in Config and passed on through
 * TokenReceived, on the main thread.
 */
using System.Text;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Registers for push messages as soon as the device has a token for notifications.</summary>
public sealed class FirebaseMessagingWrapper
{
    private const string TokenKey = "fcm_token";

    private IPushMessaging? m_messaging;
    private bool m_isListening;

    public event Action<string>? TokenReceived;

    public string? FCMToken => Config.Get<string>(TokenKey);

    public static string GetTokenKey() => "android_remote_device_token";

    public void Initialize(ICloudApp app, FirebaseInitConfig initConfig)
    {
        m_messaging = app.Messaging;
        Config.AddListener<string>(GetTokenKey(), OnRemoteNotificationDeviceToken);
    }

    /// <summary>Fails while the backend isn't available.</summary>
    public Task<string> GetTokenAsync() =>
        m_messaging?.GetTokenAsync() ?? Task.FromException<string>(new InvalidOperationException("Push messaging isn't available yet."));

    /// <summary>Does nothing while the backend isn't available.</summary>
    public void RequestPermission()
    {
        if (m_messaging is null)
            return;
        m_messaging.ExportsDeliveryMetrics = true;
        m_messaging.RegistersTokenOnInit = true;
        // RequestPermission can run again, for example when the device token changes. The flag
        // keeps the handlers from being attached twice, which would announce each token twice; the
        // permission is still requested each time.
        if (!m_isListening)
        {
            m_isListening = true;
            m_messaging.TokenReceived += token => ThreadUtility.RunOnMainThread(() => OnTokenReceived(token));
            m_messaging.MessageReceived += static data => ThreadUtility.RunOnMainThread(() => OnMessageReceived(data));
        }

        Task request = m_messaging.RequestPermissionAsync();
        request.WhenEnded().ContinueWithOnMainThread(() =>
        {
            // Failures while the app is quitting are left out of the reports.
            if (request.IsFaulted && !Service.AppIsQuitting)
                CloudLog.Report("Failed to request permission", request.Exception);
        });
    }

    private static void OnMessageReceived(byte[] data) => CloudLog.Message($"FCM raw message: {Encoding.UTF8.GetString(data)}");

    private void OnRemoteNotificationDeviceToken(string deviceToken) => RequestPermission();

    private void OnTokenReceived(string? token)
    {
        // A blank token leaves the stored one untouched and raises no event.
        if (string.IsNullOrWhiteSpace(token))
        {
            CloudLog.Report("FCM Token is null or empty");
            return;
        }

        // Stored before the event is raised, so that a subscriber reading FCMToken finds the new
        // token.
        Config.Set(TokenKey, token);
        Config.Set("push_token", token);
        TokenReceived?.Invoke(token);
    }
}
