/*
 * Ends an area: once an upgrade leaves the area's progress complete, it blocks input, waits out
 * the celebration, hands over the reward, closes the panel and asks for the scene change. With a
 * RewardAnimationController bound, that request waits for RewardAnimationCompletedEvent; without
 * one, the rewards are granted directly and it goes out at once. Meanwhile
 * m_isPlayingCompleteAnimation keeps the view's tap and button handlers from closing the panel.
 */
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

public sealed partial class UpgradeProgressView : IEventHandler<BuildingUpgradedEvent>, IEventHandler<RewardAnimationCompletedEvent>,
    IEventHandler<MetaSceneChangedEvent>
{
    /// <summary>For the player to look at his finished area before the chest comes.</summary>
    private const float AdmiringSeconds = 1f;

    [Designer]
    private RewardAnimationSettings m_rewardAnimationSettings = EngineHost.Current.Assets.Get<RewardAnimationSettings>("rewards/popup_chest");

    private bool m_isPlayingCompleteAnimation;

    public void OnEventReceived(ref BuildingUpgradedEvent evt)
    {
        if (!SceneObject.ActiveInHierarchy)
            return;
        BuildingManager manager = DI.Resolve<BuildingManager>();
        m_isPlayingCompleteAnimation = manager.GetProgress().IsCompleted;
        if (!m_isPlayingCompleteAnimation)
            return;
        BlockInput();
        NorbelAnalytics.SendEvent(new AreaCompleteAnalyticsEvent(manager.GetCurrentCityName()), save: true);
        // The fairy doubles the celebration: an AnimationLength of 1.5 gives 3 seconds, and 4 with
        // the admiring time on top.
        CompleteAreaAsync(manager.City!, (evt.PlayFairyAnimation ? 2f : 1f) * evt.AnimationLength).Forget();
    }

    public void OnEventReceived(ref RewardAnimationCompletedEvent evt)
    {
        // Taken off at the first event, so that a later reward animation doesn't ask for a scene
        // change again.
        EventManager.Global.RemoveListener<RewardAnimationCompletedEvent>(this);
        EventManager.Global.SendEvent(new MetaSceneChangeRequestEvent());
    }

    public void OnEventReceived(ref MetaSceneChangedEvent evt) => m_isPlayingCompleteAnimation = false;

    private static void BlockInput() => GlobalInputBlocker.Instance.BlockInput(ignoreBlockable: true);

    private async Promise CompleteAreaAsync(City city, float celebrationSeconds)
    {
        await Promise.Wait(celebrationSeconds + AdmiringSeconds);
        bool hasPopup = DI.TryResolve<RewardAnimationController>(out RewardAnimationController? popup);
        if (hasPopup)
            TriggerRewardAnimation(popup!, city).Forget();
        else
            AreaSave.GrantCompletionRewards(city);
        // The bars come back, but the home screen's sequence isn't told to go on, as the scene
        // change is still to come.
        Hide(false, true);
        AreaSave.CurrentSceneIndex++;
        if (hasPopup)
            EventManager.Global.AddListener<RewardAnimationCompletedEvent>(this);
        else
            EventManager.Global.SendEvent(new MetaSceneChangeRequestEvent());
    }

    private async Promise TriggerRewardAnimation(RewardAnimationController popup, City city)
    {
        // The struct goes by reference, so a listener's answer lands in this variable and can be
        // read right after.
        GetCurrentCollectionNameRequest request = default;
        EventManager.Global.SendEvent(ref request);
        RewardAnimationData layout = new()
        {
            HeaderText = $"{request.CityName} Completed!",
            HeaderTextScaleMultiplier = 1f,
            TapToOpenOrContinueString = "Tap To Open",
        };
        // Marked before the animation is awaited, so the mark stands even if the popup is cut
        // short.
        AreaSave.SetCityRewardCollected(city.Name);
        await popup.StartRewardAnimation(
            city.CityCompletionRewards, m_rewardAnimationSettings, layout, ChestType.GiftboxPurple,
            waitForBgFadeIn: false, releaseInputOnComplete: false, BlockInput);
        if (SagaSceneHandler.Instance.HasNextUpgradableScene(-1))
            GlobalInputBlocker.Instance.BlockInput(ignoreBlockable: false);
    }
}
