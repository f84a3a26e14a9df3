/*
 * Shows the leaderboard, open or locked, and the console for trying out the social interface. Both
 * leaderboard pages go through ShowLeaderboard and differ in the level that the view asks for. The
 * console needs admin mode and initialized profiles before it is added and opened.
 */
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Social;
using Tallbrook.Ui;
using LeaderboardView = Tallbrook.Social.Ranking.LeaderboardView;

namespace Tallbrook.Gallery;

/// <summary>These show what the cloud has, where there is one.</summary>
internal static class SocialPages
{
    [GalleryPage("leaderboard")]
    public static void Leaderboard() => ShowLeaderboard(isLocked: false);

    [GalleryPage("leaderboard-locked")]
    public static void LockedLeaderboard() => ShowLeaderboard(isLocked: true);

    [GalleryPage("social-console")]
    public static void Console()
    {
        // Set for this run without being saved.
        Config.Set("AdminModeEnabled", true, ConfigFlags.DontSave);
        Profiles.Initialize();
        SocialAPITester.Add(UiStage.Add()).IsOpen = true;
    }

    private static void ShowLeaderboard(bool isLocked)
    {
        // Only in memory, since the gallery may be looking at a player's data.
        Profiles.LocalProgression.Level = 24;
        // Inactive until the threshold is set, so that the view does not start with another one.
        Transform screen = UiStage.Add(Kit.PageBlue).AddScreen("Page", CanvasOrder.Page, isActive: false).Transform;
        LeaderboardView view = LeaderboardView.Add(screen.SceneObject.RectTransform, bottom: 0f);
        // Locked means 14 levels above the highest one reached, so 38 for a player at 24; with 0
        // there is no level to wait for.
        view.LevelThreshold = isLocked ? UserInventory.Default.MaxReachedLevelValue + 14 : 0;
        screen.SceneObject.SetActive(true);
    }
}
