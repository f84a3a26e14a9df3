/*
 * Tests sorting, shuffling, rotating and searching on spans, a two-dimensional view and the
 * comparers that containers use. The first test gives three sort overloads the same input and
 * demands the same result, down to the order of equal keys. Each test builds its own data and
 * shares no state with the others.
 */
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Memory;

public sealed class SpanExtensionsTests
{
    [Fact]
    public void Equal_elements_end_in_the_order_that_the_partitions_leave()
    {
        // Keys with the place from which they came.
        (int Key, int From)[] elements = [(2, 0), (1, 1), (2, 2), (1, 3), (0, 4), (2, 5), (1, 6)];
        (int, int)[] sorted = [(0, 4), (1, 3), (1, 1), (1, 6), (2, 2), (2, 5), (2, 0)];

        (int Key, int From)[] byComparison = [.. elements];
        // The expected order is not stable: the elements with key 1 came from 1, 3, 6 and end as
        // 3, 1, 6. A change to the partitioning that reorders ties fails here even if it still
        // sorts.
        SpanExtensions.Sort(byComparison.AsSpan(), (a, b) => a.Key - b.Key);
        Assert.Equal(sorted, byComparison);

        (int Key, int From)[] byReference = [.. elements];
        SpanExtensions.Sort(byReference.AsSpan(), (ref (int Key, int From) a, ref (int Key, int From) b) => a.Key - b.Key);
        Assert.Equal(sorted, byReference);

        int[] keys = [.. elements.Select(e => e.Key)];
        (int, int)[] travelling = [.. elements];
        // The keys alone decide the order and are sorted along with the elements.
        SpanExtensions.Sort(travelling.AsSpan(), keys.AsSpan());
        Assert.Equal(sorted, travelling);
        Assert.Equal([0, 1, 1, 1, 2, 2, 2], keys);
    }

    [Fact]
    public void Long_spans_are_sorted_whatever_their_order()
    {
        int[] ascending = [.. Enumerable.Range(0, 2000)];
        int[] shuffled = [.. ascending];
        int[] alike = [.. ascending];
        SpanExtensions.Shuffle(shuffled.AsSpan(), alike.AsSpan());
        Assert.NotEqual(ascending, shuffled);
        Assert.Equal(shuffled, alike);
        // Sorted and reversed inputs are the usual hard cases for a partitioning sort. The spreads
        // copy ascending because the sort works in place and ascending must stay the yardstick.
        foreach (int[] order in (int[][])[shuffled, [.. ascending], [.. ascending.Reverse()]])
        {
            SpanExtensions.Sort(order.AsSpan(), default(IntComparer));
            Assert.Equal(ascending, order);
        }

        int[] part = [3, 2, 1, 0];
        SpanExtensions.Sort(part.AsSpan(), default(IntComparer), 1, 2);
        Assert.Equal([3, 1, 2, 0], part);
    }

    [Theory]
    [InlineData(1, "{2, 3, 4, 1}")]
    [InlineData(-1, "{4, 1, 2, 3}")]
    [InlineData(4, "{1, 2, 3, 4}")]
    [InlineData(-6, "{3, 4, 1, 2}")]
    public void Rotating_moves_to_the_left(int offset, string expected)
    {
        int[] numbers = [1, 2, 3, 4];
        // Offsets beyond the length wrap: -6 on four elements is -2, which equals 2 to the left.
        numbers.AsSpan().Rotate(offset);
        Assert.Equal(expected, SpanExtensions.Join<int>(numbers, ", "));
    }

    [Fact]
    public void Searches_tell_where_a_missing_value_belongs()
    {
        ReadOnlySpan<int> values = [1, 2, 2, 2, 3, 5];
        // The last argument is an inclusive index: 9 lies past index 5 and gives ~6. An empty
        // range therefore ends at -1.
        Assert.Equal((~5, ~0, ~6), (values.BinarySearch(4, 0, 5), values.BinarySearch(0, 0, 5), values.BinarySearch(9, 0, 5)));
        Assert.Equal((1, 2), (values.BinarySearchMin(2, 0, 5), values.BinarySearchMin(2, 2, 5)));
        Assert.Equal(~0, values.BinarySearch(1, 0, -1));
    }

    [Fact]
    public void A_grid_reads_a_span_row_by_row()
    {
        Span2D<int> grid = new([0, 1, 2, 3, 4, 5], 3, 2);
        Assert.Equal(5, grid[2, 1]);
        try
        {
            // Column 3 of row 0 would fall on element 3 of the span, which exists, so only a check
            // of the column itself can refuse it.
            grid[3, 0] = 1;
            Assert.Fail("The column does not exist.");
        }
        catch (IndexOutOfRangeException exception)
        {
            Assert.Equal("Index 3 is out of range [0, 3)", exception.Message);
        }
    }

    [Fact]
    public void Comparers_order_and_hash_as_the_containers_expect()
    {
        IntComparer ints = default;
        Assert.True(ints.Compare(int.MinValue, 1) > 0);
        Assert.Equal(-1, ints.Compare(1u, 2u));
        FloatComparer floats = default;
        Assert.True(floats.Equals(1f, 1.0005f) && !floats.Equals(1f, 1.002f));
        // Negative zero does not hash to its raw bits, which would be 0x80000000. Compare answers
        // -1 for 2 and 2, so a match has to come from Equals.
        Assert.Equal((-1, 0, 0x7F800000), (floats.Compare(2f, 2f), floats.GetHashCode(-0f), floats.GetHashCode(float.NaN)));
        Vector2IntComparer vectors = default;
        Assert.Equal((3 + (2 << 16), -1), (vectors.GetHashCode(new Vector2Int(3, 2)), vectors.GetHashCode(new Vector2Int(-1, 0))));
    }
}
