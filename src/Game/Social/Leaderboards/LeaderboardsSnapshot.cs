/*
 * Gives the backend's leaderboard answer its shape in JSON. Leaderboards keeps the parsed snapshot
 * in memory, caches the raw JSON for the next run and sends Timestamp back with its next query.
 * The entries carry the server's ranks, while the members marked JsonIgnore are for the game
 * itself to fill in.
 */
using System.Text.Json.Serialization;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>The backend's rankings of players and teams, of the world and of one country. Any list may be missing.</summary>
public sealed class LeaderboardsSnapshot
{
    /// <summary>Means something to the backend alone.</summary>
    [JsonPropertyName("timestamp")]
    public long Timestamp { get; set; }

    [JsonPropertyName("users")]
    public LeaderboardUserEntry[]? Users { get; set; }

    [JsonPropertyName("users_local")]
    public LeaderboardUserEntry[]? UsersLocal { get; set; }

    [JsonPropertyName("teams")]
    public LeaderboardTeamEntry[]? Teams { get; set; }

    [JsonPropertyName("teams_local")]
    public LeaderboardTeamEntry[]? TeamsLocal { get; set; }
}

[ExactJsonNames]
public sealed class LeaderboardUserEntry : IComparable<LeaderboardUserEntry>
{
    [JsonPropertyName("uid")]
    public string? UserId { get; set; }

    [JsonPropertyName("short_id")]
    public string? ShortId { get; set; }

    [JsonPropertyName("username")]
    public string? Username { get; set; }

    [JsonPropertyName("picture")]
    public string? Picture { get; set; }

    [JsonPropertyName("progression")]
    public UserProgression? Progression { get; set; }

    [JsonPropertyName("team")]
    public TeamSummary? Team { get; set; }

    /// <summary>
    /// Stays 0 if the JSON has no rank.
    /// </summary>
    [JsonPropertyName("rank")]
    public int ServerRank { get; set; }

    /// <summary>The rank after the player has been merged in.</summary>
    [JsonIgnore]
    public int Rank { get; set; }

    /// <summary>
    /// Neither read from the JSON nor written to it, so it is false after parsing until it is set.
    /// </summary>
    [JsonIgnore]
    public bool HasPremiumPass { get; set; }

    /// <summary>
    /// Sorts by ascending server rank, with null before any entry: ranks 3, 1, 2 become 1, 2, 3.
    /// Equal ranks compare as 0, and Array.Sort doesn't promise to keep the order of such ties.
    /// </summary>
    public int CompareTo(LeaderboardUserEntry? other) => other is null ? 1 : ServerRank.CompareTo(other.ServerRank);
}

public sealed class LeaderboardTeamEntry
{
    [JsonPropertyName("id")]
    public string? Id { get; set; }

    [JsonPropertyName("name")]
    public string? Name { get; set; }

    [JsonPropertyName("picture")]
    public string? Picture { get; set; }

    [JsonPropertyName("member_count")]
    public int MemberCount { get; set; }

    [JsonPropertyName("progression")]
    public TeamProgression? Progression { get; set; }

    [JsonPropertyName("rank")]
    public int ServerRank { get; set; }
}
