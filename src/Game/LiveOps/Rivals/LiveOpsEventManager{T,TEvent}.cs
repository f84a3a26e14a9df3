using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Social;

namespace Tallbrook.LiveOps;

/// <summary>Keeps the leaderboard of an event against simulated rivals. When the event starts and ends is up to the deriving class.</summary>
/// <typeparam name="T">The deriving class itself.</typeparam>
/// <typeparam name="TEvent">The definition of one event.</typeparam>
public abstract class LiveOpsEventManager<T, TEvent> : SingletonBehaviour<T>, IEventHandler<UsernameChangedEvent>
    where T : LiveOpsEventManager<T, TEvent>, new()
    where TEvent : class
{
    /// <summary>The points that the player has earned since the last update.</summary>
    public IntVariable RewardVariable { get; set; } = null!;

    public TEvent? CurrentEvent { get; set; }

    /// <summary>The rows as they are saved.</summary>
    public List<TournamentUser> EventUsersNoIdle { get; protected set; } = [];

    public abstract string EventKeyPrefix { get; }

    public string UserDataKey => EventKeyPrefix + "_user_data";

    public string EventStartTimeKey => EventKeyPrefix + "_event_start_time";

    public string RewardsClaimedKey => EventKeyPrefix + "_reward_claimed";

    /// <summary>Local time in the invariant culture; empty without an event.</summary>
    public string EventStartTimeString
    {
        get => PastDate.Read(EventStartTimeKey) ?? "";
        set => Config.Set(EventStartTimeKey, value);
    }

    public virtual bool OrderUsersByProgression => true;

    /// <summary>-1 is no cap.</summary>
    public virtual int MaxProgression => -1;

    /// <summary>Now, without an event.</summary>
    public virtual DateTime EventEndTime => CurrentEvent is not null && PastDate.Get(EventStartTimeKey) is { } start
        ? start.AddHours(GetDurationInHours())
        : Now;

    private static DateTime Now => EngineHost.Current.Clock.LocalNow;

    /// <summary>The rewards of the ranks, from the first.</summary>
    public abstract TournamentRewardSet[] GetEndRewards();

    public abstract int GetDurationInHours();

    public abstract UserBehaviourCollection GetUserBehaviourCollection();

    public abstract Promise OnEventStart();

    /// <param name="delay">In seconds.</param>
    public abstract Promise OnEventEnd(float delay);

    public bool HasActiveEvent() => CurrentEvent is not null && !string.IsNullOrEmpty(Config.Get<string>(UserDataKey));

    /// <summary>Whether the time is over. Nothing says so by itself.</summary>
    public virtual bool IsCompleted() => CurrentEvent is not null && EventStartTimeString.Length > 0 && Now > EventEndTime;

    public virtual bool IsRewardClaimed() => Config.Get(RewardsClaimedKey, defaultValue: false);

    public virtual void SetRewardClaimed(bool claimed) => Config.Set(RewardsClaimedKey, claimed);

    /// <summary>Ends only when the player has a name.</summary>
    public virtual Promise<string> GetUserNameAsync() => UsernameController.Instance.GetUsernameAsync();

    /// <summary>Points that can't be applied yet stay in the variable.</summary>
    public async Promise TryUpdateProgression(bool ignoreBotProgression)
    {
        if (RewardVariable.Value == 0 || CurrentEvent is null || EventUsersNoIdle.Count == 0)
            return;
        string userName = await GetUserNameAsync();

        // Taken before the rows are saved, so that neither a second call nor the next start counts them again.
        (int points, RewardVariable.Value) = (RewardVariable.Value, 0);
        if (points == 0)
            return;
        List<TournamentUser> rows = EventUsersNoIdle;
        int total = LiveOpsUserUtility.UpdateUserProgression(rows, userName, points, MaxProgression);

        // A level that was begun in time may be won after the end, when the rivals stand still.
        if (ignoreBotProgression || IsCompleted())
        {
            LiveOpsUserUtility.SaveUserProgression(UserDataKey, rows);
        }
        else
        {
            LiveOpsUserUtility.UpdateBotProgression(
                ref rows, GetUserBehaviourCollection(), userName, total, UserDataKey, LiveOpsUserUtility.ByGroup, OrderUsersByProgression, MaxProgression);
        }

        EventUsersNoIdle = rows;
        await OnUpdateProgression(points);
    }

    /// <summary>The rows as the player sees them.</summary>
    public async Promise<List<TournamentUser>> GetEventUsersAsync(bool sort)
    {
        string userName = await GetUserNameAsync();
        List<TournamentUser> rows = EventUsersNoIdle.ConvertAll(row =>
            LiveOpsUserUtility.WithProgress(row, row.CurrentProgression + GetIdle(row), MaxProgression));
        if (sort)
            SortUsers(ref rows);
        return rows;

        int GetIdle(TournamentUser row) =>
            LiveOpsUserUtility.GetIdleProgression(EventUsersNoIdle, GetUserBehaviourCollection(), userName, EventStartTimeString, EventEndTime, row);
    }

    /// <summary>From 1. Who has no row is last.</summary>
    public virtual async Promise<int> GetRankAsync(string userName) => LiveOpsUserUtility.GetRank(await GetEventUsersAsync(sort: true), userName);

    public async Promise<int> GetUserRank() => await GetRankAsync(await GetUserNameAsync());

    public virtual async Promise<Reward[]> GetEndRewards(string userId) => GetEndRewards(await GetRankAsync(userId));

    /// <summary>Empty for a rank outside the table.</summary>
    public virtual Reward[] GetEndRewards(int rank) => GetEndRewards().ElementAtOrDefault(rank - 1)?.Rewards ?? [];

    public virtual async Promise<Reward[]> GetUserRewards() => await GetEndRewards(await GetUserNameAsync());

    public virtual void SortUsers(ref List<TournamentUser> users) => users = LiveOpsUserUtility.Sort(users);

    /// <summary>A damaged text is set aside, and there is no event then.</summary>
    public virtual void LoadUserData()
    {
        bool wasSaved = !string.IsNullOrEmpty(Config.Get<string>(UserDataKey));
        List<TournamentUser>? rows = LiveOpsUserUtility.Load(UserDataKey);
        EventUsersNoIdle = rows is null ? [] : OrderUsersByProgression ? LiveOpsUserUtility.Sort(rows) : rows;
        if (wasSaved && rows is null)
            ClearData();
    }

    public virtual void ClearData()
    {
        EventUsersNoIdle.Clear();
        Config.Delete(UserDataKey);
        Config.Delete(EventStartTimeKey);
        Config.Delete(RewardsClaimedKey);
    }

    public virtual void OnEventReceived(ref UsernameChangedEvent evt) =>
        LiveOpsUserUtility.Rename(UserDataKey, EventUsersNoIdle, evt.OldUserName, evt.UserName);

    protected virtual Promise OnUpdateProgression(int reward) => Promise.Resolved();

    protected virtual void OnAwake()
    {
    }

    protected sealed override void OnCreated()
    {
        if (!SetupInstance(persistOnLoad: false))
            return;
        LoadUserData();
        this.Listen<UsernameChangedEvent>();
        OnAwake();
    }
}
