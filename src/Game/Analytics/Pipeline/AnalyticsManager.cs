/*
 * Takes events from game code, adds the admin mode parameter and time stamps, and turns each into
 * a record that goes to a dispatcher, while the event itself goes to the outside services.
 * Initialize does the shared set-up once, on creation, on the first event or on gaining focus,
 * whichever comes first: root directory, builder pool, helper component and dispatcher. Update,
 * focus and flush calls are passed on to that dispatcher. SaveEvent writes a serialized event to a
 * file under the root directory, named after the event and its id. Guard and Report turn failures
 * of the separate steps into log entries.
 */
using System.Text;
using System.Text.Json;
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Analytics;

/// <summary>Runs the routines of the analytics, before everybody else's.</summary>
[ExecutionOrder(-10000)]
public sealed class AnalyticsManagerHelperBehaviour : Component;

/// <summary>Stamps events, writes their records and hands them to the dispatcher and to the outside services.</summary>
public sealed partial class AnalyticsManager : Service<AnalyticsManager>, IEventHandler<LocalABTestAssignedEvent>
{
    public const string CacheFileExtension = ".txt";
    public const string CacheFileExtensionRegex = "*.txt";
    /// <summary>
    /// OnCreate adds one to the number under this key and saves it, so it counts creations across
    /// launches.
    /// </summary>
    public const string ManagerCreateCountKey = "AnalyticsManagerCreateCount";

    private const string CacheFolder = "Cache";
    private const string AdminModeParameter = "admin_mode_enabled";

    [Designer]
    private string m_collectorHost = "";

    private bool m_initialized;
    /// <summary>
    /// Null until Initialize creates one or UseDispatcher sets one, so Flush and the lifecycle
    /// methods skip it while it is missing.
    /// </summary>
    private EventDispatcher? m_dispatcher;
    private string m_rootDirectory = "";

    /// <summary>Where records are posted. Empty while no collector is set.</summary>
    public static string RemoteURL => Instance.CollectorHost.Length == 0 ? "" : Instance.CollectorHost.TrimEnd('/') + "/post_event/";

    /// <summary>First, to hear of the groups that are drawn while the services are created.</summary>
    public override int ExecutionOrder => -20;

    /// <summary>Scheme, name and port of the collector.</summary>
    public string CollectorHost
    {
        get => m_collectorHost;
        set => m_collectorHost = value;
    }

    /// <summary>
    /// Created by Initialize and null before it. It hosts the ping loop and is kept when scenes
    /// change.
    /// </summary>
    public new AnalyticsManagerHelperBehaviour HelperBehaviour { get; private set; } = null!;

    public Pool<StringBuilder> StringBuilderPool { get; private set; } = null!;

    /// <summary>
    /// Focus gains since Initialize, which resets it to 0; the first gain makes it 1.
    /// </summary>
    public int FocusCount { get; private set; }

    public bool HasFocus { get; private set; }

    private static Preferences Preferences => EngineHost.Current.Platform.Preferences;

    /// <summary>
    /// An event "play_click" with id 7 gives "play_click_7.txt". SaveEvent relies on this name to
    /// recognise an event that is on disk already.
    /// </summary>
    public static string GetEventFileName(in SerializedEvent evt) => $"{evt.EventName}_{evt.EventId}{CacheFileExtension}";

    /// <summary>
    /// Adds the parameter with 0 whatever the config says, whereas MarkAdminMode adds it only when
    /// the flag is on, and then with 1.
    /// </summary>
    [PublicAPI]
    public static void PreprocessMetaWrite(AnalyticsEvent evt) => evt.AddParameter(new EventParameter(AdminModeParameter, 0));

    public string GetRootDirectory() => m_rootDirectory;

    /// <summary>
    /// Points into the "Cache" folder, while SaveEvent takes its folder from the caller; both give
    /// the same path only for that folder name.
    /// </summary>
    public string GetEventFilePath(in SerializedEvent evt) => Path.Combine(m_rootDirectory, CacheFolder, GetEventFileName(evt));

    /// <summary>The event is disposed afterwards, also if its record can't be written.</summary>
    public void EnqueueEvent(AnalyticsEvent? evt)
    {
        if (evt is null)
        {
            Report("EnqueueEvent called with null event");
            return;
        }

        using (evt)
        {
            // Parameters and time stamps have to be in place before Serialize runs, or the record
            // would lack them.
            MarkAdminMode(evt);
            // An event may be sent before OnCreate has run; after the first time this returns at
            // once.
            Initialize();
            evt.UpdateTimestamps();
            // The record is built here, before Dispatch starts. The dispatch isn't awaited, so the
            // outside services are served without waiting for its end.
            m_dispatcher!.Dispatch(evt, Serialize(evt)).Forget();
            SendToThirdParties(evt);
        }
    }

    public void Flush() => m_dispatcher?.Flush();

    /// <summary>Writes the event's cache file in the background. A file that is there already stays as it is.</summary>
    /// <returns>The file's path, or null if there is none in the end.</returns>
    public async Promise<string?> SaveEvent(SerializedEvent evt, string dirName)
    {
        try
        {
            string path = Path.Combine(m_rootDirectory, dirName, GetEventFileName(evt));
            // A file with this name counts as the saved event: the clash is logged, but the caller
            // still gets a usable path.
            if (File.Exists(path))
            {
                Report($"Event file already exists on disk. {evt.EventName}");
                return path;
            }

            // Runs ahead of the serialization, so that what it changes on the event gets into the
            // file.
            evt.OnBeforeSave();
            await FileUtility.WriteAllTextAsync(path, JsonSerializer.Serialize(evt), Encoding.UTF8);

            // A write that failed has been logged; one that didn't may have been delivered and deleted meanwhile.
            return File.Exists(path) ? path : null;
        }
        catch (Exception exception)
        {
            Report($"Failed to save event to cache: {evt.EventName}", exception);
            return null;
        }
    }

    /// <summary>
    /// Goes through NorbelAnalytics rather than straight to EnqueueEvent, so subscribers can add
    /// parameters and the save notes the event.
    /// </summary>
    public void OnEventReceived(ref LocalABTestAssignedEvent evt) =>
        NorbelAnalytics.SendEvent(new ABTestInfoAnalyticsEvent(new ABTestInfo(evt.TestName, evt.VariantName), isLocal: true), save: true);

    /// <summary>
    /// Call it after Initialize, which would otherwise put its own dispatcher in place of this one.
    /// </summary>
    internal void UseDispatcher(EventDispatcher dispatcher) => m_dispatcher = dispatcher;

    protected override void OnCreate()
    {
        Preferences.SetInt(ManagerCreateCountKey, Preferences.GetInt(ManagerCreateCountKey) + 1);
        Preferences.Save();
        // Has to come before Initialize, since CreateDispatcher reads the platform from these
        // values.
        CommonAnalyticsValues.Initialize();
        SetUpCloudAnalytics();
        Initialize();
        AnalyticsClock.Add();
        EventManager.AddListener<LocalABTestAssignedEvent>(this);
    }

    protected override void OnLateCreate()
    {
        SendStartEvents();
        m_dispatcher?.OnAfterSendStartEvents();
    }

    protected override void OnLateUpdate() => m_dispatcher?.OnUpdate();

    protected override void OnFocus(bool hasFocus)
    {
        HasFocus = hasFocus;
        if (hasFocus)
        {
            // Comes before the increment because Initialize sets FocusCount to 0; the other way
            // round the first gain would be lost.
            Initialize();
            FocusCount++;
        }

        m_dispatcher?.OnFocus(hasFocus);
    }

    private static void Report(string message, Exception? cause = null) =>
        Log.Exception(new InvalidOperationException($"AnalyticsManager: {message}", cause));

    /// <summary>
    /// Runs one step and logs what it throws, so that the steps after it still run.
    /// </summary>
    private static void Guard(string failure, Action step)
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            Report(failure, exception);
        }
    }

    private static void MarkAdminMode(AnalyticsEvent evt)
    {
        // Caught here, so that an event whose flag can't be read is still sent, just without the
        // parameter.
        try
        {
            if (Config.Get("AdminModeEnabled", false))
                evt.AddParameter(new EventParameter(AdminModeParameter, 1));
        }
        catch (Exception exception)
        {
            Report($"Failed to preprocess event (admin mode) {evt.event_name}", exception);
        }
    }

    private void SendStartEvents()
    {
        Guard("Failed to send first open event", static () =>
        {
            // Written on the first launch only; later launches find the key and leave it.
            if (!Preferences.HasKey("norbel_first_open"))
                Preferences.SetString("norbel_first_open", "1");
        });
        Guard("Failed to send clean launch event", static () =>
        {
            if (Preferences.HasKey("AnalyticsCleanLaunch"))
                return;
            Preferences.SetInt("AnalyticsCleanLaunch", 1);
            Preferences.Save();
        });
        Guard("Failed to send default events", NorbelAnalyticsDefaultEvents.Initialize);
        HelperBehaviour.StartRoutine(PingUtility.PingLoopCoroutine(this));
    }

    private void Initialize()
    {
        if (m_initialized)
            return;
        // Set before the work, so a call from within the set-up returns at once and a set-up that
        // failed isn't repeated.
        m_initialized = true;
        // Outside the guard, so the paths have their root even if a later step fails.
        m_rootDirectory = Path.Combine(ApplicationUtility.PersistentDataPath, "Analytics");
        Guard("Failed to initialize", () =>
        {
            Log.Message("AnalyticsManager: Initializing...");
            FocusCount = 0;
            StringBuilderPool = new Pool<StringBuilder>(static () => new StringBuilder(1024), 64, null);
            HelperBehaviour = new SceneObject("Analytics").AddComponent<AnalyticsManagerHelperBehaviour>();
            HelperBehaviour.SceneObject.KeepAcrossScenes();
            Directory.CreateDirectory(Path.Combine(m_rootDirectory, CacheFolder));
            // Last, because the dispatcher is handed this manager and may find the directory, pool
            // and helper ready.
            m_dispatcher = CreateDispatcher();
        });
    }

    private EventDispatcher CreateDispatcher()
    {
        // The iOS check wins over the platform value; that value is used only when the check is
        // false.
        string platform = NorbelVibration.IsIOS() ? "iOS" : CommonAnalyticsValues.Platform;
        switch (platform)
        {
            case "Android":
                Log.Message("AnalyticsManager: Using AndroidEventDispatcher for event dispatching.");
                return new AndroidEventDispatcher(this);
            case "iOS":
                return new IOSEventDispatcher(this);
            // Matches anything but the editor that the cases above didn't take. The editor falls
            // through to the same dispatcher without a report.
            case not CommonAnalyticsValues.EditorPlatform:
                Report($"Unsupported platform {platform}. Using UnityEventDispatcher.");
                break;
        }

        return new UnityEventDispatcher(this);
    }
}
