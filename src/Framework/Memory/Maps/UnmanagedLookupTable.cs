using System.Runtime.CompilerServices;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// The allocations' records. Handles name them by place, so they survive the table's growth; pointers to records don't
/// survive a new entry.
/// </summary>
internal sealed unsafe class UnmanagedLookupTable(int capacity) : IDisposable
{
    private AllocInfo* m_values = AllocateRecords(capacity);
    private int m_capacity = capacity;
    private int m_count;
    private int m_freeList;
    private int m_freeCount;

    /// <summary>The records in use.</summary>
    public int GetHandleCount() => m_count - m_freeCount;

    public int GetCapacity() => m_capacity;

    /// <summary>The most records that were in use at once.</summary>
    public int GetMaxReachedCount() => m_count;

    /// <summary>Also refuses a made-up handle that has the version of a free record.</summary>
    public bool IsValid(MemoryHandle handle) => TryGetInfo(handle, out AllocInfo* info) && info->Length != 0 && info->Align != 0;

    /// <summary>Adds the handles of all records in use to the list.</summary>
    public void GetAllHandles(List<MemoryHandle> handles)
    {
        for (int i = 0; i < m_count; i++)
        {
            MemoryHandle handle = new(i + 1, m_values[i].Version);
            if (IsValid(handle))
                handles.Add(handle);
        }
    }

    public MemoryHandle CreateEntry(AllocInfo info)
    {
        int index;
        if (m_freeCount > 0)
        {
            index = m_freeList;
            m_freeList = m_values[index].Next;
            m_freeCount--;
        }
        else
        {
            if (m_count == m_capacity)
                Grow();
            index = m_count++;
        }

        info.Version = m_values[index].Version;
        m_values[index] = info;
        return new MemoryHandle(index + 1, info.Version);
    }

    /// <summary>Ends a valid handle and returns what its record held.</summary>
    public AllocInfo RemoveEntry(MemoryHandle handle)
    {
        if (!IsValid(handle))
            throw new ArgumentException($"Cannot remove entry, invalid handle: {handle}");
        int index = handle.Value - 1;
        AllocInfo removed = m_values[index];
        m_values[index] = new AllocInfo { Version = removed.Version + 1, Next = m_freeList };
        m_freeList = index;
        m_freeCount++;
        return removed;
    }

    /// <summary>Moves the second handle's record to the first and ends the second.</summary>
    /// <returns>What the first one's record held.</returns>
    public AllocInfo ReassignHandle(MemoryHandle handleToUpdate, MemoryHandle handleToRemove)
    {
        if (!IsValid(handleToUpdate))
            throw new ArgumentException($"Cannot reassign handle, invalid handle to update: {handleToUpdate}");
        if (!IsValid(handleToRemove))
            throw new ArgumentException($"Cannot reassign handle, invalid handle to remove: {handleToRemove}");
        AllocInfo old = m_values[handleToUpdate.Value - 1];
        Replace(handleToUpdate, RemoveEntry(handleToRemove));
        return old;
    }

    /// <summary>Gives a valid handle another record.</summary>
    public void Replace(MemoryHandle handle, AllocInfo info) => m_values[handle.Value - 1] = info with { Version = handle.Version };

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool TryGetInfo(MemoryHandle handle, out AllocInfo* info)
    {
        uint index = (uint)handle.Value - 1;
        info = m_values + index;
        return index < (uint)m_count && info->Version == handle.Version;
    }

    public void Dispose()
    {
        UnmanagedMemory.FreeUnsafe(m_values);
        m_values = null;
        m_capacity = m_count = m_freeCount = 0;
    }

    private static AllocInfo* AllocateRecords(int count) =>
        (AllocInfo*)UnmanagedMemory.AllocUnsafe((long)count * sizeof(AllocInfo), UUtility.AlignOf<AllocInfo>());

    private void Grow()
    {
        int capacity = checked(m_capacity * 2);
        string message = $"Lookup table is out of memory. Resizing to {capacity} entries.";
        Log.Breadcrumb(message);
        EngineLog.Exception(new OutOfMemoryException(message));
        AllocInfo* values = AllocateRecords(capacity);
        UUtility.MemCpyT(values, m_values, m_count);
        UnmanagedMemory.FreeUnsafe(m_values);
        m_values = values;
        m_capacity = capacity;
    }
}
