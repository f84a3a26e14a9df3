/*
 * Shows chests, single rewards, flying icons, the daily reward, the shop and the win streak in the
 * gallery. The pages that need counters to fly into go through AtHome, which adds the home screen,
 * waits a moment and then runs the page's action on the main thread. ShowPopup builds on that and
 * differs from page to page in chest and number of rewards. The shop and the win streak need no
 * home screen and set up a bare stage through UiStage.
 */
using System.Numerics;
using Tallbrook.Board.WinStreak;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Meta;
using Tallbrook.Screens;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>The shows of rewards, on the home screen whose counters they fly into.</summary>
internal static class RewardsPage
{
    /// <summary>
    /// The order counts, since ShowPopup takes its rewards from the front: one gives the 250 gold
    /// alone, three add the hammer and the unlimited lives.
    /// </summary>
    private static readonly Reward[] s_rewards =
    [
        new(RewardType.Gold, 250),
        new(RewardType.Hammer, 2),
        new(RewardType.LivesUnlimited, 3600),
        new(RewardType.Ticket, 120),
        new(RewardType.TNTUnlimited, 900),
    ];

    [GalleryPage("reward_chest")]
    public static void Chest() => ShowPopup(ChestType.Chest, 5);

    [GalleryPage("reward_gift")]
    public static void Gift() => ShowPopup(ChestType.GiftboxPink, 3);

    [GalleryPage("reward_single")]
    public static void Single() => ShowPopup(ChestType.None, 1);

    [GalleryPage("reward_grid")]
    public static void Grid() => AtHome(_ => DI.Resolve<GridRewardAnimation>().Rand(9));

    [GalleryPage("reward_flights")]
    public static void Flights() => AtHome(home =>
    {
        // The flights are started and not awaited, so they overlap on the screen.
        DI.Resolve<MainRewardController>().PlayAnimation(new Reward(RewardType.Gold, 120), null).Forget();
        X2RewardAnimation.Add(home.HomePage, new Vector2(-200f, 300f)).PlayAnimation(14).Forget();

        PoolObject rented = PrefabPool.Rent(EventIconCollectAnimation.Template);
        rented.Transform.SetParent(home.HomePage, keepWorldPlace: false);
        // The template's CustomReference has to be an EventIconCollectAnimation, or the cast
        // throws. The animation is handed its own pool object before it plays.
        EventIconCollectAnimation cup = (EventIconCollectAnimation)rented.CustomReference!;
        cup.SetPoolObject(rented);
        cup.SetTarget(IconAnimator.Add(home.RightColumn.AddMedallion("ui/trophy")), isLeft: true);
        // The target medallion was created just above, so the cup starts two frames later, when
        // the medallion has had time to take its place.
        Promise.WaitFrames(2).ContinueWithOnMainThread(() => cup.PlayAnimation(resetPosition: true));
    });

    [GalleryPage("daily_reward")]
    public static void Daily() => AtHome(_ =>
    {
        // The switch and the minimum level are set first, so that both claims run with the reward
        // enabled and no level to reach. The popup opens after the second claim.
        Config.Set("daily_reward_enabled", true);
        DailyRewardManager daily = DailyRewardManager.Instance;
        daily.MinLevelForDailyReward = 0;
        daily.DebugMode = true;
        daily.ClaimReward();
        daily.ClaimReward();
        daily.ShowPopup();
    });

    [GalleryPage("shop")]
    public static void Shop()
    {
        // The shop is opened by an event, so its manager must be on the stage before the event is
        // sent.
        InGameShopManager.Add(UiStage.Add());
        EventManager.Global.SendEvent(new InGameShopOpenRequestEvent(ShopOpenContext.AddMoves));
    }

    /// <summary>The panel before a level, after a win and after a loss, and the badges of the result screen.</summary>
    [GalleryPage("win_streak")]
    public static void WinStreak()
    {
        // Assigned from right to left: the highest level reached becomes 24 before the current one
        // does. Level and streak are set before the panels below are built.
        UserInventory.Default.CurrentLevel.Value = UserInventory.Default.MaxReachedLevel.Value = 24;
        Variable.Get<IntVariable>("Int_WinStreak").Value = 4;
        PopupKit kit = PopupKit.Framed(UiStage.Add(), "Streak", "Win streak");
        RectTransform row = kit.Body.AddRow(120f);
        Pill[] rewards = [row.AddReward("ui/gold_medium", "35"), row.AddReward("ui/ticket", "105")];
        // Each view works on a pill that exists already: the difficulty multiplier on the gold,
        // the streak multiplier on the tickets.
        MultiplierRewardView[] views =
        [
            MultiplierRewardView.AddDifficulty(rewards[0].Rect, rewards[0].Icon.Transform, rewards[0].Text),
            MultiplierRewardView.AddWinStreak(rewards[1].Rect, rewards[1].Icon.Transform, rewards[1].Text),
        ];
        // Runs over the enum itself, so a context added there appears here without a change.
        foreach (WinStreakChestContext context in Enum.GetValues<WinStreakChestContext>())
            WinStreakUIController.Add(kit.Body, context);

        UiStage.Show(kit.Finish<Popup>());
        Promise.Wait(0.5f).ContinueWithOnMainThread(() =>
        {
            // Zip pairs by position, so 35 goes to the gold and 105 to the tickets, the same
            // numbers as on the pills. Keep both lists in step. The multiplier is set before the
            // animation that uses it.
            foreach ((MultiplierRewardView view, int count) in views.Zip([35, 105]))
            {
                view.SetCustomMultiplier(2);
                view.PlayAnimation(count, out _);
            }
        });
    }

    /// <summary>
    /// The count may be at most the length of s_rewards; a larger one makes the range throw.
    /// </summary>
    private static void ShowPopup(ChestType chest, int count) => AtHome(_ =>
    {
        RewardAnimationSettings settings = EngineHost.Current.Assets.Get<RewardAnimationSettings>("rewards/popup_chest");
        RewardAnimationData data = new() { HeaderText = "Your reward!" };
        DI.Resolve<RewardAnimationController>().StartRewardAnimation(s_rewards[..count], settings, data, chest).Forget();
    });

    private static void AtHome(Action<HomeLayout> show)
    {
        HomeLayout home = HomePages.AddHome();
        // Returns before the page's action has run; the wait gives the new home screen time to
        // settle.
        Promise.Wait(0.2f).ContinueWithOnMainThread(() => show(home));
    }
}
