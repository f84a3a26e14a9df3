/*
 * Checks how a queue of spawn steps refills a board: the order and count of steps, groups, goals
 * that are done, and drops steered by difficulty. Most tests build a board one cell wide with
 * CreateColumn, which turns a short text into the level's last spawn entry with the help of
 * ToTile. On boards filled with '-', Clear then opens the cells, Settle lets the simulation run
 * out, and the board's text or the recorded creations are compared.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Simulation;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Game.Tests.Board.Simulation;

public sealed class SpawnManagerTests
{
    /// <summary>
    /// The count of a group means whole passes, not items: "01 y1" drops r, g and b of group 0 once
    /// and then y, so the column reads .ybgr from the top. A step with count 0 is not left again,
    /// which is why no y follows in "00 y1".
    /// </summary>
    [Theory]
    // A letter for an item, a digit for a group, _ for nothing; then how often, 0 for ever. The first to fall lies at the bottom
    [InlineData("p2 _5 r1", ".rpp")]
    [InlineData("01 y1", ".ybgr")]
    [InlineData("02 y1", ".ybgrbgr")]
    [InlineData("00 y1", "rbgr")]
    [InlineData("11 y1", ".yp")]
    [InlineData("10", "pp")]
    public void A_queue_is_worked_off_step_by_step(string queue, string expected)
    {
        using TestBoard board = CreateColumn(expected.Length, queue);
        board.Settle();
        Assert.Equal(expected, board.ToString().Replace("\n", "", StringComparison.Ordinal));
    }

    [Fact]
    public void A_special_piece_from_a_queue_is_hidden_until_it_has_entered_the_board()
    {
        using TestBoard board = CreateColumn(height: 2, "*1", filling: '-');
        board.Clear('-');
        // After two steps the new item already owns the top cell while its picture is still
        // sliding in, so the mask has to be on. The same picture is looked at again after Settle.
        board.Step(2);
        SceneObject picture = board.Session.GraphicManager.GetTransform(board[0, 1]).SceneObject;
        Assert.Equal(MaskMode.VisibleInsideMask, picture.GetComponentInChildren<SpriteMeshRenderer>()!.MaskMode);

        board.Settle();
        Assert.Equal(MaskMode.None, picture.GetComponentInChildren<SpriteMeshRenderer>()!.MaskMode);
    }

    [Fact]
    public void A_queue_that_names_nothing_is_reported_once()
    {
        using TestBoard board = CreateColumn(height: 2, "r1 71");
        board.Settle();
        Assert.Contains("Spawn item template with id -1 was not found (IsGroup:True, Id:7)", Assert.Single(board.TakeErrors()), StringComparison.Ordinal);
    }

    [Fact]
    public void Items_fall_in_where_the_board_ends_above()
    {
        using TestBoard board = TestBoard.From("""
            #..-
            ..#-
            """, refill: "rgb");
        // The top of the right column may not spawn while the scope below is held, so that column
        // stays empty after Clear.
        int last = board.SlotOf((3, 1));
        using (board.Session.BoardManager.AddFlags(last, BoardFlags.DisableSpawn))
        {
            board.Clear('-');
            board.Settle();
            Assert.Equal("""
                #gr.
                rr#.
                """, board.ToString());
        }
    }

    [Fact]
    public void A_column_whose_queue_has_run_dry_is_filled_from_the_sides()
    {
        using TestBoard board = TestBoard.From("""
            r.
            g.
            y.
            """, setUp: level => level.Spawns![^1] = new SpawnEntry([new SpawnQueueItem(new Tile(IsGroup: false, TestBoard.TemplateOf('b').Guid), 1)]));
        // The one b lands at the bottom of the right column and ends the queue. The cell above it
        // can then be filled only by r, which slides over from the left, so both top cells stay
        // empty.
        board.Settle();
        Assert.Equal("""
            ..
            gr
            yb
            """, board.ToString());
        Assert.False(board.Session.GetSystem<SpawnManager>()!.CanSpawn());
    }

    [Fact]
    public void What_no_goal_needs_any_more_stops_falling_unless_it_can_be_matched()
    {
        using TestBoard board = CreateColumn(height: 3, "*1 r1 *0", filling: '-');
        // Both chains are reported as done before anything falls. The '*' steps are then passed
        // over, even the endless one, while r still comes because a colour can be matched.
        foreach (char letter in "*r")
            board.Session.EventManager.SendEvent(new GoalRequiredCountReachedEvent(TestBoard.TemplateOf(letter).Chain.Guid, GoalFlags.None));
        board.Clear('-');
        board.Settle();
        Assert.Equal(".\n.\nr", board.ToString());
    }

    [Fact]
    public void A_group_goes_on_where_it_was_when_another_step_leaves_the_queue()
    {
        using TestBoard board = CreateColumn(height: 1, "00 *1", filling: '-');
        board.Clear('-');
        board.Settle();
        // By now r, the first member of the group, has fallen. Dropping the '*' step must not
        // start the group afresh, or the next item would be r again instead of g.
        board.Session.EventManager.SendEvent(new GoalRequiredCountReachedEvent(TestBoard.TemplateOf('*').Chain.Guid, GoalFlags.None));
        board.Clear('r');
        board.Settle();
        Assert.Equal("g", board.ToString());
    }

    [Fact]
    public void While_moves_are_rewarded_all_queues_bring_colors()
    {
        using TestBoard board = CreateColumn(height: 4, "*1", filling: '-');
        // The queue holds a single '*', yet the four cells must fill with colours only; the
        // pattern below admits neither '*' nor an empty cell.
        board.Session.EventManager.SendEvent(new LevelSuccessWithMovesLeftEvent(movesLeft: 3));
        board.Clear('-');
        board.Settle();
        Assert.Matches("^[rgbyp\n]+$", board.ToString());
    }

    [Theory]
    [InlineData(1f, true)]
    [InlineData(0f, false)]
    public void What_is_chosen_falls_after_what_has_to_and_matches_in_easy_levels(float easiness, bool expected)
    {
        using TestBoard board = CreateColumn(height: 4, "p1 00", filling: '-', level => level.DifficultyConfig = new DifficultyConfigId("Medium"));
        board.Session.DynamicDifficultyManager.CurrentDifficultyConfig!.EasinessByDifficulty = Curve.Constant(easiness);
        board.Host.Data.Fill(board.Session.GetSystem<SpawnManager>()!, """{ "m_enableManipulation": true }""", "test");
        // Ids are recorded in order of creation, so the first is the p that the queue demands and
        // the next three are the chosen ones.
        board.Record<ItemCreatedEvent>(evt => $"{evt.Item.TemplateId}");
        board.Clear('-');
        board.Settle();

        string[] items = board.TakeEvents();
        Assert.Equal($"{TestBoard.TemplateOf('p').Guid}", items[0]);
        Assert.Equal(expected, items[1] == items[2] && items[2] == items[3]);
    }

    /// <summary>By the game's own scores a hard level lets no match fall.</summary>
    [Theory]
    [InlineData("m_autoShapes")]
    [InlineData("m_oneMoveShapes")]
    public void A_designers_patterns_rate_the_drops_in_place_of_the_games(string list)
    {
        using TestBoard board = CreateColumn(height: 4, "p1 00", filling: '-', level => level.DifficultyConfig = new DifficultyConfigId("Medium"));
        board.Host.Data.Fill(
            board.Session.GetSystem<SpawnManager>()!,
            $$"""{ "m_enableManipulation": true, "{{list}}": [{ "Rows": ["XXX"], "Score": -500 }] }""",
            "test");
        // The pattern goes in before the restart so that the level begins with it. Easiness and
        // recorder are set afterwards, for the session that is then played.
        board.Restart();
        board.Session.DynamicDifficultyManager.CurrentDifficultyConfig!.EasinessByDifficulty = Curve.Constant(0f);
        board.Record<ItemCreatedEvent>(evt => $"{evt.Item.TemplateId}");
        board.Clear('-');
        board.Settle();

        // Easiness 0 gives mixed drops in the theory above, so three equal ones after p show the
        // pattern at work. It is written as a row but has to count in this column too.
        Assert.Single(board.TakeEvents()[1..4].Distinct());
    }

    /// <summary>
    /// A step is two characters, so its count runs from 0 to 9. setUp is called last and can
    /// therefore override what was set here.
    /// </summary>
    private static TestBoard CreateColumn(int height, string queue, char filling = '.', Action<LevelV2>? setUp = null) =>
        TestBoard.From(string.Join('\n', Enumerable.Repeat(filling, height)), setUp: level =>
        {
            level.TileGroups = [new TileGroup { IsLooping = true, Items = [Member('r'), Member('g'), Member('b')] }, new TileGroup { Items = [Member('p')] }];
            level.Spawns![^1] = new SpawnEntry([.. queue.Split(' ').Select(step => new SpawnQueueItem(ToTile(step[0]), step[1] - '0'))]);
            setUp?.Invoke(level);
        });

    private static WeightedItem Member(char letter) => new(TestBoard.TemplateOf(letter).Guid, 1f);

    private static Tile ToTile(char letter) =>
        char.IsDigit(letter) ? new Tile(IsGroup: true, letter - '0') : new Tile(IsGroup: false, letter == '_' ? -1 : TestBoard.TemplateOf(letter).Guid);
}
