/*
 * Sets a refusal flag on two pieces of honey and counts the damage events that a blast and then a
 * match cause.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class CompositeRoutingTests
{
    [Theory]
    [InlineData(BoardFlags.DisableReceiveBombDamage, 0, 1)]
    [InlineData(BoardFlags.DisableReceiveLinkDamage, 1, 0)]
    public void An_item_takes_only_the_hits_that_it_does_not_refuse(BoardFlags refusal, int blasts, int matches)
    {
        using TestBoard board = TestBoard.From("gby", setUp: static level => level.AddObstacle("honey", 0, 2));
        foreach (int slot in new[] { 0, 2 })
            board.Session.BoardManager.GetItem(slot, Layer.Foreground).Data.Flags |= refusal;
        board.Record<ObstacleDamagedEvent>();
        board.Blast(0, damage: 2);
        Assert.Equal((blasts, "gby"), (board.TakeEvents().Count(), board.ToString()));
        board.MatchAt('b', 1);
        // The match on cell 1 has honey on both sides, hence two events. TakeEvents also empties
        // the record, so the blast isn't counted again.
        Assert.Equal(2 * matches, board.TakeEvents().Count());
    }
}
