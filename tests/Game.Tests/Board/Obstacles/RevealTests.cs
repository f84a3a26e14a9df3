/*
 * Checks the outlines round clouds, first on bare shapes and then on a board. The first test turns
 * a picture into an island, takes outlines until no corner is left and compares them as texts of
 * columns and rows. The second removes clouds and checks that events and outlines follow. The
 * board's border gets no line, so an outline is open where the island touches it.
 */
using System.Numerics;
using Tallbrook.Board.Composite;
using Tallbrook.Board.Events;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class RevealTests
{
    public static readonly ObstacleCase Clouds = new("gbyg", static level => level.AddObstacle("cloud", 0, 1, 2));

    [Theory]
    [InlineData(".../.#./...", "11 12 22 21 closed")]
    [InlineData("..../.##./.##./....", "11 12 13 23 33 32 31 21 closed")]
    [InlineData("..../.##.", "10 11 21 31 30")]
    [InlineData("###/#.#/###", "11 12 22 21 closed")]
    [InlineData(".#./.#.", "10 11 12", "20 21 22")]
    [InlineData("##/##")]
    [InlineData("...../.###./.#.#./.###./.....", "11 12 13 14 24 34 44 43 42 41 31 21 closed", "22 23 33 32 closed")]
    [InlineData("...../.##../.#.#./.###./.....", "11 12 13 14 24 34 33 43 42 41 31 21 closed", "22 23 33 32 closed")]
    public void Outlines_follow_the_edge_of_an_island_except_along_the_border(string rows, params string[] outlines)
    {
        // Pictures start with the top row but slot 0 is at the bottom left, so the lines are
        // reversed before the cells are numbered.
        string[] lines = [.. rows.Split('/').Reverse()];
        Island island = new(capacity: 8, isClosed: true);
        island.Cells.AddRange(from cell in string.Concat(lines).Index() where cell.Item == '#' select cell.Index);
        IslandShape shape = new(island, lines[0].Length, lines.Length);
        List<string> found = [];
        // An island can have several outlines, such as its outside and a hole. In the last picture
        // both pass through corner 33 and still come out separately.
        while (shape.HasNotConnectedCorners())
        {
            Island outline = shape.GetSimplifiedShape();
            found.Add(Describe(outline.ConnectionPoints) + (outline.IsClosed ? " closed" : ""));
        }

        // For "..../.##." the line is 10 11 21 31 30: it leaves out the bottom border and keeps
        // 21, though that lies on a straight stretch.
        Assert.Equal(outlines, found);
    }

    [Fact]
    public void A_match_or_a_blast_takes_a_cloud_away_and_its_cell_shows_in_the_next_frame()
    {
        using TestBoard board = TestBoard.From("gbyg", setUp: Clouds.SetUp);
        RevealObstacleComponentManager clouds = board.Session.GetSystem<RevealObstacleComponentManager>()!;
        BeforeBoardMeshGeneratedEvent mesh = new();
        board.Session.EventManager.SendEvent(ref mesh);
        Assert.Equal([0, 1, 2], mesh.TransparentCells);
        // The clouds fill columns 0 to 2 of a single row, so their one edge inside the board is at
        // corner column 3.
        Assert.Equal(["30 31"], Outlines());

        board.Record<OnBoardBGStatusChangedEvent>(evt => $"{evt.CellIndex}");
        board.MatchAt('g', 3);
        board.Blast(0);
        Assert.Empty(board.TakeEvents());
        board.Step(2);
        Assert.Equal(["2", "0"], board.TakeEvents());
        Assert.Equal(["10 11", "20 21"], Outlines());
        board.Settle();
        // A cloud shields nothing from a blast.
        Assert.Equal((".byg", 1), (board.ToString(), board.GoalLeft("cloud")));

        board.Blast(1);
        board.Settle();
        Assert.Empty(Outlines());

        string[] Outlines() => [.. clouds.Outlines.Select(line => Describe(line.Points))];
    }

    /// <summary>Each corner as its column and row.</summary>
    private static string Describe(IEnumerable<Vector3> points) => string.Join(' ', points.Select(point => $"{(int)(point.X + 0.5f)}{(int)(point.Y + 0.5f)}"));
}
