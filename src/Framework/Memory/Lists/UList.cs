using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// The same list as <see cref="UList{T}"/> where the element type is known only when the game runs. Elements pass as the
/// bytes they consist of.
/// </summary>
public readonly unsafe struct UList : IDisposable
{
    internal readonly CompositeMemory<UListMemoryLayout> Memory;

    /// <param name="stride">Bytes an element.</param>
    public UList(int capacity, int stride, int align, Allocator allocator) =>
        Memory = new(new UListMemoryLayout(capacity, stride, align), allocator);

    public MemoryHandle UnderlyingMemoryHandle => Memory.Handle;

    public int Count => Data.Count;

    internal UListData Data => new(Memory);

    /// <summary>The bytes of a slot, used or not.</summary>
    public Span<byte> GetUnsafe(int index)
    {
        StrideSpan values = Data.Values;
        return new Span<byte>(values.GetUnsafe(index), values.Stride);
    }

    /// <summary>Writes a slot, used or not.</summary>
    public void Set(int index, ReadOnlySpan<byte> item)
    {
        ThrowIfOtherStride(item.Length);
        item.CopyTo(GetUnsafe(index));
    }

    /// <param name="item">Not a part of the list itself, which may move.</param>
    public void Insert(int index, ReadOnlySpan<byte> item)
    {
        ThrowIfOtherStride(item.Length);
        item.CopyTo(new Span<byte>(UListData.InsertSlot(Memory, index), item.Length));
    }

    public void Add<T>(T value)
        where T : unmanaged
    {
        if (sizeof(T) != Data.Stride)
            throw new ArgumentException($"Stride of {typeof(T)} does not match stride of list: {Data.Stride} != {sizeof(T)}");
        Insert(Count, value);
    }

    public void Insert<T>(int index, T value)
        where T : unmanaged => Insert(index, new ReadOnlySpan<byte>(&value, sizeof(T)));

    /// <summary>A slot, used or not.</summary>
    public ref T Get<T>(int index)
        where T : unmanaged
    {
        ThrowIfOtherStride(sizeof(T));
        return ref *(T*)Data.Values.GetUnsafe(index);
    }

    /// <inheritdoc cref="Set(int, ReadOnlySpan{byte})"/>
    public void Set<T>(int index, T value)
        where T : unmanaged => Get<T>(index) = value;

    public void RemoveAt(int index) => Data.RemoveAt(index);

    /// <summary>Moves the last element into the gap.</summary>
    public void RemoveAtSwapBack(int index) => Data.RemoveAtSwapBack(index);

    public void EnsureCapacity(int capacity) => UListData.EnsureCapacity(Memory, capacity);

    public void EnsureCapacityForAddition(int addition) => EnsureCapacity(checked(Count + addition));

    public Span<byte> AsSpan() => Data.Values.AsSpan()[..(Count * Data.Stride)];

    public Span<T> AsSpan<T>()
        where T : unmanaged
    {
        ThrowIfOtherStride(sizeof(T));
        return new Span<T>(Data.Address, Count);
    }

    /// <summary>Overwrites the other list, which must hold elements of the same size.</summary>
    public void CopyTo(UList other)
    {
        int stride = Data.Stride;
        if (stride != other.Data.Stride)
            throw new ArgumentException($"Stride of list does not match stride of other list: {stride} != {other.Data.Stride}");
        other.EnsureCapacity(Count);
        other.Data.Count = Count;
        AsSpan().CopyTo(other.AsSpan());
    }

    /// <summary>Searches elements in ascending order of their bytes.</summary>
    /// <returns>The place of an equal element, or the complement of the place where it would belong.</returns>
    public int BinarySearch(ReadOnlySpan<byte> value) => BinarySearch(value, 0, Count - 1);

    /// <inheritdoc cref="BinarySearch(ReadOnlySpan{byte})"/>
    public int BinarySearch(ReadOnlySpan<byte> value, int l, int h)
    {
        while (l <= h)
        {
            int middle = (int)((uint)(l + h) / 2);
            int place = GetUnsafe(middle).SequenceCompareTo(value);
            if (place == 0)
                return middle;
            if (place < 0)
                l = middle + 1;
            else
                h = middle - 1;
        }

        return ~l;
    }

    /// <summary>The first of equal elements.</summary>
    /// <inheritdoc cref="BinarySearch(ReadOnlySpan{byte})"/>
    public int BinarySearchMinIndex(ReadOnlySpan<byte> value)
    {
        int index = BinarySearch(value);
        while (index > 0 && GetUnsafe(index - 1).SequenceEqual(value))
            index--;
        return index;
    }

    /// <summary>Keeps the capacity.</summary>
    public void Clear() => Data.Clear();

    /// <summary>Only logs when the list has ended already.</summary>
    public void Dispose()
    {
        if (Memory.IsValid)
            Memory.Dispose();
        else
            EngineLog.Error("Cannot dispose invalid UList");
    }

    private void ThrowIfOtherStride(int size)
    {
        if (size != Data.Stride)
            throw new ArgumentException($"Element of {size} bytes does not match stride of list: {Data.Stride}");
    }
}
