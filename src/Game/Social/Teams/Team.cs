/*
 * Models a team as the backend's JSON describes it, with its members, join requests and score.
 * Privacy and role are kept as the text that came in, so an unknown word doesn't stop the team
 * from being read. The enum properties translate that text at each read through Team.Named, and
 * that is where an unknown word throws. The lists and their entries can be null, so readers have
 * to check both.
 */
using System.Text.Json.Serialization;
using JetBrains.Annotations;

namespace Tallbrook.Social;

/// <summary>
/// The names double as the words exchanged with the backend: TeamCreationData sends them in lower
/// case and Named matches them in any case. Renaming one changes both.
/// </summary>
public enum TeamPrivacy
{
    Public,
    Private,
}

/// <summary>
/// TeamsAPI sends these names as they are spelled here, and TeamMember.Role reads them back.
/// </summary>
public enum TeamMemberRole
{
    Member,
    Admin,
}

public enum TeamResourceType
{
    Life,
    Currency,
}

public sealed class Team
{
    [JsonPropertyName("id")]
    public string? Id { get; set; }

    [JsonPropertyName("short_id")]
    public string? ShortId { get; set; }

    [JsonPropertyName("name")]
    public string? Name { get; set; }

    [JsonPropertyName("description")]
    public string? Description { get; set; }

    [JsonPropertyName("picture")]
    public string? Picture { get; set; }

    [JsonPropertyName("privacy")]
    public string? PrivacyString { get; set; }

    [JsonPropertyName("min_level")]
    public int MinLevel { get; set; }

    [JsonPropertyName("created_at")]
    public long CreatedAt { get; set; }

    [JsonPropertyName("progression")]
    public TeamProgression? Progression { get; set; }

    [JsonPropertyName("members")]
    public List<TeamMember?>? Members { get; set; }

    [JsonPropertyName("join_requests")]
    public List<TeamJoinRequest?>? JoinRequests { get; set; }

    /// <exception cref="ArgumentException">The backend's text names no privacy.</exception>
    [PublicAPI]
    [JsonIgnore]
    public TeamPrivacy Privacy => Named<TeamPrivacy>(PrivacyString);

    /// <summary>
    /// False without a member list. The role is read before the id is compared, so a member whose
    /// role text is unknown makes this throw, unless the search has already ended at a match.
    /// </summary>
    public bool IsAdmin(string? uid) => Members is not null && Members.Exists(member => member is { Role: TeamMemberRole.Admin } && member.UserId == uid);

    /// <summary>The library's parser would also take numbers.</summary>
    internal static T Named<T>(string? text)
        where T : struct, Enum
    {
        // Both lists come in the same order, so the position of a name also finds its value:
        // "admin" is at index 1, which gives TeamMemberRole.Admin. Null equals no name, gives -1
        // and ends in the exception.
        int index = Array.FindIndex(Enum.GetNames<T>(), name => name.Equals(text, StringComparison.OrdinalIgnoreCase));
        return index >= 0 ? Enum.GetValues<T>()[index] : throw new ArgumentException($"\"{text}\" is no {typeof(T).Name}.", nameof(text));
    }
}

public sealed class TeamMember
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

    [JsonPropertyName("role")]
    public string? RoleString { get; set; }

    [JsonPropertyName("joined_at")]
    public long JoinedAt { get; set; }

    /// <exception cref="ArgumentException">The backend's text names no role.</exception>
    [JsonIgnore]
    public TeamMemberRole Role => Team.Named<TeamMemberRole>(RoleString);
}

public sealed class TeamJoinRequest
{
    [JsonPropertyName("uid")]
    public string? UserId { get; set; }

    [JsonPropertyName("username")]
    public string? Username { get; set; }

    [JsonPropertyName("picture")]
    public string? Picture { get; set; }

    [JsonPropertyName("timestamp")]
    public long Timestamp { get; set; }
}

public sealed class TeamProgression
{
    [JsonPropertyName("score")]
    public int Score { get; set; }

    [JsonPropertyName("last_updated")]
    public long LastUpdated { get; set; }

    [JsonPropertyName("combined")]
    public string? Combined { get; set; }
}
