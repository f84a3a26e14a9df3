/*
 * Keeps the player's current team in memory and in the cache, and passes team actions on to
 * TeamsAPI. The first use of CurrentTeam runs Initialize, which loads the team that an earlier run
 * has saved. Founding, leaving and refreshing end in SetCurrentTeam, which changes both copies.
 * The other calls just hand back the answer, so a team returned by a join or a kick doesn't show
 * in CurrentTeam before the next refresh.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Nodes;
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Social;

public sealed class TeamsSettings : DataAsset;

/// <summary>The player's team and what he can do with teams. Only founding, leaving and a refresh change the current one.</summary>
public sealed class Teams : SocialLayer<Teams>
{
    /// <summary>
    /// Becomes the save file's name, "teams_cache". With another value the team saved by earlier
    /// runs would no longer be found.
    /// </summary>
    public const string CONTEXT = "teams";
    public const string KEY_CURRENT_TEAM = "current_team";

    private const int LongestMessage = 500;

    /// <summary>
    /// Null until Initialize has run, so read it through CurrentTeam. The dispose callback clears
    /// just the cache; the next Initialize then overwrites this field from the file.
    /// </summary>
    private static Team? s_currentTeam;

    /// <summary>A new handler hears of the current team, if there is one. Later changes aren't announced.</summary>
    [PublicAPI]
    public static event Action<Team> OnCurrentTeamChanged
    {
        add
        {
            if (CurrentTeam is { } team)
                value(team);
        }

        // The add accessor calls the handler but doesn't keep it, so there is nothing to take
        // away.
        remove
        {
        }
    }

    public static Team? CurrentTeam
    {
        get
        {
            Initialize();
            return s_currentTeam;
        }
    }

    public static void Initialize()
    {
        // Each read of CurrentTeam comes through here. The guard keeps it from opening the file
        // again and replacing the team in memory.
        if (IsInitialized)
            return;
        InitializeCache(CONTEXT);
        // Writes straight into the field: a missing or unreadable entry leaves null, which means
        // no team.
        Cache.TryGet(KEY_CURRENT_TEAM, out s_currentTeam);
    }

    /// <summary>Trims the message.</summary>
    public static bool ValidateMessage([NotNullWhen(true)] ref string? msg)
    {
        if (string.IsNullOrWhiteSpace(msg))
        {
            Log.Warning("Message is empty");
            return false;
        }

        // The limit applies to the trimmed text: 500 characters with spaces around them pass, 501
        // don't. The caller's variable is trimmed even if the result is false.
        msg = msg.Trim();
        if (msg.Length > LongestMessage)
            Log.Warning("Message is too long");
        return msg.Length <= LongestMessage;
    }

    [PublicAPI]
    public static async Promise RefreshCurrentTeamAsync()
    {
        await WaitUntilReadyAsync();
        FunctionResponse<SelfTeamResponse> answer = await TeamsAPI.GetSelfTeamAsync(false, 0);
        // A failed call keeps the known team, while a success without a team clears it below.
        if (!answer.IsSuccess)
            return;
        Team? team = answer.Value?.Team;
        JsonNodeOptions anyCase = new() { PropertyNameCaseInsensitive = true };
        // Saves the team's part of the raw answer instead of writing the record out again, so
        // fields that Team has no property for are kept. The answer to a founding is the team
        // itself, so CreateTeamAsync saves it whole.
        SetCurrentTeam(team, team is null ? null : JsonNode.Parse(answer.RawValue!, anyCase)!["team"]!.ToJsonString());
    }

    /// <returns>Null after a failure, and at once while the backend isn't ready.</returns>
    public static async Promise<Team?> CreateTeamAsync(TeamCreationData creationData)
    {
        if (!IsReady() || await TeamsAPI.CreateTeamAsync(creationData) is not { IsSuccess: true } answer)
            return null;
        SetCurrentTeam(answer.Value, answer.RawValue);
        return answer.Value;
    }

    public static async Promise<bool> LeaveTeamAsync()
    {
        FunctionResponse answer = await TeamsAPI.LeaveTeamAsync();
        // The team is forgotten only after the backend has confirmed, so a failed call leaves it
        // in place.
        if (answer.IsSuccess)
            SetCurrentTeam(null, null);
        return answer.IsSuccess;
    }

    [PublicAPI]
    public static async Promise<SelfTeamResponse?> GetSelfTeamAsync() => (await TeamsAPI.GetSelfTeamAsync(false, 0)).Value;

    public static async Promise<List<TeamSummary>?> GetSuggestedTeams(int level) => (await TeamsAPI.GetSuggestedTeams(level)).Value;

    [PublicAPI]
    public static async Promise<List<TeamSummary>?> FindTeamsAsync(string? name) => (await TeamsAPI.FindTeamsAsync(name)).Value;

    [PublicAPI]
    public static async Promise<Team?> GetTeamAsync(string? teamId) => (await TeamsAPI.GetTeamAsync(teamId)).Value;

    public static async Promise<Team?> RequestJoinTeamAsync(string? teamId) => (await TeamsAPI.RequestJoinTeam(teamId)).Value;

    public static async Promise<Team?> AcceptJoinTeamAsync(string? userId) => (await TeamsAPI.AcceptJoinTeamAsync(userId)).Value;

    public static async Promise<Team?> RejectJoinTeamAsync(string? userId) => (await TeamsAPI.RejectJoinTeamAsync(userId)).Value;

    public static async Promise<Team?> KickMemberAsync(string? userId) => (await TeamsAPI.KickMemberAsync(userId)).Value;

    public static async Promise<Team?> SetTeamMemberRoleAsync(string? userId, TeamMemberRole role) =>
        (await TeamsAPI.SetTeamMemberRoleAsync(userId, role)).Value;

    public static async Promise SendTeamMessageAsync(string? msg)
    {
        if (ValidateMessage(ref msg))
            await TeamsAPI.SendTeamMessageAsync(msg);
    }

    public static async Promise RequestResourceAsync(TeamResourceType type) => await TeamsAPI.RequestTeamResourceAsync(type);

    public static async Promise SendResourceAsync(string? requestId) => await TeamsAPI.SendTeamResourceAsync(requestId);

    private static void SetCurrentTeam(Team? team, string? json)
    {
        // Has to come before the assignment: a first Initialize after it would overwrite the new
        // team with the saved one. The cache also throws until it is initialized.
        Initialize();
        s_currentTeam = team;
        // Removing the entry keeps the next run from starting with a team that the player no
        // longer has.
        if (team is null || json is null)
            Cache.Remove(KEY_CURRENT_TEAM);
        else
            Cache.SetRaw(KEY_CURRENT_TEAM, json);
    }
}
