/*
 * Turns the leaderboards snapshot and the player's local profile into sorted, ranked rows.
 * GetLeaderboardData decides whether the rows are still fresh; if not, BuildRows picks a list by
 * filter, EnsureUserInLeaderboard merges the player in and ranks it, and CreateViewData converts
 * it. These steps must keep that order, since m_selfIndex points into the sorted list and is then
 * used on the converted rows. ApplyProgression is a second way in, which swaps one row for a newer
 * one and ranks the present rows again.
 */
using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Social.Ranking;

public sealed partial class LeaderboardView
{
    private const string NoRowsMessage = "LeaderboardViewData is null or empty, skipping...";

    private List<LeaderboardViewData>? m_leaderboardViewData;
    /// <summary>
    /// Clock time of the last build that left rows. A build without a snapshot doesn't touch it.
    /// </summary>
    private double m_lastDataRefreshTime;
    private LeaderboardFilter m_currentFilter;
    /// <summary>
    /// What ChooseList falls back to when the current filter has no list.
    /// </summary>
    private LeaderboardFilter m_previousFilter;
    /// <summary>
    /// The player's place in the sorted rows, counted from 0, or -1 when he is not among them.
    /// </summary>
    private int m_selfIndex = -1;

    public float DataRefreshIntervalSeconds { get; set; } = 1800f;

    [MemberNotNullWhen(true, nameof(m_leaderboardViewData))]
    private bool HasRows => m_leaderboardViewData is { Count: > 0 };

    /// <summary>The rows that have a name.</summary>
    [PublicAPI]
    public List<LeaderboardViewData> GetData()
    {
        List<LeaderboardViewData> named = m_leaderboardViewData?.FindAll(static row => !string.IsNullOrEmpty(row.UserName)) ?? [];
        // Without data the subtraction gives null, which doesn't match, so nothing is logged. With
        // 5 rows of which 3 have a name, it logs 2.
        if (m_leaderboardViewData?.Count - named.Count is > 0 and int skipped)
            Log.Message($"LeaderboardViewData contains {skipped} empty entries, skipping...");
        return named;
    }

    /// <summary>Builds the rows from the snapshot. There always is a profile, so nothing has to be waited for.</summary>
    public Promise GetLeaderboardData(bool forceRefresh)
    {
        // Rows are reused for 1800 seconds by default. While there are none, each call tries
        // again, whatever the time.
        if (forceRefresh || !HasRows || EngineHost.Current.Clock.Time - m_lastDataRefreshTime >= DataRefreshIntervalSeconds)
            BuildRows();
        return Promise.Resolved();
    }

    /// <summary>Merges the player in, unless he is below the last entry; then sorts and ranks.</summary>
    /// <param name="users">Replaced by the sorted list. Its entries are changed in place.</param>
    public void EnsureUserInLeaderboard(ref List<LeaderboardUserEntry>? users)
    {
        m_selfIndex = -1;
        if (users is null)
        {
            Log.Message("Users list is null, skipping...");
            return;
        }

        UserProfile profile = Profiles.CurrentProfile;
        // An entry that the server sent for the player may be behind the device, so it is updated
        // and not added twice.
        if (users.Find(IsPlayer) is { } own)
            BringUpToDate(own, profile);
        else
            AppendIfGoodEnough(users, profile);
        // Sorts by UserProgression.CompareTo: level, then points, then the earlier date. Entries
        // without a progression come last.
        users = [.. users.OrderByDescending(static user => user.Progression)];
        // Looked up only now, because both the adding and the sorting move the player.
        m_selfIndex = users.FindIndex(IsPlayer);
        m_selfEntry.SceneObject.SetActive(m_selfIndex >= 0);
        for (int i = 0; i < users.Count; i++)
            users[i].Rank = i + 1;
    }

    /// <summary>Without entries the present rows stay.</summary>
    public List<LeaderboardViewData> CreateViewData(List<LeaderboardUserEntry>? users)
    {
        if (users is not { Count: > 0 })
            return m_leaderboardViewData ?? [];
        // Null when the player is not in the list; then no row is marked as his.
        LeaderboardUserEntry? own = users.Find(IsPlayer);
        return users.ConvertAll(user => new LeaderboardViewData
        {
            Id = user.UserId,
            UserName = user.Username,
            IsCurrentUser = user == own,
            Level = user.Progression?.Level ?? 0,
            Progression = user.Progression?.Captain ?? 0,
            ServerRank = user.ServerRank,
            Rank = user.Rank,
            HasPremiumPass = user.HasPremiumPass,
            LastSuccess = GetDate(user.Progression?.LastUpdated ?? 0),
            ProfilePictureUrl = user.Picture,
        });
    }

    /// <summary>The server may send any number.</summary>
    private static DateTime GetDate(long unixMilliseconds) =>
        DateTime.UnixEpoch.AddMilliseconds(Math.Clamp(unixMilliseconds, 0, DateTimeOffset.MaxValue.ToUnixTimeMilliseconds()));

    private static bool IsPlayer(LeaderboardUserEntry user) => user.UserId == Profiles.CurrentProfile.UserId;

    private static void BringUpToDate(LeaderboardUserEntry own, UserProfile profile)
    {
        // The device's progression wins over the server's, as it may be newer.
        own.Progression = Profiles.LocalProgression;
        if (own.Username == profile.Username)
            return;
        Log.Message("User names do not match, replacing with local");
        own.Username = profile.Username;
    }

    private static void AppendIfGoodEnough(List<LeaderboardUserEntry> users, UserProfile profile)
    {
        Log.Message("User not in leaderboard");
        (UserProgression local, UserProgression? last) = (Profiles.LocalProgression, users.LastOrDefault()?.Progression);
        // The list is not sorted yet, so this counts on the last entry being the lowest. Level 50
        // against a last level of 52 gives a negative result and the player is left out; an equal
        // one is let in. An empty list gives null, which anything beats, so he becomes the only
        // row.
        if (local.CompareTo(last) < 0)
        {
            Log.Message($"Local progression is not better than the last entry in the leaderboard, skipping...\nself:{local}\nlast:{last}");
            return;
        }

        Log.Message("Local progression is better than the last entry in the leaderboard, adding it to the list");
        // The rank of -1 says that the server has given him no place; ApplyProgression uses only
        // server ranks from 1 up.
        users.Add(new LeaderboardUserEntry
        {
            UserId = profile.UserId,
            Username = profile.Username,
            Picture = profile.Picture,
            Progression = new UserProgression(local.Level, local.Captain) { LastUpdated = local.LastUpdated },
            ServerRank = -1,
        });
    }

    private void BuildRows()
    {
        m_awaitsSnapshot = Leaderboards.Snapshot is null;
        if (Leaderboards.Snapshot is not { } snapshot)
        {
            Log.Message("Leaderboards snapshot is null, skipping...");
            return;
        }

        // A new list without null entries, so adding and sorting leave the snapshot's array alone.
        // The entries themselves are shared with the snapshot, and changes to them show there too.
        List<LeaderboardUserEntry>? users = [.. ChooseList(snapshot).Where(static user => user is not null)];
        EnsureUserInLeaderboard(ref users);
        m_leaderboardViewData = CreateViewData(users);
        if (HasRows)
            m_lastDataRefreshTime = EngineHost.Current.Clock.Time;
        // CreateViewData keeps the order and number of the users, so the index found in the sorted
        // list fits the rows.
        if (m_selfIndex >= 0)
            m_selfEntry.SetData(m_leaderboardViewData[m_selfIndex]);
        RefreshTabs();
    }

    /// <summary>Teams have no list of their own yet and show the world's.</summary>
    private LeaderboardUserEntry[] ChooseList(LeaderboardsSnapshot snapshot)
    {
        // If Country is chosen but has no list while the filter before it was World and has one,
        // the view goes back to World. The field itself changes, so this must come before
        // RefreshTabs.
        if (ListOf(m_currentFilter) is null && ListOf(m_previousFilter) is not null)
            m_currentFilter = m_previousFilter;
        if (ListOf(m_currentFilter) is { } users)
            return users;
        Log.Message("User list was null, creating an empty one");
        return [];

        LeaderboardUserEntry[]? ListOf(LeaderboardFilter filter) => filter == LeaderboardFilter.Country ? snapshot.UsersLocal : snapshot.Users;
    }

    /// <summary>Changes the rows alone; the page is built anew when it next opens.</summary>
    private async Promise ApplyProgression(LeaderboardViewData? updated)
    {
        if (IsLocked || updated is null)
        {
            Log.Message("LeaderboardViewData is null or locked, skipping...");
            return;
        }

        // The update needs rows to go into, so they are built first. The check after it is needed,
        // because there may still be no snapshot.
        if (!HasRows)
        {
            Log.Message("LeaderboardViewData is null or empty, refreshing...");
            await SetEntriesAsync(forceRefresh: true);
        }

        if (!HasRows)
        {
            Log.Message(NoRowsMessage);
            return;
        }

        // The newer row takes over the server's rank from the one it replaces, before that one is
        // dropped below.
        if (m_leaderboardViewData.FindLast(row => row.Id == updated.Id) is { } replaced)
            updated.ServerRank = replaced.ServerRank;
        // The same order as UserProgression.CompareTo, spelled out for view data: at equal level
        // and points, the earlier LastSuccess is ahead. If no row has the updated id, nothing is
        // replaced.
        List<LeaderboardViewData> rows = m_leaderboardViewData =
        [
            .. m_leaderboardViewData.Select(row => row.Id == updated.Id ? updated : row)
                .OrderByDescending(static row => row.Level).ThenByDescending(static row => row.Progression).ThenBy(static row => row.LastSuccess),
        ];
        Log.Message("LeaderboardViewData is not null or empty, updating ranks...");
        for (int i = 0; i < rows.Count; i++)
            rows[i].Rank = i + 1;
        // Being last tells only that all the rows shown are ahead, so the server's rank is used if
        // there is one. In 100 rows, a last player with server rank 5321 shows 5321; with -1 he
        // keeps 100.
        if (rows[^1].Id != updated.Id)
            Log.Message("Last data id is not equal to updated data id, skipping...");
        else if (updated.ServerRank >= 1)
            updated.Rank = updated.ServerRank;
    }
}
