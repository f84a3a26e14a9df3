/*
 * Exercises free lists, whose removed slots are reused under a new version so that an old pair of
 * index and version no longer matches. The typed list, the untyped one over the same memory and
 * the one for raw records are driven through add, remove and reuse. Each test has its own headless
 * host, which collects logged errors. Dispose ticks the memory first, which ends temporary
 * allocations, and then closes the host.
 */
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tests.Memory;

public sealed class FreeListTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose()
    {
        UnmanagedMemory.Tick();
        m_host.Dispose();
    }

    [Fact]
    public void The_name_of_a_removed_value_never_matches_the_next_one()
    {
        UFreeList<char> list = new(0, Allocator.Temp);
        Assert.Equal((0, 0), Add(list, 'a'));
        Assert.Equal((1, 0), Add(list, 'b'));
        // The accessor remembers slot 0 at version 0; once 'c' takes that slot at version 1, the
        // accessor must not reach it.
        UFreeListAccessor<char> accessor = new(list, 0, 0);
        list.RemoveAt(0, out char removed);
        Assert.Equal('a', removed);
        Assert.Equal((0, 1), Add(list, 'c'));
        Assert.False(accessor.IsValid);
        // On a stale accessor TryFree does nothing and logs nothing, while Dispose logs the single
        // error taken below.
        accessor.TryFree();
        Assert.Equal("Index 0 and version 0 is invalid for UFreeList<Char> of length 2", Assert.Throws<IndexOutOfRangeException>(() => accessor.Value).Message);
        Assert.Equal('c', list[0, 1]);
        accessor.Dispose();
        Assert.Equal("UFLAccessor<System.Char> is invalid.", Assert.Single(m_host.TakeErrors()).Message);
        new UFreeListAccessor<char>(list, 0, 1).Dispose();
        Assert.False(list.IsEntryValid(5, 0));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_free_slot_reads_as_free_and_the_last_one_freed_is_used_first(bool wasCleared)
    {
        UFreeList<int> list = new(2, Allocator.Temp);
        for (int i = 0; wasCleared && i < 3; i++)
            Add(list, i);
        if (wasCleared)
            list.Clear();
        for (int i = 0; i < 4; i++)
            Add(list, i);
        list.RemoveAt(2);
        list.RemoveAt(0);
        // Index 4 has not been handed out yet and still reads as empty. The length in the next
        // message stays 4 because freed slots count towards it.
        Assert.Equal([true, false, true, false, true], Enumerable.Range(0, 5).Select(list.IsEmpty));
        Assert.Equal("Index 2 is empty for UFreeList<Int32> of length 4", Assert.Throws<IndexOutOfRangeException>(() => list.RemoveAt(2)).Message);
        List<int> values = [];
        foreach (int value in list)
            values.Add(value);
        Assert.Equal([1, 3], values);
        Assert.Equal([0, 2, 4], new[] { Add(list, 0).Index, Add(list, 0).Index, Add(list, 0).Index });
    }

    [Fact]
    public void Records_without_type_move_their_version_with_every_change()
    {
        UnsafeFreeList list = new(1, sizeof(long), sizeof(long), Allocator.Persistent);
        list.Add(10L, out int index, out int version);
        Assert.Equal((0, 1), (index, version));
        list.RemoveAt(0);
        Assert.True(list.IsEmpty(0));
        Assert.Throws<IndexOutOfRangeException>(() => list.RemoveAt(0));
        // Slot 0 is at version 1 after the first add, 2 after the removal and 3 after reuse; Clear
        // and the last add bring it to 5.
        list.Add(11L, out _, out version);
        Assert.Equal(3, version);
        list.Add(12L, out index, out _);
        list.Set(index, 13L);
        // Set leaves the version alone, so slot 1 still answers to 1.
        list.Get(index, 1, out long value);
        Assert.Equal(13, value);
        Assert.Equal("Version mismatch for index 0. Expected 1, got 3", Assert.Throws<InvalidOperationException>(() => list.Get(0, 1, out long _)).Message);
        Assert.Throws<ArgumentException>(() => list.Set(0, 1));
        list.Clear();
        list.Add(14L, out _, out version);
        Assert.Equal(5, version);
        list.Dispose();
        list.Dispose();
    }

    [Fact]
    public void A_free_list_without_element_type_is_the_same_list()
    {
        UFreeList list = new(1, 2, 1, Allocator.Temp);
        list.Add([1, 2], out int index, out int version);
        list.Set(index, [3, 4]);
        UFreeList<short> typed = new(list.UnderlyingMemoryHandle);
        // The bytes 3 and 4 read as a little-endian short give 0x0403.
        Assert.Equal(0x0403, typed[index, version]);
        typed.RemoveAt(index);
        Assert.Equal("Index 0 is unassigned in UFreeList of length 1", Assert.Throws<IndexOutOfRangeException>(() => list.Set(0, [1, 2])).Message);
    }

    private static (int Index, int Version) Add<T>(UFreeList<T> list, T value)
        where T : unmanaged
    {
        list.Add(value, out int index, out int version);
        return (index, version);
    }
}
