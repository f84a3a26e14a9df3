using Tallbrook.Board.Model;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.Flow;

/// <summary>Leaves a level for the home screen, once.</summary>
public static class LevelQuitHelper
{
    private static bool s_isQuitting;

    public static SessionRunner SessionRunner => SessionRunner.Instance;

    /// <param name="quit">Whether the player gives the level up.</param>
    /// <returns>False if he is on his way home already.</returns>
    public static bool TryQuit(bool quit)
    {
        if (s_isQuitting)
        {
            EngineLog.Info("QuitButton.OnClicked, already quitting");
            return false;
        }

        s_isQuitting = true;
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_isQuitting = false);
        SessionRunner.EndSession(quit, appQuit: false);
        TransitionSceneGroup(GameScenes.Board, GameScenes.Meta).Forget();
        return true;
    }

    public static async Promise TransitionSceneGroup(string from, string to)
    {
        DI.TryResolve(out SceneFade? fade);
        fade?.Cover();
        await SceneTransitionService.Instance.TransitionGroup(from, to, onBeginHideLoadingScreen: null);
        fade?.Uncover();
        s_isQuitting = false;
    }
}
