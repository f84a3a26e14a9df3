/*
 * Swaps town and league under the loading screen: cover up, scenes changed side by side, the
 * change announced by events, cover down. When the home screen is enabled with a league on, it
 * brings the league's scene up without a cover and announces it once the Meta group is ready.
 * CaptainsLeagueUtility.IsInLeagueScene says which scene counts as shown, and m_isLoaded whether
 * the league's scene exists at all. The camera bounds come from the loaded scene's
 * LeagueSceneDetails and are sent again whenever the town's camera reports or asks for a reset.
 */
using System.Numerics;
using Tallbrook.Board.Looks;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Changes between the town and the league's scene, and switches that on and off with the home screen.</summary>
public sealed class CaptainsLeagueSceneManager : SingletonBehaviour<CaptainsLeagueSceneManager>, ISceneWillEnableHandler, ISceneWillDisableHandler,
    IEventHandler<AttackAreaUnloadedEvent>, IEventHandler<SagaCameraResetRequest>, IEventHandler<SagaCameraReadyEvent>
{
    public const string SceneReference = "League";

    private CaptainsLeagueLoadingScreen m_loadingScreen = null!;
    /// <summary>
    /// Stays true while the scene is merely switched off; only an unload clears it.
    /// </summary>
    private bool m_isLoaded;
    private Vector3 m_minBound;
    private Vector3 m_maxBound;

    public void EnterLeagueScene(bool wasEventActive) => EnterLeagueSceneAsync(wasEventActive).Forget();

    /// <param name="wasEventActive">For a new league the loading screen stays until the player presses its button.</param>
    public async Promise EnterLeagueSceneAsync(bool wasEventActive)
    {
        // A running league needs no press, so the wait for it below is over at once.
        bool mayEnter = wasEventActive;
        // Subscribed before the cover fades in, so a press during the fade is not lost.
        m_loadingScreen.OnEnterButtonClicked += Allow;
        await m_loadingScreen.ShowAsync(wasEventActive, isExit: false);
        CaptainsLeagueUtility.IsInLeagueScene = true;
        // The scenes change while the player reads the welcome; whichever takes longest, the press
        // or the loading, decides when it goes on.
        await Promise.WhenAll([ShowLeagueSceneAsync(), HideSagaSceneAsync(), Promise.WaitUntil(() => mayEnter)]);
        m_loadingScreen.OnEnterButtonClicked -= Allow;
        // Sent while the cover is still up, so listeners change their looks unseen.
        EventManager.Global.SendEvent(new CaptainsLeagueSceneEnterEvent());
        EventManager.Global.SendEvent(new RefreshDifficultyVisualEvent());
        await m_loadingScreen.HideAsync(wasEventActive, unloadVisualsOnHide: false);

        void Allow() => mayEnter = true;
    }

    public void ExitLeagueScene(bool unloadLeagueScene) => ExitLeagueSceneAsync(unloadLeagueScene).Forget();

    /// <param name="unloadLeagueScene">Otherwise it is only switched off.</param>
    public async Promise ExitLeagueSceneAsync(bool unloadLeagueScene)
    {
        if (CaptainsLeagueUtility.IsInLeagueScene)
        {
            await m_loadingScreen.ShowAsync(wasEventActive: true, isExit: true);
            // From here on ResetCamera does nothing, so the league's bounds are not sent while the
            // town comes back.
            CaptainsLeagueUtility.IsInLeagueScene = false;
            await Promise.WhenAll([HideLeagueSceneAsync(unloadLeagueScene), ShowSagaSceneAsync()]);
        }
        else
        {
            // The town is already shown, so no cover is needed and nobody waits. HideAsync below
            // then finds no cover and returns.
            HideLeagueSceneAsync(unloadLeagueScene).Forget();
        }

        EventManager.Global.SendEvent(new CaptainsLeagueSceneExitEvent());
        EventManager.Global.SendEvent(new RefreshDifficultyVisualEvent());
        await m_loadingScreen.HideAsync(wasEventActive: true, unloadLeagueScene);
    }

    public void SetCameraBounds(LeagueSceneDetails sceneDetails)
    {
        // Left and right markers give X, bottom and top give Y. With edges at -5, 5, -8 and 8 the
        // bounds run from (-5, -8, 0) to (5, 8, 0).
        m_minBound = new Vector3(sceneDetails.HorizontalMin.Position.X, sceneDetails.VerticalMin.Position.Y, 0f);
        m_maxBound = new Vector3(sceneDetails.HorizontalMax.Position.X, sceneDetails.VerticalMax.Position.Y, 0f);
    }

    public void ResetCamera()
    {
        // Both bounds are zero until a scene has been read, and equal bounds give the camera no
        // area to move in.
        if (CaptainsLeagueUtility.IsInLeagueScene && m_minBound != m_maxBound)
            EventManager.Global.SendEvent(new CameraChangeRequest(m_minBound, m_maxBound, 1f));
    }

    public async Promise OnSceneWillEnable()
    {
        if (!CaptainsLeagueUtility.IsActive)
            return;
        await ShowLeagueSceneAsync();
        // Not awaited: it waits for the Meta group, which comes up only after this scene, and
        // would hold up the enabling.
        AnnounceSceneAsync().Forget();
    }

    /// <summary>
    /// Keeps the scene loaded, so the next enabling need not build it anew.
    /// </summary>
    public Promise OnSceneWillDisable() => HideLeagueSceneAsync(unloadLeagueScene: false);

    public void OnEventReceived(ref AttackAreaUnloadedEvent evt)
    {
        if (CaptainsLeagueUtility.IsActive)
            ResetCamera();
    }

    public void OnEventReceived(ref SagaCameraResetRequest evt) => ResetCamera();

    public void OnEventReceived(ref SagaCameraReadyEvent evt) => ResetCamera();

    internal static void Add(SceneObject host, CaptainsLeagueLoadingScreen loadingScreen) =>
        host.AddComponent<CaptainsLeagueSceneManager>(manager => manager.m_loadingScreen = loadingScreen);

    protected override void OnCreated()
    {
        if (!SetupInstance(persistOnLoad: false))
            return;
        this.Listen<AttackAreaUnloadedEvent>();
        this.Listen<SagaCameraResetRequest>();
        this.Listen<SagaCameraReadyEvent>();
    }

    private static Promise HideSagaSceneAsync()
    {
        // Sent by reference, so a handler can put its own promise in. If none does, the resolved
        // one lets the caller go on at once.
        SagaSceneHideRequest request = new() { Promise = Promise.Resolved() };
        EventManager.Global.SendEvent(ref request);
        return request.Promise;
    }

    private static Promise ShowSagaSceneAsync()
    {
        SagaSceneShowRequest request = new() { Promise = Promise.Resolved() };
        EventManager.Global.SendEvent(ref request);
        return request.Promise;
    }

    /// <summary>The steps at home need the town's managers, which come up after this scene.</summary>
    private async Promise AnnounceSceneAsync()
    {
        await Promise.WaitUntil(static () => ScenePrefabManager.IsGroupEnabled(GameScenes.Meta));
        await Promise.NextFrame();

        // At a start in the town, it is the town that does so.
        PendingRewards.SettleLastRun();
        // Asked for a second time, because at the first the Meta group may not have been up yet.
        ResetCamera();
        EventManager.Global.SendEvent(new CaptainsLeagueSceneEnabledEvent());
    }

    private async Promise ShowLeagueSceneAsync()
    {
        // EnterLeagueSceneAsync has set this already, but OnSceneWillEnable comes here directly.
        CaptainsLeagueUtility.IsInLeagueScene = true;
        if (m_isLoaded)
            Log.Message($"Enabling league scene: {SceneReference}");
        // Set before the loading is awaited, so a hide that comes meanwhile is not skipped.
        m_isLoaded = true;
        await ScenePrefabManager.LoadAsync(SceneReference, LoadMode.InstantiateEnabled);
        if (ScenePrefabManager.GetSceneInstance(SceneReference)?.GetComponent<LeagueSceneDetails>() is not { } details)
            return;
        SetCameraBounds(details);
        ResetCamera();
    }

    private Promise HideLeagueSceneAsync(bool unloadLeagueScene)
    {
        // A league that was never shown, or is already unloaded, has nothing to hide.
        if (!m_isLoaded)
            return Promise.Resolved();
        Log.Message($"Disabling league scene: {SceneReference}, unload: {unloadLeagueScene}");
        m_isLoaded = !unloadLeagueScene;
        return unloadLeagueScene ? ScenePrefabManager.UnloadAsync(SceneReference) : ScenePrefabManager.DisableAsync(SceneReference);
    }
}
