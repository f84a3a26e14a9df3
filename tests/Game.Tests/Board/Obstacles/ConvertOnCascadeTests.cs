/*
 * Checks clams that switch between level 1, shut, and level 2, open, after a move. Both tests use
 * MakeBoard, which puts a shut clam on cell 0 and an open one on cell 2, so that a match on cell 1
 * touches both.
 */
namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class ConvertOnCascadeTests
{
    public static readonly ObstacleCase Case = new("...", static level => level.AddObstacle("clam_2", 0));

    [Fact]
    public void Only_an_open_clam_is_hurt_and_it_counts_when_its_pearl_arrives()
    {
        using TestBoard board = MakeBoard();
        board.Blast(0);
        board.MatchAt('g', 1);
        board.Step(20);
        // Neither blast nor match hurts the shut clam. The open one has left the board, but the
        // goal stays at 2 until its pearl lands.
        Assert.Equal(("?g.", 2), (board.ToString(), board.GoalLeft("clam_1")));
        board.Step(30);
        Assert.Equal(1, board.GoalLeft("clam_1"));
    }

    [Theory]
    [InlineData(9, 1, 1)]
    [InlineData(9, 2, 1)]
    [InlineData(3, 1, 1)]
    [InlineData(2, 1, 2)]
    [InlineData(3, 2, 2)]
    public void Clams_switch_once_the_board_rests_but_none_shuts_for_the_last_move(int movesLeft, int quickMoves, int levelOfOpenOne)
    {
        using TestBoard board = MakeBoard();
        // Moves are heard once the board has slid in.
        board.Step(120);
        board.Session.MoveCounter.MovesLeft = movesLeft;
        for (int i = 0; i < quickMoves; i++)
            board.Session.MoveCounter.UseMove();
        board.Step(5);
        Assert.Equal(1, board[0, 0].Level);
        board.Step(60);
        // Two quick moves switch the clams once, not there and back. With one move left, from 2 -
        // 1 or 3 - 2, the open clam stays open.
        Assert.Equal((2, levelOfOpenOne), (board[0, 0].Level, board[2, 0].Level));
        board.MatchAt('g', 1);
        board.Step(60);
        // A clam that has shut ignores the match and leaves 2 - 1 = 1 to collect.
        Assert.Equal(2 - levelOfOpenOne, board.GoalLeft("clam_1"));
    }

    private static TestBoard MakeBoard() => TestBoard.From(".g.", setUp: static level =>
    {
        level.AddObstacle("clam_1", 0);
        level.AddObstacle("clam_2", 2);
    });
}
