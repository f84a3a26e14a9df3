/*
 * Checks how LevelGoalsHelper works out the goals of a level from its board, its spawn queues and
 * the goals it lists. The constructor registers the data types and then adds five templates, each
 * with a component or flag that changes the counting. CreateLevel lays items out in one row, and
 * Calculate reduces the result to pairs of chain and count, in the order returned. Goal overrides
 * are kept in static state, so Dispose caches those of an empty level before the host goes.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class LevelGoalsTests : IDisposable
{
    private const int Crate = 11;
    private const int Barrel = 12;
    private const int Letter = 13;
    private const int MailBox = 14;
    private const int Toy = 15;

    private readonly HeadlessHost m_host = new();
    private readonly ItemDatabase m_database = new();

    public LevelGoalsTests()
    {
        m_host.Host.Data.Register(typeof(ItemDatabase).Assembly);
        Add(Crate, """ "m_flags": "PotentialGoal" """);
        // Every barrel counts as 2 towards its goal.
        Add(Barrel, """ "m_flags": "PotentialGoal", "m_goalCount": 2 """);
        Add(Letter, """ "m_flags": "PotentialGoal" """);
        // A mailbox is no goal itself, but each one adds 5 letters.
        Add(MailBox, $$""" "Components": [{ "$type": "AdditionalGoal", "TemplateId": { "Value": {{Letter}} }, "Count": 5 }] """);
        Add(Toy, """ "m_flags": "PotentialGoal", "Components": [{ "$type": "SingleGoalPerChain" }] """);
    }

    public void Dispose()
    {
        LevelGoalsHelper.CacheOverridenGoals(new LevelV2(), m_database);
        m_host.Dispose();
    }

    [Fact]
    public void The_board_adds_what_the_level_does_not_list()
    {
        LevelV2 level = CreateLevel([Crate, Crate, Crate, Barrel, Barrel, MailBox, MailBox, Toy, Toy]);
        level.Goals = [new LevelGoalV2(Crate, 2, GoalFlags.Animated)];

        // Two toys count once for their chain, two mailboxes give 2 x 5 letters and two barrels 2
        // x 2. The listed crate goal keeps its 2 although three crates are on the board.
        Assert.Equal([(Toy, 1), (Letter, 10), (Barrel, 4), (Crate, 2)], Calculate(level));

        // Listing a goal with a count of 0 keeps the calculated one out.
        level.Goals.Add(new LevelGoalV2(Letter, 0, GoalFlags.None));
        Assert.DoesNotContain((Letter, 10), Calculate(level));
    }

    [Fact]
    public void What_falls_into_the_board_counts_as_well()
    {
        LevelV2 level = CreateLevel([Barrel]);
        // Both slots have the queue, but the disabled one doesn't count. Slot 0 brings 3 barrels
        // worth 2 each, and with the barrel on the board that makes 6 + 2 = 8.
        level.Shape![1] = LevelShapeEntry.Disabled;
        SpawnEntry queue = new([new SpawnQueueItem(new Tile(false, Barrel), 3), new SpawnQueueItem(new Tile(false, Crate), -1)]);
        level.Spawns = [queue, queue];

        Assert.Equal([(Barrel, 8)], Calculate(level));
        // The crates with a count of -1 appear as 0 among the spawn goals and are missing from the
        // final ones.
        Assert.Equal([(Crate, 0), (Barrel, 6)], LevelGoalsHelper.CalculateSpawnGoals(level, m_database).Select(goal => (goal.ChainId.Value, goal.Count)));
    }

    [Fact]
    public void Chains_that_count_for_the_same_goal_make_one()
    {
        const int WetCrate = 16;
        Add(WetCrate, $$""" "m_flags": "PotentialGoal", "Components": [{ "$type": "OverrideGoal", "ItemId": { "Value": {{Crate}} } }] """);

        // One wet crate and two crates add up to 3 under the chain of the crate.
        Assert.Equal([(Crate, 3)], Calculate(CreateLevel([WetCrate, Crate, Crate])));
        Assert.Equal(Crate, LevelGoalsHelper.GetGoalChainId(WetCrate));
    }

    [Fact]
    public void A_level_with_an_unknown_item_has_no_goals()
    {
        // One unknown id empties the whole result, including the goal for the known crate.
        Assert.Empty(Calculate(CreateLevel([Crate, 99])));
        Assert.Equal("Item template with id 99 not found in database", Assert.Single(m_host.TakeErrors()).Message);
    }

    /// <summary>
    /// The row is one slot longer than the items, so the last slot is enabled but empty.
    /// </summary>
    private static LevelV2 CreateLevel(int[] items) => new()
    {
        Width = items.Length + 1,
        Height = 1,
        Shape = [.. Enumerable.Repeat(LevelShapeEntry.Enabled, items.Length + 1)],
        Items = [.. items.Select((item, slot) => new LevelItemEntry(item, false, slot, Layer.Default))],
    };

    private (int Chain, int Count)[] Calculate(LevelV2 level) =>
        [.. LevelGoalsHelper.CalculateGoals(level, m_database).Select(goal => (goal.ChainId.Value, goal.Count))];

    /// <summary>Adds a template with a chain of the same id.</summary>
    private void Add(int id, string json)
    {
        ItemTemplate template = new() { Guid = id, Chain = new ItemChain { Guid = id } };
        // The doubled braces become the outer braces of the JSON object, so callers pass just its
        // members.
        m_host.Host.Data.Fill(template, $"{{ {json} }}", "item");
        m_database.Add(template);
    }
}
