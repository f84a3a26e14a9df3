/*
 * Swaps the home scenes for the board and starts a session, all while the loading screen covers
 * it. Run shows the screen, awaits TryStartSession and goes back to the home scenes if that
 * returns false. Both outcomes then share the same ending: memory is cleaned up, a minimum cover
 * time is kept, the screen is hidden and LoadingScreenHiddenEvent is sent.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Screens;

/// <summary>Starts the player's next level behind the loading screen. It outlives the screen that asked for it.</summary>
internal static class LevelStart
{
    private const float LeastCoverSeconds = 0.75f;
    private const float LongestWaitSeconds = 10f;
    /// <summary>
    /// Half a second, in nanoseconds.
    /// </summary>
    private const long CollectionBudgetNs = 500_000_000;

    public static async Promise Run()
    {
        await LoadingScreen.Instance.ShowAsync(1f);
        // Taken once the screen is fully shown, so its fade doesn't count towards the cover time.
        long coveredAt = TimeUtility.UnixMilliseconds;
        if (!await TryStartSession())
        {
            Log.Exception(new TimeoutException("Error while sending session start request1: no level began."));
            await SceneTransitionService.Instance.TransitionGroup(GameScenes.Board, GameScenes.Meta, onBeginHideLoadingScreen: null);
        }

        await Promise.Yield();
        EngineHost.Current.Display.UnloadUnused();
        GCUtility.CollectIncremental(CollectionBudgetNs);
        // After 200 ms of work, 0.55 s remain; after 2 s, nothing does. Min caps the wait at 0.75
        // s in case the system clock was set back meanwhile.
        await Promise.Wait(Math.Min(LeastCoverSeconds, LeastCoverSeconds - TimeUtility.MsToSecF(TimeUtility.UnixMilliseconds - coveredAt)));
        await Promise.Yield();
        await LoadingScreen.Instance.HideAsync(1f);
        EventManager.Global.SendEvent(new LoadingScreenHiddenEvent());
    }

    /// <summary>A failure in it is logged and counts as false.</summary>
    private static async Promise<bool> TryStartSession()
    {
        await ScenePrefabManager.EnableGroupAsync(GameScenes.Board);
        await ScenePrefabManager.DisableGroupAsync(GameScenes.Meta);
        // The board's scene starts meanwhile.
        await Promise.Yield();
        // Remembered before the request, so IsReady can't take an older, already initialized
        // session for the new one.
        GameSession? before = GameSession.Current;
        EventManager.Global.SendEvent(new SessionStartRequest(null, GameSessionTriggerType.PreLevelPopup));
        await Promise.Yield();
        // Without a current session it fails at once instead of waiting the full ten seconds.
        if (SessionRunner.Instance.CurrentSession is null || !await Promise.WaitUntil(IsReady, LongestWaitSeconds))
            return false;
        await Promise.WaitFrames(3);
        return true;

        bool IsReady() => GameSession.Current is { IsInitialized: true } session && session != before;
    }
}
