/*
 * Tests the allocation layer itself: handles and their reuse, the choice of allocator, temporary
 * lifetimes, reallocation and the handle table. UMemory wraps a handle that its copies share, so
 * disposing one ends the others. Each test notes the handle count at its start, and Dispose ticks
 * the memory, which ends temporary blocks, before it demands the same count again. A test must
 * therefore free its persistent memory itself, or it fails at the end.
 */
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tests.Memory;

public sealed class UnmanagedMemoryTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly int m_handleCount = UnmanagedMemory.GetHandleCount();

    public void Dispose()
    {
        UnmanagedMemory.Tick();
        Assert.Equal(m_handleCount, UnmanagedMemory.GetHandleCount());
        m_host.Dispose();
    }

    [Fact]
    public void A_freed_handle_never_reaches_the_next_owner()
    {
        UMemory<int> first = new(4, Allocator.Persistent);
        UMemory<int> copy = first;
        first[0] = 7;
        first.Dispose();
        UMemory<int> second = new(4, Allocator.Persistent);
        // The slot is reused at once, so Value alone cannot tell the two owners apart; validity
        // has to rest on more than that.
        Assert.Equal(copy.Handle.Value, second.Handle.Value);
        Assert.Equal([0, 0, 0, 0], second.AsSpan());
        Assert.False(copy.IsValid);
        Assert.Equal("Invalid handle.", Assert.Throws<UnmanagedMemoryException>(() => copy[0]).Message);
        Assert.Throws<InvalidOperationException>(copy.Dispose);

        // Free logs a bad handle and returns, where Dispose on the wrapper throws.
        UnmanagedMemory.Free(copy.Handle);
        UnmanagedMemory.Free(default);
        Assert.Equal(["Invalid handle.", "Invalid handle."], m_host.TakeErrors().Select(e => e.Message));
        second.Dispose();
    }

    /// <summary>
    /// At alignment 8, a pool serves up to 8 bytes less than its block size: 120 is the limit for
    /// 128, and 262136 for 262144. One byte more than the latter goes to the fallback.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "PoolAllocator_128")]
    [InlineData(120, 8, "PoolAllocator_128")]
    [InlineData(121, 8, "PoolAllocator_512")]
    [InlineData(262_136, 8, "PoolAllocator_262144")]
    [InlineData(262_137, 8, "FallbackAllocator_Default")]
    public void A_request_goes_to_the_smallest_pool_that_fits(int size, int alignment, string allocator)
    {
        UnmanagedMemory.Allocate(Allocator.Persistent, size, alignment, out MemoryHandle handle);
        Assert.Equal(allocator, UnmanagedMemory.GetAllocators()[UnmanagedMemory.GetAllocInfo(handle).AllocatorHandle].Name);
        // A request for 0 bytes is recorded with length 1.
        Assert.Equal(Math.Max(size, 1), UnmanagedMemory.GetLength(handle));
        UnmanagedMemory.Free(handle);
    }

    [Fact]
    public void Temporary_memory_ends_with_the_next_frame()
    {
        UnmanagedMemoryPlayerLoop.Begin().Forget();
        UMemory persistent = new(16, 8, Allocator.Persistent);
        UMemory small = new(16, 8, Allocator.Temp);
        // These 6 MiB are served by the fallback, the last allocator in the list, so the end of
        // the frame has to return them there too.
        UMemory large = new(0x600000, 8, Allocator.Temp);
        IAllocator fallback = UnmanagedMemory.GetAllocators()[^1];
        long usedByLarge = fallback.UsedBytes;
        m_host.Step();
        Assert.False(small.IsValid);
        Assert.False(large.IsValid);
        Assert.Equal(0x600000, usedByLarge - fallback.UsedBytes);
        Assert.Equal(0, UnmanagedMemory.GetAllocators()[0].UsedBytes);
        Assert.True(persistent.IsValid);
        persistent.Dispose();
    }

    [Fact]
    public void Temporary_scopes_end_in_reverse_order()
    {
        TempScope outer = UnmanagedMemory.BeginTempScope();
        UMemory kept = new(1, 1, Allocator.Temp);
        TempScope inner = UnmanagedMemory.BeginTempScope();
        UMemory dropped = new(1, 1, Allocator.Temp);
        // The inner scope is still open, so the call is refused and leaves outer usable: the same
        // Dispose works further down.
        Assert.Throws<InvalidOperationException>(outer.Dispose);
        inner.Dispose();
        Assert.True(kept.IsValid);
        Assert.False(dropped.IsValid);
        outer.Dispose();
        Assert.False(kept.IsValid);
        Assert.Equal("No temp scopes to end.", Assert.Throws<InvalidOperationException>(outer.Dispose).Message);
    }

    [Fact]
    public void Reallocating_keeps_the_handle_and_what_fits()
    {
        UMemory<int> memory = new(new MemoryHandle());
        Assert.False(memory.IsValid);
        memory = new UMemory<int>(4, Allocator.Persistent);
        memory.Fill(9);
        MemoryHandle handle = memory.Handle;
        // Growth doubles 4 to 8 instead of stopping at 5, and the new part is zeroed.
        memory.EnsureCapacity(5);
        Assert.Equal([9, 9, 9, 9, 0, 0, 0, 0], memory.AsSpan());
        // Resize counts bytes, whereas EnsureCapacity counts elements.
        memory.Resize(2 * sizeof(int));
        Assert.Equal([9, 9], memory.AsSpan());
        Assert.Equal(handle, memory.Handle);
        memory.Dispose();
    }

    [Fact]
    public void A_request_that_is_refused_changes_nothing()
    {
        UMemory<long> memory = new(2, Allocator.Persistent);
        memory.Fill(5);
        int handleCount = UnmanagedMemory.GetHandleCount();
        Assert.Throws<ArgumentOutOfRangeException>(() => new UMemory<long>(int.MaxValue, Allocator.Persistent));
        Assert.Throws<ArgumentOutOfRangeException>(() => new UMemory<long>(-1, Allocator.Persistent));
        Assert.Throws<ArgumentOutOfRangeException>(() => new UMemory<long>(1, Allocator.Persistent, -8));
        Assert.Throws<ArgumentOutOfRangeException>(() => memory.EnsureCapacity(int.MaxValue));
        // A refused request must neither leave a handle behind nor touch the block that was to
        // grow.
        Assert.Equal(handleCount, UnmanagedMemory.GetHandleCount());
        Assert.Equal([5, 5], memory.AsSpan());
        memory.Dispose();
    }

    [Fact]
    public void A_handle_can_take_over_the_memory_of_another()
    {
        UMemory<int> lasting = new(4, Allocator.Persistent);
        UMemory<int> passing = new(2, Allocator.Temp);
        passing.Fill(3);
        // The lifetime moves with the memory: lasting now holds two temporary ints, so the tick
        // below ends it although it was created as persistent.
        UnmanagedMemory.ReassignHandle(lasting.Handle, passing.Handle);
        Assert.False(passing.IsValid);
        Assert.Equal([3, 3], lasting.AsSpan());
        string message = $"Invalid handle to remove: {passing.Handle}";
        Assert.Equal(message, Assert.Throws<UnmanagedMemoryException>(() => UnmanagedMemory.ReassignHandle(lasting.Handle, passing.Handle)).Message);
        UnmanagedMemory.Tick();
        Assert.False(lasting.IsValid);
    }

    [Fact]
    public void The_table_grows_without_losing_a_handle()
    {
        // The table is shared by the whole process and may have grown already, so the starting
        // capacity is read and not assumed.
        int capacity = UnmanagedMemory.GetTable().GetCapacity();
        List<UMemory<int>> memories = [];
        while (UnmanagedMemory.GetTable().GetCapacity() == capacity)
        {
            UMemory<int> memory = new(1, Allocator.Persistent);
            memory[0] = memories.Count;
            memories.Add(memory);
        }

        // Growth is reported once through the error log, although it succeeds.
        Assert.Equal($"Lookup table is out of memory. Resizing to {capacity * 2} entries.", Assert.Single(m_host.TakeErrors()).Message);
        for (int i = 0; i < memories.Count; i++)
        {
            // Each block holds its own position in the list, so a handle mixed up while the table
            // grew would show here.
            Assert.Equal(i, memories[i][0]);
            memories[i].Dispose();
        }
    }

    [Fact]
    public void The_summary_names_each_allocator_and_its_use()
    {
        // The expected text stops before the used amount, which depends on what is live.
        Assert.Contains("Allocator PoolAllocator_128\nTotal bytes: 384.00 KB\nUsed bytes: ", UnmanagedMemory.GetSummary());
        Assert.Equal("1023 B", UnmanagedMemory.FormatMemory(1023));
    }
}
