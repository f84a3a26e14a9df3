/*
 * Opens the town's views, popups, attacks and tutorials in the gallery. Each page hands an action
 * to AtHome, which enables the game's scenes and waits for the buildings before it runs the
 * action. Popups are then found in those scenes by UiStage.Open, other views are resolved or asked
 * for by event. The tutorial pages share Teach, which sets the level that a tutorial belongs to
 * and plays it.
 */
using Tallbrook.Economy;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Meta;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Gallery;

/// <summary>The screens of the town, over the real home screen, and its popups alone.</summary>
internal static class TownPages
{
    private const int WorldPage = 4;

    [GalleryPage("upgrade")]
    public static void BuildUpgrade() => AtHome(static () => DI.Resolve<UpgradeProgressView>().Show(true)).Forget();

    [GalleryPage("world")]
    public static void BuildWorld() => AtHome(static () => EventManager.Global.SendEvent(new NavigationPageChangeRequest(WorldPage))).Forget();

    [GalleryPage("area_unlock")]
    public static void BuildUnlock() =>
        AtHome(static () => DI.Resolve<UpgradableAreaUnlockAnimation>().SequenceLoop(AreaCatalog.Default.CurrentCity).Forget()).Forget();

    /// <summary>
    /// Open looks for a popup that is in the world already and throws if there is none, so it can
    /// run only after AtHome has enabled the scenes.
    /// </summary>
    [GalleryPage("town_info")]
    public static void BuildInfo() => AtHome(UiStage.Open<MetaInfoPopup>).Forget();

    [GalleryPage("not_enough_tickets")]
    public static void BuildNotEnoughTickets() => AtHome(UiStage.Open<NotEnoughTicketsPopup>).Forget();

    [GalleryPage("area_coming_soon")]
    public static void BuildComingSoon() => AtHome(UiStage.Open<AreaComingSoonPopup>).Forget();

    [GalleryPage("attack")]
    public static void BuildAttack() => AtHome(static () => AttackManager.TryEnterAttackMode()).Forget();

    [GalleryPage("news")]
    public static void BuildNews() => AtHome(static () =>
    {
        AttackDataManager data = AttackDataManager.Get();
        // Three attacks to list: one that missed, one that hit and stole nothing, one that hit and
        // stole 35. They are saved before the view is shown.
        foreach ((bool hasHit, int stolen) in ((bool, int)[])[(false, 0), (true, 0), (true, 35)])
            data.SaveReceivedAttackData(data.Create(noShield: false, hasHit, isForPlayer: false) with { StolenMoney = stolen });
        ReceivedAttacksView.Get().Show(isReset: false);
    }).Forget();

    [GalleryPage("attack_info")]
    public static void BuildAttackInfo() => AtHome(UiStage.Open<AttackInfoPopup>).Forget();

    [GalleryPage("no_attacks")]
    public static void BuildNoAttacks() => AtHome(UiStage.Open<NoAttacksPopup>).Forget();

    [GalleryPage("attack_failed")]
    public static void BuildAttackFailed() =>
        AtHome(static () => DI.Resolve<ProgressAttackFailedView>().Show(static () => AttackLoadingScreen.Instance.HideAsync().Forget())).Forget();

    [GalleryPage("tutorial_upgrade")]
    public static void BuildUpgradeTutorial() => AtHome(static () => Teach(MetaTutorialType.Upgrade)).Forget();

    [GalleryPage("tutorial_repair")]
    public static void BuildRepairTutorial() => AtHome(static () =>
    {
        BuildingManager buildings = DI.Resolve<BuildingManager>();
        // There must be something to repair, so each target building is raised to level 1 and then
        // demolished before the lesson starts.
        foreach (BuildingDetails target in MetaTutorialManager.TutorialTargetBuildings)
        {
            new ConfigDataSource(target).SetLevel(1);
            buildings.DemolishBuilding(target);
        }

        Teach(MetaTutorialType.Repair);
    }).Forget();

    private static void Teach(MetaTutorialType type)
    {
        // First throws if no tutorial of this type is listed.
        BuildingTutorialBase tutorial = MetaTutorialManager.Tutorials.First(listed => listed.TutorialType == type);
        // Set before playing, so that the tutorial finds the player at its own level.
        UserInventory.Default.MaxReachedLevel.Value = tutorial.TutorialLevel;
        tutorial.PlayTutorial();
    }

    private static async Promise AtHome(Action show)
    {
        // One scene after the other, each awaited, in this order. The building manager is resolved
        // only after them, and the page's action waits until its buildings are initialized, so an
        // action may rely on both.
        foreach (string scene in (string[])[GameScenes.Shared, GameScenes.Main, GameScenes.Saga])
            await ScenePrefabManager.EnableAsync(scene);
        await DI.Resolve<BuildingManager>().WaitForInitialization();
        show();
    }
}
