/*
 * Holds what one leaderboard row shows, filled either by the long constructor or property by
 * property after the empty one.
 */
using Tallbrook.Engine.Loop;

namespace Tallbrook.Social;

/// <summary>One row of a leaderboard.</summary>
public sealed class LeaderboardViewData()
{
    /// <param name="lastSuccess">Unix seconds, which become local time.</param>
    public LeaderboardViewData(string? id, string? userName, int rank, int level, int progression, int serverRank, long lastSuccess, string? profilePictureUrl)
        : this()
    {
        Id = id;
        UserName = userName;
        Rank = rank;
        Level = level;
        Progression = progression;
        ServerRank = serverRank;
        ProfilePictureUrl = profilePictureUrl;
        // UnixEpoch is of kind Utc, which ConvertTimeFromUtc accepts. For example, 86400 is 2
        // January 1970, 00:00 UTC, and becomes 02:00 in a zone two hours ahead.
        LastSuccess = TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddSeconds(lastSuccess), EngineHost.Current.Clock.LocalTimeZone);
    }

    public string? Id { get; set; }

    public string? UserName { get; set; }

    /// <summary>
    /// The long constructor doesn't set this or HasPremiumPass, so both stay false until someone
    /// assigns them.
    /// </summary>
    public bool IsCurrentUser { get; set; }

    public int Rank { get; set; }

    public int Level { get; set; }

    /// <summary>Points in the captains' league.</summary>
    public int Progression { get; set; }

    /// <summary>-1 if the backend hasn't ranked the row.</summary>
    public int ServerRank { get; set; }

    public bool HasPremiumPass { get; set; }

    public DateTime LastSuccess { get; set; }

    public string? ProfilePictureUrl { get; set; }

    /// <summary>
    /// Invariant formatting keeps the text the same whatever the device's language.
    /// </summary>
    public override string ToString() => FormattableString.Invariant(
        $"Id: {Id}, UserName: {UserName}, Rank: {Rank}, Level: {Level}, Progression: {Progression}, ServerRank: {ServerRank}, LastSuccess: {LastSuccess}");
}
