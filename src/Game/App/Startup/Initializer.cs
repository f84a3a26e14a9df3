/*
 * Leads from the splash to the first playable screen. Add builds the picture and an inactive
 * object, and switching that on starts the chain: OnCreated looks for a first start, OnStart
 * checks this against the saved level, and Run does the rest. Run loads the scenes disabled,
 * applies the version rules, enables the first screen and fades the splash away. A matching update
 * wall ends it early. StartsInLevel decides between board and home throughout.
 */
using Tallbrook.Analytics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Social;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.App;

/// <summary>Brings up the first screen behind the splash: level 1 on the very first start, and the home screen from then on.</summary>
public sealed partial class Initializer : Component
{
    public const string FirstOpenKey = "FirstOpen";

    private const float RemoteConfigSeconds = 1f;
    /// <summary>
    /// Not a limit: after this time a warning names the blocker, and the waiting goes on.
    /// </summary>
    private const float SlowBlockerSeconds = 5f;
    private const float FadeSeconds = 0.3f;

    /// <summary>
    /// The scene that holds this component, unloaded once the splash has faded.
    /// </summary>
    private GameScene m_splash = null!;
    private Camera m_camera = null!;
    private CanvasGroup m_canvasGroup = null!;
    private Transform m_loadingTextParent = null!;
    /// <summary>
    /// Set in OnCreated and possibly withdrawn in OnStart, so it is final only when Run begins.
    /// </summary>
    private bool m_isFirstOpen;

    /// <summary>A level that somebody wants to try out; the game begins with it.</summary>
    public static LevelV2? PlayTestLevel { get; set; }

    private static Preferences Preferences => EngineHost.Current.Platform.Preferences;

    private bool StartsInLevel => m_isFirstOpen || PlayTestLevel is not null;

    /// <summary>Adds the splash's picture to the active scene.</summary>
    /// <returns>The object of the initializer, still switched off.</returns>
    internal static SceneObject Add()
    {
        Camera camera = ViewCamera.Add(width: 9f);
        // Above the shared camera at 10 and the board's at 5, so the splash covers both while they
        // are switched on behind it.
        camera.Depth = 100f;
        camera.CullingMask = ObjectLayers.Mask(SplashScreen.SceneName);
        Canvas canvas = UiParts.AddCanvas("Splash", camera);
        canvas.SceneObject.Layer = ObjectLayers.IndexOf(SplashScreen.SceneName);
        LoadingParts.AddPicture(canvas.Transform, "backgrounds/morning_quay");
        LoadingParts.AddLogo(canvas.Transform);
        RectTransform foot = LoadingParts.AddFoot(canvas.Transform, "ui/otter_cheering");
        _ = EngineHost.Current.Display.Prepare(canvas.SceneObject);

        SceneObject node = new(nameof(Initializer), isActive: false);
        node.AddComponent<Initializer>(i =>
        {
            i.m_splash = node.Scene!;
            i.m_camera = camera;
            i.m_canvasGroup = canvas.SceneObject.AddComponent<CanvasGroup>();
            i.m_loadingTextParent = foot;
        });
        return node;
    }

    protected override void OnCreated()
    {
        // It starts the cloud and brings the stored rules.
        SDKManager.CreateSingletonInstance();
        // Must be read before the key is written below.
        m_isFirstOpen = !Preferences.HasKey(FirstOpenKey);
        if (!m_isFirstOpen)
            return;
        Preferences.SetInt(FirstOpenKey, 1);
        // Saved at once, so a start that breaks off later still counts as the first one.
        Preferences.Save();
    }

    protected override void OnStart()
    {
        // Has to come before CurrentLevel is read.
        LevelUtility.Initialize();
        // A save may have lost its preferences, or have come here without them.
        m_isFirstOpen &= LevelUtility.CurrentLevel == 1;
        Run().Forget();
    }

    /// <summary>
    /// Keeps a try-out level from carrying over to a later start.
    /// </summary>
    protected override void OnDestroyed() => PlayTestLevel = null;

    private static async Promise WaitForBlockers()
    {
        if (await Promise.WaitUntil(InitializationBlockers.GetInitDoneAndReady, SlowBlockerSeconds))
            return;
        EngineLog.Warning($"The first screen waits for {InitializationBlockers.Pending?.GetType().Name}.");
        await Promise.WaitUntil(InitializationBlockers.GetInitDoneAndReady);
    }

    private async Promise Run()
    {
        LoadingTextAnimation.Add(m_loadingTextParent).StartAnimation();
        await Promise.Yield();
        // Started before the wait for the rules, so that the scenes load in the meantime.
        BeginLoading();
        await Promise.WaitFrames(2);
        FirebaseRemoteConfigWrapper remoteConfig = SDKManager.Instance.Firebase.RemoteConfig;
        // Waits one second at most, then goes on with whatever rules are there. Without a cloud
        // there is no wait.
        if (SDKManager.HasCloud)
            await Promise.WaitUntil(() => remoteConfig.FetchedOnce, RemoteConfigSeconds);
        try
        {
            // Any reset of progress happens in here, before the profiles are set up and a screen
            // is enabled.
            TrySendVersionUpdateEvent();
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException($"Failed to send version update event: {exception}"));
        }

        // The splash stays up under the popup, and the scenes being loaded are not enabled from
        // here.
        if (CheckUpdateWall())
            return;
        Profiles.Initialize();
        await EnableFirstScreen();
        await RevealFirstScreen();
        SceneObject.Destroy();
    }

    private void BeginLoading()
    {
        ScenePrefabManager.LoadAsync(GameScenes.Shared, LoadMode.InstantiateDisabled).Forget();
        if (StartsInLevel)
            ScenePrefabManager.LoadGroupAsync(GameScenes.Board, LoadMode.InstantiateDisabled).Forget();
        ScenePrefabManager.LoadGroupAsync(GameScenes.Meta, LoadMode.InstantiateDisabled).Forget();
    }

    private async Promise EnableFirstScreen()
    {
        // A very first start does not wait for the blockers, but a try-out level on a later start
        // does.
        if (!m_isFirstOpen)
            await WaitForBlockers();
        await ScenePrefabManager.EnableAsync(GameScenes.Shared);
        await Promise.Yield();
        await ScenePrefabManager.EnableGroupAsync(StartsInLevel ? GameScenes.Board : GameScenes.Meta);
        await Promise.Yield();
        // Asked for without being awaited, so the first screen is not held up by it.
        if (!ScenePrefabManager.IsGroupLoaded(GameScenes.Meta))
            ScenePrefabManager.LoadGroupAsync(GameScenes.Meta, LoadMode.DontInstantiate).Forget();
        await Promise.Yield();
        NorbelAnalytics.SendEvent(new ScenesLoadedAnalyticsEvent(), save: true);
        // Sent only after the first screen is enabled. AppConfig settles the frame rate on it.
        EventManager.Global.SendEvent(new ScenesLoadedEvent());
        await Promise.Yield();
        MusicController.EnableAllMusic();
        await Promise.WaitFrames(2);
    }

    private async Promise RevealFirstScreen()
    {
        if (StartsInLevel)
        {
            // If both reasons hold, the try-out level decides the trigger. On a plain first start
            // the level passed along is null.
            GameSessionTriggerType trigger = PlayTestLevel is null ? GameSessionTriggerType.FirstOpen : GameSessionTriggerType.PlayTest;
            EventManager.Global.SendEvent(new SessionStartRequest(PlayTestLevel, trigger));
            // Looks for the session right after sending, so the request must have been handled
            // within SendEvent. If none came of it, the quit helper is called instead.
            if (SessionRunner.Instance.CurrentSession is null)
                LevelQuitHelper.TryQuit(quit: false);
            await Promise.WaitFrames(4);
        }

        // The fade must not begin before this is done, as it uncovers the screen behind.
        await EngineHost.Current.Display.FinishPreparing().ToPromise();
        await m_canvasGroup.JTAlpha(0f, FadeSeconds, JTEase.InQuad);
        EngineHost.Current.World.UnloadScene(m_splash);
        await Promise.Yield();
        // Comes after the fade and the unloading, and only when the start leads into a level.
        if (StartsInLevel)
            EventManager.Global.SendEvent(new LoadingScreenHiddenEvent());
        await Promise.Yield();
    }
}
