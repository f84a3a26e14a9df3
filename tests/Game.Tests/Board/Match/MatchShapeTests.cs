/*
 * Checks how match shapes are turned, stripped of duplicates and changed into the patterns one
 * step short of a match. Shapes are written as rows from the top down, X for a cell and O for a
 * gap, while coordinates and SourceIndex count from the bottom.
 */
using Tallbrook.Board.Match;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Game.Tests.Board.Match;

public sealed class MatchShapeTests
{
    /// <summary>
    /// The shape is passed twice, so duplicates must go too. Mirror images count: XXO OXX has two
    /// directions and its mirror two more.
    /// </summary>
    [Theory]
    [InlineData("XXX", 2)]
    [InlineData("XX XX", 1)]
    [InlineData("XOO XOO XXX", 4)]
    [InlineData("XXO OXX", 4)]
    [InlineData("XXO OOX", 8)]
    public void A_shape_counts_once_in_each_direction(string rows, int count)
    {
        List<MatchShape> shapes = [];
        MatchShapeUtility.FillOrientations([Shape(rows), Shape(rows)], shapes);

        Assert.Equal(count, shapes.Count);
    }

    [Fact]
    public void The_first_of_equal_shapes_keeps_its_reward()
    {
        List<MatchShape> shapes = [];
        // The second shape gives a row and a column. The row is already there with reward 1, so
        // only the column brings reward 2.
        MatchShapeUtility.FillOrientations([new() { Rows = ["XXXX"], Reward = 1, GenerateOrientations = false }, new() { Rows = ["XXXX"], Reward = 2 }], shapes);

        Assert.Equal([("XXXX\n", 1), ("X\nX\nX\nX\n", 2)], shapes.Select(shape => (shape.ToString(), shape.Reward.Value)));
    }

    [Theory]
    [InlineData("XXX", "s.XX", "s.. .XX", ".XX s..", "X.X .s.", ".s. X.X", "XX.s", "XX. ..s", "..s XX.")]
    [InlineData("XXXX", "X.XX .s..", ".s.. X.XX", "XX.X ..s.", "..s. XX.X")]
    [InlineData("XOO XOO XXX", ".X.. .X.. s.XX", "X.. X.. .XX s..")]
    public void The_moves_to_a_match_are_derived_from_it(string match, params string[] moves)
    {
        List<MatchShape> matches = [Shape(match)];
        // With lines of three known as matches, s.XXX is no move to XXXX, as its XXX would have
        // matched already.
        if (match != "XXX")
            matches.AddRange([Shape("XXX"), Shape("X X X")]);
        List<MatchShape> shapes = [];
        MatchShapeUtility.FillMoves(matches, shapes);

        // Keeps the moves with as many cells as the first match, leaving out those to the added
        // lines.
        Assert.Equal(moves.Order(), shapes.Where(shape => shape.EnabledCount == matches[0].EnabledCount).Select(Draw).Order());
    }

    internal static MatchShape Shape(string rows, float score = 0f) => new() { Rows = rows.Split(' '), Score = score };

    /// <summary>
    /// XXOOX would need two steps, and three cells can't make XXXX; both give no move.
    /// </summary>
    [Theory]
    [InlineData("XXOX", "XXX", "3,0 2,0")]
    [InlineData("XOXX", "XXX", "0,0 1,0")]
    [InlineData("XOX OXO", "XXX", "1,0 1,1")]
    [InlineData("XX OX", "XX XO", "1,0 0,0")]
    [InlineData("XXOOX", "XXX", null)]
    [InlineData("XXOX", "XXXX", null)]
    public void A_pattern_knows_the_step_that_makes_a_shape_of_it(string before, string after, string? step)
    {
        MatchShape pattern = new() { Rows = before.Split(' ') };
        bool isFound = pattern.TryGetMove([new MatchShape { Rows = after.Split(' ') }], out Vector2Int from, out Vector2Int to);
        Assert.Equal(step, isFound ? $"{from.X},{from.Y} {to.X},{to.Y}" : null);
    }

    private static string Draw(MatchShape move)
    {
        string board = string.Join(' ', move.Rows).Replace('O', '.');
        return new ChainMap(board).Draw([(move.SourceIndex, 's')]);
    }
}
