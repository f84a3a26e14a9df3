/*
 * Pins the order in which IndexIterationUtility walks the cells around an origin, since code that
 * spreads over a range depends on nearest-first order. GetSlots collects the slot numbers for a
 * board of a given size, and GetOffsets turns them into x,y steps from the centre of a board too
 * large to cut the tested ranges. The edge test calls GetSlots directly on a 9 by 9 board, and the
 * last test reads bare shape iterators that know no board.
 */
using Tallbrook.Board.Model;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class RangeTests
{
    /// <summary>
    /// A minimum above the maximum still gives the ring at the maximum: Manhattan 3 to 1 yields the
    /// four cells at distance 1. Single ignores both bounds.
    /// </summary>
    [Theory]
    [InlineData(DistanceType.Manhattan, 0, 1, "0,0 1,0 0,1 -1,0 0,-1")]
    [InlineData(DistanceType.Manhattan, 0, 2, "0,0 1,0 0,1 -1,0 0,-1 2,0 1,1 0,2 -1,1 -2,0 -1,-1 0,-2 1,-1")]
    [InlineData(DistanceType.Manhattan, 3, 1, "1,0 0,1 -1,0 0,-1")]
    [InlineData(
        DistanceType.Square, 0, 2,
        "0,0 1,0 0,1 -1,0 0,-1 -1,1 1,1 -1,-1 1,-1 2,0 0,2 -2,0 0,-2 2,-1 -1,2 -2,1 2,1 -2,-1 -1,-2 1,2 1,-2 -2,-2 2,2 2,-2 -2,2")]
    [InlineData(DistanceType.Plus, 0, 1, "0,0 0,1 -1,0 0,-1 1,0")]
    [InlineData(DistanceType.Plus, 2, 2, "2,0 0,2 -2,0 0,-2")]
    [InlineData(DistanceType.Single, 3, 7, "0,0")]
    [InlineData(DistanceType.Empty, 0, 7, "")]
    public void Slots_are_visited_in_one_fixed_order_from_the_nearest_on(DistanceType type, int min, int max, string offsets) =>
        Assert.Equal(offsets, GetOffsets(new RangeParameters(type, min, max)));

    /// <summary>
    /// Distance counts from the whole 2 by 2 area, so one ring around it makes the 16 cells from -1
    /// to 2 on both axes.
    /// </summary>
    [Fact]
    public void A_range_around_a_large_item_visits_each_slot_once() =>
        Assert.Equal(
            "0,0 1,0 0,1 -1,0 0,-1 -1,1 1,1 -1,-1 1,-1 2,0 0,2 2,1 1,2 2,-1 -1,2 2,2",
            GetOffsets(RangeParameters.Square_0_1, areaWidth: 2, areaHeight: 2));

    /// <summary>
    /// With nine columns, slot 40 is column 4 of row 4, so its row ends at 36 and 44. A maximum of
    /// -1 runs to the edge.
    /// </summary>
    [Theory]
    [InlineData(DistanceType.ThickHorizontal, 0, 0, 40, new[] { 40, 41, 39, 42, 38, 43, 37, 44, 36 })]
    [InlineData(DistanceType.Square, 0, 1, 0, new[] { 0, 1, 9, 10 })]
    [InlineData(DistanceType.Square, 0, 1, 80, new[] { 80, 79, 71, 70 })]
    [InlineData(DistanceType.Vertical, 1, -1, 4, new[] { 4, 13, 22, 31, 40, 49, 58, 67, 76 })]
    public void Ranges_end_at_the_edge_of_the_board(DistanceType type, int min, int max, int origin, int[] slots) =>
        Assert.Equal(slots, GetSlots(origin, new RangeParameters(type, min, max), 9));

    [Fact]
    public void A_shape_alone_keeps_its_own_order()
    {
        Assert.Equal("1,-1 1,0 1,1 0,1 -1,1 -1,0 -1,-1 0,-1", Describe(IndexIterationUtility.GetIterator<SquareIndexIterator>(1, 1)));
        Assert.Equal("0,0 -1,0 1,0 -2,0 2,0", Describe(IndexIterationUtility.GetIterator<HorizontalIndexIterator>(0, 2)));
        Assert.Equal("-1,0 1,0 -1,1 1,1 -1,-1", Describe(IndexIterationUtility.GetIterator<ThickVerticalIndexIterator>(1, 1).Take(5)));

        static string Describe(IEnumerable<Vector2Int> offsets) => string.Join(' ', offsets.Select(offset => $"{offset.X},{offset.Y}"));
    }

    private static List<int> GetSlots(int origin, RangeParameters range, int size, int areaWidth = 1, int areaHeight = 1)
    {
        List<int> slots = [];
        foreach (int slot in IndexIterationUtility.GetIterator(origin, range, size, size, areaWidth, areaHeight))
            slots.Add(slot);
        return slots;
    }

    private static string GetOffsets(RangeParameters range, int areaWidth = 1, int areaHeight = 1)
    {
        // The origin is slot 480 (15 + 15 * 31). Slot 481 then reads as 481 % 31 - 15 = 1 and 481
        // / 31 - 15 = 0, hence "1,0".
        const int Size = 31;
        const int Centre = Size / 2;
        IEnumerable<int> slots = GetSlots(Centre + (Centre * Size), range, Size, areaWidth, areaHeight);
        return string.Join(' ', slots.Select(slot => $"{(slot % Size) - Centre},{(slot / Size) - Centre}"));
    }
}
