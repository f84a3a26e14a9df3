/*
 * Opens tournament and league screens on made-up progress. Most tournament pages hand an action to
 * InTournament, and PlayTournamentAsync runs it once the home is built and the event has gone
 * through twelve updates. The two league standings use ShowLeagueAsync, which does the like with
 * eight. The state lies in shared services, so the order of these steps decides what a screen
 * finds when it opens.
 */
using System.Globalization;
using Tallbrook.App;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps;
using Tallbrook.Social;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>The tournament and the league.</summary>
internal static class ContestPages
{
    private static WorldTournamentService Tournament => WorldTournamentService.Instance;

    [GalleryPage("tournament_start")]
    public static void BuildStart() => InTournament(UiStage.Open<WorldTournamentStartPopup>);

    [GalleryPage("tournament_cups")]
    public static void BuildCups() => InTournament(static () => DI.Resolve<WorldTournamentRewardBar>().PlayProgressAnimation(6, null, null).Forget());

    /// <summary>
    /// With 0 cups the twelve updates still run, but each reports nothing won.
    /// </summary>
    [GalleryPage("tournament")]
    public static void BuildTournament() => InTournament(ShowTournament, cupsPerLevel: 0);

    [GalleryPage("tournament_steps")]
    public static void BuildSteps() => InTournament(static () => ShowStepsAsync().Forget());

    /// <summary>
    /// The event is ended before the view opens, so the view finds it already over.
    /// </summary>
    [GalleryPage("tournament_end")]
    public static void BuildTournamentEnd() => InTournament(cupsPerLevel: 2, show: static () =>
    {
        Tournament.EndEvent();
        ShowTournament();
    });

    [GalleryPage("tournament_info")]
    public static void BuildTournamentInfo() => InTournament(UiStage.Open<WorldTournamentInfoPopup>);

    [GalleryPage("league_offer")]
    public static void BuildOffer() => UiStage.Show(EnterCaptainsLeaguePopup.Add(UiStage.Add()));

    [GalleryPage("league_welcome")]
    public static void BuildWelcome() => CaptainsLeagueLoadingScreen.Add(UiStage.Add()).ShowAsync(wasEventActive: false, isExit: false).Forget();

    [GalleryPage("league_scene")]
    public static void BuildScene()
    {
        ViewCamera.Add(16f);
        LeagueSceneDetails.Build(new SceneObject("League"));
    }

    [GalleryPage("league")]
    public static void BuildLeague() => ShowLeagueAsync(isOver: false).Forget();

    [GalleryPage("league_end")]
    public static void BuildLeagueEnd() => ShowLeagueAsync(isOver: true).Forget();

    [GalleryPage("league_info")]
    public static void BuildLeagueInfo()
    {
        HomePages.BuildHome();
        UiStage.Open<CaptainsLeagueInfoPopup>();
    }

    /// <summary>
    /// Returns before the work is done; the action runs only after the awaited updates.
    /// </summary>
    private static void InTournament(Action show, int cupsPerLevel = 1) => PlayTournamentAsync(show, cupsPerLevel).Forget();

    private static void ShowTournament() => DI.Resolve<WorldTournamentView>().Show().Forget();

    private static async Promise ShowStepsAsync()
    {
        WorldTournamentView view = DI.Resolve<WorldTournamentView>();
        // The details are looked up after Show has finished. If the view has no such child, the
        // call below throws.
        await view.Show();
        view.SceneObject.GetComponentInChildren<WorldTournamentRewardDetails>()!.Show();
    }

    private static async Promise PlayTournamentAsync(Action show, int cupsPerLevel)
    {
        BuildHome(Tournament.MinLevelToStartEvent);
        // Set before the event starts, so that the start popup counts as shown already.
        Tournament.IsStartPopupShown = true;
        Tournament.TryStartEvent();
        for (int level = 0; level < 12; level++)
            await Tournament.UpdateProgressionAsync(cupsPerLevel);
        (Tournament.CurrentStepIndex, Tournament.CurrentStepProgress) = (3, 5);
        // Runs after step and progress were overwritten with 3 and 5, so the pages start from the
        // same step whatever their cups added up to.
        show();
    }

    private static async Promise ShowLeagueAsync(bool isOver)
    {
        // One past the number of levels: with 100 levels the home is built for level 101.
        BuildHome(RuntimeLevelDatabase.Instance.GetLevelCount(null) + 1);
        CaptainsLeagueManager league = CaptainsLeagueManager.Instance;
        await league.OnEventStart();
        CaptainsLeagueUtility.IsActive = true;
        for (int level = 0; level < 8; level++)
        {
            // Set again in each round, so that each update starts from 1 whatever the last one
            // left.
            league.RewardVariable.Value = 1;
            await league.TryUpdateProgression(ignoreBotProgression: false);
        }

        // Moves the start back by the whole duration and one hour more: a league of 48 hours began
        // 49 hours ago and is over. The invariant culture keeps the text free of the machine's
        // date format.
        if (isOver)
            league.EventStartTimeString = EngineHost.Current.Clock.LocalNow.AddHours(-league.GetDurationInHours() - 1).ToString(CultureInfo.InvariantCulture);
        // Called for both pages; they differ only in the start time.
        league.PlayEventEndSequence();
    }

    private static void BuildHome(int level)
    {
        // The level and the profiles are set first, because the home is built on top of them.
        LevelUtility.JumpTo(level);
        Profiles.Initialize();
        HomePages.BuildHome();
    }
}
