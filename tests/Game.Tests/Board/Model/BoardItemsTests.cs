/*
 * Checks two searches over the items of a board: counting and collecting them by chain, and
 * finding slots on which pieces can be put. Both must tell plain colours from special pieces and
 * obstacles, and the counts must also leave out cells whose link is disabled.
 */
using Tallbrook.Board.Model;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class BoardItemsTests
{
    [Fact]
    public void Colors_are_counted_where_they_can_be_matched()
    {
        using TestBoard board = TestBoard.From("""
            rgrb
            rg*#
            grrb
            """);
        BoardManager grid = board.Session.BoardManager;
        int red = board[1, 0].Chain;
        int green = board[0, 0].Chain;
        int blue = board[3, 0].Chain;
        using DisposableFlagAddition locked = grid.AddFlags(board.SlotOf((3, 0)), BoardFlags.DisableLink);

        Assert.Equal((red, 5), ItemUtility.GetMostCommonChainInLayer(grid, Layer.Default, BoardFlags.LinkItem));
        Assert.Equal((green, 3), ItemUtility.GetNthCommonChainInLayer(grid, Layer.Default, BoardFlags.LinkItem, 2));
        // The rank starts at 1, with 5 red, 3 green and 1 blue. There is no fourth colour, and the
        // next call answers with int.MinValue twice.
        Assert.Equal((blue, 1), ItemUtility.GetNthCommonChainInLayer(grid, Layer.Default, BoardFlags.LinkItem, 3));
        Assert.Equal((int.MinValue, int.MinValue), ItemUtility.GetNthCommonChainInLayer(grid, Layer.Default, BoardFlags.LinkItem, 4));
        // Asking for boosters as well adds the '*' as a fourth chain.
        Assert.Equal(4, ItemUtility.GetUniqueChainWithFlag(grid, BoardFlags.LinkItem | BoardFlags.Booster));
        using UList<Item> greens = new(1, Allocator.Persistent);
        ItemUtility.GetAllItemsWithChain(grid, Layer.Default, BoardFlags.LinkItem, green, greens);
        Assert.Equal([board[0, 0], board[1, 1], board[1, 2]], greens.AsSpan().ToArray());
    }

    [Theory]
    [InlineData(5, 5)]
    [InlineData(4, 5)]
    [InlineData(6, 0)]
    public void Pieces_are_put_on_plain_colors(int wanted, int found)
    {
        using TestBoard board = TestBoard.From("""
            r-b
            g#*
            yp|
            """);

        using UList<int> slots = SlotUtility.FindAllAvailableIndices(wanted);

        // The argument is a minimum and not a limit: asking for 4 still gives the five plain
        // slots, while asking for 6 gives none. The slots are sorted because their order does not
        // matter here.
        Assert.Equal(found == 0 ? [] : [0, 1, 3, 6, 8], slots.AsSpan().ToArray().Order());
    }
}
