/*
 * Tests the leaderboard from the ranking of single entries up to the scrolling page, on a game
 * with a local cloud. The constructor builds a camera and an inactive page with the view in it, so
 * a test can set the player's progression before it activates the page. Progression goes through
 * Profiles, and the view merges it into the list that the backend delivers. Frames pass through
 * the shared CloudGame, which Dispose ends.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Social;
using Tallbrook.Social.Ranking;
using Tallbrook.Ui;
using LeaderboardView = Tallbrook.Social.Ranking.LeaderboardView;

namespace Tallbrook.Game.Tests.Social;

public sealed class LeaderboardTests : IDisposable
{
    /// <summary>
    /// Initialisers run before the constructor's body, so the services are up when that body sets a
    /// variable and builds the page.
    /// </summary>
    private readonly CloudGame m_game = new CloudGame().SignedIn();
    private readonly SceneObject m_page;
    private readonly LeaderboardView m_view;

    public LeaderboardTests()
    {
        Variable.Get<IntVariable>("Int_MaxReachedLevel").Value = 15;
        ViewCamera.Add(9f).SceneObject.AddComponent<CameraTag>();
        m_page = Kit.AddScreen(null, "Page", CanvasOrder.Page, isActive: false).SceneObject;
        m_view = LeaderboardView.Add(m_page.RectTransform, bottom: 0f);
    }

    public void Dispose() => m_game.Dispose();

    /// <param name="others">Entries as name:level:captain:time. The player, "me", is at 20:5:100.</param>
    [Theory]
    [InlineData("a:30:0:0 b:25:0:0 me:1:0:0 c:10:0:0", "a b me c")]
    [InlineData("a:20:6:900 b:20:5:99 c:20:5:101 d:20:4:0", "a b me c d")]
    [InlineData("a:20:5:100", "a me")]
    [InlineData("a:30:0:0 b:20:5:99", "a b")]
    [InlineData("", "me")]
    public void The_player_is_ranked_by_what_the_device_knows(string others, string expected)
    {
        // Sets what the device knows, which outranks the list: "me:1:0:0" in the first row is
        // still placed above c with level 10. Level counts first, then captain, then the earlier
        // time, so b with 99 stands before the player's 100 and c with 101 behind it. A player
        // missing from the list joins it on a tie with the last entry, as with "a:20:5:100", but
        // not when he is behind it, as with "b:20:5:99".
        m_game.Await(Profiles.SetProgressionAsync(new UserProgression(20, 5) { LastUpdated = 100 }));
        // Dropping empty parts turns the empty string into an empty list, to which the player is
        // then added.
        List<LeaderboardUserEntry>? users =
        [
            .. others.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(text => text.Split(':')).Select(parts => new LeaderboardUserEntry
            {
                UserId = parts[0] == "me" ? CloudGame.UserId : parts[0],
                Progression = new UserProgression(int.Parse(parts[1]), int.Parse(parts[2])) { LastUpdated = long.Parse(parts[3]) },
            }),
        ];
        m_view.EnsureUserInLeaderboard(ref users);
        List<LeaderboardViewData> rows = m_view.CreateViewData(users);
        Assert.Equal(expected, string.Join(' ', rows.Select(row => row.IsCurrentUser ? "me" : row.Id)));
        // Ranks are places counted from 1 without gaps, even for entries that are level with each
        // other.
        Assert.Equal(Enumerable.Range(1, rows.Count), rows.Select(row => row.Rank));
    }

    [Fact]
    public void A_few_cells_show_the_whole_list_and_the_players_row_never_leaves_the_view()
    {
        m_game.Await(Profiles.SetProgressionAsync(new UserProgression(30, 0)));
        m_page.SetActive(true);
        m_game.Pass(1);
        ScrollGrid grid = m_page.GetComponentInChildren<ScrollGrid>()!;
        int own = m_view.GetData().FindIndex(row => row.IsCurrentUser);
        // 130 others and the player.
        Assert.Equal(131, m_view.GetData().Count);
        float half = grid.Scroll.Viewport.Size.Y / 2f;
        // The player's place lies below the visible part, so his row is held at the lower edge,
        // within one row height.
        Assert.InRange(OwnY(), -half, -half + LeaderboardEntryView.Height);

        // A click on the player's own row scrolls the list until that row is in the middle.
        Rows().Single(row => row.SelfEntry).SceneObject.GetComponent<Button>()!.Clicked.Invoke();
        m_game.Pass(1);
        Assert.Equal(0f, OwnY(), 1f);
        m_view.AnimateTo(1f);
        m_game.Pass(2);
        // At the end of the list the player's place lies above the view, so his row is held at the
        // upper edge instead.
        Assert.InRange(OwnY(), half - LeaderboardEntryView.Height, half);
        // Indexes start at 0, so 130 is the last of the 131 entries. The few row objects are
        // reused for all of them.
        Assert.Equal(130, Rows().Max(row => row.DataIndex));
        Assert.InRange(Rows().Count, 5, 14);

        // The progression changes while the page is inactive. Activating it must bring the data up
        // to date at once, as no frame passes before the check.
        m_page.SetActive(false);
        m_game.Await(Profiles.SetProgressionAsync(new UserProgression(33, 0)));
        m_page.SetActive(true);
        Assert.InRange(m_view.GetData().FindIndex(row => row.IsCurrentUser), 0, own - 1);

        // Measured from the grid, where 0 is the middle of the view. Single also proves that the
        // player's row exists exactly once.
        float OwnY() => grid.Transform.ToLocalPoint(Rows().Single(row => row.SelfEntry).Transform.Position).Y;

        List<LeaderboardEntryView> Rows()
        {
            List<LeaderboardEntryView> rows = [];
            m_page.GetComponentsInChildren(rows);
            return rows;
        }
    }

    [Fact]
    public void Others_are_spread_over_the_whole_road_and_go_on_in_the_league()
    {
        int lastLevel = RuntimeLevelDatabase.Instance.GetLevelCount(null);
        UserProgression[] before = GetOthers();
        // After three days the leader is compared by captain, because his level already stands one
        // past the last and cannot show progress.
        m_game.Restart(hoursLater: 72);
        m_game.SignedIn();
        Assert.True(GetOthers()[0].Captain > before[0].Captain);
        m_game.Restart(hoursLater: 365 * 24);
        m_game.SignedIn();
        // After a year the whole field must have moved on, which the sum of the levels shows.
        Assert.True(GetOthers().Sum(static other => other.Level) > before.Sum(static other => other.Level));

        UserProgression[] GetOthers()
        {
            // The snapshot is read only once a fetch has been noted.
            m_game.PassUntil(static () => Leaderboards.LastFetch > 0);
            LeaderboardUserEntry[] others = [.. Leaderboards.Snapshot!.Users!.Where(static user => user.UserId != CloudGame.UserId)];
            // Every band of 25 levels, such as 1 to 25 or 26 to 50, needs at least one player.
            for (int level = 25; level <= lastLevel; level += 25)
                Assert.Contains(others, other => other.Progression!.Level > level - 25 && other.Progression.Level <= level);
            Assert.Equal(lastLevel + 1, others[0].Progression!.Level);
            // None of the others may bear a name that the generator could give to the player.
            Assert.Empty(others.Select(static other => other.Username).Intersect(UserNameGenerator.Database.Usernames));
            return [.. others.Select(static other => other.Progression!)];
        }
    }

    [Theory]
    [InlineData(-9f, "arrow_down")]
    [InlineData(4f, "arrow_up")]
    public void The_wheel_shows_the_arrow_in_its_direction_until_the_list_has_rested(float notches, string expected)
    {
        m_page.SetActive(true);
        m_game.Pass(1);
        ScrollView list = m_page.GetComponentInChildren<ScrollView>()!;
        // Starts from the middle, so the list has room to move in both directions.
        list.JumpTo(list.MaxPosition / 2f);
        // The pointer has to be over the list before the wheel turns, since the wheel acts on what
        // lies under it.
        m_game.Host.Input.MovePointer(ViewCamera.Main.WorldToPixel(list.Transform.Position));
        m_game.Host.Input.TurnWheel(new Vector2(0f, notches));
        m_game.Pass(1);
        List<Button> buttons = [];
        m_page.GetComponentsInChildren(buttons);
        // Single fails if both arrows are active or neither is.
        Button arrow = Assert.Single(buttons, static button => button.SceneObject.Name.StartsWith("arrow", StringComparison.Ordinal));
        Assert.Equal(expected, arrow.SceneObject.Name);
        Assert.True(CanvasGroup.IsInteractableAt(arrow.Transform));
        // Two more seconds without input are enough for the arrow to fade out.
        m_game.Pass(2);
        Assert.Equal(0f, arrow.SceneObject.GetComponentInParent<CanvasGroup>()!.Alpha, 0.01f);
    }
}
