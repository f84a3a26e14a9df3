using Tallbrook.Board.Events;
using Tallbrook.Board.Model;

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
        board.Record<OnItemLevelChanged>(evt => $"{evt.Item.Level}");
        for (int match = 0; match < 3; match++)
            board.Session.LinkDamageManager.ApplyLinkDamage([0, 1], board[0, 0].Chain);
        Assert.Equal(["3", "2", "1"], board.TakeEvents());
        Assert.False(board.Session.BoardManager.CollidesWith(7, CollisionLayer.Default));
    }
}
