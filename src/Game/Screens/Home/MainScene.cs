using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Platform;
using Tallbrook.Social;
using Tallbrook.Ui;
using LeaderboardView = Tallbrook.Social.Ranking.LeaderboardView;

namespace Tallbrook.Screens;

/// <summary>The home screen: five pages side by side, the bar that chooses among them, and all that opens from there.</summary>
public static class MainScene
{
    public static HomeLayout Build(SceneObject root)
    {
        HomeLayout home = new(root.Transform);
        MusicController.Add(root.Transform, "music/town");
        AddPages(home);
        AddButtons(home);
        AddPopups(root.Transform);
        AddSequenceSteps(root.Transform, home);
        return home;
    }

    private static void AddPages(HomeLayout home)
    {
        // Shop
        ShopManager.Add(home.ShopPage, HomeLayout.BarHeight);

        // Leaderboards
        LeaderboardView.Add(home.LeaderboardPage, HomeLayout.BarHeight);

        // Teams
        ComingSoonPage.Fill(home.TeamsPage, BuyLivesPopup.RefillLivesWarningText);

        // Areas
        WorldView.AddPage(home.WorldPage, HomeLayout.BarHeight);
    }

    /// <summary>A column takes its buttons from the top.</summary>
    private static void AddButtons(HomeLayout home)
    {
        CityNewsButton.Add(home.LeftColumn);
        ReceivedAttackButton.Add(home.LeftCorner);
        UpgradeProgressButton.Add(home.RightCorner);
    }

    private static void AddPopups(Transform root)
    {
        PreLevelPopup.Add(root);
        BuyLivesPopup.Add(root, isInBoard: false);
        LevelsComingSoonPopup.Add(root);
        EarnStarsPopup.Add(root);
        SettingsPopup.Add(root);
        NotificationEnablePopup.Add(root);
        EditProfilePopup.Add(root);
        PassportPopup.Add(root);
        TownScreens.Add(root);
        RewardInfoBox.Add(root);
        root.AddKeptPool(TournamentEntry.Template);
        root.AddKeptPool(DetailsEntry.Template);
        AttackScreens.Add(root);
    }

    /// <summary>Steps play in the order in which they are added here.</summary>
    private static void AddSequenceSteps(Transform root, HomeLayout home)
    {
        // Rewards of the level
        TopBar bar = home.TopBar;
        HomeRewards.Add(
            root, HomeSequence.Steps, RewardCounter.Add(bar.Gold.Icon, bar.Gold.Counter), RewardCounter.Add(bar.Tickets.Icon, bar.Tickets.Counter),
            RewardCounter.Add(bar.Lives.Icon), RewardCounter.Add(home.NavigationBar.PlayButton));

        // The town's tutorials
        MetaTutorialManager.Add(root, HomeSequence.Steps);

        // Daily reward
        DailyRewardManager.Add(root);

        // An area whose unlock was missed
        UpgradableAreaUnlockAnimation.Add(root);

        // The player's name
        LeaderboardStartPopup.Add(root);

        new SceneObject("Live events", root).AddComponent<LiveOpsManager>();

        // The league's point, and the tournament's cups
        CaptainsLeagueManager.Add(root, home);
        MainWorldTournamentController.Add(root, home.LeftColumn, HomeSequence.Steps);

        // Starts of events
        WorldTournamentStartPopup.Add(root);
        MainZivavavController.Add(root, home.TopStrip);
        ZivavavStartPopup.Add(root, ZivavavDetailsPopup.Add(root));
        AttackRace.Add(root, home);

        // The season pass
        SeasonPass.Add(root, home);

        // The first press of the play button
        LevelStartButton.Add(root, home.NavigationBar);
    }
}
