using Tallbrook.Analytics;
using Tallbrook.Economy.Events;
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
        CompleteAreaAsync(manager.City!, (evt.PlayFairyAnimation ? 2f : 1f) * evt.AnimationLength).Forget();
    }

    public void OnEventReceived(ref RewardAnimationCompletedEvent evt)
    {
        EventManager.Global.RemoveListener<RewardAnimationCompletedEvent>(this);
        EventManager.Global.SendEvent(new MetaSceneChangeRequestEvent());
    }

    public void OnEventReceived(ref MetaSceneChangedEvent evt) => m_isPlayingCompleteAnimation = false;

    private static void BlockInput() => GlobalInputBlocker.Instance.BlockInput(ignoreBlockable: true);

    private async Promise CompleteAreaAsync(City city, float celebrationSeconds)
    {
        await Promise.Wait(celebrationSeconds + AdmiringSeconds);
        AreaSave.GrantCompletionRewards(city);
        Hide(false, true);
        AreaSave.CurrentSceneIndex++;
        EventManager.Global.SendEvent(new MetaSceneChangeRequestEvent());
    }
}
