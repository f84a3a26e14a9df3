/*
 * Gives shape to the answers of the team functions that return something other than a full team. A
 * key that the JSON lacks leaves its property null or 0, so readers must allow for both.
 */
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Tallbrook.Social;

public sealed class TeamSummary
{
    [JsonPropertyName("id")]
    public string? Id { get; set; }

    [JsonPropertyName("name")]
    public string? Name { get; set; }

    [JsonPropertyName("picture")]
    public string? Picture { get; set; }
}

public sealed class SuggestedTeam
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
}

/// <summary>
/// Teams also cuts the team's text out of the raw answer by the key "team", so a change of that
/// name has to be made in RefreshCurrentTeamAsync too.
/// </summary>
public sealed class SelfTeamResponse
{
    /// <summary>Null if the player has none.</summary>
    [JsonPropertyName("team")]
    public Team? Team { get; set; }

    [JsonPropertyName("timeline")]
    public TeamTimelineHistory? TimelineHistory { get; set; }
}

public sealed class TeamTimelineHistory
{
    /// <summary>
    /// The entries stay raw nodes, so one of an unknown type doesn't keep the rest of the answer
    /// from being read.
    /// </summary>
    [JsonPropertyName("events")]
    public Dictionary<string, JsonNode?>? Events { get; set; }
}

/// <summary>A life that somebody has sent to the player.</summary>
public sealed class LifeShare
{
    [JsonPropertyName("timestamp")]
    public long Timestamp { get; set; }

    [JsonPropertyName("sender_uid")]
    public string? SenderUserId { get; set; }

    [JsonPropertyName("sender_username")]
    public string? SenderUsername { get; set; }
}
