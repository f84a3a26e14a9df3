/*
 * Shows the screens around a level with the real scenes behind them. Apart from the update wall,
 * the pages go through Open to OpenAsync, which sets the level and the stock, enables the shared
 * and the board scene, starts a session and then runs the page's action. OpenState adds a step for
 * the screens at a level's end: it enters a state found by name. The actions use the scenes and
 * the session without null checks, so they must stay the last step.
 */
using Tallbrook.App;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Screens;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>The screens around a level, each in the scenes in which it lives. Their buttons lead where they do in the game.</summary>
internal static class LevelScreensPage
{
    /// <summary>Beyond the beginning of win streaks and attacks.</summary>
    private const int LateLevel = 24;

    [GalleryPage("loading")]
    public static void Loading() => Open(LateLevel, static () => LoadingScreen.Instance.ShowAsync(1f).Forget());

    [GalleryPage("update_wall")]
    public static void UpdateWall()
    {
        // This wall needs no level or session, so it skips Open and only adds a stage.
        UiStage.Add();
        UpdateWallPopup.Add(ViewCamera.Main).Show(null);
    }

    [GalleryPage("pre_level")]
    public static void PreLevel() => Open(LateLevel, ShowPreLevel);

    [GalleryPage("pre_level_tutorial")]
    public static void PreLevelTutorial() => Open(5, ShowPreLevel);

    /// <summary>
    /// Asks through the event that a buy request uses, so the popup comes from its listener and not
    /// from a direct call.
    /// </summary>
    [GalleryPage("purchase")]
    public static void Purchase() => Open(LateLevel, static () =>
        EventManager.Global.SendEvent(new TryBuyPowerUpEvent(EngineHost.Current.Assets.Get<PurchasableItemDefinition>("goods/tnt"))));

    [GalleryPage("level_settings")]
    public static void Settings() => Open(LateLevel, static () => EngineHost.Current.World.FindFirst<BoardSettingsView>()!.ShowSettings());

    [GalleryPage("out_of_moves")]
    public static void AddMoves() => OpenState("AddMoves");

    [GalleryPage("continue_streak")]
    public static void ContinueStreak() => OpenState("WinStreakContinue");

    [GalleryPage("continue_event")]
    public static void ContinueEvent() => OpenState("ZivavavContinue");

    [GalleryPage("continue_both")]
    public static void ContinueBoth() => OpenState("ZivavavAndWinStreakContinue");

    [GalleryPage("try_again")]
    public static void TryAgain() => OpenState("TryAgain");

    [GalleryPage("quit")]
    public static void Quit() => OpenState("Quit", dims: true);

    [GalleryPage("quit_streak")]
    public static void QuitStreak() => OpenState("WinStreakQuitPopup", dims: true);

    [GalleryPage("quit_event")]
    public static void QuitEvent() => OpenState("ZivavavQuit", dims: true);

    [GalleryPage("quit_both")]
    public static void QuitBoth() => OpenState("ZivavavAndWinStreakQuit", dims: true);

    [GalleryPage("result")]
    public static void Result() => Open(LateLevel, Win);

    [GalleryPage("result_first")]
    public static void FirstResult() => Open(1, Win);

    /// <summary>
    /// Win comes last, because the emptied list, the popup and the score must be in place when the
    /// session reports its success.
    /// </summary>
    [GalleryPage("result_stars")]
    public static void Stars() => Open(LateLevel, static () =>
    {
        UIStatesDbConstants.Success!.Identities.Clear();
        LevelSuccessPopup.Add(ScenePrefabManager.GetSceneInstance(GameScenes.Shared)!.Transform, SharedScene.Camera);
        Variable.Get<FloatVariable>("Float_LevelScore").Value = 12_345f;
        Win();
    });

    /// <summary>
    /// Reports a win to the running session and leaves the screens to what follows from it. Without
    /// a session, Current is null and this throws.
    /// </summary>
    private static void Win() => GameSession.Current!.NotifySuccess();

    private static void ShowPreLevel() => PreLevelPopup.Add(ScenePrefabManager.GetSceneInstance(GameScenes.Shared)!.Transform).Show();

    /// <summary>
    /// The name must match a state in UIStates. The null-forgiving mark checks nothing at run time,
    /// so a name that finds no state would pass null on to Enter. The quit pages set dims, which
    /// turns the board's overlay on before the state is entered.
    /// </summary>
    private static void OpenState(string name, bool dims = false) => Open(LateLevel, () =>
    {
        if (dims)
            EngineHost.Current.World.FindFirst<BoardOverlayView>()!.EnableOverlay();
        new LevelEndParameters(SessionRunner.Instance, ShowNextLevelButton: false).Enter(UIStates.Instance.GetState(name)!);
    });

    private static void Open(int level, Action show) => OpenAsync(level, show).Forget();

    private static async Promise OpenAsync(int level, Action show)
    {
        await Promise.WaitFrames(5);
        // Level, streak and boosters are set before the scenes are enabled, so that the scenes
        // find them when they start.
        LevelUtility.JumpTo(level);
        LevelUtility.Initialize();
        // Only LateLevel gets a streak, of 2; the pages on levels 1 and 5 run with 0.
        Variable.Get<IntVariable>("Int_WinStreak").Value = level == LateLevel ? 2 : 0;
        UserInventory.Default.PreLevelBooster2Variable.Value = 4;
        GameScenes.RegisterGroups();
        // Each scene is awaited before the next step, because the actions fetch the shared scene's
        // instance and look for views in the world.
        await ScenePrefabManager.EnableAsync(GameScenes.Shared);
        await ScenePrefabManager.EnableAsync(GameScenes.Board);
        await Promise.Yield();
        // Starts the session that Win and the end states work on, so it has to come before show.
        LevelUtility.OnBoardSceneEnabled(null, GameSessionTriggerType.Start);
        // Gives the board half a second to settle before a screen covers it.
        await Promise.Wait(0.5f);
        show();
    }
}
