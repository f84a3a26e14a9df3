/*
 * Shows the attack race and its popups over a new home. AddHomeAsync clears old race data first,
 * so each page begins without a race; OpenAsync then opens a popup, and ShowAsync starts a race
 * and shows its standings.
 */
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.LiveOps;

namespace Tallbrook.Gallery;

internal static class RacePages
{
    private static AttackRaceManager Race => AttackRaceManager.Instance;

    [GalleryPage("race_start")]
    public static void BuildStart() => OpenAsync<AttackRaceStartPopup>().Forget();

    [GalleryPage("race_info")]
    public static void BuildInfo() => OpenAsync<AttackRaceInfoPopup>().Forget();

    [GalleryPage("race")]
    public static void BuildRace() => ShowAsync(isWon: false).Forget();

    [GalleryPage("race_won")]
    public static void BuildWon() => ShowAsync(isWon: true).Forget();

    private static async Promise AddHomeAsync()
    {
        HomePages.AddHome();
        await Promise.NextFrame();
        Race.ClearData();
    }

    private static async Promise OpenAsync<T>()
        where T : Popup
    {
        await AddHomeAsync();
        UiStage.Open<T>();
    }

    private static async Promise ShowAsync(bool isWon)
    {
        await AddHomeAsync();
        await Race.OnEventStart();
        // The player finishes before the bots take their four steps, which are awaited one by one.
        if (isWon)
            await Race.MakePlayerComplete();
        for (int level = 0; level < 4; level++)
            await Race.TryUpdateBotProgression();
        await DI.Resolve<AttackRaceView>().Show();
    }
}
