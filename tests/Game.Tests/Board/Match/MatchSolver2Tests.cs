/*
 * Runs the solver's functions on plain arrays of numbers, stored from the bottom row up, where
 * equal numbers above 0 can form a shape. ChainMap supplies the drawn boards.
 */
using Tallbrook.Board.Match;

namespace Tallbrook.Game.Tests.Board.Match;

public sealed class MatchSolver2Tests
{
    /// <summary>
    /// In the second case slots 3 to 6 all hold a, but across a row's end. The last flag forbids an
    /// equal number in a gap of the shape: XO XX fails on four a, yet a longer line such as aaaa
    /// still holds XXX.
    /// </summary>
    [Theory]
    [InlineData("aaaa", "XXX", true, true)]
    [InlineData("aaa. ...a", "XXXX", false, false)]
    [InlineData("bbaa aabb", "XXXX", false, false)] // no shape goes on in the next row
    [InlineData("aa", "XXX", false, false)]
    [InlineData("... ...", "XXX", false, false)]
    [InlineData("aa ab", "XX XO", true, true)]
    [InlineData("aa aa", "XO XX", true, false)]
    [InlineData("aa aa", "XX OX", true, true)] // gaps in front of the first cell don't count
    public void A_shape_is_found_on_equal_numbers(string board, string shape, bool exists, bool existsAlone)
    {
        ChainMap map = new(board);

        Assert.Equal(exists, MatchSolver2.ShapeExists(map.Values, map.Width, map.Height, [MatchShapeTests.Shape(shape)], disallowExtensions: false));
        Assert.Equal(existsAlone, MatchSolver2.ShapeExists(map.Values, map.Width, map.Height, [MatchShapeTests.Shape(shape)], disallowExtensions: true));
    }

    [Fact]
    public void The_places_of_shapes_share_no_cell()
    {
        ChainMap map = new("aaabbb aaaacc");
        MatchShape[] shapes = [MatchShapeTests.Shape("XXXX", score: 4f), MatchShapeTests.Shape("XXX", score: 1.5f)];
        // A copy, because FindShapes overwrites the cells it uses with -1 and GetScore needs them
        // whole: 4 + 1.5 + 1.5 = 7.
        int[] board = [.. map.Values];
        ShapeMatch[] matches = new ShapeMatch[8];
        int count = MatchSolver2.FindShapes(board, map.Width, map.Height, shapes, matches, disallowExtensions: false);

        Assert.Equal([new(0, new(0, 0)), new(1, new(0, 1)), new(1, new(3, 1))], matches[..count]);
        Assert.Equal([-1, -1, -1, -1, 'c', 'c', -1, -1, -1, -1, -1, -1], board);
        Assert.Equal(7f, MatchSolver2.GetScore(map.Values, map.Width, map.Height, shapes, disallowExtensions: false));
    }

    [Fact]
    public void Single_places_are_found_tested_and_cleared()
    {
        MatchShape row = new(3, 1, 0b111);
        int[] board = [1, 1, 1, 1, 3, 4, 1, 1, 1];

        // Starting at column 1 skips the row at (0, 0), so the one at (0, 2) is found.
        Assert.True(MatchSolver2.ShapeExists(board, 3, 3, row, out int x, out int y, disallowExtensions: false, x0: 1));
        Assert.Equal((0, 2), (x, y));
        Assert.True(MatchSolver2.ShapeExists(board, 3, 3, row, 0, 1, disallowExtensions: false, target: null));
        Assert.False(MatchSolver2.ShapeExists(board, 3, 3, row, 0, 1, disallowExtensions: false, target: 1));

        MatchSolver2.ClearShapes(board, 3, 3, [row, new MatchShape(1, 3, 0b111)]);
        // Row and column share slot 0 and both go. The upper row loses just slot 6, which belongs
        // to the column.
        Assert.Equal([0, 0, 0, 0, 3, 4, 0, 1, 1], board);
    }
}
