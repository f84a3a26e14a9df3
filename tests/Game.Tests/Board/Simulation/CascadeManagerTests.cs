/*
 * Checks that a cascade is announced as it begins and ends, in that order and without repeats, and
 * that a rest is kept quiet while an instability is held.
 */
using Tallbrook.Board.Events;

namespace Tallbrook.Game.Tests.Board.Simulation;

public sealed class CascadeManagerTests
{
    [Fact]
    public void Everybody_hears_once_that_a_cascade_begins_and_ends()
    {
        using TestBoard board = TestBoard.From("g\n*");
        board.Settle();
        board.Record<CascadeStableEvent>();
        board.Record<CascadeUnstableEvent>();
        board.Record<BoardStabilizedEvent>();
        board.Clear('*');
        board.Settle();
        // Another rest with no fall before it is passed on, but brings no second
        // CascadeStableEvent.
        board.Session.EventManager.SendEvent(default(BoardStabilizedEvent));
        Assert.Equal(["CascadeUnstableEvent", "CascadeStableEvent", "BoardStabilizedEvent", "BoardStabilizedEvent"], board.TakeEvents());
    }

    [Fact]
    public void Nobody_hears_of_a_rest_that_somebody_is_about_to_break()
    {
        using TestBoard board = TestBoard.From("g");
        board.Settle();
        board.Record<CascadeUnstableEvent>();
        board.Record<BoardStabilizedEvent>();
        // While the instability is held, the event does not get through to the recorder;
        // CascadeUnstableEvent comes instead.
        using (board.Session.StabilityManager.AddInstability(this))
            board.Session.EventManager.SendEvent(default(BoardStabilizedEvent));
        Assert.Equal(["CascadeUnstableEvent"], board.TakeEvents());
        board.Session.StabilityManager.TriggerInstability();
    }
}
