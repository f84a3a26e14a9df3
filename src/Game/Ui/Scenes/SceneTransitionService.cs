/*
 * Swaps one scene group for another. TransitionGroup decides whether the loading screen must cover
 * the work, and SwitchGroups enables the target before it disables the source. A failed switch is
 * logged and not rethrown, so the collection and the hiding of the loading screen still follow.
 */
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Ui;

/// <summary>Switches from one scene group to another, behind the loading screen if the other has yet to be built.</summary>
public sealed class SceneTransitionService : Service<SceneTransitionService>
{
    /// <summary>
    /// Half a second, in nanoseconds.
    /// </summary>
    private const long CollectionBudgetNs = 500_000_000;

    /// <param name="onBeginHideLoadingScreen">Runs only if the loading screen was shown.</param>
    public async Promise TransitionGroup(string from, string to, Action? onBeginHideLoadingScreen)
    {
        // Kept from before the switch, so that showing and hiding the screen go by the same
        // answer.
        bool showsLoadingScreen = !ScenePrefabManager.IsGroupInstantiated(to);
        if (showsLoadingScreen)
            await LoadingScreen.Instance.ShowAsync(1f);
        await SwitchGroups(from, to);
        GCUtility.CollectIncremental(CollectionBudgetNs);
        if (!showsLoadingScreen)
            return;
        await Promise.Yield();
        EngineLog.Info("Begin hiding loading screen");
        onBeginHideLoadingScreen?.Invoke();
        await Promise.Yield();
        await LoadingScreen.Instance.HideAsync(1f);
        EngineLog.Info("End hiding loading screen");
    }

    private static async Promise SwitchGroups(string from, string to)
    {
        // Held in a local, so that a failure turns on the same controller that was turned off,
        // even if Current has changed meanwhile.
        MusicController? music = MusicController.Current;
        try
        {
            music?.ToggleMusic(false);
            await ScenePrefabManager.EnableGroupAsync(to);
            if (!ScenePrefabManager.IsGroupEnabled(to))
                throw new InvalidOperationException($"The scene group {to} did not come up, so {from} stays.");
            // Reached only once the target is enabled; any failure before this skips it.
            await ScenePrefabManager.DisableGroupAsync(from);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException($"Failed to transition scene group from {from} to {to}", exception));
            music?.ToggleMusic(true);
        }
    }
}
