/*
 * Takes a team through its whole life in the simulated cloud, with one game playing two users.
 * Setting OverrideUserId makes the following calls act for the friend, and null returns to the
 * signed-in user, so the order of these switches decides who does what. The test class is itself
 * the timeline listener and collects the events that arrive while the game is stepped.
 */
using Tallbrook.Framework.Async;
using Tallbrook.Platform;
using Tallbrook.Social;

namespace Tallbrook.Game.Tests.Social;

public sealed class TeamTests : ITeamTimelineListener
{
    private const string Friend = "simulated129";

    private readonly List<TeamTimelineEvent> m_timeline = [];

    void ITeamTimelineListener.OnNewEvent(TeamTimelineEvent evt) => m_timeline.Add(evt);

    [Fact]
    public void A_team_is_founded_found_joined_helped_and_left()
    {
        using CloudGame game = new CloudGame(cloud => cloud.AllowsUserOverride = true).SignedIn();
        string me = CloudGame.UserId!;
        game.Await(Teams.RefreshCurrentTeamAsync());
        string id = game.Await(Teams.CreateTeamAsync(new TeamCreationData { Name = "Stone Skippers", Privacy = TeamPrivacy.Private }))!.Id!;
        game.Await(Teams.RefreshCurrentTeamAsync());
        Assert.True(Teams.CurrentTeam!.IsAdmin(me));
        TeamsTimeline.StartListening(this);

        CloudGame.Functions.OverrideUserId = Friend;
        // The search matches a part of the name and ignores case: "SKIP" finds "Stone Skippers".
        Assert.Equal(id, Assert.Single(game.Await(Teams.FindTeamsAsync("SKIP"))!).Id);
        Assert.Single(game.Await(Teams.RequestJoinTeamAsync(id))!.JoinRequests!);
        // Somebody who asked to join can't let himself in; the request stays open for the admin to
        // accept below.
        Assert.Null(game.Await(Teams.AcceptJoinTeamAsync(Friend)));

        CloudGame.Functions.OverrideUserId = null;
        Assert.Equal(2, game.Await(Teams.AcceptJoinTeamAsync(Friend))!.Members!.Count);
        game.Await(Teams.SendTeamMessageAsync("  Hello "));
        // A message of 501 characters leaves no event: three are sent, but the timeline below has
        // two chats.
        game.Await(Teams.SendTeamMessageAsync(new string('x', 501)));
        game.Await(Teams.SendTeamMessageAsync("Anybody?"));
        game.Await(Teams.RequestResourceAsync(TeamResourceType.Life));
        game.Pass(0.2);
        Assert.Equal(["notification", "chat", "chat", "resource_request"], m_timeline.Select(entry => entry.Type));
        Assert.Equal("Hello", ((TeamChatMessage)m_timeline[1]).Message);

        CloudGame.Functions.OverrideUserId = Friend;
        // The last event is the resource request, as the order checked above guarantees.
        game.Await(Teams.SendResourceAsync(m_timeline[^1].EventId));
        CloudGame.Functions.OverrideUserId = null;
        Task<DataSnapshot> lives = SDKManager.Instance.Firebase.RTDatabase.GetReference($"shared_lives/{me}").GetValueAsync();
        Assert.Contains(Friend, Assert.Single(game.Await(lives.ToPromise())!.Children));
        Assert.Single(game.Await(Teams.KickMemberAsync(Friend))!.Members!);

        game.Restart();
        Assert.Equal(id, Teams.CurrentTeam?.Id);
        Assert.True(game.Await(Teams.LeaveTeamAsync()));
        Assert.Null(Teams.CurrentTeam);
        // The friend was kicked before, so the last member has left and the team no longer exists.
        Assert.Null(game.Await(Teams.GetTeamAsync(id)));
    }

    [Fact]
    public void Only_a_developer_may_act_for_another_user()
    {
        using CloudGame game = new CloudGame().SignedIn();
        // This cloud was made without AllowsUserOverride, so the same switch that works above is
        // refused here.
        CloudGame.Functions.OverrideUserId = Friend;
        Assert.Equal("permission_denied", game.Await(ProfileAPI.GetSelfProfileAsync()).ErrorCode);
    }
}
