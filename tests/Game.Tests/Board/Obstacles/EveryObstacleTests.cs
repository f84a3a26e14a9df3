/*
 * Puts each entry of ObstacleCase.All through the same checks: a restart in the middle of an
 * effect, a win with the last move, and a second run that must equal the first. Play holds one
 * kind with its board and level. Its Restart starts that level again from a fixed seed, Finish
 * hits until the goals are reached, and Describe turns the session into a string to compare. Two
 * of the tests call Finish first, because the number of hits it returns tells them which hit is
 * the last.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Obstacles;

/// <summary>What holds for all kinds of obstacles; each kind brings an <see cref="ObstacleCase"/>.</summary>
public sealed class EveryObstacleTests
{
    /// <summary>
    /// The digits in the rows are crates already, so nothing is left to set up.
    /// </summary>
    public static readonly ObstacleCase Crate = new("32.", static _ => { });
    public static readonly ObstacleCase Cobweb = new("gb.", static level => level.AddObstacle("cobweb_2", 0));
    public static readonly ObstacleCase Wagon = new("..\n..", static level => level.AddObstacle("wagon_3", 0));
    public static readonly ObstacleCase CardboardBox = new("..\n..", static level => level.AddObstacle("cardboard_box", 0));

    /// <summary>
    /// Keeps Finish from looping forever when a goal can't be reached.
    /// </summary>
    private const int MostHits = 30;

    /// <summary>Longer than anything that a hit sets going.</summary>
    private const int AftermathFrames = 120;

    public static TheoryData<string> Kinds => [.. ObstacleCase.All.Keys];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void What_an_ended_session_had_begun_leaves_the_next_one_alone(string name)
    {
        using Play play = new(name);
        string untouched = play.Describe();
        int hits = play.Finish();
        // Breaks off 1 frame after the first hit, and 1, 12 and 40 frames after the last. Distinct
        // drops the second (1, 1) for a kind that needs a single hit.
        foreach ((int hit, int frames) in new[] { (1, 1), (hits, 1), (hits, 12), (hits, 40) }.Distinct())
        {
            play.Restart();
            play.HitAndWait(hit - 1);
            play.Hit();
            play.Board.Step(frames);
            play.Restart();
            play.Board.Step(AftermathFrames);
            Assert.Equal(untouched, play.Describe());
        }
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_goal_that_the_last_move_reaches_wins_the_level(string name)
    {
        using Play play = new(name);
        int hits = play.Finish();
        play.Restart(canBeWon: true);
        play.HitAndWait(hits - 1);
        GameSession session = play.Board.Session;
        play.Board.Record<LevelFailEvent>();
        session.MoveCounter.MovesLeft = 1;
        // The move is spent before the last hit lands, so the goal is reached with no moves left.
        session.MoveCounter.UseMove();
        play.Hit();
        play.Board.Step(2 * AftermathFrames);
        Assert.Empty(play.Board.TakeEvents());
        Assert.True(session.WinConditionManager.GetGoalsCompleted());
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_level_goes_the_same_way_a_second_time(string name)
    {
        using Play play = new(name);
        string[] first = PlayThrough();
        play.Restart();
        Assert.Equal(first, PlayThrough());

        string[] PlayThrough()
        {
            string start = play.Describe();
            play.Board.Record<ObstacleDamagedEvent>();
            // With the address in the text, the two runs must lose the same items in the same
            // order and places.
            play.Board.Record<ItemDestroyedEvent>(evt => $"{evt.Item.Template.Name} {evt.Item.Address}");
            play.Finish();
            return [start, .. play.Board.TakeEvents(), play.Describe()];
        }
    }

    private sealed class Play : IDisposable
    {
        private readonly ObstacleCase m_kind;
        private LevelV2 m_level = null!;

        public Play(string name)
        {
            m_kind = ObstacleCase.All[name];
            // Keeps the level that From hands to the set-up, as Restart needs it to start the same
            // level again.
            Board = TestBoard.From(m_kind.Rows, m_kind.Refill, setUp: level => m_kind.SetUp(m_level = level));
            Board.FrameSeconds = 1 / 30.0;
            // Replaces the session that From began, so that the first run has the same seed as
            // later ones.
            Restart();
        }

        public TestBoard Board { get; }

        private WinConditionManager Goals => Board.Session.WinConditionManager;

        /// <summary>The goal of every test board, which keeps it from being won.</summary>
        private static int Unreachable => TestBoard.TemplateOf('r').ChainId;

        /// <summary>
        /// A goal that is activated late, like the ice of an igloo, isn't done while it waits,
        /// whatever its counter says.
        /// </summary>
        private bool IsDone => Goals.Targets.Index().All(
            goal => goal.Item.ChainId == Unreachable || (Goals.GetCounter(goal.Index) < 1 && !Goals.IsLateActivatedGoal(goal.Item.ChainId)));

        public void Restart(bool canBeWon = false)
        {
            Board.Runner.EndSession(quit: false, appQuit: false);
            // This changes the stored level itself, so later restarts of the same Play can be won
            // too.
            if (canBeWon)
                m_level.Goals!.RemoveAll(goal => goal.ChainId == Unreachable);
            // Must come before StartLevel, so that whatever the start draws at random is the same
            // each time.
            RandomCache.Seed(1);
            Board.Runner.StartLevel(m_level, GameSessionTriggerType.PlayTest);
            Board.Settle();
        }

        public void Hit() => m_kind.Hit(Board);

        public void HitAndWait(int times)
        {
            for (int i = 0; i < times; i++)
            {
                Hit();
                // A settled board may still have a unit in flight to its goal, which blocks
                // completion. The next hit waits for that as well.
                do
                {
                    Board.Step(5);
                    Board.Settle();
                }
                while (Board.Session.CompletionManager.HasBlockers);
            }
        }

        /// <returns>The hits that the goals took.</returns>
        public int Finish()
        {
            int hits = 0;
            for (; !IsDone; hits++)
            {
                Assert.True(hits < MostHits, $"The goals can't be reached: {Describe()}");
                HitAndWait(1);
            }

            // A kind whose goals are done from the start would otherwise pass without a hit.
            Assert.True(hits > 0, "The case has no goal.");
            Board.Step(AftermathFrames);
            return hits;
        }

        /// <summary>
        /// Lists the items of each slot with their levels, the goal counters and whatever
        /// SessionCheck finds left over, so that a leftover alone makes two strings differ.
        /// </summary>
        public string Describe()
        {
            GameSession session = Board.Session;
            IEnumerable<string> cells = Enumerable.Range(0, session.Level.SlotCount)
                .Select(slot => string.Join('+', session.BoardManager.GetSlotItems(slot).ToArray().Select(item => $"{item.Template.Name}@{item.Level}")));
            IEnumerable<int> counters = Enumerable.Range(0, Goals.Targets.Count).Select(index => Goals.GetCounter(index));
            return $"{string.Join(", ", cells)}; goals {string.Join(' ', counters)}; {string.Join(' ', Player.SessionCheck.FindLeftovers(session))}";
        }

        public void Dispose() => Board.Dispose();
    }
}
