using System.Globalization;
using System.Text.Json;
using JetBrains.Annotations;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Social;

namespace Tallbrook.LiveOps;

/// <summary>Makes, moves and saves the rows of an event's leaderboard. A cap below 0 is none.</summary>
public static class LiveOpsUserUtility
{
    /// <summary>In place of a fixed gain: each rival draws one from his group.</summary>
    public const int ByGroup = -1;

    private const int MostRetries = 256;

    /// <summary>The player's row has no group; a rival without a name gets a random one.</summary>
    public static TournamentUser GenerateUser(UserBehaviourGroup? group, string? userId = null) =>
        new(group?.Id ?? "", string.IsNullOrEmpty(userId) ? UserNameGenerator.GenerateUserName() : userId, 0);

    /// <summary>Names may repeat.</summary>
    [PublicAPI]
    public static List<TournamentUser> GenerateUsers(UserBehaviourCollection collection) => [.. GetEntries(collection).SelectMany(GenerateUsers)];

    /// <inheritdoc cref="GenerateUsers(UserBehaviourCollection)"/>
    public static List<TournamentUser> GenerateUsers(UserBehaviourGroupData entry) =>
        [.. Enumerable.Range(0, entry.CountInGroup).Select(_ => GenerateUser(entry.UserBehaviourGroup))];

    /// <param name="user">The player, whose name nobody else gets. His row isn't part of the result.</param>
    public static List<TournamentUser> GenerateUsersUnique(UserBehaviourCollection collection, TournamentUser user)
    {
        HashSet<string> taken = [user.UserName];
        return [.. GetEntries(collection).SelectMany(entry => GenerateUsersUnique(entry, taken))];
    }

    public static List<TournamentUser> GenerateUsersUnique(UserBehaviourGroupData entry, HashSet<string> taken)
    {
        List<TournamentUser> rows = [];
        while (rows.Count < entry.CountInGroup)
        {
            TournamentUser row = GenerateUser(entry.UserBehaviourGroup);
            for (int retry = 0; retry < MostRetries && taken.Contains(row.UserName); retry++)
                row = GenerateUser(entry.UserBehaviourGroup);
            if (!taken.Add(row.UserName))
                Log.Error($"Could not generate unique user name after {MostRetries} tries! Adding user with duplicate name: {row.UserName}!");
            rows.Add(row);
        }

        return rows;
    }

    /// <summary>A rival may bear the player's name, so a row without a group goes first. -1 if nobody has the name.</summary>
    public static int IndexOf(List<TournamentUser> rows, string userName) =>
        rows.FindIndex(row => row.UserName == userName && string.IsNullOrEmpty(row.BehaviourGroupId)) is >= 0 and int own
            ? own
            : rows.FindIndex(row => row.UserName == userName);

    /// <summary>From 1, in rows that are sorted. Who has no row is last.</summary>
    public static int GetRank(List<TournamentUser> rows, string userName) => IndexOf(rows, userName) is >= 0 and int index ? index + 1 : rows.Count;

    /// <summary>The best first, equals by name.</summary>
    public static List<TournamentUser> Sort(IEnumerable<TournamentUser> rows) =>
        [.. rows.OrderByDescending(static row => row.CurrentProgression).ThenBy(static row => row.UserName, StringComparer.CurrentCulture)];

    /// <returns>The player's total before the cap, or the points themselves if he has no row.</returns>
    public static int UpdateUserProgression(List<TournamentUser> rows, string userName, int lastProgress, int maxProgression)
    {
        int index = IndexOf(rows, userName);
        if (index < 0)
            return lastProgress;
        int total = rows[index].CurrentProgression + lastProgress;
        rows[index] = WithProgress(rows[index], total, maxProgression);
        return total;
    }

    /// <summary>Moves all rows but the player's, and saves.</summary>
    /// <param name="progression">The gain of each, or <see cref="ByGroup"/>.</param>
    public static void UpdateBotProgression(
        ref List<TournamentUser> rows,
        UserBehaviourCollection collection,
        string userName,
        int playerProgression,
        string userDataKey,
        int progression,
        bool order,
        int maxProgression)
    {
        int own = IndexOf(rows, userName);
        for (int i = 0; i < rows.Count; i++)
        {
            if (i == own)
                continue;
            TournamentUser row = rows[i];
            if (progression == ByGroup)
                UpdateBotProgression(collection, ref row, playerProgression);
            else
                row.CurrentProgression += progression;
            rows[i] = WithProgress(row, row.CurrentProgression, maxProgression);
        }

        if (order)
            rows = Sort(rows);
        SaveUserProgression(userDataKey, rows);
    }

    public static void UpdateBotProgression(UserBehaviourCollection collection, ref TournamentUser row, int playerProgression) =>
        row.CurrentProgression += collection.GetGroup(row.BehaviourGroupId)?.GetRandomProgression(row.CurrentProgression >= playerProgression) ?? 0;

    /// <summary>Null if none are saved. A damaged text is logged and set aside.</summary>
    public static List<TournamentUser>? Load(string userDataKey)
    {
        if (Config.Get<string>(userDataKey) is not { Length: > 0 } json)
            return null;
        try
        {
            List<TournamentUser>? rows = JsonSerializer.Deserialize<List<TournamentUser>>(json);
            return rows is not null && rows.TrueForAll(static row => row.UserName is not null) ? rows : throw new JsonException("There is no list of names.");
        }
        catch (JsonException exception)
        {
            EngineLog.Error($"The rows saved as {userDataKey} can't be read: {exception.Message}");
            Config.Set(userDataKey + "_damaged", json);
            Config.Delete(userDataKey);
            return null;
        }
    }

    /// <param name="newName">Null where only the picture has changed.</param>
    public static void Rename(string userDataKey, List<TournamentUser> rows, string oldName, string? newName)
    {
        int index = IndexOf(rows, oldName);
        if (index < 0 || string.IsNullOrEmpty(newName))
            return;
        rows[index] = rows[index] with { UserName = newName };
        Config.Set(userDataKey, JsonSerializer.Serialize(rows));
    }

    public static void SaveUserProgression(string userDataKey, List<TournamentUser>? rows)
    {
        if (rows is null)
            return;
        Config.Set(userDataKey, JsonSerializer.Serialize(rows));
        GlobalSave.SaveToDisk();
    }

    /// <summary>How much further than saved a row is shown, as if its rival had kept playing.</summary>
    public static int GetIdleProgression(
        List<TournamentUser>? rows,
        UserBehaviourCollection? collection,
        string userName,
        string eventStartTimeString,
        DateTime eventEndTime,
        TournamentUser user) =>
        rows is null || collection is null || user.UserName == userName
            ? 0
            : GetBehaviourIdleProgression(collection, user, eventStartTimeString, eventEndTime);

    public static int GetBehaviourIdleProgression(
        UserBehaviourCollection collection, TournamentUser user, string eventStartTimeString, DateTime eventEndTime) =>
        DateTime.TryParse(eventStartTimeString, CultureInfo.InvariantCulture, out DateTime start)
            ? collection.GetGroup(user.BehaviourGroupId)?.GetIdleProgression(start, eventEndTime) ?? 0
            : 0;

    internal static TournamentUser WithProgress(TournamentUser row, int progress, int cap) =>
        row with { CurrentProgression = cap < 0 ? progress : Math.Min(progress, cap) };

    private static IEnumerable<UserBehaviourGroupData> GetEntries(UserBehaviourCollection collection)
    {
        foreach ((int index, UserBehaviourGroupData entry) in collection.UserBehaviourGroups.Index())
        {
            if (entry.UserBehaviourGroup is null)
                Log.Error($"UserBehaviourGroupData.UserBehaviourGroup is null at index {index}!", collection);
            else
                yield return entry;
        }
    }
}
