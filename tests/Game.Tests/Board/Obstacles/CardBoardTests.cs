/*
 * Checks the cardboard box, which covers four cells on the foreground layer and counts its
 * remaining pieces in its level. One test wears a box down with blasts through BombDamageDealer;
 * the other puts a new box in place of the level's own and damages the cell with a match.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.Simulation;
using Tallbrook.Framework.Async;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class CardBoardTests
{
    [Fact]
    public void A_box_opens_with_the_first_hit_and_then_loses_a_piece_for_each_cell_that_is_hit()
    {
        using TestBoard board = TestBoard.From("""
            ...
            ...
            gry
            """, setUp: static level => level.AddObstacle("cardboard_box", 3));
        Item box = board.Session.BoardManager.GetItem(3, Layer.Foreground);
        Assert.Equal(11, box.Level);
        List<int> levels = [];
        // The first blast just opens the box, 11 to 10. Later ones hit its four cells for one
        // piece each, whatever the damage of 3: 10, 6, 2. The last two pieces go with the fourth
        // blast, after which the item is invalid and counts as 0.
        foreach (int _ in Enumerable.Range(0, 4))
        {
            board.Session.GetSystem<BombDamageDealer>()!
                .ApplyBombDamage(4, RangeParameters.Square_0_1, damage: 3, default, delayPerSlot: 0f, new BlastOptions()).Forget();
            board.Settle();
            levels.Add(box.IsValid ? box.Level : 0);
        }

        Assert.Equal([10, 6, 2, 0], levels);
        Assert.False(board.Session.BoardManager.CollidesWith(7, CollisionLayer.Default | CollisionLayer.Foreground));
    }

    [Fact]
    public void A_box_that_came_later_takes_no_damage()
    {
        using TestBoard board = TestBoard.From("""
            ..
            ..
            """, setUp: static level => level.AddObstacle("cardboard_box", 0));
        CardBoardComponentManager boxes = board.Session.GetSystem<CardBoardComponentManager>()!;
        // Slot 3 is the corner opposite the box's own slot 0, so the lookup must work from a
        // covered cell too. The template is read before the item is destroyed.
        Assert.True(boxes.GetContent(3, out CardBoardComponentManager.ItemContent content));
        ItemTemplate template = content.Item.Template;
        board.Session.ItemManager.DestroyItem(content.Item);
        Item late = board.Session.ItemManager.CreateItem(template, new ItemAddress(0, Layer.Foreground));
        board.Session.LinkDamageManager.ApplyLinkDamage([0], chainId: 1);
        Assert.Equal(11, late.Level);
    }
}
