using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// Slots in which values stay put for life, named by index and version. Removing a value moves the slot's version on, so
/// names that were kept stop matching. Copies of the list are the same list, and one of them disposes it.
/// </summary>
public readonly struct UFreeList<T> : IDisposable
    where T : unmanaged
{
    private readonly CompositeMemory<UFreeListMemoryLayout> m_memory;

    public UFreeList(int capacity, Allocator allocator) => m_memory = new(UFreeListMemoryLayout.OfType<T>(capacity), allocator);

    /// <summary>Copies the values together with their names.</summary>
    public UFreeList(UFreeList<T> other, Allocator allocator) => m_memory = other.m_memory.Clone(allocator);

    /// <summary>The list that lives in this memory already.</summary>
    public UFreeList(MemoryHandle handle) => m_memory = new(handle);

    public MemoryHandle UnderlyingMemoryHandle => m_memory.Handle;

    public bool IsValid => m_memory.IsValid;

    public Allocator Allocator => m_memory.Allocator;

    /// <summary>The slots ever handed out, those that are free again included.</summary>
    public int Count
    {
        get => Data.Count;
        set => Data.Count = value;
    }

    public int Capacity => Data.Capacity;

    private UFreeListData Data => new(m_memory);

    public unsafe ref T this[int index]
    {
        get
        {
            UFreeListData data = Data;
            ThrowIfEmpty(data, index);
            return ref ((T*)data.Address)[index];
        }
    }

    public unsafe ref T this[int index, int version]
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get
        {
            UFreeListData data = Data;
            if (!data.IsEntryValid(index, version))
                ThrowInvalidEntry(index, version, data.Count);
            return ref ((T*)data.Address)[index];
        }
    }

    /// <summary>What lies in the slot, without asking whether it is still a value.</summary>
    public unsafe ref T GetUnchecked(int index) => ref ((T*)Data.Address)[index];

    public unsafe void Add(T value, out int index, out int version)
    {
        UFreeListData data = UFreeListData.EnsureCapacityForAddition(m_memory);
        index = data.Take(out version);
        ((T*)data.Address)[index] = value;
    }

    public void RemoveAt(int index)
    {
        UFreeListData data = Data;
        ThrowIfEmpty(data, index);
        data.Release(index);
    }

    public void RemoveAt(int index, out T value)
    {
        value = this[index];
        Data.Release(index);
    }

    /// <summary>Whether the name still belongs to the value for which it was given.</summary>
    public bool IsEntryValid(int index, int version) => Data.IsEntryValid(index, version);

    public int GetVersion(int index)
    {
        UFreeListData data = Data;
        ThrowIfOutOfRange(data, index);
        return data.GetVersion(index);
    }

    public bool IsEmpty(int index) => Data.IsEmpty(index);

    public void EnsureCapacityForAddition() => UFreeListData.EnsureCapacityForAddition(m_memory);

    /// <summary>At least doubles the capacity.</summary>
    public void Resize() => UFreeListData.Resize(m_memory);

    /// <summary>
    /// Starts again at slot 0 without moving the versions on: a name kept from before can match a new value. Who can't
    /// rule that out removes the values one by one first.
    /// </summary>
    public void Clear() => Data.Clear();

    public UFreeListEnumerator<T> GetEnumerator() => new(m_memory);

    /// <summary>Only logs when the list has ended already.</summary>
    public void Dispose()
    {
        if (IsValid)
            m_memory.Dispose();
        else
            EngineLog.Error($"Cannot dispose invalid UFreeList<{typeof(T).FullName}>");
    }

    private static void ThrowIfOutOfRange(UFreeListData data, int index)
    {
        if (!data.Contains(index))
            throw new IndexOutOfRangeException($"Index {index} is out of range for UFreeList<{typeof(T).Name}> of length {data.Count}");
    }

    private static void ThrowIfEmpty(UFreeListData data, int index)
    {
        ThrowIfOutOfRange(data, index);
        if (data.IsEmpty(index))
            throw new IndexOutOfRangeException($"Index {index} is empty for UFreeList<{typeof(T).Name}> of length {data.Count}");
    }

    [DoesNotReturn]
    private static void ThrowInvalidEntry(int index, int version, int count) =>
        throw new IndexOutOfRangeException($"Index {index} and version {version} is invalid for UFreeList<{typeof(T).Name}> of length {count}");
}
