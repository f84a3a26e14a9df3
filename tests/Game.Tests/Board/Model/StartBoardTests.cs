/*
 * Checks how the gaps of a level are filled with random items at the start: the board must be
 * full, rest without a match and offer a move. FillGaps turns the empty cells of a drawn level
 * into group entries before the session starts, and the session picks the items. Comparing the
 * board text before and after Settle shows that nothing matched or fell. The last test runs
 * StartBoardSearch alone, without a session.
 */
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class StartBoardTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Random_items_fill_the_gaps_so_that_the_player_has_the_first_move(int seed)
    {
        using TestBoard board = TestBoard.From("""
            .....
            .r*#.
            .....
            ..-..
            .....
            """, seed: seed, setUp: level => FillGaps(level, "rgby"));
        string start = board.ToString();
        board.Settle();

        Assert.Equal(start, board.ToString());
        Assert.Equal((2, 'r', '*', '#', '-'), (start.Split('\n').Length - 3, start[7], start[8], start[9], start[20]));
        Assert.DoesNotContain('.', start);
        Assert.True(board.Session.GetSystem<MatchManager>()!.Solver.AnySolutionExists());
    }

    /// <summary>
    /// With a single kind of item, three cells in a row can only become a match. The search gives
    /// up after 1024 tries, reports it once and leaves the gaps open.
    /// </summary>
    [Fact]
    public void A_board_that_can_have_no_good_start_stays_empty()
    {
        using TestBoard board = TestBoard.From("...", setUp: level => FillGaps(level, "r"));

        Assert.Contains("No valid states found in 1024 iterations", Assert.Single(board.TakeErrors()), StringComparison.Ordinal);
        Assert.Equal("...", board.ToString());
    }

    [Fact]
    public void Every_level_of_the_game_begins_with_a_full_board_and_a_move()
    {
        using TestBoard board = TestBoard.From("rgb");
        foreach (LevelV2 level in ShippedLevels.All)
        {
            board.Runner.StartLevel(level, GameSessionTriggerType.PlayTest);
            string start = board.ToString();
            Assert.DoesNotContain('.', start);
            Assert.True(board.Session.GetSystem<MatchManager>()!.Solver.AnySolutionExists(), level.Name);
            board.Settle();
            // Only an item without a letter may have turned into another.
            Assert.Equal(start, string.Concat(board.ToString().Select((letter, place) => start[place] == '?' ? '?' : letter)));
        }
    }

    [Fact]
    public void The_start_can_be_easy_or_hard()
    {
        List<MatchShape> lines = [];
        List<MatchShape> moves = [];
        MatchShapeUtility.FillOrientations([new MatchShape { Rows = ["XXX"], Score = 1f }], lines);
        MatchShapeUtility.FillMoves(lines, moves);
        // An open 6 by 6 board: -1 marks a cell without a placed item. The single shape is three
        // in a row, with its orientations and the moves that lead to it derived above.
        StartBoardSearch search = new()
        {
            Width = 6,
            Height = 6,
            PlacedItems = [.. Enumerable.Repeat(-1, 36)],
            Mask = [.. Enumerable.Repeat((byte)1, 36)],
            OpenCells = [.. Enumerable.Range(0, 36).Select(slot => (slot, 0))],
            TileGroups = [new TileGroup { Items = [new(11, 1f), new(12, 1f), new(13, 1f), new(14, 2f)] }],
            Matches = lines,
            Moves = moves,
            RatedMoves = moves,
        };
        // A fixed seed makes both boards repeatable, so the score ranges below can be narrow
        // enough to tell hard from easy.
        RandomCache.Seed(1);

        Assert.InRange(Rate(search.Find(ease: 0f)), 1f, 3f);
        Assert.InRange(Rate(search.Find(ease: 1f)), 6f, 20f);

        float Rate(int[] board) => MatchSolver2.GetScore(board, 6, 6, moves, disallowExtensions: false);
    }

    /// <summary>
    /// Gives each enabled cell without a drawn item an entry for the one group set here, whose
    /// index is 0. The letters weigh the same. Shape and Items must already be set.
    /// </summary>
    private static void FillGaps(LevelV2 level, string letters)
    {
        level.TileGroups = [new TileGroup { Items = [.. letters.Select(letter => new WeightedItem(TestBoard.TemplateOf(letter).Guid, 1f))] }];
        for (int slot = 0; slot < level.SlotCount; slot++)
        {
            if (level.Shape![slot] == LevelShapeEntry.Enabled && !level.Items!.Exists(entry => entry.Slot == slot))
                level.Items.Add(new LevelItemEntry(Id: 0, IsGroup: true, slot, Layer.Default));
        }
    }
}
