using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tests.Memory;

public sealed class ArrayTests : IDisposable
{
    private static readonly List<int> s_disposed = [];

    private readonly HeadlessHost m_host = new();
    private readonly int m_handleCount = UnmanagedMemory.GetHandleCount();

    public void Dispose()
    {
        UnmanagedMemory.Tick();
        Assert.Equal(m_handleCount, UnmanagedMemory.GetHandleCount());
        m_host.Dispose();
    }

    [Fact]
    public void Arrays_keep_their_elements_when_resized()
    {
        UArray<int> array = new([1, 2], Allocator.Persistent);
        UArray<int> same = array;
        array.Resize();
        Assert.Equal([1, 2, 0, 0], same.AsSpan());
        array.Swap(0, 3);
        UArray<int>.Copy(array, 0, array, 1, 3);
        Assert.Equal([0, 0, 2, 0], array.AsSpan());
        Assert.Equal("Index 4 is out of range. Length 4", Assert.Throws<IndexOutOfRangeException>(() => array.Swap(9, 4)).Message);
        array.Dispose();
        same.Dispose();
        Assert.Equal("Cannot dispose invalid UArray<System.Int32>", Assert.Single(m_host.TakeErrors()).Message);

        UnsafeArray<int> direct = new(1, Allocator.Persistent);
        direct[0] = 4;
        direct.Resize();
        Assert.Equal([4, 0], direct.AsSpan());
        Assert.Throws<IndexOutOfRangeException>(() => direct[2]);
        direct.Dispose();
    }

    [Fact]
    public void An_array_without_elements_gives_its_memory_back()
    {
        UnsafeArray<int> array = new(0, Allocator.Persistent);
        Assert.Equal("Array is invalid.", Assert.Throws<InvalidOperationException>(() => array.AsSpan().Length).Message);
        array.Dispose();
        array.Dispose();
    }

    [Fact]
    public void An_element_that_fails_to_end_does_not_keep_the_others()
    {
        UArray<Element> array = new([new(1), new(-2), new(3)], Allocator.Persistent);
        array.DisposeWithContent();
        Assert.Equal([1, 3], s_disposed);
        Assert.Equal("Failed to dispose element at index 1", Assert.Single(m_host.TakeErrors()).Message);
        Assert.False(array.IsValid);
        s_disposed.Clear();
    }

    [Fact]
    public void An_unsafe_list_lives_in_one_place()
    {
        UnsafeList<int> list = new(4, Allocator.Persistent);
        list.AddRange([1, 2]);
        list.AddRange([3]);
        Assert.Equal(4, list.Capacity);
        list.AddRange(list.AsSpan()[..1]);
        Assert.Equal(8, list.Capacity);
        Assert.Equal([1, 2, 3, 1], list.AsSpan());
        list.Insert(4, 5);
        list.Insert(0, 0);
        list.RemoveAt(1);
        list.RemoveAtSwapBack(1);
        Assert.Equal([0, 5, 3, 1], list.AsSpan());
        Assert.Equal("Index 5 is out of range. Length: 4", Assert.Throws<IndexOutOfRangeException>(() => list.RemoveRange(3, 2)).Message);
        list.RemoveRange(1, 2);
        Assert.Equal([0, 1], list.AsSpan());
        UnsafeList<int> copy = new(list, Allocator.Persistent);
        copy.Swap(0, 1);
        Assert.Equal([1, 0], copy.ToList(Allocator.Temp).AsSpan());
        copy.Dispose();
        list.Dispose();
        Assert.Equal("UnsafeList is invalid.", Assert.Throws<InvalidOperationException>(() => list.Add(1)).Message);
    }

#if DEBUG
    [Fact]
    public void Debug_builds_notice_a_stale_copy()
    {
        UnsafeList<int> list = new(1, Allocator.Temp);
        UnsafeList<int> copy = list;
        list.AddRange([1, 2]);
        Assert.Throws<UnmanagedMemoryException>(() => copy.Add(3));
    }
#endif

    private readonly struct Element(int number) : IDisposable
    {
        public void Dispose()
        {
            ArgumentOutOfRangeException.ThrowIfNegative(number);
            s_disposed.Add(number);
        }
    }
}
