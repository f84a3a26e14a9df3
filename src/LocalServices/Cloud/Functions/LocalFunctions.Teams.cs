/*
 * Keeps the teams in the social tree, with their members and join requests, and carries out what
 * players and admins do to them. A membership is recorded twice, under the team's members and as
 * team_id in the profile; AddMember and Leave change both together. A pending request is likewise
 * recorded under the team and as team_pending in the profile, set by RequestJoin and cleared by
 * WithdrawRequest. Methods that act for a caller check with Demand first, then write, then build
 * their answer from the changed tree. Admit and Leave also announce the change on the team's
 * timeline.
 */
using System.Text.Json.Nodes;
using Tallbrook.Social;

namespace Tallbrook.LocalServices;

internal sealed partial class LocalFunctions
{
    private const string Teams = "teams";
    private const string Members = "members";
    private const string JoinRequests = "join_requests";
    private const string Admin = "Admin";
    private const string Member = "Member";
    private const string Public = "public";
    /// <summary>
    /// Enforced by Admit, not by AddMember, which AddTeam and Populate call directly.
    /// </summary>
    private const int MostMembers = 50;

    private IEnumerable<JsonNode> AllTeams => social.Children(Teams).Select(static team => team.Value);

    private static string IdOf(JsonNode team) => Text(team, "id");

    private static JsonObject Summarize(JsonNode team) => team.Pick("id", "name", "picture");

    /// <summary>By user id, the oldest first.</summary>
    private static JsonObject MembersOf(JsonNode team) => team[Members]!.AsObject();

    private static bool IsAdmin(JsonNode? membership) => membership?["role"].AsText() == Admin;

    private JsonNode TeamNamed(string id) => social.Find(Teams, id) ?? throw new RefusalException("not_found", "There is no such team.");

    /// <summary>
    /// Null as well when the profile names a team that is no longer in the tree.
    /// </summary>
    private JsonNode? TeamOf(string uid) => ProfileOf(uid)["team_id"].AsText() is { } id ? social.Find(Teams, id) : null;

    private JsonNode OwnTeam(string uid) => TeamOf(uid) ?? throw new RefusalException("no_team", "You are in no team.");

    /// <summary>
    /// Refuses a caller without a team first, then one whose role there isn't Admin. The node
    /// returned is the live one, so later edits show in it.
    /// </summary>
    private JsonNode TeamLedBy(string uid)
    {
        JsonNode team = OwnTeam(uid);
        Demand(IsAdmin(MembersOf(team)[uid]), "permission_denied", "Only an admin may do that.");
        return team;
    }

    private JsonObject TeamProgressionOf(JsonNode team)
    {
        // Max below throws on an empty sequence, so a team must have a member. AddTeam adds the
        // founder at once, and Leave dissolves a team when its last member goes.
        JsonObject[] progressions = [.. MembersOf(team).Select(member => ProgressionOf(member.Key))];
        return new JsonObject
        {
            ["score"] = progressions.Sum(static progression => progression["level"].AsNumber()),
            ["last_updated"] = progressions.Max(static progression => progression["last_updated"].AsNumber()),
        };
    }

    private JsonObject ShowTeam(string id)
    {
        JsonNode team = TeamNamed(id);
        return team.Pick("id", "short_id", "name", "description", "picture", "privacy", "min_level", "created_at")
            .With("progression", TeamProgressionOf(team))
            .With(Members, MembersOf(team).Select(member => ShowPlayer(member.Key)
                .With("role", member.Value!["role"].AsText()).With("joined_at", member.Value["joined_at"].AsNumber())).ToJsonArray())
            .With(JoinRequests, social.Children(Teams, id, JoinRequests).Select(request =>
                ProfileOf(request.Key).Pick("uid", "username", "picture").With("timestamp", request.Value.AsNumber())).ToJsonArray());
    }

    /// <summary>
    /// Having no team is a normal answer here, not a refusal. The timeline is added if the caller
    /// asks for it; without a start_after_timestamp it begins at 0.
    /// </summary>
    private JsonObject ShowOwnTeam(string uid, JsonNode? timeline)
    {
        if (TeamOf(uid) is not { } team)
            return new JsonObject { ["team"] = null };
        JsonObject answer = new() { ["team"] = ShowTeam(IdOf(team)) };
        return timeline is null ? answer : answer.With("timeline", ShowTimeline(IdOf(team), timeline["start_after_timestamp"].AsNumber()));
    }

    /// <summary>
    /// Case is ignored and a part of the name is enough, so an empty text finds every team.
    /// </summary>
    private JsonArray FindTeams(string name) =>
        AllTeams.Where(team => Text(team, "name").Contains(name, StringComparison.OrdinalIgnoreCase)).Select(Summarize).ToJsonArray();

    private JsonArray SuggestTeams(long level) =>
        AllTeams.Where(team => team["privacy"].AsText() == Public && team["min_level"].AsNumber() <= level).Select(Summarize).ToJsonArray();

    private JsonObject CreateTeam(string uid, JsonNode? form)
    {
        // Text refuses a missing form, which is why the form can be taken as present below.
        string name = Text(form, "name");
        string privacy = Text(form, "privacy");
        string description = form!["description"].AsText() ?? "";
        Demand(TeamOf(uid) is null, "already_in_team", "You are in a team already.");
        Demand(NameValidator.Validate(name, new ValidationSettings(6, 32, true, false)).IsValid, "invalid_name", "That is no name for a team.");
        Demand(privacy is Public or "private" && !ProfanityChecker.IsMatch(description), "invalid_argument", "That is no team.");
        // A missing or negative min_level becomes 0, which keeps nobody out.
        string id = AddTeam(uid, name, description, privacy, Math.Max(form["min_level"].AsNumber(), 0));
        social.Edit(Teams, id)["picture"] = form["picture"].AsText();
        return ShowTeam(id);
    }

    /// <summary>
    /// The founder needs a profile, since the team takes its country from there. AddMember then
    /// creates the members object that MembersOf relies on.
    /// </summary>
    private string AddTeam(string founder, string name, string description, string privacy, long minLevel)
    {
        string id = LocalCloud.NewId();
        social.Edit(Teams, id).With("id", id).With("short_id", LocalCloud.NewId(6).ToUpperInvariant()).With("name", name)
            .With("description", description).With("privacy", privacy).With("min_level", minLevel).With("created_at", cloud.NowMs)
            .With("country", ProfileOf(founder)["country"].AsText());
        AddMember(id, founder, Admin);
        return id;
    }

    private void AddMember(string teamId, string uid, string role)
    {
        // Joining or founding a team ends a request that is pending elsewhere. So whoever still
        // has a request is in no team, and AnswerJoinRequest needn't check that again.
        WithdrawRequest(uid);
        social.Edit(Teams, teamId, Members, uid).With("role", role).With("joined_at", cloud.NowMs);
        social.Edit(Profiles, uid)["team_id"] = teamId;
    }

    private void WithdrawRequest(string uid)
    {
        // Edit makes whatever is missing on its path, so without the check for the team it would
        // bring a dissolved one back as an empty shell.
        if (ProfileOf(uid)["team_pending"].AsText() is { } id && social.Find(Teams, id) is not null)
            social.Edit(Teams, id, JoinRequests).Remove(uid);
        social.Edit(Profiles, uid).Remove("team_pending");
    }

    private void Admit(JsonNode team, string uid)
    {
        Demand(MembersOf(team).Count < MostMembers, "team_full", "The team is full.");
        AddMember(IdOf(team), uid, Member);
        Announce(IdOf(team), "member_joined", uid);
    }

    private JsonObject RequestJoin(string uid, string teamId)
    {
        JsonNode team = TeamNamed(teamId);
        Demand(TeamOf(uid) is null, "already_in_team", "You are in a team already.");
        // ProgressionOf is asked, not the stored profile, because it adds what a simulated player
        // has gained since.
        Demand(ProgressionOf(uid)["level"].AsNumber() >= team["min_level"].AsNumber(), "level_too_low", "The team asks for a higher level.");
        if (team["privacy"].AsText() == Public)
        {
            Admit(team, uid);
        }
        else
        {
            // A player has one pending request at most: the earlier one is withdrawn before
            // team_pending is overwritten, or it would stay behind in the other team.
            WithdrawRequest(uid);
            social.Edit(Teams, teamId, JoinRequests)[uid] = cloud.NowMs;
            social.Edit(Profiles, uid)["team_pending"] = teamId;
        }

        return ShowTeam(teamId);
    }

    private JsonObject AnswerJoinRequest(string uid, string applicant, bool isAccepted)
    {
        JsonNode team = TeamLedBy(uid);
        // This comes before both branches, so that an admin can neither admit nor turn down
        // somebody who hasn't asked.
        Demand(team[JoinRequests]?[applicant] is not null, "not_found", "He hasn't asked to join.");
        if (isAccepted)
            Admit(team, applicant);
        else
            WithdrawRequest(applicant);
        return ShowTeam(IdOf(team));
    }

    private JsonObject Kick(string uid, string member)
    {
        JsonNode team = TeamLedBy(uid);
        // Admins can't kick themselves. The caller therefore remains a member, the team isn't
        // dissolved by Leave, and ShowTeam still finds it.
        Demand(member != uid && MembersOf(team).ContainsKey(member), "not_found", "He is no other member of the team.");
        Leave(member, "member_kicked");
        return ShowTeam(IdOf(team));
    }

    private JsonObject SetRole(string uid, string member, string role)
    {
        JsonNode team = TeamLedBy(uid);
        Demand(role is Admin or Member && MembersOf(team).ContainsKey(member), "invalid_argument", "There is no such member or role.");
        // Making somebody a plain member needs an admin besides him. A sole admin can't step down,
        // but one of two can.
        Demand(role == Admin || MembersOf(team).Any(other => other.Key != member && IsAdmin(other.Value)), "last_admin", "A team needs an admin.");
        social.Edit(Teams, IdOf(team), Members, member)["role"] = role;
        return ShowTeam(IdOf(team));
    }

    /// <summary>
    /// Serves both leave_team and Kick, which differ in the topic that is announced. The result is
    /// null because there is nothing to show.
    /// </summary>
    private JsonNode? Leave(string uid, string topic)
    {
        string id = IdOf(OwnTeam(uid));
        JsonObject members = social.Edit(Teams, id, Members);
        members.Remove(uid);
        social.Edit(Profiles, uid).Remove("team_id");
        // The team goes with its last member. Nothing is announced then, as the post would create
        // the timeline anew after Dissolve removed it.
        if (members.Count == 0)
        {
            Dissolve(id);
            return null;
        }

        // If the last admin has gone, the first member left takes over. New members are appended,
        // so that is the one who has been there longest.
        if (!members.Any(static member => IsAdmin(member.Value)))
            members[0]!["role"] = Admin;
        Announce(id, topic, uid);
        return null;
    }

    private void Dissolve(string teamId)
    {
        // The ids are copied to an array first, because WithdrawRequest removes entries from the
        // very object that is being enumerated. This has to come before the team is removed, or
        // the applicants couldn't be found and would keep their team_pending.
        foreach (string applicant in social.Children(Teams, teamId, JoinRequests).Select(static request => request.Key).ToArray())
            WithdrawRequest(applicant);
        social.Edit(Teams).Remove(teamId);
        database.Tree.Edit(Timelines).Remove(teamId);
        documents.Tree.Edit().Remove(TimelineCollection(teamId));
    }
}
