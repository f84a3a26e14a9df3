/*
 * Maps the backend's JSON of a profile to properties and looks after the name. The getter of
 * Username makes up and stores a name when there is none, while HasValidUsername judges the stored
 * name without making one, so ask it first if a missing name matters.
 */
using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>Who a player is, as the backend knows him.</summary>
public sealed class UserProfile
{
    private string? m_username;

    [JsonPropertyName("uid")]
    public string? UserId { get; set; }

    [JsonPropertyName("short_id")]
    public string? ShortId { get; set; }

    /// <summary>Reading it gives a profile without a name a generated one.</summary>
    [AllowNull]
    [DebuggerBrowsable(DebuggerBrowsableState.Never)]
    public string Username
    {
        get
        {
            // The made-up name is stored, so later reads give the same one. The debugger doesn't
            // show this property, as looking at it could change the profile.
            if (string.IsNullOrEmpty(m_username))
            {
                m_username = UserNameGenerator.GenerateUserName();
                CloudLog.Report("Username was null, random username generated.");
            }

            return m_username;
        }

        set => m_username = value;
    }

    /// <summary>The number of one of the game's portraits, as text.</summary>
    [JsonPropertyName("picture")]
    public string? Picture { get; set; }

    [JsonPropertyName("team")]
    public TeamSummary? Team { get; set; }

    [JsonPropertyName("team_pending")]
    public string? TeamPending { get; set; }

    [JsonPropertyName("country")]
    public string? Country { get; set; }

    [JsonPropertyName("progression")]
    public UserProgression? Progression { get; set; }

    [JsonPropertyName("device_tokens")]
    public UserDevice[]? DeviceTokens { get; set; }

    [JsonPropertyName("extras")]
    public Dictionary<string, JsonNode?>? Extras { get; set; }

    /// <summary>
    /// Tests the field, since reading Username would first fill in a name. A name of spaces or a
    /// reserved one is not valid.
    /// </summary>
    [JsonIgnore]
    public bool HasValidUsername => !string.IsNullOrWhiteSpace(m_username) && !UserNameValidator.IsReserved(m_username);
}
