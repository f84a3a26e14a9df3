using Tallbrook.Screens;

namespace Tallbrook.Gallery;

/// <summary>The popups of the home screen.</summary>
internal static class HomePages
{
    [GalleryPage("buy_lives")]
    public static void BuildBuyLives()
    {
        UiStage.Show(BuyLivesPopup.Add(UiStage.Add(), isInBoard: false));
    }

    [GalleryPage("levels_coming_soon")]
    public static void BuildLevelsComingSoon() => UiStage.Show(LevelsComingSoonPopup.Add(UiStage.Add()));

    [GalleryPage("earn_tickets")]
    public static void BuildEarnTickets() => UiStage.Show(EarnStarsPopup.Add(UiStage.Add()));
}
