namespace Tallbrook.Framework.Memory;

/// <summary>
/// The same list as <see cref="UFreeList{T}"/> where the element type is known only when the game runs. Values pass as the
/// bytes they consist of.
/// </summary>
public readonly unsafe struct UFreeList : IDisposable
{
    private readonly CompositeMemory<UFreeListMemoryLayout> m_memory;

    /// <param name="stride">Bytes a value.</param>
    public UFreeList(int capacity, int stride, int align, Allocator allocator) =>
        m_memory = new(new UFreeListMemoryLayout(capacity, stride, align), allocator);

    /// <summary>The list that lives in this memory already.</summary>
    public UFreeList(MemoryHandle handle) => m_memory = new(handle);

    public MemoryHandle UnderlyingMemoryHandle => m_memory.Handle;

    public bool IsValid => m_memory.IsValid;

    public Allocator Allocator => m_memory.Allocator;

    /// <inheritdoc cref="UFreeList{T}.Count"/>
    public int Count => Data.Count;

    public int Capacity => Data.Capacity;

    private UFreeListData Data => new(m_memory);

    /// <param name="value">Not a part of the list itself, which may move.</param>
    public void Add(ReadOnlySpan<byte> value, out int index, out int version)
    {
        UFreeListData data = UFreeListData.EnsureCapacityForAddition(m_memory);
        ArgumentOutOfRangeException.ThrowIfNotEqual(value.Length, data.Stride);
        index = data.Take(out version);
        value.CopyTo(Slot(data, index));
    }

    public void Get(int index, int version, Span<byte> value)
    {
        UFreeListData data = Data;
        ThrowIfUnassigned(data, index);
        UnsafeFreeList.ThrowIfOtherVersion(index, version, data.GetVersion(index));
        Slot(data, index).CopyTo(value);
    }

    public void Set(int index, ReadOnlySpan<byte> value)
    {
        UFreeListData data = Data;
        ThrowIfUnassigned(data, index);
        value.CopyTo(Slot(data, index));
    }

    public void RemoveAt(int index)
    {
        UFreeListData data = Data;
        ThrowIfUnassigned(data, index);
        data.Release(index);
    }

    /// <inheritdoc cref="UFreeList{T}.IsEntryValid"/>
    public bool IsValidVersion(int index, int version) => Data.IsEntryValid(index, version);

    public int GetVersion(int index)
    {
        UFreeListData data = Data;
        UnsafeFreeList.ThrowIfOutOfRange(index, data.Count);
        return data.GetVersion(index);
    }

    public bool IsEmpty(int index) => Data.IsEmpty(index);

    public void EnsureCapacityForAddition() => UFreeListData.EnsureCapacityForAddition(m_memory);

    /// <inheritdoc cref="UFreeList{T}.Resize"/>
    public void Resize() => UFreeListData.Resize(m_memory);

    /// <inheritdoc cref="UFreeList{T}.Clear"/>
    public void Clear() => Data.Clear();

    /// <summary>Only logs when the list has ended already.</summary>
    public void Dispose() => m_memory.Dispose();

    private static Span<byte> Slot(UFreeListData data, int index) =>
        new(data.Address + ((long)index * data.Stride), data.Stride);

    private static void ThrowIfUnassigned(UFreeListData data, int index)
    {
        UnsafeFreeList.ThrowIfOutOfRange(index, data.Count);
        if (data.IsEmpty(index))
            UnsafeFreeList.ThrowUnassigned(index, data.Count);
    }
}
