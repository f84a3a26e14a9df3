using System.Globalization;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;

namespace Tallbrook.Social;

public sealed partial class SocialAPITester
{
    private readonly TeamCreationData m_teamCreationData = new();
    private Team? m_team;
    private int m_noTeamTab;
    private List<TeamSummary>? m_suggestedTeams;
    private float m_suggestedTeamsScroll;
    private float m_membersScroll;
    private float m_joinRequestsScroll;

    public static TeamMemberRole ToggleRole(TeamMemberRole role) => role == TeamMemberRole.Admin ? TeamMemberRole.Member : TeamMemberRole.Admin;

    /// <summary>Null leaves the shown team as it is.</summary>
    public void SetTeam(Team? team) => m_team = team ?? m_team;

    private static void Fact(Gui gui, string caption, string? text)
    {
        using Gui.Group row = gui.Horizontal();
        gui.Label(caption, CaptionWidth);
        gui.Label(text);
    }

    private void TeamButton(Gui gui, string? caption, Func<Promise<Team?>> operation)
    {
        if (gui.Button(caption))
            Execute(async () => SetTeam(await operation()));
    }

    private void TeamsGUI(Gui gui)
    {
        if (m_team is not null)
        {
            ValidTeamGUI(gui, m_team);
            return;
        }

        int tab = gui.Toolbar(m_noTeamTab, ["Create Team", "Join Team"]);
        if (tab > m_noTeamTab)
            InitJoinTeam();
        m_noTeamTab = tab;
        if (tab == 0)
            CreateTeamGUI(gui);
        else
            JoinTeamGUI(gui);
    }

    private void InitJoinTeam()
    {
        m_suggestedTeams = null;
        m_suggestedTeamsScroll = 0f;
        Execute(async () => m_suggestedTeams = await Teams.GetSuggestedTeams(1));
    }

    private void CreateTeamGUI(Gui gui)
    {
        TeamCreationData form = m_teamCreationData;
        form.Name = Field(gui, "Name:", form.Name);
        form.Description = Field(gui, "Description:", form.Description);
        form.Privacy = (TeamPrivacy)gui.Toolbar((int)form.Privacy, ["Public", "Private"]);
        if (int.TryParse(Field(gui, "Min Level:", form.MinLevel.ToString(CultureInfo.InvariantCulture)), CultureInfo.InvariantCulture, out int level))
            form.MinLevel = level;
        TeamButton(gui, "Create Team", () => Teams.CreateTeamAsync(form));
    }

    private void JoinTeamGUI(Gui gui)
    {
        if (m_suggestedTeams is null)
            return;
        using Gui.Group list = gui.Scroll(ref m_suggestedTeamsScroll, 600f);
        foreach (TeamSummary team in m_suggestedTeams)
        {
            using Gui.Group row = gui.Horizontal();
            gui.Label(team.Name, 200f);
            TeamButton(gui, "Join", () => Teams.RequestJoinTeamAsync(team.Id));
        }
    }

    private void ValidTeamGUI(Gui gui, Team team)
    {
        Fact(gui, "Name:", team.Name);
        Fact(gui, "Description:", team.Description);
        Fact(gui, "Privacy:", team.PrivacyString);
        Fact(gui, "Min Level:", $"{team.MinLevel}");
        MembersGUI(gui, team);
        if (team.IsAdmin(Profile.UserId))
            JoinRequestsGUI(gui, team);
        StartListeningToChat(team.Id);
        ChatGUI(gui);
        gui.FlexibleSpace();
        if (!gui.Button("Leave Team"))
            return;
        m_team = null;
        Execute(static () => Teams.LeaveTeamAsync());
    }

    private void MembersGUI(Gui gui, Team team)
    {
        gui.Label("Members:");
        using Gui.Group list = gui.Scroll(ref m_membersScroll, isBox: true);
        foreach (TeamMember member in team.Members?.OfType<TeamMember>() ?? [])
        {
            using Gui.Group row = gui.Horizontal();
            gui.Label(member.Username);
            TeamButton(gui, member.RoleString, () => Teams.SetTeamMemberRoleAsync(member.UserId, ToggleRole(member.Role)));
            TeamButton(gui, "Kick", () => Teams.KickMemberAsync(member.UserId));
        }
    }

    private void JoinRequestsGUI(Gui gui, Team team)
    {
        gui.Label("Join Requests:");
        using Gui.Group list = gui.Scroll(ref m_joinRequestsScroll, isBox: true);
        foreach (TeamJoinRequest request in team.JoinRequests?.OfType<TeamJoinRequest>() ?? [])
        {
            using Gui.Group row = gui.Horizontal();
            gui.Label(request.Username);
            TeamButton(gui, "Accept", () => Teams.AcceptJoinTeamAsync(request.UserId));
            TeamButton(gui, "Decline", () => Teams.RejectJoinTeamAsync(request.UserId));
        }
    }
}
