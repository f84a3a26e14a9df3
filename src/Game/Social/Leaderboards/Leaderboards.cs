using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Social;

/// <summary>Holds the last snapshot: at first that of an earlier run, then the one fetched in the background.</summary>
public sealed class Leaderboards : SocialLayer<Leaderboards>
{
    public const string CONTEXT = "leaderboards";
    public const string KEY_LEADERBOARDS_SNAPSHOT = "leaderboards_snapshot";
    public const long QUERY_TTL = 120_000;

    private static LeaderboardsSnapshot? s_snapshot;
    private static long s_lastFetch;

    public static LeaderboardsSnapshot? Snapshot
    {
        get
        {
            Initialize();
            return s_snapshot;
        }
    }

    /// <summary>Unix milliseconds at which the last fetch that brought a snapshot began.</summary>
    public static long LastFetch
    {
        get
        {
            Initialize();
            return s_lastFetch;
        }
    }

    public static void Initialize()
    {
        if (IsInitialized)
            return;
        InitializeCache(CONTEXT);
        s_lastFetch = 0;
        Cache.TryGet(KEY_LEADERBOARDS_SNAPSHOT, out s_snapshot);
        FetchLeaderboardsSnapshotAsync().Forget();
    }

    /// <summary>Does nothing within <see cref="QUERY_TTL"/> milliseconds of the last one.</summary>
    public static async Promise FetchLeaderboardsSnapshotAsync()
    {
        long now = TimeUtility.UnixMilliseconds;
        if (now - LastFetch < QUERY_TTL)
            return;
        if (await LeaderboardAPI.GetAllLeaderboardsAsync(s_snapshot?.Timestamp ?? 0, Profiles.CurrentProfile.Country ?? "none")
            is not { IsSuccess: true, Value: { } snapshot, RawValue: { } json })
        {
            return;
        }

        s_snapshot = snapshot;
        Log.Message($"Leaderboards snapshot fetched: ts:{snapshot.Timestamp} {Count(snapshot.Users)} users, {Count(snapshot.Teams)} teams");
        Log.Message($"Leaderboards snapshot raw: {json}");
        s_lastFetch = now;
        Cache.SetRaw(KEY_LEADERBOARDS_SNAPSHOT, json);

        static object Count(Array? list) => list?.Length ?? (object)"null";
    }
}
