/*
 * Supplies the device, app and session values that analytics records use. Device and app values
 * come from the engine's platform on access, while ids and times live in one Session object that
 * is created on first use. Reading an event id or Timestamp changes that object, so the order of
 * reads matters. ResetSession replaces the object and thereby restarts the numbering.
 * Configuration values that can't be had yet are represented by placeholder texts.
 */
using System.Globalization;
using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>What all records share: the device, the app and the session. Main thread only.</summary>
public static class CommonAnalyticsValues
{
    public const string DEFERRED_START = "defer%";
    public const string DEFERRED_END = "%enddefer";
    public const int IsEditor = 0;
    public const int SessionIdLength = 10;
    public const string GameId = "games.tallbrook.app";
    public const string EditorPlatform = "Editor";
    public const string InstallSource = NorbelAnalytics.NULL_STR;

    /// <summary>
    /// The editor is tested first, so it is reported as such even if a mobile platform's constant
    /// is true as well.
    /// </summary>
    public const string Platform =
        ApplicationUtility.IsEditor ? EditorPlatform : ApplicationUtility.IsAndroid ? "Android" : ApplicationUtility.IsIOS ? "iOS" : "Desktop";

    /// <summary>
    /// Keeps one placeholder per key, so repeated requests don't build the text again.
    /// </summary>
    private static readonly Dictionary<string, string> s_deferredKeys = [];
    private static Session? s_session;

    public static string DeviceId => Device.UniqueId;

    public static string AppVersion => EngineHost.Current.Platform.AppVersion;

    public static string BuildNumber => BuildParameters.Instance.BuildNumber;

    public static string UnityVersion => Device.EngineVersion;

    /// <summary>
    /// A missing and an empty installer name both become NULL_STR.
    /// </summary>
    public static string Installer => EngineHost.Current.Platform.InstallerName is { Length: > 0 } name ? name : NorbelAnalytics.NULL_STR;

    public static string InstallMode => Device.InstallMode;

    public static string OSVersion => Device.OperatingSystem;

    public static string DeviceType => DeviceTypeUtility.GetDeviceType().ToString();

    /// <summary>
    /// Models without a known sales name are reported by their raw identifier.
    /// </summary>
    public static string DeviceModel => DeviceModelMapping.TryGetPrettyName(Device.Model, out string? name) ? name : Device.Model;

    public static string GPUName => Device.Graphics.Name;

    public static string GPUVendor => Device.Graphics.Vendor;

    public static string GPUType => Device.Graphics.Api;

    public static string GPUVersion => Device.Graphics.Version;

    public static int MaxTextureSize => Device.Graphics.MaxTextureSize;

    public static string CultureName => Device.Culture;

    public static string SystemLanguage => Device.Language;

    public static string LocalSessionId => Current.LocalId;

    public static string SessionId => Current.Id;

    /// <summary>Unix milliseconds.</summary>
    [PublicAPI]
    public static long SessionStartTime => Current.StartTime;

    /// <summary>
    /// Set from outside and kept apart from the Session object. The dispose callback puts it back
    /// to 0.
    /// </summary>
    public static float CurrentSessionTimeSec { get; set; }

    /// <summary>
    /// Has to be read before Timestamp, which overwrites it.
    /// </summary>
    public static long PrevTimestamp => Current.PrevTimestamp;

    /// <summary>
    /// Has to be read before either id below, as both overwrite it. With NextEventId at 7,
    /// LocalEventId uses 7 and leaves it, then EventId uses 7 and moves it to 8. To share a number,
    /// LocalEventId must therefore be read first.
    /// </summary>
    public static string PrevEventId => Current.PrevEventId;

    /// <summary>The next event's id without the device's. Reading it changes <see cref="PrevEventId"/>.</summary>
    public static string LocalEventId => Current.PrevEventId = StrUtil.Build(LocalSessionId + "_", Current.NextEventId, "", 5);

    /// <summary>Reading it uses the id up.</summary>
    public static string EventId => Current.PrevEventId = StrUtil.Build(SessionId + "_", Current.NextEventId++, "", 5);

    /// <summary>Unix milliseconds. Reading it changes <see cref="PrevTimestamp"/>.</summary>
    public static long Timestamp => Current.PrevTimestamp = TimeUtility.DeviceUnixMilliseconds;

    /// <summary>
    /// Unlike Timestamp, reading it leaves PrevTimestamp alone.
    /// </summary>
    public static long LocalTimestamp => TimeUtility.LocalUnixMilliseconds;

    /// <summary>
    /// The invariant culture keeps the device's own calendar and digits out of the text.
    /// </summary>
    public static string Date => EngineHost.Current.Clock.DeviceUtcNow.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    private static DeviceInfo Device => EngineHost.Current.Platform.Device;

    /// <summary>
    /// The session values go through here, so none of them can meet a null session.
    /// </summary>
    private static Session Current
    {
        get
        {
            Initialize();
            return s_session!;
        }
    }

    /// <summary>Begins the first session. The first use of one of its values does it as well.</summary>
    public static void Initialize()
    {
        // Makes repeated calls harmless: a running session keeps its ids, and the callback isn't
        // registered twice.
        if (s_session is not null)
            return;
        s_session = new Session(RandomString.GenerateAlphaNumeric(SessionIdLength));
        // Static fields can outlive a run of the game, so they are cleared here and the next use
        // begins a new session.
        StaticLifetimeUtility.RegisterDisposeCallback(static () => (s_session, CurrentSessionTimeSec) = (null, 0));
    }

    public static void ResetSession()
    {
        // Reading the old id also makes sure that Initialize has run. Otherwise the new session
        // would be stored without its dispose callback, because Initialize returns early once a
        // session exists.
        string old = SessionId;
        s_session = new Session(RandomString.GenerateAlphaNumeric(SessionIdLength));
        Log.Message($"Resetting session id, \nold session id: {old}\nnew session id: {SessionId}");
    }

    /// <summary>A text that stands for the configuration's value until the record is written.</summary>
    public static string Deferred(string key)
    {
        // The key "abc" gives "defer%abc%enddefer".
        if (!s_deferredKeys.TryGetValue(key, out string? placeholder))
            s_deferredKeys[key] = placeholder = DEFERRED_START + key + DEFERRED_END;
        return placeholder;
    }

    [PublicAPI]
    public static string GetConfigOrPlaceholder(string key)
    {
        // An absent value and a failed read both end in the placeholder, so a bad configuration
        // value is logged but doesn't stop the record.
        try
        {
            if (Config.TryGet<string>(key, out string? value))
                return value;
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException($"Analytics value: Failed to get config value for key: {key}", exception));
        }

        return Deferred(key);
    }

    /// <summary>
    /// Holds everything that must change together when a session is reset: the ids, the start time,
    /// the event counter and the previous event's data.
    /// </summary>
    private sealed class Session(string localId)
    {
        public string LocalId { get; } = localId;

        /// <summary>
        /// Joins the device's id and the local one, so the same local id on two devices still gives
        /// different session ids.
        /// </summary>
        public string Id { get; } = $"{DeviceId}_{localId}";

        public long StartTime { get; } = TimeUtility.DeviceUnixMilliseconds;

        /// <summary>
        /// Counts from 0 in each session.
        /// </summary>
        public int NextEventId { get; set; }

        public string PrevEventId { get; set; } = NorbelAnalytics.NULL_STR;

        public long PrevTimestamp { get; set; } = NorbelAnalytics.NULL_INT;
    }
}
