using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tests.Memory;

public sealed class HashTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose()
    {
        UnmanagedMemory.Tick();
        m_host.Dispose();
    }

    [Fact]
    public void A_map_agrees_with_a_dictionary_whatever_happens_to_it()
    {
        Random random = new(1);
        Dictionary<int, int> expected = [];
        UHashMap<int, int, FewBuckets> map = new(0, Allocator.Persistent);
        for (int step = 0; step < 20_000; step++)
        {
            int key = random.Next(-150, 150);
            if (random.Next(3) > 0)
            {
                Assert.Equal(!expected.ContainsKey(key), map.Set(key, step));
                expected[key] = step;
            }
            else
            {
                Assert.Equal(expected.Remove(key, out int removed), map.Remove(key, out int value));
                Assert.Equal(removed, value);
            }
        }

        Assert.Equal(expected.Count, map.Count);
        foreach (KeyValue<int, int> entry in map)
            Assert.True(expected.Remove(entry.Key, out int value) && value == entry.Value);
        Assert.Empty(expected);
        map.Dispose();
        map.Dispose();
        Assert.Equal("UHashMap<Int32, Int32, FewBuckets> is invalid", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void Keys_keep_the_order_of_their_places()
    {
        UHashMap<int, int, IntComparer> map = new(7, Allocator.Temp);
        for (int i = 0; i < 5; i++)
            map[i] = 10 * i;
        map.Remove(3);
        map.Remove(1);
        map[7] = 70;
        Assert.Equal([0, 7, 2, 4], Keys(map));
        foreach (RefKeyValue<int, int> entry in map.ByRef)
        {
            entry.Value++;
            if (entry.Key == 7)
                map.Remove(2);
        }

        map.EnsureCapacityForAddition(4);
        Assert.Equal([0, 7, 4], Keys(map));
        Assert.Equal([0, 7, 4], Keys(new UHashMap<int, int, IntComparer>(map, Allocator.Temp)));
        Assert.Equal((71, 41), (map[7], map.GetValueRef(4)));
        Assert.Equal("Key 2 not found", Assert.Throws<ArgumentException>(() => map[2]).Message);
        Assert.Throws<IndexOutOfRangeException>(() => map.GetValueRef(2));
        map.Clear();
        Assert.Equal(0, map.Count);
        Assert.False(map.TryGetValue(7, out _));
        map[1] = 1;
        Assert.Equal([1], Keys(map));
    }

    [Fact]
    public void A_map_grows_before_its_last_place_is_taken_and_a_set_after()
    {
        UHashMap<int, int, IntComparer> map = new(0, Allocator.Temp);
        UHashSet<int, IntComparer> set = new(0, Allocator.Temp);
        List<(int, int)> capacities = [];
        foreach (int key in (int[])[1, 2, 2, 3, 4])
        {
            map.Set(key, 0);
            set.Add(key);
            capacities.Add((map.Data.Capacity, set.Capacity));
        }

        Assert.Equal([(3, 3), (3, 3), (7, 3), (7, 3), (7, 7)], capacities);
    }

    [Fact]
    public void A_map_holds_more_keys_than_sixteen_bits_count()
    {
        const int Count = 43_000;
        UHashMap<int, int, IntComparer> map = new(0, Allocator.Persistent);
        for (int i = 0; i < Count; i++)
            map[i] = i;
        for (int i = 0; i < Count; i++)
            Assert.Equal(i, map[i]);
        Assert.Throws<ArgumentOutOfRangeException>(() => map.EnsureCapacityForAddition(Count));
        Assert.Equal(Count, map.Count);
        map.Dispose();
    }

    [Fact]
    public void A_set_holds_each_key_once()
    {
        UHashSet<int, IntComparer> set = new(3, Allocator.Temp);
        set.AddRange([4, 5, 4, 6, 5]);
        Assert.False(set.Add(4));
        Assert.True(set.Remove(5));
        Assert.False(set.Remove(5));
        Assert.True(set.Add(-1));
        Assert.Equal([4, -1, 6], set.AsSpan());
        UHashSet<int, IntComparer> copy = new(1, Allocator.Temp);
        copy.Add(9);
        set.CopyTo(copy);
        Assert.Equal([4, -1, 6], copy.AsSpan());
        Assert.False(copy.Contains(9));
    }

#if DEBUG
    [Fact]
    public void Debug_builds_notice_a_view_that_was_not_renewed()
    {
        UHashMap<int, int, IntComparer> map = new(0, Allocator.Temp);
        UHashMapData<int, int, IntComparer> stale = map.Data;
        UHashMapData<int, int, IntComparer> renewed = map.Data;
        map.EnsureCapacityForAddition(ref renewed, 3);
        Assert.True(renewed.Set(1, 1));
        Assert.Throws<UnmanagedMemoryException>(() => stale.Set(1, 1));
    }
#endif

    [Fact]
    public void Containers_in_a_map_can_end_with_it()
    {
        int handleCount = UnmanagedMemory.GetHandleCount();
        UHashMap<int, UList<int>, IntComparer> map = new(4, Allocator.Persistent);
        map[1] = new UList<int>([1, 2], Allocator.Persistent);
        map[2] = new UList<int>([3], Allocator.Persistent);
        Assert.Equal(3, map[2][0]);
        map.DisposeWithValues();
        Assert.False(map.IsValid);
        Assert.Equal(handleCount, UnmanagedMemory.GetHandleCount());
    }

    private static List<int> Keys(UHashMap<int, int, IntComparer> map)
    {
        List<int> keys = [];
        foreach (KeyValue<int, int> entry in map)
            keys.Add(entry.Key);
        return keys;
    }

    /// <summary>Lets many keys share a hash.</summary>
    private readonly struct FewBuckets : IEqualityComparer<int>
    {
        public bool Equals(int x, int y) => x == y;

        public int GetHashCode(int obj) => obj % 11;
    }
}
