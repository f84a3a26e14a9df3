/*
 * Puts cobwebs over items and checks what still gets through to the item below. One test swipes a
 * covered item before and after its web is torn, the other blasts a single cell three times.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Framework.Async;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class CobwebTests
{
    [Fact]
    public void A_cobweb_holds_its_item_until_matches_have_torn_it()
    {
        using TestBoard board = TestBoard.From("""
            rry
            gbr
            byg
            """, setUp: static level => level.AddObstacle("cobweb_1", 8));
        // The web keeps the yellow one where it is.
        board.Swipe((2, 2), (2, 1));
        board.Settle();
        // Slot 8 is 2 * 3 + 2, the right end of the top row, as slots count from the bottom left.
        // Without the web the yellow item would trade places with the red one below and complete
        // rrr.
        Assert.Equal("rry", board.ToString()[..3]);

        board.Session.LinkDamageManager.ApplyLinkDamage([7], board[1, 2].Chain);
        Assert.False(board.Session.BoardManager.TryGetItem(8, Layer.Foreground, out _));
        board.Settle();
        board.Swipe((2, 2), (2, 1));
        board.Settle();
        Assert.Equal("...", board.ToString()[..3]);
    }

    [Fact]
    public void A_blast_takes_one_level_and_spares_what_lies_below()
    {
        using TestBoard board = TestBoard.From("ry", setUp: static level => level.AddObstacle("cobweb_2", 0));
        BombDamageDealer bombs = board.Session.GetSystem<BombDamageDealer>()!;
        // Damage 5 still costs the web only one level, from 2 to 1 and then away, so the red item
        // goes with the third blast.
        foreach (string expected in new[] { "ry 1", "ry -", ".y -" })
        {
            bombs.ApplyBombDamage(0, RangeParameters.Single, damage: 5, default, delayPerSlot: 0f, new BlastOptions()).Forget();
            board.Settle();
            string web = board.Session.BoardManager.TryGetItem(0, Layer.Foreground, out Item item) ? $"{item.Level}" : "-";
            Assert.Equal(expected, $"{board} {web}");
        }
    }
}
