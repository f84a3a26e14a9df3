/*
 * Steers the life of the town's area by joining SagaSceneHandler, which loads and switches it,
 * with SagaCamera, which frames it. The first area is loaded once before the scene is enabled, and
 * is framed and announced when this object is active. LoadNextScene swaps areas behind the loading
 * screen, and events from elsewhere show, hide or reframe the current one. The details kept here
 * feed both the camera and the announcement, so they must be refreshed after a load and before
 * either.
 */
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Loads the first area, frames and announces each one, and changes to the next.</summary>
public sealed class SagaManager : Component, ISceneWillEnableHandler, ISceneEnabledHandler,
    IEventHandler<SagaSceneShowRequest>, IEventHandler<SagaSceneHideRequest>, IEventHandler<SagaCameraResetRequest>
{
    /// <summary>
    /// In nanoseconds, so half a second.
    /// </summary>
    private const long CollectionBudgetNs = 500_000_000;

    private SagaSceneHandler m_sceneHandler = null!;
    private SagaCamera m_sagaCamera = null!;
    private AttackMetaSceneDetails? m_currentSceneDetails;
    private bool m_loadedMetaScene;

    /// <summary>Unless it is negative, the camera snaps to the area whenever the town is switched on.</summary>
    [Designer]
    private int m_maxLevel = -1;

    /// <summary>The area that this run began with.</summary>
    public static int CurrentSceneIndex { get; private set; }

    public static int CurrentLevel => UserInventory.Default.MaxReachedLevelValue;

    public async Promise OnSceneWillEnable()
    {
        if (CaptainsLeagueUtility.IsActive || m_loadedMetaScene)
            return;
        // Set before the first await, so a second call during the load returns at once. A start in
        // the league leaves it false.
        m_loadedMetaScene = true;
        // More than a read: it settles the rewards of an earlier run and may move the saved area
        // on. It therefore has to precede the load, which picks the scene from that saved index.
        CurrentSceneIndex = m_sceneHandler.GetSceneIndex();
        await m_sceneHandler.LoadSagaScene(CurrentLevel);
        // Not awaited, because it ends only when this object is active and would hold this promise
        // back until then.
        WaitAndContinueOnMainThread().Forget();
    }

    public Promise OnSceneEnabled()
    {
        TrySnapCamera();
        return Promise.Resolved();
    }

    /// <summary>Replaces the area by the one that is current now, behind the loading screen.</summary>
    public async Promise LoadNextScene()
    {
        await LoadingScreen.Instance.ShowAsync(1f);
        try
        {
            // Sent while the old area still exists, so listeners can let go of it.
            EventManager.Global.SendEvent(new BeforeSagaSceneChangeEvent());
            await m_sceneHandler.UnloadSagaScene();
            await m_sceneHandler.LoadSagaScene(CurrentLevel);
            m_currentSceneDetails = m_sceneHandler.LoadedDetails;
            // Listeners hear of the new area while it is still switched off; it is enabled only
            // after this.
            Announce();
            await m_sceneHandler.EnableSagaScene();
            SetupCamera(m_currentSceneDetails);
            await Promise.NextFrame();
            // The old area is gone by now, and the loading screen still covers the cleanup.
            EngineHost.Current.Display.UnloadUnused();
            GCUtility.CollectIncremental(CollectionBudgetNs);
            await Promise.NextFrame();
        }
        finally
        {
            // Also runs when a step fails, so the loading screen does not stay up; the exception
            // still goes to the caller.
            await LoadingScreen.Instance.HideAsync(1f);
        }
    }

    public async Promise LoadSagaScene()
    {
        await m_sceneHandler.LoadOrShowSagaScene(CurrentLevel);
        OnSagaSceneLoaded();
    }

    public Promise HideSagaScene() => m_sceneHandler.HideSagaScene();

    public void SetupCamera(AttackMetaSceneDetails? sceneDetails)
    {
        if (sceneDetails is null)
        {
            Log.Error("SagaManager.SetupCamera: sceneDetails is null");
            return;
        }

        m_sagaCamera.SetCameraBounds(sceneDetails, ignoreLeague: false);
        TrySnapCamera();
    }

    public void TrySnapCamera()
    {
        if (!CaptainsLeagueUtility.IsInLeagueScene)
            m_sagaCamera.SnapCameraToMain();
    }

    public void OnSagaSceneLoaded()
    {
        Config.Set("meta_scene_loaded", true);
        m_currentSceneDetails = m_sceneHandler.LoadedDetails;
        SetupCamera(m_currentSceneDetails);
        Announce();
    }

    /// <summary>Announces the first area as soon as those who listen have been created.</summary>
    public async Promise WaitAndContinueOnMainThread()
    {
        await Promise.WaitUntil(() => SceneObject.ActiveInHierarchy);
        OnSagaSceneLoaded();
        // Set after the announcement, because the handler sends this flag along whenever it
        // enables the area, to tell whether the first one has been announced.
        m_sceneHandler.SagaSceneLoaded = true;
    }

    /// <summary>
    /// The event comes by reference, so the promise stored in it lets the sender wait for the load.
    /// </summary>
    public void OnEventReceived(ref SagaSceneShowRequest evt) => evt.Promise = LoadSagaScene();

    public void OnEventReceived(ref SagaSceneHideRequest evt) => evt.Promise = HideSagaScene();

    public void OnEventReceived(ref SagaCameraResetRequest evt)
    {
        if (!CaptainsLeagueUtility.IsInLeagueScene)
            SetupCamera(m_currentSceneDetails);
    }

    internal static void Add(SceneObject host, SagaSceneHandler handler, SagaCamera camera) =>
        host.AddComponent<SagaManager>(m =>
        {
            m.m_sceneHandler = handler;
            m.m_sagaCamera = camera;
        });

    protected override void OnCreated() => DI.Bind(this);

    protected override void OnEnabled()
    {
        if (m_maxLevel >= 0)
            TrySnapCamera();
    }

    protected override void OnStart()
    {
        this.Listen<SagaSceneShowRequest>();
        this.Listen<SagaSceneHideRequest>();
        this.Listen<SagaCameraResetRequest>();
    }

    private void Announce()
    {
        EventManager.Global.SendEvent(new SagaSceneLoadedEvent(m_currentSceneDetails));
        EventManager.Global.SendEvent(new SagaSceneLoadedNoDetailEvent());
    }
}
