/*
 * Checks that the caravan loses one level for each match, announces each loss and frees its cells
 * in the end. Damage goes straight to LinkDamageManager, without swipes or settling, so levels and
 * pictures can be compared between hits.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class CaravanTests
{
    [Fact]
    public void A_caravan_takes_one_hit_a_match_and_tells_of_it()
    {
        using TestBoard board = TestBoard.From("""
            ...
            ...
            gry
            """, setUp: static level => level.AddObstacle("wagon_3", 3));
        GraphicHandle graphic = board.Session.GraphicManager.GetOwnedHandle(board.Session.BoardManager.GetItem(3, Layer.Default));
        board.Record<OnItemLevelChanged>(evt => $"{evt.Item.Level}");
        for (int match = 0; match < 3; match++)
        {
            // It loses its parts before the player's eyes, so its picture is never exchanged.
            Assert.Equal(graphic, board.Session.GraphicManager.GetOwnedHandle(board.Session.BoardManager.GetItem(3, Layer.Default)));
            // The match covers two slots, yet it may cost one level only.
            board.Session.LinkDamageManager.ApplyLinkDamage([0, 1], board[0, 0].Chain);
        }

        Assert.Equal(["3", "2", "1"], board.TakeEvents());
        // Slot 7 is the middle of the top row (2 * 3 + 1).
        Assert.False(board.Session.BoardManager.CollidesWith(7, CollisionLayer.Default));
    }
}
