/*
 * Offers the backend's team functions as typed methods, each of which pairs a function name with
 * the arguments it takes. Lookups go through Ask and calls that alter something through Change,
 * both inherited. The answers come back as they are, so the caller has to check for success. The
 * class keeps no team itself; Teams calls it and looks after the current one.
 */
using Tallbrook.Framework.Async;
using Tallbrook.Platform;

namespace Tallbrook.Social;

public sealed class TeamsAPI : SocialAPI
{
    /// <summary>
    /// These names go out with the calls, so they can't be changed on this side alone.
    /// </summary>
    public const string CREATE_TEAM = "create_team";
    public const string GET_SUGGESTED_TEAMS = "get_suggested_teams";
    public const string FIND_TEAMS = "find_teams";
    public const string GET_TEAM = "get_team";
    public const string GET_SELF_TEAM = "get_self_team";
    public const string REQUEST_JOIN_TEAM = "request_join_team";
    public const string ACCEPT_JOIN_TEAM = "accept_join_team";
    public const string REJECT_JOIN_TEAM = "reject_join_team";
    public const string LEAVE_TEAM = "leave_team";
    public const string KICK_MEMBER = "kick_member";
    public const string SET_TEAM_MEMBER_ROLE = "set_team_member_role";
    public const string REQUEST_TEAM_RESOURCE = "request_team_resource";
    public const string SEND_TEAM_RESOURCE = "send_team_resource";
    public const string SEND_TEAM_MESSAGE = "send_team_message";

    /// <summary>
    /// Passed with each call in this class, so a change here affects them all. 10,000 ms are 10
    /// seconds.
    /// </summary>
    private const long LifetimeMs = 10_000;

    /// <summary>
    /// The whole form goes under the one key creation_data, not as separate arguments.
    /// </summary>
    public static Promise<FunctionResponse<Team>> CreateTeamAsync(TeamCreationData creationData) =>
        Change<Team>(CREATE_TEAM, BuildInput("creation_data", creationData), LifetimeMs);

    public static Promise<FunctionResponse<List<TeamSummary>>> GetSuggestedTeams(int level) =>
        Ask<List<TeamSummary>>(GET_SUGGESTED_TEAMS, BuildInput(("level", level)), LifetimeMs);

    public static Promise<FunctionResponse<List<TeamSummary>>> FindTeamsAsync(string? name) =>
        Ask<List<TeamSummary>>(FIND_TEAMS, BuildInput(("name", name)), LifetimeMs);

    public static Promise<FunctionResponse<Team>> GetTeamAsync(string? teamId) => Ask<Team>(GET_TEAM, BuildInput(("team_id", teamId)), LifetimeMs);

    /// <summary>
    /// With the timeline wanted and a start of 5, the input is a timeline entry that itself holds
    /// start_after_timestamp 5. Otherwise the time is ignored, which is why Teams can pass 0.
    /// </summary>
    public static Promise<FunctionResponse<SelfTeamResponse>> GetSelfTeamAsync(bool getTimeline, long timelineStartAfterTimestamp) =>
        Ask<SelfTeamResponse>(
            GET_SELF_TEAM, getTimeline ? BuildInput(("timeline", BuildInput(("start_after_timestamp", timelineStartAfterTimestamp)))) : ArgDict, LifetimeMs);

    public static Promise<FunctionResponse<Team>> RequestJoinTeam(string? teamId) =>
        Change<Team>(REQUEST_JOIN_TEAM, BuildInput(("team_id", teamId)), LifetimeMs);

    /// <summary>
    /// The id is that of the player who asked to join, though the key is member_id, as it is for
    /// rejecting, kicking and changing a role.
    /// </summary>
    public static Promise<FunctionResponse<Team>> AcceptJoinTeamAsync(string? userId) =>
        Change<Team>(ACCEPT_JOIN_TEAM, BuildInput(("member_id", userId)), LifetimeMs);

    public static Promise<FunctionResponse<Team>> RejectJoinTeamAsync(string? userId) =>
        Change<Team>(REJECT_JOIN_TEAM, BuildInput(("member_id", userId)), LifetimeMs);

    /// <summary>
    /// The answer has no typed value, so Teams.LeaveTeamAsync goes by its success alone.
    /// </summary>
    public static Promise<FunctionResponse> LeaveTeamAsync() => Change(LEAVE_TEAM, null, LifetimeMs);

    public static Promise<FunctionResponse<Team>> KickMemberAsync(string? userId) =>
        Change<Team>(KICK_MEMBER, BuildInput(("member_id", userId)), LifetimeMs);

    /// <summary>
    /// The role keeps its capital, as in "Admin", unlike privacy and resource type, which go out in
    /// lower case.
    /// </summary>
    public static Promise<FunctionResponse<Team>> SetTeamMemberRoleAsync(string? userId, TeamMemberRole role) =>
        Change<Team>(SET_TEAM_MEMBER_ROLE, BuildInput(("member_id", userId), ("role", role.ToString())), LifetimeMs);

    /// <summary>
    /// Life is sent as "life".
    /// </summary>
    public static Promise<FunctionResponse> RequestTeamResourceAsync(TeamResourceType type) =>
        Change(REQUEST_TEAM_RESOURCE, BuildInput(("resource_type", type.ToString().ToLowerInvariant())), LifetimeMs);

    public static Promise<FunctionResponse> SendTeamResourceAsync(string? requestId) =>
        Change(SEND_TEAM_RESOURCE, BuildInput(("request_id", requestId)), LifetimeMs);

    /// <summary>
    /// Neither trims nor measures the text. Teams.SendTeamMessageAsync does that first, so call
    /// that one for what a player has typed.
    /// </summary>
    public static Promise<FunctionResponse<Team>> SendTeamMessageAsync(string? message) =>
        Change<Team>(SEND_TEAM_MESSAGE, BuildInput(("message", message)), LifetimeMs);
}
