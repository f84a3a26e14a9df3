using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tests.Memory;

public sealed class UListTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose()
    {
        UnmanagedMemory.Tick();
        m_host.Dispose();
    }

    [Fact]
    public void Copies_of_a_list_stay_the_same_list_while_it_grows()
    {
        UList<int> list = new(0, Allocator.Persistent);
        UList<int> copy = list;
        List<int> capacities = [];
        for (int i = 0; i < 5; i++)
        {
            list.Add(i);
            capacities.Add(copy.Capacity);
        }

        Assert.Equal([1, 2, 4, 4, 8], capacities);
        copy[0] = 9;
        Assert.Equal([9, 1, 2, 3, 4], list.AsSpan());
        list.Dispose();
        Assert.True(copy.IsDisposed);
        copy.Dispose();
        Assert.Equal("Cannot dispose invalid UList<System.Int32>", Assert.Single(m_host.TakeErrors()).Message);
        Assert.Throws<UnmanagedMemoryException>(() => copy.Count);
    }

    [Fact]
    public void Elements_are_inserted_and_removed_in_place()
    {
        UList<int> list = List(1, 2, 3, 4);
        list.Insert(4, 5);
        list.Insert(0, 0);
        Assert.Equal([0, 1, 2, 3, 4, 5], list.AsSpan());
        list.RemoveAt(1);
        list.RemoveAtSwapBack(0);
        Assert.Equal([5, 2, 3, 4], list.AsSpan());
        list.RemoveRange(1, 2);
        Assert.Equal([5, 4], list.AsSpan());
        list.Swap(0, 1);
        list.AddRange(list);
        Assert.Equal([4, 5, 4, 5], list.AsSpan());
        list.AddRange(list.AsSpan()[2..]);
        list.AddRange(list.AsSpan()[4..]);
        Assert.Equal([4, 5, 4, 5, 4, 5, 4, 5], list.AsSpan());
        list.Clear();
        Assert.Equal([0, 0], list.AsSpan(2));
    }

    [Fact]
    public void A_place_outside_the_list_is_an_error_that_names_it()
    {
        UList<int> list = List(1, 2);
        Action<int>[] uses = [i => list[i]++, i => list.RemoveAt(i), i => list.RemoveAtSwapBack(i), i => list.Swap(0, i), i => list.Insert(i + 1, 0)];
        foreach (Action<int> use in uses)
        {
            Assert.Matches("^Index [23] is out of range for UList(<Int32>)? of length 2$", Assert.Throws<IndexOutOfRangeException>(() => use(2)).Message);
            Assert.Throws<IndexOutOfRangeException>(() => use(-2));
        }

        Assert.Equal([1, 2], list.AsSpan());
    }

    [Fact]
    public void Elements_may_be_large_and_so_may_lists()
    {
        UList<Fixed128<long>> large = new(1, Allocator.Temp);
        for (int i = 0; i < 300; i++)
        {
            Fixed128<long> element = default;
            element[0] = element[127] = i;
            large.Insert(0, element);
        }

        for (int i = 0; i < 300; i++)
            Assert.Equal((299 - i, 299 - i), (large[i][0], large[i][127]));
    }

    [Fact]
    public void A_list_without_element_type_is_the_same_list()
    {
        UList list = new(2, sizeof(short), sizeof(short), Allocator.Temp);
        list.Add((short)3);
        list.Insert(0, (short)1);
        list.Insert(1, [2, 0]);
        Assert.Equal([1, 2, 3], new UList<short>(list.UnderlyingMemoryHandle).AsSpan().ToArray());
        Assert.Equal((1, ~3, ~0), (list.BinarySearch([2, 0]), list.BinarySearch([9, 0]), list.BinarySearch([0, 0])));
        Assert.Throws<ArgumentException>(() => list.Add(4));
        UList copy = new(1, sizeof(short), sizeof(short), Allocator.Temp);
        list.CopyTo(copy);
        copy.RemoveAtSwapBack(0);
        Assert.Equal([3, 2], copy.AsSpan<short>().ToArray());
    }

    [Fact]
    public void A_cached_list_follows_its_own_growth()
    {
        UCachedList<int> list = new(1, Allocator.Temp);
        for (int i = 1; i <= 3; i++)
            list.Add(i);
        list.RemoveAt(0);
        Assert.Equal([3, 2], list.List.AsSpan());
        Assert.Throws<IndexOutOfRangeException>(() => list[2]);
    }

#if DEBUG
    [Fact]
    public void Debug_builds_notice_a_list_that_grows_under_a_loop()
    {
        UList<int> list = List(1, 2);
        Assert.Throws<UnmanagedMemoryException>(() =>
        {
            foreach (int element in list)
                list.Add(element);
        });
    }
#endif

    private static UList<int> List(params ReadOnlySpan<int> elements) => new(elements, Allocator.Temp);
}
