using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Social;

namespace Tallbrook.LiveOps;

/// <summary>Who has how many points, who finished when, and what of it the player has seen.</summary>
public sealed partial class AttackRaceManager
{
    public string AnimationProgressionKey => EventKeyPrefix + "_animation_progression";

    public string EventProgressionCompletionDatesKey => EventKeyPrefix + "_animation_progression_completion_dates";

    /// <summary>The rows as the race screen last showed them.</summary>
    [AllowNull]
    public List<TournamentUser> AnimationProgressEventUsers
    {
        get => Read<List<TournamentUser>>(AnimationProgressionKey);
        set => Write(AnimationProgressionKey, value);
    }

    /// <summary>When each finisher was first seen at the finish, by name.</summary>
    [AllowNull]
    public Dictionary<string, DateTime> EventProgressCompletionDates
    {
        get => Read<Dictionary<string, DateTime>>(EventProgressionCompletionDatesKey);
        set => Write(EventProgressionCompletionDatesKey, value);
    }

    private bool HasWinners => EventProgressCompletionDates.Count >= PaidRanks;

    private TournamentUser OwnRow => EventUsersNoIdle.Find(static row => string.IsNullOrEmpty(row.BehaviourGroupId));

    /// <summary>How much of the way so many points are.</summary>
    public static float GetShare(int points) => Math.Clamp((float)points / ProgressionToComplete, 0f, 1f);

    public static Dictionary<string, int> GetPointsByName(List<TournamentUser> rows) =>
        rows.DistinctBy(static row => row.UserName).ToDictionary(static row => row.UserName, static row => row.CurrentProgression);

    /// <summary>Rows that the map lacks don't count.</summary>
    public static bool HasProgressionChanged(Dictionary<string, int> map, List<TournamentUser> rows) =>
        rows.Exists(row => map.TryGetValue(row.UserName, out int points) && points != row.CurrentProgression);

    public async Promise<bool> HasProgressionChangedAsync() =>
        HasProgressionChanged(GetPointsByName(AnimationProgressEventUsers), await GetEventUsersAsync(sort: false));

    /// <summary>Whether the player has seen the race decided.</summary>
    public override bool IsCompleted() => CurrentEvent is not null && AnimationProgressEventUsers.Count(HasFinished) >= PaidRanks;

    /// <summary>Whether the player has finished, or others have won while he was under way. A race that he left alone doesn't call for him.</summary>
    public bool HasResult() => HasFinished(OwnRow) || (OwnRow.CurrentProgression > 0 && IsRacing() && HasWinners);

    public async Promise<int> GetProgressionAsync(string userName)
    {
        List<TournamentUser> rows = await GetEventUsersAsync(sort: false);
        return rows.ElementAtOrDefault(LiveOpsUserUtility.IndexOf(rows, userName)).CurrentProgression;
    }

    public async Promise<bool> IsEventCompletedByUserAsync(string userName) => await GetProgressionAsync(userName) >= ProgressionToComplete;

    public async Promise<int> GetCompletedUsersCountAsync() => (await GetEventUsersAsync(sort: false)).Count(HasFinished);

    public async Promise<int> GetHigherProgressionUserCountAsync(string userName)
    {
        int own = await GetProgressionAsync(userName);
        return (await GetEventUsersAsync(sort: false)).Count(row => row.UserName != userName && row.CurrentProgression > own);
    }

    /// <summary>By points, then by the time of the finish; equals keep the order of their lanes.</summary>
    public override void SortUsers(ref List<TournamentUser> users)
    {
        Dictionary<string, DateTime> times = EventProgressCompletionDates;
        users = [.. users.OrderByDescending(static row => row.CurrentProgression).ThenBy(row => times.GetValueOrDefault(row.UserName, DateTime.MaxValue))];
    }

    /// <summary>A time that is written never changes.</summary>
    public async Promise UpdateCompletionDatesAsync()
    {
        List<TournamentUser> rows = await GetEventUsersAsync(sort: false);
        if (!HasActiveEvent())
            return;
        Dictionary<string, DateTime> times = EventProgressCompletionDates;
        int known = times.Count;
        foreach (TournamentUser row in rows.Where(HasFinished))
            times.TryAdd(row.UserName, Now);
        EventProgressCompletionDates = times;

        // A time that is lost would cost its owner his rank.
        if (times.Count > known)
            GlobalSave.SaveToDisk();
    }

    public override void ClearData()
    {
        base.ClearData();
        AnimationProgressEventUsers = null;
        EventProgressCompletionDates = null;
    }

    /// <summary>The player keeps his time and his last place. A rival whose name he takes gets his old one.</summary>
    public override void OnEventReceived(ref UsernameChangedEvent evt)
    {
        (string from, string to) = (evt.OldUserName, evt.UserName ?? "");
        if (to.Length == 0 || LiveOpsUserUtility.IndexOf(EventUsersNoIdle, from) < 0)
            return;
        EventUsersNoIdle = EventUsersNoIdle.ConvertAll(Rename);
        AnimationProgressEventUsers = AnimationProgressEventUsers.ConvertAll(Rename);
        EventProgressCompletionDates = EventProgressCompletionDates.ToDictionary(time => Swap(time.Key), static time => time.Value);
        LiveOpsUserUtility.SaveUserProgression(UserDataKey, EventUsersNoIdle);

        TournamentUser Rename(TournamentUser row) => row with { UserName = Swap(row.UserName) };

        string Swap(string name) => name == from ? to : name == to ? from : name;
    }

    private static bool HasFinished(TournamentUser row) => row.CurrentProgression >= ProgressionToComplete;

    private static void Write<TValue>(string key, TValue? value)
    {
        if (value is null)
            Config.Delete(key);
        else
            Config.Set(key, JsonSerializer.Serialize(value));
    }

    /// <summary>A damaged text is set aside.</summary>
    private TValue Read<TValue>(string key)
        where TValue : new()
    {
        if (Config.Get<string>(key) is not { Length: > 0 } json)
            return new TValue();
        try
        {
            return JsonSerializer.Deserialize<TValue>(json) ?? new TValue();
        }
        catch (JsonException exception)
        {
            EngineLog.Error($"What is saved as {key} can't be read: {exception.Message}", this);
            Config.Set(key + "_damaged", json);
            Config.Delete(key);
            return new TValue();
        }
    }
}
