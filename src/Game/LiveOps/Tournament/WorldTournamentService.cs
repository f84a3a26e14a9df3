using System.Globalization;
using System.Text.Json;
using Tallbrook.Analytics;
using Tallbrook.Board.WinStreak;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps.Events;
using Tallbrook.Social;
using Tallbrook.Ui.Events;

namespace Tallbrook.LiveOps;

/// <summary>
/// Owns the tournament. It begins when the player sees its popup and lasts some hours, in which won levels earn cups. These fill a
/// ladder of rewards and rank the player among simulated rivals.
/// </summary>
public sealed partial class WorldTournamentService :
    Service<WorldTournamentService>, IEventHandler<UsernameChangedEvent>, IEventHandler<PlayerReturnedEvent>
{
    public const string LastEarnedCupCountKey = "last_earned_cup_count";
    public const string UncreditedCupCountKey = "world_tournament_uncredited_cup_count";
    public const string CurrentStepIndexKey = "world_tournament_current_step_index";
    public const string CurrentStepProgressKey = "world_tournament_current_step_progress";
    public const string RewardClaimedKey = "world_tournament_reward_claimed";
    public const string UserDataKey = "world_tournament_user_data";
    public const string EventStartTimeKey = "world_tournament_event_start_time";
    public const string IsStartPopupShownKey = "world_tournament_is_start_popup_shown";
    public const string EventRemoteConfigKey = "world_tournament_event";

    private const string AnalyticsName = "world_race";

    private static readonly string[] s_savedKeys =
    [
        UserDataKey, LastEarnedCupCountKey, UncreditedCupCountKey, CurrentStepIndexKey,
        CurrentStepProgressKey, RewardClaimedKey, EventStartTimeKey, IsStartPopupShownKey,
    ];

    [Designer]
    private WorldTournamentEvent? m_defaultEvent;

    private WorldTournamentEvent? m_currentEvent;
    private string? m_readDefinition;

    /// <summary>The player has been away since he claimed, which counts as a start of the game.</summary>
    private bool m_isClaimOld;

    public static DateTime Now => EngineHost.Current.Clock.LocalNow;

    public static int CurrentLevel => UserInventory.Default.MaxReachedLevelValue;

    [Designer]
    public int MinLevelToStartEvent { get; set; } = 20;

    /// <summary>Whether the streak's double reward was on when the last level began, and if that was won, at its end too.</summary>
    public bool Has2xReward { get; private set; }

    /// <summary>The cups of the last won level; 1 if no tournament ran.</summary>
    public int LastRewardMultiplier { get; private set; } = 1;

    public bool LastLevelSuccess { get; private set; }

    /// <summary>Cups that the home screen has yet to show.</summary>
    public int LastEarnedCupCount
    {
        get => Config.Get(LastEarnedCupCountKey, 0);
        set => Config.Set(LastEarnedCupCountKey, value);
    }

    /// <summary>Cups that have set out for the ladder and have not been counted there yet.</summary>
    public int UncreditedCupCount
    {
        get => Config.Get(UncreditedCupCountKey, 0);
        set => Config.Set(UncreditedCupCountKey, value);
    }

    /// <summary>Also the number of steps that have been collected.</summary>
    public int CurrentStepIndex
    {
        get => Config.Get(CurrentStepIndexKey, 0);
        set => Config.Set(CurrentStepIndexKey, value);
    }

    public int CurrentStepProgress
    {
        get => Config.Get(CurrentStepProgressKey, 0);
        set => Config.Set(CurrentStepProgressKey, value);
    }

    /// <summary>Whether the rank's rewards were collected.</summary>
    public bool IsRewardClaimed
    {
        get => Config.Get(RewardClaimedKey, defaultValue: false);
        set => Config.Set(RewardClaimedKey, value);
    }

    /// <summary>Local time in the invariant culture; empty without a tournament.</summary>
    public string EventStartTimeString
    {
        get => PastDate.Read(EventStartTimeKey) ?? "";
        set => Config.Set(EventStartTimeKey, value);
    }

    public bool IsStartPopupShown
    {
        get => Config.Get(IsStartPopupShownKey, defaultValue: false);
        set => Config.Set(IsStartPopupShownKey, value);
    }

    public WorldTournamentEvent? CurrentEvent
    {
        get
        {
            if (m_currentEvent is null)
                TryGetEvent(startEvent: false);
            return m_currentEvent;
        }
    }

    /// <summary>Now, without a tournament.</summary>
    public DateTime EventEndTime => End ?? Now;

    private int UnshownCupCount => LastEarnedCupCount + UncreditedCupCount;

    private DateTime? End => CurrentEvent is { } definition && PastDate.Get(EventStartTimeKey) is { } start
        ? start.AddHours(definition.DurationInHours)
        : null;

    /// <summary>Takes the remote definition if it is sound, and else the shipped one.</summary>
    public void TryGetEvent(bool startEvent)
    {
        if (Config.Get<string>(EventRemoteConfigKey) is { Length: > 0 } remote && remote != m_readDefinition)
        {
            m_currentEvent = ReadDefinition(remote);
            m_readDefinition = remote;
        }
        m_currentEvent ??= m_defaultEvent;
        if (m_currentEvent is not null && startEvent)
            TryStartEvent();
    }

    /// <summary>Does nothing before the popup has been shown, nor while a tournament that is over is still saved.</summary>
    public void TryStartEvent()
    {
        if (!IsStartPopupShown || CurrentEvent is null || IsCompleted())
            return;
        PastDate.SetNow(EventStartTimeKey);
        GenerateUsers().Forget();
        CurrentStepIndex = CurrentStepProgress = LastEarnedCupCount = UncreditedCupCount = 0;
        IsRewardClaimed = false;
        EventManager.Global.SendEvent(new WorldTournamentEventStartedEvent());
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventStarted(AnalyticsName);
    }

    public bool CanStartEvent() => CurrentLevel >= MinLevelToStartEvent
        && CurrentEvent is { } definition
        && Now >= definition.StartDate
        && Now <= definition.EndDate;

    /// <param name="includeRewardClaimed">Makes no difference: only a tournament that is over can be claimed.</param>
    public bool HasActiveEvent(bool includeRewardClaimed) => End > Now;

    public bool IsCompleted() => Now > End;

    /// <summary>One that never began counts as such.</summary>
    public bool HasFinishedEventWithNoProgress() =>
        !HasActiveEvent(includeRewardClaimed: true) && (CurrentStepIndex, CurrentStepProgress, UnshownCupCount) == (0, 0, 0);

    public bool CanShowRank() => CurrentEvent is not null && (IsCompleted() || CurrentStepIndex > 0);

    /// <summary>How these cups would move the ladder; not at all when the time is over.</summary>
    public List<LadderSegment> PlanClimb(int cups) => CurrentEvent is { } definition && !IsCompleted() ? PlanClimb(definition, cups) : [];

    /// <summary>Moves on to the next step and pays the one that is left behind.</summary>
    public void CollectCurrentRewards() => RewardService.Instance.GiveRewards(TakeCurrentRewards());

    /// <summary>Moves on to the next step, and leaves it to the caller to pay what it returns.</summary>
    public Reward[] TakeCurrentRewards()
    {
        Reward[] rewards = IsCompleted() ? [] : CurrentEvent?.GetCurrentStep(CurrentStepIndex).Rewards ?? [];
        if (rewards.Length > 0)
            CurrentStepIndex++;
        return rewards;
    }

    public void OnWorldTournamentEventEnded(int rank, int score)
    {
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventEnded(AnalyticsName);
        LiveOpsAnalyticsEventHelper.SendWorldRaceFinished(rank, score);
    }

    /// <summary>For tools: the running tournament is over at once.</summary>
    public void EndEvent()
    {
        if (CurrentEvent is { } definition)
            EventStartTimeString = Now.AddHours(-2 * definition.DurationInHours).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// When the time is over, counts the last cups and makes way for the next tournament if no step is collected: the leaderboard would never
    /// open, so this one could not be claimed. A claimed one stays until the next won level or start, or the end of a long rest.
    /// </summary>
    public void ForgetIfSettled()
    {
        if (!IsCompleted())
            return;
        CountUnshownCups();
        if (CurrentStepIndex == 0 || m_isClaimOld)
            DeleteData();
    }

    public void DeleteData()
    {
        m_isClaimOld = false;
        Array.ForEach(s_savedKeys, static key => Config.Delete(key));
    }

    /// <summary>Only notes it: the page with the claim may still be open.</summary>
    public void OnEventReceived(ref PlayerReturnedEvent evt) => m_isClaimOld = IsRewardClaimed;

    public void OnEventRemoteConfigReceived(string data)
    {
        TryGetEvent(startEvent: false);
        LoadTournamentUsers();
        if (CurrentEvent is not null)
            EventManager.Global.SendEvent(new WorldTournamentEventLoadedEvent());
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (IsRewardClaimed || HasFinishedEventWithNoProgress())
            DeleteData();

        // From its first use on, it hears wishes for another name.
        _ = UsernameController.Instance;
        SourceTournamentUsers = ReadSavedUsers();
        Config.AddListener<string>(EventRemoteConfigKey, OnEventRemoteConfigReceived);
        EventManager.Global.AddListener<UsernameChangedEvent>(this);
        EventManager.Global.AddListener<PlayerReturnedEvent>(this);

        // It stays to the very end, because a win that is being celebrated counts as the window closes.
        _ = new LevelWatch
        {
            Started = _ => Has2xReward = WinStreakManager.Shared.Has2xStreakReward,
            Won = _ => OnLevelWon(),
            Lost = () => LastLevelSuccess = false,
        };
    }

    private List<LadderSegment> PlanClimb(WorldTournamentEvent definition, int cups) =>
        StepLadder.Climb(Array.ConvertAll(definition.ProgressRewards, static step => step.Required), CurrentStepIndex, CurrentStepProgress, cups);

    /// <summary>Cups that were won in time fill the ladder, even if the game was closed before the bar could show them.</summary>
    private void CountUnshownCups()
    {
        List<LadderSegment> climb = PlanClimb(CurrentEvent!, UnshownCupCount);
        if (climb.Count == 0)
            return;
        UncreditedCupCount = LastEarnedCupCount = 0;
        (CurrentStepIndex, CurrentStepProgress) = climb[^1].IsFinished ? (climb[^1].Step + 1, 0) : (climb[^1].Step, climb[^1].To);
        RewardService.Instance.GiveRewards(
            climb.Where(static segment => segment.IsFinished).SelectMany(segment => CurrentEvent!.ProgressRewards[segment.Step].Rewards));
    }

    private WorldTournamentEvent? ReadDefinition(string json)
    {
        try
        {
            return WorldTournamentEvent.Parse(json);
        }
        catch (JsonException exception)
        {
            EngineLog.Error($"The value of {EventRemoteConfigKey} is refused, the shipped tournament serves: {exception.Message}", this);
            return null;
        }
    }

    private void OnLevelWon()
    {
        LastLevelSuccess = true;
        ForgetIfSettled();
        if (IsRewardClaimed)
            DeleteData();
        if (!HasActiveEvent(includeRewardClaimed: true))
        {
            LastEarnedCupCount = 0;
            LastRewardMultiplier = 1;
            return;
        }

        Has2xReward &= WinStreakManager.Shared.Has2xStreakReward;
        LastRewardMultiplier = LevelWatch.PointWorth;
        LastEarnedCupCount += LastRewardMultiplier;
        UpdateProgressionAsync(LastRewardMultiplier).Forget();
    }
}
