/*
 * Carries a race from its start to the payment. Hits on buildings move the player and won levels
 * move the rivals; both paths change the saved rows and then record the finishers through
 * UpdateCompletionDatesAsync. ValidateActiveEvent runs on enabling and when the main sequence
 * starts, and clears away a race whose time is up. CollectRewards ends the race and opens the
 * prize. Waiting for the user's name gives other calls time to start or end a race, so methods
 * that change the rows check for an active race after that wait.
 */
using JetBrains.Annotations;
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.LiveOps.Events;
using Tallbrook.Meta.Events;
using Tallbrook.Ui.Events;

namespace Tallbrook.LiveOps;

/// <summary>Runs the race to three points. The player scores with each hit that no shield stops, his rivals with his won levels.</summary>
public sealed partial class AttackRaceManager : LiveOpsEventManager<AttackRaceManager, AttackRaceEvent>,
    IEventHandler<BuildingAttackedNoReferenceEvent>, IEventHandler<AttackProgressRequest>
{
    public const int ProgressionToComplete = 3;

    /// <summary>So many finishers decide the race, and only they win something.</summary>
    public const int PaidRanks = 3;

    /// <summary>Rivals who never gain must not hang <see cref="MakeBotsComplete"/>.</summary>
    private const int MostBotMoves = 1000;

    private readonly AttackRaceSettings m_settings = EngineHost.Current.Assets.Get<AttackRaceSettings>("race/settings");

    private LevelWatch? m_levels;
    /// <summary>
    /// Set on waking and cleared by the first validation that gets past the expiry check.
    /// </summary>
    private bool m_isInitialCheck;

    /// <summary>
    /// Local time, like the dates of AttackRaceEvent that it is compared with.
    /// </summary>
    public static DateTime Now => EngineHost.Current.Clock.LocalNow;

    public override string EventKeyPrefix => "attack_race";

    public override bool OrderUsersByProgression => false;

    public override int MaxProgression => ProgressionToComplete;

    /// <summary>A race ends with the window in which it began, however late the player comes back.</summary>
    public override DateTime EventEndTime => CurrentEvent is not null && StartTime is { } start ? CurrentEvent.GetWindow(start).End : Now;

    public int StartLevelThreshold => m_settings.StartLevelThreshold;

    public bool IsEnabled => m_settings.IsEventEnabled;

    private DateTime? StartTime => PastDate.Get(EventStartTimeKey);

    public static AttackRaceManager Add(Transform parent) => new SceneObject("Race", parent).AddComponent<AttackRaceManager>(manager =>
    {
        manager.CurrentEvent = manager.m_settings.CurrentEvent;
        manager.RewardVariable = Variable.Get<IntVariable>("Int_AttackRacePoints");
    });

    public static void TryRequestEventStart() => EventManager.Global.SendEvent(new AttackRaceEventStartRequest());

    public override TournamentRewardSet[] GetEndRewards() => CurrentEvent?.Rewards ?? [];

    public override UserBehaviourCollection GetUserBehaviourCollection() => CurrentEvent!.UserBehaviourCollection;

    /// <summary>
    /// Whole hours from the start, or from now if no race has started, to the end of the window.
    /// The cast drops the rest, so 5 hours 40 minutes give 5, and a window that is over gives 0.
    /// </summary>
    public override int GetDurationInHours() =>
        CurrentEvent is null ? 0 : Math.Max(0, (int)(CurrentEvent.GetWindow(StartTime ?? Now).End - (StartTime ?? Now)).TotalHours);

    /// <summary>
    /// The last moment of the window already counts as expired. Without a race nothing is expired.
    /// </summary>
    public bool IsEventExpired() => HasActiveEvent() && EventEndTime <= Now;

    public bool IsRacing() => HasActiveEvent() && !IsEventExpired();

    public bool CanStartEvent() => !HasActiveEvent() && CurrentEvent is not null && CurrentEvent.GetWindow(Now).Contains(Now);

    public override async Promise OnEventStart()
    {
        if (CurrentEvent is null)
        {
            EngineLog.Error("AttackRaceManager: CurrentEvent is null", this);
            return;
        }

        TournamentUser player = LiveOpsUserUtility.GenerateUser(null, await GetUserNameAsync());

        // Several starts may have waited for the name.
        if (HasActiveEvent())
            return;
        EventUsersNoIdle = [.. LiveOpsUserUtility.GenerateUsersUnique(GetUserBehaviourCollection(), player), player];
        // Settles the order of the lanes, in which the player would otherwise come last. The
        // stable sort in SortUsers falls back on it between equals.
        EventUsersNoIdle.ShuffleInPlace();
        // EventEndTime is derived from this moment. Without it the end would be the present, and
        // the new race would be expired at once.
        PastDate.SetNow(EventStartTimeKey);
        // Gives later checks rows to compare with, since HasProgressionChanged skips names that it
        // doesn't know.
        AnimationProgressEventUsers = EventUsersNoIdle;
        LiveOpsUserUtility.SaveUserProgression(UserDataKey, EventUsersNoIdle);
        // Sent once the rows and the start time are stored, so listeners that ask the manager find
        // a running race.
        EventManager.Global.SendEvent(new AttackRaceEventStartedEvent(CurrentEvent));
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventStarted(EventKeyPrefix);
    }

    public override Promise OnEventEnd(float delay)
    {
        // Cleared before the event goes out, so listeners such as the button no longer find the
        // race.
        ClearData();
        EventManager.Global.SendEvent(new AttackRaceEventCompletedEvent());
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventEnded(EventKeyPrefix);
        return Promise.Resolved();
    }

    /// <summary>Ends the race and pays that rank. The popup's list of what it owes reaches the disk in the write that forgets the race.</summary>
    public async Promise CollectRewards(int rank)
    {
        if (!HasActiveEvent() || IsRewardClaimed())
            return;
        // Has to be read before OnEventEnd clears the race's data.
        Reward[] rewards = GetEndRewards(rank);
        SetRewardClaimed(true);
        // Runs to its end without waiting, so the race is gone before the box opens.
        OnEventEnd(0f).Forget();
        if (await GiftBox.OpenAsync(rewards, m_settings.RewardHeaderText))
            TryRequestEventStart();
    }

    /// <summary>A race whose time is up stays only for a player who has a prize to claim.</summary>
    public async Promise ValidateActiveEvent()
    {
        if (IsEventExpired())
        {
            string userName = await GetUserNameAsync();
            // A player who isn't at the finish, or who came fourth, loses the expired race here.
            // One who came third keeps it until he claims.
            if (!await IsEventCompletedByUserAsync(userName) || await GetRankAsync(userName) > PaidRanks)
            {
                await EndRunningRace();
                return;
            }
        }

        // The switch in the settings is heeded once after waking, so turning the event off doesn't
        // stop a race in the middle of a session.
        if (!m_isInitialCheck)
            return;
        m_isInitialCheck = false;
        if (!IsEnabled)
            await EndRunningRace();

        Promise EndRunningRace() => HasActiveEvent() ? OnEventEnd(0f) : Promise.Resolved();
    }

    public async Promise UpdateProgressionAsync()
    {
        // Others won while the player stood by, so his first hit would count for nothing: it begins the next race.
        if (HasWinners && OwnRow.CurrentProgression == 0)
        {
            await OnEventEnd(0f);
            await OnEventStart();
        }

        // A hit moves the player alone; his rivals move in TryUpdateBotProgression.
        await TryUpdateProgression(ignoreBotProgression: true);
        // Comes after the points, because only rows that have reached the finish get a time.
        await UpdateCompletionDatesAsync();
    }

    public async Promise TryUpdateBotProgression()
    {
        string userName = await GetUserNameAsync();
        if (!HasActiveEvent())
            return;
        List<TournamentUser> rows = EventUsersNoIdle;
        // Adds 0 points: the call is there for the player's standing, which the rivals' update
        // takes.
        int points = LiveOpsUserUtility.UpdateUserProgression(rows, userName, 0, MaxProgression);
        LiveOpsUserUtility.UpdateBotProgression(
            ref rows, GetUserBehaviourCollection(), userName, points, UserDataKey, LiveOpsUserUtility.ByGroup, order: false, MaxProgression);
        await UpdateCompletionDatesAsync();
    }

    /// <summary>For trying the race out.</summary>
    [PublicAPI]
    public async Promise MakeBotsComplete()
    {
        // Stops at three finishers, when the race ends, or after 1000 moves, whichever comes
        // first.
        for (int move = 0; move < MostBotMoves && HasActiveEvent() && await GetCompletedUsersCountAsync() < PaidRanks; move++)
            await TryUpdateBotProgression();
        EngineLog.Info($"MakeBotsComplete: {await GetCompletedUsersCountAsync()}");
    }

    /// <inheritdoc cref="MakeBotsComplete"/>
    public async Promise MakePlayerComplete()
    {
        string userName = await GetUserNameAsync();
        if (!HasActiveEvent())
            return;
        // Three points reach the finish from any standing.
        LiveOpsUserUtility.UpdateUserProgression(EventUsersNoIdle, userName, ProgressionToComplete, MaxProgression);
        LiveOpsUserUtility.SaveUserProgression(UserDataKey, EventUsersNoIdle);
        await UpdateCompletionDatesAsync();
    }

    public void OnEventReceived(ref BuildingAttackedNoReferenceEvent evt)
    {
        if (evt.HasShield || !IsRacing())
            return;
        RewardVariable.Value++;
        UpdateProgressionAsync().Forget();
    }

    /// <summary>
    /// The answer is written into the event itself, where the sender reads it: 2 points give about
    /// 0.67.
    /// </summary>
    public void OnEventReceived(ref AttackProgressRequest evt) => evt.CurrentProgress = GetShare(OwnRow.CurrentProgression);

    protected override void OnAwake()
    {
        m_levels = new LevelWatch { Won = _ => OnLevelWon() };
        this.Listen<BuildingAttackedNoReferenceEvent>();
        this.Listen<AttackProgressRequest>();
        // Validates again at this event, by the same path as enabling.
        this.Listen<MainSequenceStartedEvent>(OnEnabled);
        m_isInitialCheck = true;
    }

    protected override void OnEnabled() => ValidateActiveEvent().Forget();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        m_levels?.Dispose();
    }

    private void OnLevelWon()
    {
        // Levels won after the window has closed no longer move the rivals.
        if (IsRacing())
            TryUpdateBotProgression().Forget();
    }
}
