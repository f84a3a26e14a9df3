/*
 * Plays thirty hasty gestures on a random board, many of them while items are still falling, and
 * checks that it comes to rest with no match left in it. The seed feeds the rows, the refill and
 * the gestures, so a failing case can be repeated. The final check reads the board as chains and
 * searches it with the basic shapes of the match logic.
 */
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;

namespace Tallbrook.Game.Tests.Board.Match;

public sealed class RestlessPlayerTests
{
    private const int Size = 8;

    [Theory]
    [InlineData(1, 30)]
    [InlineData(2, 60)]
    [InlineData(3, 120)]
    public void Whatever_the_player_does_meanwhile_the_board_comes_to_rest_without_a_match(int seed, int framesPerSecond)
    {
        Random random = new(seed);
        string rows = string.Join('\n', Enumerable.Range(0, Size).Select(_ => new string(random.GetItems<char>("rrgbyprgbypgbyp-|*#", Size))));
        using TestBoard board = TestBoard.From(rows, refill: new string(random.GetItems<char>("rgbyp", 97)), seed);
        board.FrameSeconds = 1.0 / framesPerSecond;
        MatchManager match = board.Session.GetSystem<MatchManager>()!;
        for (int i = 0; i < 30; i++)
        {
            (int X, int Y) cell = (random.Next(Size), random.Next(Size));
            if (random.Next(3) == 0)
                board.Tap(cell);
            else if (match.Solver.GetAllSolutions() is [var move, ..] && random.Next(2) == 0)
                board.Swipe((move.SrcCell % Size, move.SrcCell / Size), (move.DstCell % Size, move.DstCell / Size));
            else
                board.Swipe(cell, random.Next(2) == 0 ? (cell.X + 1, cell.Y) : (cell.X, cell.Y - 1));
            // Waits 0 to 19 frames, often too short for the last gesture to finish.
            board.Step(random.Next(20));
        }

        board.Settle();
        int[] chains = new int[Size * Size];
        // With no slot flags to exclude, a cell that is still locked counts as well, so a
        // forgotten lock cannot hide a match.
        board.Session.BoardManager.GetDefaultLayerChainMask(chains, BoardFlags.None, BoardFlags.LinkItem, useTemplateId: false);
        Assert.False(MatchSolver2.ShapeExists(chains, Size, Size, match.Logic.FundamentalShapes, disallowExtensions: false), board.ToString());
    }
}
