/*
 * Sends one of two crates to its goal and checks that it counts once, whether the flight is
 * disposed or runs out of time.
 */
using Tallbrook.Board.Flow;
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class GoalFlightTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_unit_holds_the_level_open_and_counts_once_also_if_it_never_lands(bool lands)
    {
        using TestBoard board = TestBoard.From("11");
        WinConditionManager goals = board.Session.WinConditionManager;
        goals.TryGetItemIndex(board[0, 0].Chain, out int index);
        GoalFlight flight = GoalFlight.Collect(board.Session, board[0, 0]);
        board.Step(30);
        // The crate has left the board, but the counter stays at 2 and completion stays blocked
        // during the flight.
        Assert.Equal((".1", 2, true), (board.ToString(), goals.GetCounter(index), board.Session.CompletionManager.HasBlockers));

        if (lands)
            flight.Dispose();
        board.Step(lands ? 0 : 200);
        Assert.Equal((1, false, false), (goals.GetCounter(index), board.Session.CompletionManager.HasBlockers, flight.Graphic.IsValid));
        // The unit has been counted by now, so this Dispose must not lower the counter again.
        flight.Dispose();
        Assert.Equal(1, goals.GetCounter(index));
    }
}
