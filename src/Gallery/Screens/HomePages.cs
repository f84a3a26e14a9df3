/*
 * Builds the home screen and the popups that belong to it. AddHome is the common base, which other
 * gallery classes also call before they start their own events. Open puts a popup over a new home,
 * while the pages that need no home add their popup to a bare stage.
 */
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Meta;
using Tallbrook.Screens;
using Tallbrook.Social;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>The popups of the home screen.</summary>
internal static class HomePages
{
    [GalleryPage("buy_lives")]
    public static void BuildBuyLives()
    {
        // Lives go down before the popup is built, so that it does not open on a full count.
        LivesManager.Instance.DecreaseLives();
        UiStage.Show(BuyLivesPopup.Add(UiStage.Add(), isInBoard: false));
    }

    [GalleryPage("home")]
    public static void BuildHome() => AddHome();

    [GalleryPage("home_teams")]
    public static void BuildTeams() => AddHome().NavigationBar.OnButtonClick(3);

    [GalleryPage("settings")]
    public static void BuildSettings() => Open<SettingsPopup>();

    [GalleryPage("profile")]
    public static void BuildProfile() => Open<EditProfilePopup>();

    [GalleryPage("passport")]
    public static void BuildPassport() => Open<PassportPopup>();

    [GalleryPage("notifications")]
    public static void BuildNotifications() => Open<NotificationEnablePopup>();

    [GalleryPage("name")]
    public static void BuildName()
    {
        LeaderboardStartPopup popup = LeaderboardStartPopup.Add(UiStage.Add());
        // Fills in a name before the popup is shown, so that the field is not seen changing.
        popup.TryGetRandomUserName();
        UiStage.Show(popup);
    }

    [GalleryPage("globe")]
    public static void BuildGlobe() => WorldUIManager.Add(UiStage.Add(UiParts.NightBlue), ViewCamera.Main,
    [
        new("Meadow", "Mill Meadow", 15f, -52f),
        new("Harbour", "Old Harbour", -20f, 30f),
        new("Market", "Market Square", 25f, 150f),
        new("Hills", "Orchard Hills", -8f, -140f),
    ]);

    [GalleryPage("levels_coming_soon")]
    public static void BuildLevelsComingSoon() => UiStage.Show(LevelsComingSoonPopup.Add(UiStage.Add()));

    [GalleryPage("earn_tickets")]
    public static void BuildEarnTickets() => UiStage.Show(EarnStarsPopup.Add(UiStage.Add()));

    internal static HomeLayout AddHome()
    {
        // The root stays inactive while MainScene.Build fills it and is switched on only when the
        // tree is complete, so that no part starts before the others exist.
        SceneObject root = new("Main", UiStage.Add(), isActive: false);
        HomeLayout home = MainScene.Build(root);
        root.SetActive(true);
        return home;
    }

    private static void Open<T>()
        where T : Popup
    {
        // AddHome also adds the stage, so none is added here.
        AddHome();
        UiStage.Open<T>();
    }
}
