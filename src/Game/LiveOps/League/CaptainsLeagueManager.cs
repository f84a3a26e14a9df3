using Tallbrook.Analytics;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps.Events;
using Tallbrook.Meta;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.LiveOps;

/// <summary>
/// The event for a player who has won every level: each level of the league's own list earns a point. One league follows another
/// until the game has new levels for him.
/// </summary>
public sealed class CaptainsLeagueManager :
    LiveOpsEventManager<CaptainsLeagueManager, CaptainsLeagueEvent>, IEventHandler<MainSequenceFinishedEvent>,
    IEventHandler<AttackSessionCompleteAnimationCompletedEvent>, IEventHandler<LevelSuccessRewardCollectEvent>
{
    private const string AnalyticsName = "captains_league";

    public override string EventKeyPrefix => "captains_league";

    /// <summary>Begins at 1 in every league.</summary>
    public IntVariable LevelVariable { get; set; } = CaptainsLeagueUtility.CurrentCaptainsLeagueLevel;

    private static bool HasNewLevels => RuntimeLevelDatabase.Instance.NextLevelExists();

    /// <summary>Puts the league on the home screen.</summary>
    public static void Add(Transform root, HomeLayout home)
    {
        SceneObject host = new("League", root);
        IntVariable points = Variable.Get<IntVariable>("Int_Reward_Rudder");
        host.AddComponent<CaptainsLeagueManager>(manager =>
        {
            manager.CurrentEvent = EngineHost.Current.Assets.Get<CaptainsLeagueEvent>("league/captains");
            manager.RewardVariable = points;
        });
        CaptainsLeagueSceneManager.Add(host, CaptainsLeagueLoadingScreen.Add(root));
        CaptainsLeagueWellDoneRewardSequence.Add(host, CaptainsLeagueButton.Add(home.RightColumn).Icon, points);
        ExitCaptainsLeagueButton.Add(host, home.RightCorner);
        CaptainsLeagueView.Add(root);
        CaptainsLeagueInfoPopup.Add(root);
        EnterCaptainsLeaguePopup.Add(root);
    }

    public override TournamentRewardSet[] GetEndRewards() => CurrentEvent?.EndRewards ?? [];

    public override int GetDurationInHours() => CurrentEvent!.DurationInHours;

    public override UserBehaviourCollection GetUserBehaviourCollection() => CurrentEvent!.UserBehaviourCollection;

    public override bool IsCompleted() => HasNewLevels || base.IsCompleted();

    /// <summary>Leaves it to the caller to switch the league on.</summary>
    public override async Promise OnEventStart()
    {
        if (CurrentEvent is not { } league)
        {
            Log.Error("CaptainsLeagueManager: CurrentEvent is null!", this);
            return;
        }

        LevelVariable.Value = 1;
        TournamentUser player = LiveOpsUserUtility.GenerateUser(null, await GetUserNameAsync());
        List<TournamentUser> rows = [.. LiveOpsUserUtility.GenerateUsersUnique(league.UserBehaviourCollection, player), player];
        PastDate.SetNow(EventStartTimeKey);
        LiveOpsUserUtility.SaveUserProgression(UserDataKey, rows);
        EventUsersNoIdle = LiveOpsUserUtility.Sort(rows);
        Log.Message($"CaptainsLeagueManager: {rows.Count} users generated for event {league.Name}");
        EventManager.Global.SendEvent(new CaptainsLeagueEventStartedEvent(league));
        NorbelAnalytics.SendEvent(new CaptainsLeagueStartedAnalyticsEvent(), save: true);
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventStarted(AnalyticsName);
    }

    /// <summary>Leads on to the next league, or back to the town.</summary>
    public override async Promise OnEventEnd(float delay)
    {
        ClearData();
        CaptainsLeagueUtility.IsActive = false;
        EventManager.Global.SendEvent(new CaptainsLeagueEventEndedEvent());
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventEnded(AnalyticsName);
        if (delay > 0f)
        {
            // Between two leagues the play button has no level to offer.
            using ScreenHold hold = new ScreenHold().BlockInput(ignoreBlockable: true);
            await Promise.Wait(delay);
        }

        if (HasNewLevels)
        {
            CaptainsLeagueSceneManager.Instance.ExitLeagueScene(unloadLeagueScene: true);
        }
        else
        {
            OnEventStart().Forget();
            CaptainsLeagueUtility.IsActive = true;
            CaptainsLeagueSceneManager.Instance.EnterLeagueScene(wasEventActive: false);
        }

        LevelVariable.Value = 1;
    }

    public void SetLeagueFinished() => Config.Delete(EventStartTimeKey);

    /// <summary>The view opens only while the league is on.</summary>
    public void PlayEventEndSequence() => ShowResultAsync().Forget();

    /// <summary>The player may have set out for another town meanwhile. Its targets would be left hanging over the sea.</summary>
    public void OnEventReceived(ref MainSequenceFinishedEvent evt)
    {
        bool isAttacking = DI.TryResolve(out AttackAnimationManager? attack) && !string.IsNullOrEmpty(attack!.GetActiveOpponentId());
        if (CurrentEvent is not null && IsCompleted() && !isAttacking)
            PlayEventEndSequence();
    }

    public void OnEventReceived(ref AttackSessionCompleteAnimationCompletedEvent evt)
    {
        if (CaptainsLeagueUtility.IsActive && IsCompleted())
            HomeSequence.GoOn();
    }

    public void OnEventReceived(ref LevelSuccessRewardCollectEvent evt)
    {
        if (CaptainsLeagueUtility.IsActive)
            evt.Rewards.Add(new LevelRewardV2(LevelRewardType.Rudder, 1));
    }

    protected override Promise OnUpdateProgression(int reward)
    {
        EventManager.Global.SendEvent(new CaptainsLeagueProgressionUpdatedEvent());
        return Promise.Resolved();
    }

    protected override void OnAwake()
    {
        this.Listen<MainSequenceFinishedEvent>();
        this.Listen<AttackSessionCompleteAnimationCompletedEvent>();
        this.Listen<LevelSuccessRewardCollectEvent>();
    }

    protected override void OnEnabled()
    {
        if (HasNewLevels)
            SetLeagueFinished();
    }

    /// <summary>A league that is on without rows, because they were damaged, would never end.</summary>
    protected override void OnStart()
    {
        if (CaptainsLeagueUtility.IsActive && !HasActiveEvent() && !HasNewLevels)
            OnEventStart().Forget();
    }

    /// <summary>A press that comes before the view would open something else with it.</summary>
    private static async Promise ShowResultAsync()
    {
        using ScreenHold hold = new ScreenHold().BlockInput(ignoreBlockable: true);
        await DI.Resolve<CaptainsLeagueView>().Show();
    }
}
