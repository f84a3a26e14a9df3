using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Board.Simulation;

public sealed class DropSearchTests
{
    [Theory]
    // Four cells in a row each, the lowest row first; 0 is filled
    [InlineData("1103 2230", 1f, 10, true)]
    [InlineData("1103 2230", 0f, 10, false)]
    // Four in a line would make a special piece
    [InlineData("1110 2323", 1f, 10, true)]
    [InlineData("1110 2323", 1f, 0, false)]
    public void Easy_fillings_go_on_with_a_line_and_hard_ones_do_not(string cells, float easiness, int maxBoosters, bool expected)
    {
        RandomCache.Seed(1);
        int[] board = [.. cells.Where(char.IsDigit).Select(cell => cell - '0')];
        int[] openSlots = [.. Enumerable.Range(0, board.Length).Where(slot => board[slot] == 0)];
        DropSearch search = new(width: 4, height: 2)
        {
            Matches = [new MatchShape(4, 1, 0b1111) { Score = 3, Reward = 9 }, new MatchShape(3, 1, 0b111) { Score = 1 }],
            Moves = [],
            Beginnings = [],
        };
        search.Fill(board, openSlots, [new WeightedItem(1, 1f), new WeightedItem(2, 1f), new WeightedItem(3, 1f)], easiness, maxBoosters);
        Assert.DoesNotContain(0, board);
        Assert.Equal(expected, board[openSlots[0]] == 1);
    }

    /// <summary>A small match under a gap is worth so much to a hard filling that it never comes.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_locked_cell_above_a_match_is_no_gap(bool isDisabled, bool matches)
    {
        RandomCache.Seed(1);
        int[] board = [1, 1, 0, -1, 0, 0];
        DropSearch search = new(width: 3, height: 2)
        {
            Matches = [new MatchShape(3, 1, 0b111) { Score = -1 }],
            Moves = [],
            Beginnings = [],
            IsDisabled = _ => isDisabled,
        };
        search.Fill(board, [2, 4, 5], [new WeightedItem(1, 1f), new WeightedItem(2, 1f)], easiness: 0f, maxBoosters: 0);
        Assert.Equal(matches, board[2] == 1);
    }
}
