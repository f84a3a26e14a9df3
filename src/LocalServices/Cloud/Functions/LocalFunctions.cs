/*
 * Answers the game's calls to cloud functions from local JSON trees. GetCallable turns a
 * function's name into a delegate that parses the arguments and hands the work to cloud.Answer.
 * There Run sees to the simulated players and the caller's profile, and Route picks the method for
 * the function. Methods refuse by throwing RefusalException, mostly through Demand or Text, and
 * Run turns that into an envelope with success set to false. Other exceptions pass through Run.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Nodes;
using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

/// <summary>
/// The backend's functions. They know none of the game's records, so that a member which is named wrongly there shows.
/// </summary>
internal sealed partial class LocalFunctions(LocalCloud cloud, JsonTree social, LocalDatabase database, LocalDocuments documents, string culture)
    : ICloudFunctions
{
    /// <summary>
    /// A call to this name carries the real function's name in its "route" argument.
    /// </summary>
    private const string Router = "main";

    /// <summary>
    /// Takes the last part of the culture if it has two characters and something stands before it:
    /// "de-DE" gives DE and "zh-Hans-CN" gives CN, while "de" and "es-419" fall back to GB.
    /// </summary>
    private readonly string m_country = culture.Split('-') is [_, .., { Length: 2 } region] ? region : "GB";

    /// <summary>For the simulated players.</summary>
    public string[]? Names { get; set; }

    /// <summary>Of the road that all players are on. The league follows.</summary>
    public int LastLevel { get; set; }

    public Func<string, Task<string?>>? GetCallable(string name) => json =>
    {
        // Parsed outside Run, so malformed JSON throws from the call itself and doesn't become an
        // envelope.
        JsonObject arguments = JsonNode.Parse(json)!.AsObject();
        string function = name == Router ? arguments["route"].AsText() ?? "" : name;
        // Read when the call is made, not when the function gets to run, so the call stays with
        // the user who made it.
        string? caller = cloud.Auth.CurrentUser?.UserId;
        return cloud.Answer<string?>(function, () => Run(function, caller, arguments).ToJsonString(), json);
    };

    /// <summary>
    /// The value is JSON inside a JSON string, so the receiver has to parse twice. A null result,
    /// as from Leave, becomes "{}".
    /// </summary>
    private static JsonObject Envelope(bool success, string message, string errorCode, JsonNode? value) =>
        new() { ["success"] = success, ["message"] = message, ["errorCode"] = errorCode, ["value"] = value?.ToJsonString() ?? "{}" };

    /// <summary>Functions check all before they change anything.</summary>
    private static void Demand([DoesNotReturnIf(false)] bool condition, string errorCode, string message)
    {
        // The attribute on the condition tells the compiler that it holds after the call, which is
        // why Run can use the caller as not null.
        if (!condition)
            throw new RefusalException(errorCode, message);
    }

    /// <summary>
    /// A value of another kind, such as a number, counts as missing. An empty text passes, so
    /// callers must check for that themselves.
    /// </summary>
    private static string Text(JsonNode? arguments, string name) =>
        arguments?[name].AsText() ?? throw new RefusalException("invalid_argument", $"The text \"{name}\" is missing.");

    private JsonObject Run(string function, string? caller, JsonObject arguments)
    {
        try
        {
            Demand(caller is not null, "unauthenticated", "Nobody is signed in.");
            // Must come before EnsureProfile. Populate does nothing once there are profiles, so a
            // first profile made earlier would leave the game without simulated players.
            Populate();
            EnsureProfile(caller);
            if (arguments["override_uid"].AsText() is { } other)
            {
                Demand(cloud.AllowsUserOverride, "permission_denied", "Only a developer may act for another user.");
                // From here on the other user is the caller, and gets a profile if he has none.
                EnsureProfile(caller = other);
            }

            return Envelope(true, "", "", Route(function, caller, arguments));
        }
        catch (RefusalException refusal)
        {
            return Envelope(false, refusal.Message, refusal.ErrorCode, null);
        }
    }

    /// <summary>
    /// An unknown name isn't a refusal: NotSupportedException passes through Run, so a wrong name
    /// in the game shows up as an error instead of a polite answer.
    /// </summary>
    private JsonNode? Route(string function, string uid, JsonObject arguments) => function switch
    {
        "get_self_profile" => ShowProfile(uid),
        "get_profile" => ShowProfile(Text(arguments, "user_id")),
        "create_username" => CreateUsername(uid, Text(arguments, "username")),
        "update_username_and_picture" => UpdateProfile(uid, arguments["username"].AsText(), arguments["picture"].AsText()),
        "register_device" => RegisterDevice(uid, Text(arguments["device"], "device_id"), Text(arguments["device"], "token")),
        "set_progression" => SetProgression(uid, arguments["progression"]),
        "get_all_leaderboards" => ShowLeaderboards(uid, arguments["last_known_timestamp"].AsNumber(), Text(arguments, "country")),
        "create_team" => CreateTeam(uid, arguments["creation_data"]),
        "get_team" => ShowTeam(Text(arguments, "team_id")),
        "get_self_team" => ShowOwnTeam(uid, arguments["timeline"]),
        "find_teams" => FindTeams(Text(arguments, "name")),
        "get_suggested_teams" => SuggestTeams(arguments["level"].AsNumber()),
        "request_join_team" => RequestJoin(uid, Text(arguments, "team_id")),
        "accept_join_team" => AnswerJoinRequest(uid, Text(arguments, "member_id"), isAccepted: true),
        "reject_join_team" => AnswerJoinRequest(uid, Text(arguments, "member_id"), isAccepted: false),
        "kick_member" => Kick(uid, Text(arguments, "member_id")),
        "set_team_member_role" => SetRole(uid, Text(arguments, "member_id"), Text(arguments, "role")),
        "leave_team" => Leave(uid, "member_left"),
        "send_team_message" => SendMessage(uid, Text(arguments, "message")),
        "request_team_resource" => RequestResource(uid, Text(arguments, "resource_type")),
        "send_team_resource" => SendResource(uid, Text(arguments, "request_id")),
        _ => throw new NotSupportedException($"There is no function {function}."),
    };

    private sealed class RefusalException(string errorCode, string message) : Exception(message)
    {
        public string ErrorCode { get; } = errorCode;
    }
}
