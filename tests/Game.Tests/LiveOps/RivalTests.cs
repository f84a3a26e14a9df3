/*
 * Checks how a live event keeps its rows of player and rivals: how points and idle time move them,
 * how a rename or damaged data affects them, and how rivals are generated. Contest, at the end, is
 * a small event manager with one predictable rival, so exact scores can be asserted. Begin creates
 * it and stores its first rows, and Get lets the test host run until a promise has delivered its
 * result. The other tests read the shipped rival settings or call the generator directly.
 */
using System.Globalization;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Game.Tests.Ui;
using Tallbrook.LiveOps;
using Tallbrook.Social;

namespace Tallbrook.Game.Tests.LiveOps;

public sealed class RivalTests : IDisposable
{
    /// <summary>
    /// It provides the engine host whose clock, assets and log the tests use. The test framework
    /// creates the class anew for each case, so each case gets its own screen and disposes it.
    /// </summary>
    private readonly TestScreen m_screen = new("event_widgets");

    public void Dispose() => m_screen.Dispose();

    /// <summary>
    /// A cap of -1 sets no limit: the player takes 5 points, leads alice's 3 and earns the one
    /// reward. A cap of 3 cuts him to 3, where he is level with alice, is ranked second and earns
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(-1, 5, 1)]
    [InlineData(3, 3, 2)]
    public void Rivals_answer_the_points_of_the_player_who_keeps_his_row_under_a_new_name(int cap, int points, int rank)
    {
        Contest contest = Begin(cap);
        contest.RewardVariable.Value = 5;
        contest.TryUpdateProgression(ignoreBotProgression: false).Forget();
        // The first call used up the 5 points and set the variable to 0. With nothing new to add,
        // the second must move neither the player nor the rival.
        contest.TryUpdateProgression(ignoreBotProgression: false).Forget();
        // A rename without a new name must leave the row alone. The next one moves it to Yan, and
        // the reload shows that the saved rows were changed too.
        EventManager.Global.SendEvent(new UsernameChangedEvent("Zoe", null, isSuccess: true));
        EventManager.Global.SendEvent(new UsernameChangedEvent("Zoe", "Yan", isSuccess: true));
        contest.Player = "Yan";
        contest.LoadUserData();
        Assert.Equal((0, 2), (contest.RewardVariable.Value, contest.EventUsersNoIdle.Count));
        Assert.Contains(new TournamentUser("", "Yan", points), contest.EventUsersNoIdle);
        Assert.Contains(new TournamentUser("keen", "alice", 3), contest.EventUsersNoIdle);
        Assert.Equal((rank, rank == 1), (Get(contest.GetUserRank()), Get(contest.GetUserRewards()).Length == 1));
    }

    [Fact]
    public void Idle_progress_is_only_shown_and_rivals_stand_still_after_the_end()
    {
        Contest contest = Begin(cap: -1);
        Assert.False(contest.IsCompleted());
        // The start is put 9 days back, well past the event's 30 hours. Idle points stop at the
        // end: 12 a day for 1.25 days gives 15, not the 108 of nine days.
        contest.EventStartTimeString = EngineHost.Current.Clock.LocalNow.AddDays(-9).ToString(CultureInfo.InvariantCulture);
        Assert.True(contest.IsCompleted());
        Assert.Equal([15, 0], Get(contest.GetEventUsersAsync(sort: true)).Select(row => row.CurrentProgression));
        Assert.All(contest.EventUsersNoIdle, row => Assert.Equal(0, row.CurrentProgression));

        contest.RewardVariable.Value = 5;
        contest.TryUpdateProgression(ignoreBotProgression: false).Forget();
        // Late points still reach the player's row, but the rival does not answer them with his
        // usual 3.
        Assert.Equal([15, 5], Get(contest.GetEventUsersAsync(sort: true)).Select(row => row.CurrentProgression));
    }

    [Fact]
    public void Of_rivals_who_only_idle_one_is_ahead()
    {
        UserBehaviourCollection league = EngineHost.Current.Assets.Get<CaptainsLeagueEvent>("league/captains").UserBehaviourCollection;
        UserBehaviourCollection tournament = EngineHost.Current.Assets.Get<WorldTournamentEvent>("tournament/world").UserBehaviourCollection;
        // Entries are grouped by idle pace because several could share the fastest one. The number
        // of rivals at that pace must be 1, or several would lead side by side.
        Assert.All([league, tournament], static rivals => Assert.Equal(1, rivals.UserBehaviourGroups
            .GroupBy(static entry => entry.UserBehaviourGroup!.MaxIdleDailyProgression)
            .MaxBy(static pace => pace.Key)!.Sum(static entry => entry.CountInGroup)));
    }

    [Fact]
    public void Damaged_rows_leave_no_event()
    {
        Contest contest = Begin(cap: -1);
        Config.Set(contest.UserDataKey, "[{");
        contest.LoadUserData();
        // Unreadable rows are reported with one warning instead of an exception. The event then
        // counts as not running, and the rank is 0.
        Assert.Single(m_screen.Host.TakeErrors(LogLevel.Warning));
        Assert.Equal((false, 0), (contest.HasActiveEvent(), Get(contest.GetUserRank())));
    }

    [Fact]
    public void Unique_rivals_share_no_name()
    {
        UserBehaviourCollection many = new() { UserBehaviourGroups = [new(200, new UserBehaviourGroup { Id = "a" }), new(100, new UserBehaviourGroup { Id = "b" })] };
        List<TournamentUser> rows = LiveOpsUserUtility.GenerateUsersUnique(many, LiveOpsUserUtility.GenerateUser(null, "Zoe"));
        // 300 is the rivals alone, 200 + 100. They are listed group by group, so index 199 is the
        // last of a and 200 the first of b.
        Assert.Equal((300, "a", "b"), (rows.DistinctBy(row => row.UserName).Count(), rows[199].BehaviourGroupId, rows[200].BehaviourGroupId));
    }

    private static Contest Begin(int cap)
    {
        Contest contest = new SceneObject("Contest").AddComponent<Contest>(c =>
        {
            c.Cap = cap;
            c.CurrentEvent = "definition";
            c.RewardVariable = ZivavavSave.Progress;
        });
        // OnEventStart is already finished when it returns, so the rows exist and are saved before
        // a test uses the contest.
        contest.OnEventStart().Forget();
        return contest;
    }

    private T Get<T>(Promise<T> promise)
    {
        // Take runs up to its await, and Settle lets the host finish the promise. If it is still
        // open after that, the list is empty and Single fails the test instead of letting it hang.
        List<T> results = [];
        Take().Forget();
        m_screen.Settle();
        return results.Single();

        async Promise Take() => results.Add(await promise);
    }

    private sealed class Contest : LiveOpsEventManager<Contest, string>
    {
        /// <summary>
        /// Each choice has one possible outcome: ahead of the player he gains 0, and behind him 3,
        /// because the entry of 9 has a chance of 0.
        /// </summary>
        private readonly UserBehaviourGroup m_keen = new()
        {
            Id = "keen", UseMultipleBehaviour = true, MaxIdleDailyProgression = 12, WhenAboveUser = [new(0, 1f)], WhenBelowUser = [new(9, 0f), new(3, 1f)],
        };

        public int Cap { get; set; }

        public string Player { get; set; } = "Zoe";

        public override string EventKeyPrefix => "contest";

        public override int MaxProgression => Cap;

        /// <summary>
        /// There is a reward set for the first place only, so a lower rank gets an empty result.
        /// </summary>
        public override TournamentRewardSet[] GetEndRewards() => [new() { Rewards = [new(RewardType.Gold, 100)] }];

        public override int GetDurationInHours() => 30;

        public override UserBehaviourCollection GetUserBehaviourCollection() => new() { UserBehaviourGroups = [new(1, m_keen)] };

        public override Promise<string> GetUserNameAsync() => Promise.Resolved(Player);

        public override Promise OnEventEnd(float delay) => Promise.Resolved();

        public override Promise OnEventStart()
        {
            // The null group marks the player's row and gives it an empty group id. The rows are
            // also saved, because LoadUserData reads them back from UserDataKey.
            EventUsersNoIdle = [LiveOpsUserUtility.GenerateUser(null, Player), LiveOpsUserUtility.GenerateUser(m_keen, "alice")];
            LiveOpsUserUtility.SaveUserProgression(UserDataKey, EventUsersNoIdle);
            return Promise.Resolved();
        }
    }
}
