/*
 * Turns the JSON text of a timeline entry into a typed record. Parse reads the text twice, first
 * as the base class to learn its type and then as the class that belongs to that type.
 * TeamsTimeline passes the result to its listener and skips a null. A new kind of entry needs a
 * class here and a case in Parse.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Tallbrook.Engine.Platform;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>Something that happened in a team. Its time and id tell it from others.</summary>
public class TeamTimelineEvent : IEquatable<TeamTimelineEvent>
{
    [JsonPropertyName("type")]
    public string? Type { get; set; }

    [JsonPropertyName("timestamp")]
    public long Timestamp { get; set; }

    [JsonPropertyName("event_id")]
    public string? EventId { get; set; }

    /// <returns>The record that the entry's type names; null for an unknown type and, after a line in the log, for rubbish.</returns>
    public static TeamTimelineEvent? Parse(string json)
    {
        try
        {
            // The text null gives no object and therefore no type, so it is logged like an entry
            // whose type is missing. An unknown type falls through to null without a log line.
            string? type = Read<TeamTimelineEvent>(json)?.Type;
            if (type is null)
                EngineLog.Error($"Timeline event has no type: {json}");
            return type switch
            {
                "chat" => Read<TeamChatMessage>(json),
                "notification" => Read<TeamServerNotification>(json),
                "resource_request" => Read<TeamResourceRequest>(json),
                _ => null,
            };
        }
        catch (JsonException exception)
        {
            // An exception from either reading ends here, so one unreadable entry doesn't break
            // off the caller's loop over the others.
            CloudLog.Report($"Timeline event can't be read: {json}", exception);
            return null;
        }
    }

    public bool Equals(TeamTimelineEvent? other) => other is not null && Timestamp == other.Timestamp && EventId == other.EventId;

    /// <summary>
    /// Compares the exact classes first, so a notification and a resource request with the same
    /// time and id are different as objects.
    /// </summary>
    public override bool Equals(object? obj) => obj?.GetType() == GetType() && Equals((TeamTimelineEvent)obj);

    public override int GetHashCode() => HashCode.Combine(Timestamp, EventId);

    private static T? Read<T>(string json) => JsonSerializer.Deserialize<T>(json, FunctionResponse.JsonSettings);
}

/// <summary>Among themselves messages are told apart by sender and time.</summary>
public sealed class TeamChatMessage : TeamTimelineEvent, IEquatable<TeamChatMessage>
{
    [JsonPropertyName("uid")]
    public string? UserId { get; set; }

    [JsonPropertyName("username")]
    public string? Username { get; set; }

    [JsonPropertyName("message")]
    public string? Message { get; set; }

    /// <summary>
    /// The event id plays no part: two messages from one sender with the same time are equal even
    /// if just one of them has an id.
    /// </summary>
    public bool Equals(TeamChatMessage? other) => other is not null && UserId == other.UserId && Timestamp == other.Timestamp;

    public override bool Equals(object? obj) => Equals(obj as TeamChatMessage);

    /// <summary>
    /// Uses the same two fields as the comparison above, so that equal messages get equal hashes.
    /// Change both together.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(UserId, Timestamp);
}

public sealed class TeamServerNotification : TeamTimelineEvent
{
    [JsonPropertyName("topic")]
    public string? Topic { get; set; }

    [JsonPropertyName("data")]
    public Dictionary<string, JsonNode?>? Data { get; set; }
}

public sealed class TeamResourceRequest : TeamTimelineEvent
{
    [JsonPropertyName("uid")]
    public string? UserId { get; set; }

    [JsonPropertyName("username")]
    public string? Username { get; set; }

    [JsonPropertyName("resource_type")]
    public string? ResourceType { get; set; }

    [JsonPropertyName("requested_amount")]
    public int RequestedAmount { get; set; }

    [JsonPropertyName("send_amount")]
    public int SendAmount { get; set; }

    [JsonPropertyName("given_amount")]
    public int GivenAmount { get; set; }

    /// <summary>Its keys are those who have given already.</summary>
    [JsonPropertyName("shared_users")]
    public Dictionary<string, bool>? SharedUsers { get; set; }

    /// <summary>
    /// Looks for the key alone, so an id stored with false also counts as having given. The null
    /// test comes first because a dictionary throws on a null key.
    /// </summary>
    public bool CheckUserShared(string? uid) => uid is not null && SharedUsers is not null && SharedUsers.ContainsKey(uid);
}
