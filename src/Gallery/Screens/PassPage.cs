/*
 * Shows the city pass at several point counts. Each page gives Start its points and an action;
 * Start builds the home, resets the pass, sets the points, starts the event and hands the view to
 * the action. Pages that show something else ignore the view.
 */
using Tallbrook.Economy;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps;

namespace Tallbrook.Gallery;

public static class PassPage
{
    [GalleryPage("pass_tutorial")]
    public static void Tutorial() => Start(5, static view => view.Show(noRefresh: false)).Forget();

    [GalleryPage("pass")]
    public static void Steps() => Start(12, static view =>
    {
        // Set in the action and so after the reset in Start, to show the steps without the
        // tutorial.
        CityPassSavedData.TutorialCompleted = true;
        view.TestShow(9);
    }).Forget();

    [GalleryPage("pass_bank")]
    public static void Bank() => Start(236, static view =>
    {
        CityPassSavedData.TutorialCompleted = true;
        view.TestShow(32);
    }).Forget();

    [GalleryPage("pass_benefits")]
    public static void Benefits() => Start(5, static _ => DI.Resolve<CityPassPremiumRewardSequencePlayer>().Show()).Forget();

    [GalleryPage("pass_payout")]
    public static void Payout() => Start(541, static _ => DI.Resolve<CityPassBankRewardAnimation>().PlayAnimation().Forget()).Forget();

    [GalleryPage("pass_end")]
    public static void End() => Start(541, static _ => CityPassManager.Instance.SetEventEndDateNow_Admin()).Forget();

    private static async Promise Start(int points, Action<CityPassView> show)
    {
        HomePages.AddHome();
        await Promise.NextFrame();
        UserInventory.Default.MaxReachedLevel.Value = 30;
        CityPassManager.Instance.ResetPassData_Admin();
        // Has to follow the reset, which could wipe the points, and come before the start.
        CityPassSavedData.InGameProgress = points;
        CityPassManager.Instance.TryStartEvent();
        show(DI.Resolve<CityPassView>());
    }
}
