/*
 * Tests searches, ordering, queries and weighted picks on unmanaged lists, along with the ordered
 * list, text and queue types. The inputs live in temporary memory, so the tests need not free
 * them: Dispose ticks the memory and then closes the host. The host also collects the errors that
 * some calls log instead of throwing. The shuffle test seeds the shared random cache to compare
 * its draws with a known sequence.
 */
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tests.Memory;

public sealed class ListAlgorithmTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose()
    {
        UnmanagedMemory.Tick();
        m_host.Dispose();
    }

    [Fact]
    public void Elements_are_found_and_removed_by_value()
    {
        UList<int> list = List(1, 3, 7);
        // A miss returns the complement of the insertion place: 5 belongs before 7 at index 2,
        // hence ~2.
        Assert.Equal((~2, 2, ~0), (list.BinarySearch(5), list.BinarySearch(7), list.BinarySearch(0)));
        Assert.Equal(1, list.BinarySearch(30, (int element) => element * 10));
        Assert.Equal(~0, List().BinarySearch(5));
        Assert.False(list.AddIfDoesNotExist(3));
        Assert.True(list.AddIfDoesNotExist(9));
        list.RemoveBS(3);
        // The last element fills the gap, so [1, 7, 9] becomes [9, 7].
        Assert.True(list.RemoveSwapBack(1));
        Assert.False(list.Remove(1));
        Assert.Equal([9, 7], list.AsSpan());
        // Indexes wrap around the length of 2 at both ends: -1 is the last element, 2 the first
        // again.
        Assert.Equal((9, 7, 9), (list.GetWrapped(-2), list.GetWrapped(-1), list.GetWrapped(2)));
        Assert.Equal(7, list.RemoveLast());
        UnsafeList<int> direct = new(2, Allocator.Temp);
        Assert.True(direct.AddIfDoesNotExist(4) && direct.Contains(4) && direct.Remove(4));
        Assert.Equal(0, direct.Count);
    }

    [Fact]
    public void Lists_are_ordered_by_keys()
    {
        UList<(int, char)> list = new([(1, 'b'), (0, 'z'), (1, 'a')], Allocator.Temp);
        list.OrderBy(element => element.Item1, element => element.Item2);
        Assert.Equal([(0, 'z'), (1, 'a'), (1, 'b')], list.AsSpan());
        // Two elements share the largest key, 1; the earlier one wins.
        Assert.Equal((1, 'a'), list.Max(element => element.Item1));
        list.Reverse();
        Assert.Equal([(1, 'b'), (1, 'a'), (0, 'z')], list.AsSpan());
        // The second number is a count: two elements from index 1 fit, while two from index 2
        // would pass the end of three.
        Assert.Equal([(1, 'a'), (0, 'z')], list.GetRange(1, 2, Allocator.Temp).AsSpan());
        Assert.Throws<IndexOutOfRangeException>(() => list.GetRange(2, 2, Allocator.Temp));
    }

    [Fact]
    public void A_shuffle_draws_one_number_for_each_element_but_the_last()
    {
        RandomCache.Seed(5);
        UList<int> list = List(0, 1, 2, 3, 4, 5, 6, 7);
        list.Shuffle();
        double next = RandomCache.NextDouble();
        Random expected = new(5);
        // Eight elements cost seven draws, so the cache must now stand at the eighth number of a
        // Random with the same seed. One draw more or less in Shuffle breaks this.
        for (int i = 0; i < 7; i++)
            expected.NextDouble();
        Assert.Equal(expected.NextDouble(), next);
        Assert.NotEqual([0, 1, 2, 3, 4, 5, 6, 7], list.AsSpan().ToArray());
        list.Sort();
        Assert.Equal([0, 1, 2, 3, 4, 5, 6, 7], list.AsSpan());
    }

    [Fact]
    public void Queries_make_new_lists_and_can_end_their_source()
    {
        UList<int> list = new List<int> { 3, 1, 3, 2, 1 }.ToUnmanagedList(Allocator.Temp);
        UList<int> distinct = list.Distinct(element => element, Allocator.Temp, disposeSrc: true);
        Assert.False(list.IsValid);
        // The first occurrence of each key stays, in source order.
        Assert.Equal([3, 1, 2], distinct.AsSpan());
        // Here disposeSrc ends the list that Where made, not distinct, which is used again below.
        Assert.Equal([6, 4], distinct.Where(element => element > 1, Allocator.Temp).Select(element => element * 2, Allocator.Temp, disposeSrc: true).AsSpan());
        Assert.Equal([(3, 3), (1, 1), (2, 2)], distinct.Zip(distinct, Allocator.Temp).AsSpan());
        List<int> asked = [];
        Assert.True(distinct.Any(asked, (asked, element) =>
        {
            asked.Add(element);
            return element == 1;
        }));
        // Any walks from the end and stops at the first match, so 3 is not asked.
        Assert.Equal([2, 1], asked);
        distinct.RemoveAll(element => element % 2 == 1);
        Assert.Equal([2], distinct.AsSpan());
        Assert.Throws<InvalidOperationException>(() => list.Any(element => true));
    }

    [Fact]
    public void Elements_are_picked_by_weight()
    {
        UList<int> list = List(0, 1, 2);
        for (int i = 0; i < 20; i++)
        {
            Assert.Equal(1, list.WeightedRandom(element => element == 1 ? 1f : 0f));
            Assert.Equal((2, 2), list.WeightedRandom(2, (wanted, element) => element == wanted ? 1f : 0f));
        }

        // With an extra argument, a total weight of zero gives null and logs nothing; without one,
        // it logs an error and picks any element.
        Assert.Null(list.WeightedRandom(0f, (weight, _) => weight));
        Assert.InRange(list.WeightedRandom(_ => 0f), 0, 2);
        Assert.Equal(0, List().WeightedRandom(_ => 1f));
        Assert.Equal(
            [
                "WeightedRandom failed to find a result. Total weight: 0, count: 3, returning random",
                "WeightedRandom failed to find a result. List is empty. Returning default",
            ],
            m_host.TakeErrors().Select(e => e.Message));
    }

    [Fact]
    public void An_ordered_list_puts_elements_in_their_place()
    {
        UOrderedList<int, IntComparer> list = new(1, Allocator.Temp, default);
        list.AddRange([5, 1, 3, 3]);
        Assert.Equal([1, 3, 3, 5], list.AsSpan());
        // No element matches 4, so the result is the default, 0, which a stored 0 would look like
        // too.
        Assert.Equal((5, 0), (list.FindBySortedArg(50, element => element * 10), list.FindBySortedArg(4, element => element)));
        UOrderedList<int, IntComparer> few = List(5, 0).ToOrdered<int, IntComparer>(Allocator.Temp);
        UOrderedList<int, IntComparer> many = Enumerable.Range(0, 40).ToUnmanagedList(Allocator.Temp).ToOrdered<int, IntComparer>(Allocator.Temp);
        Assert.Equal([5], UnmanagedOrderedListUtility.Intersect(list, few, Allocator.Temp).AsSpan());
        Assert.Equal([0, 5], UnmanagedOrderedListUtility.Intersect(many, few, Allocator.Temp).AsSpan());
        UOrderedList<int, IntComparer> union = new(1, Allocator.Temp, default);
        UnmanagedOrderedListUtility.Union(list, few, union);
        // Union keeps duplicates: 5 stands in both lists and appears twice.
        Assert.Equal([0, 1, 3, 3, 5, 5], union.ToList(Allocator.Temp).AsSpan());
    }

    [Fact]
    public void Texts_and_queues_live_in_lists()
    {
        UString text = new("abc", Allocator.Temp);
        // The hash multiplies by 31 for each character: (97 * 31 + 98) * 31 + 99 = 96354.
        Assert.Equal(96354, text.GetHashCode());
        Assert.Equal((-1, 1, 0), (new UString("ab", Allocator.Temp).CompareTo(text), new UString("b", Allocator.Temp).CompareTo(text), text.CompareTo(text)));
        // Copying starts at index 2 and adds "rld"; the next call appends two of the text's own
        // characters from index 1, "bc".
        text.Add("world", 2);
        text.Add(text, 1, 2);
        Assert.Equal("abcrldbc", text.ToString());
        Assert.Throws<ArgumentOutOfRangeException>(() => text.Add("world", 4, 2));

        UQueue<int> queue = new(1, Allocator.Temp);
        for (int i = 1; i <= 3; i++)
            queue.Enqueue(i);
        // Tuple parts are evaluated left to right, so index 0 is read after two removals and means
        // the current front.
        Assert.Equal((1, 2, 3), (queue.Dequeue(), queue.Dequeue(), queue[0]));
        Assert.True(queue.TryDequeue(out _));
        Assert.False(queue.TryDequeue(out _));
        Assert.Throws<IndexOutOfRangeException>(() => queue.Peek());
    }

    private static UList<int> List(params ReadOnlySpan<int> elements) => new(elements, Allocator.Temp);
}
