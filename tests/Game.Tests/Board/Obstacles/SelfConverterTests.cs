/*
 * Compares two items that turn into a special piece: a spark does so by itself, a gift when it is
 * tapped, which uses a move.
 */
using Tallbrook.Board.Composite;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class SelfConverterTests
{
    /// <summary>
    /// The hit converts the gift by a call to its manager instead of a blast.
    /// </summary>
    public static readonly ObstacleCase Case = new("...", static level => level.AddObstacle("gift_tnt", 0))
    {
        Hit = static board => board.Session.Systems.OfType<SelfConverterComponentManager>().First().UseSelfConverter(board[0, 0]),
    };

    [Fact]
    public void A_spark_converts_by_itself_and_a_gift_for_a_move()
    {
        using TestBoard board = TestBoard.From(".g.", setUp: static level =>
        {
            level.AddObstacle("spark", 0);
            level.AddObstacle("gift_tnt", 2);
        });
        board.Step(20);
        board.Settle();
        Assert.Equal(("+g?", 0), (board.ToString(), board.Session.MoveCounter.MovesUsed));

        // A double click doesn't set off at once what was in it.
        board.Tap((2, 0));
        board.Step(5);
        board.Tap((2, 0));
        board.Settle();
        // The second tap came 5 frames after the first. It neither set off the new * nor cost
        // another move, while a tap 30 frames later does cost one.
        Assert.Equal(("+g*", 1, 0), (board.ToString(), board.Session.MoveCounter.MovesUsed, board.GoalLeft("gift_tnt")));
        board.Step(30);
        board.Tap((2, 0));
        board.Settle();
        Assert.Equal(2, board.Session.MoveCounter.MovesUsed);
    }
}
