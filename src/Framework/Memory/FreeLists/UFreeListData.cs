using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// Direct access to a free list's block, and what can be done there without knowing the element type. Taken anew after
/// everything that may let the list grow.
/// </summary>
internal readonly unsafe struct UFreeListData(CompositeMemory<UFreeListMemoryLayout> memory)
{
    private readonly UFreeListMemoryLayout* m_layout = memory.GetLayout();

    public ref int Count => ref Fixed.Count;

    public int FreeCount => Fixed.FreeCount;

    public int Capacity => m_layout->Entries.Length;

    public int Stride => m_layout->Values.Stride;

    /// <summary>One for each slot.</summary>
    public Span<UFreeListEntry> Entries => m_layout->Entries.AsSpan<UFreeListEntry>((byte*)m_layout);

    /// <summary>The first slot's value.</summary>
    public byte* Address
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => m_layout->Values.GetArrayAddress((byte*)m_layout);
    }

    private ref UFreeListFixedData Fixed
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => ref m_layout->Fixed.AsRef((byte*)m_layout);
    }

    /// <summary>Grows when every slot is taken, at least to twice the size.</summary>
    public static UFreeListData EnsureCapacityForAddition(CompositeMemory<UFreeListMemoryLayout> memory)
    {
        UFreeListData data = new(memory);
        return data.Count - data.FreeCount < data.Capacity ? data : Resize(memory);
    }

    public static UFreeListData Resize(CompositeMemory<UFreeListMemoryLayout> memory)
    {
        L_Array values = memory.GetLayout()->Values;
        int capacity = checked(Math.Max(2 * values.Length, 1));
        memory.Reinitialize(new UFreeListMemoryLayout(capacity, values.Stride, values.Alignment));
        return new UFreeListData(memory);
    }

    /// <summary>Takes the slot that was freed last, else a new one. There must be one.</summary>
    public int Take(out int version)
    {
        int index;
        if (Fixed.FreeCount < 1)
        {
            index = Fixed.Count++;
        }
        else
        {
            index = Fixed.FreeList;
            Fixed.FreeList = Entry(index).Next;
            Fixed.FreeCount--;
        }

        ref UFreeListEntry entry = ref Entry(index);
        entry.Next = UFreeListEntry.Occupied;
        version = entry.Version;
        return index;
    }

    /// <summary>Frees a slot that holds a value.</summary>
    public void Release(int index)
    {
        ref UFreeListEntry entry = ref Entry(index);
        entry.Next = Fixed.FreeCount > 0 ? Fixed.FreeList : UFreeListEntry.EndOfChain;
        entry.Version++;
        Fixed.FreeList = index;
        Fixed.FreeCount++;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Contains(int index) => (uint)index < (uint)Fixed.Count;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool IsEmpty(int index) => !Contains(index) || Entry(index).Next != UFreeListEntry.Occupied;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool IsEntryValid(int index, int version) => Contains(index) && Entry(index).Version == version;

    public int GetVersion(int index) => Entry(index).Version;

    /// <summary>Versions stay as they are, so what was handed out before can match again.</summary>
    public void Clear()
    {
        Fixed = default;
        new StrideSpan(Address, Capacity, Stride).Clear();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private ref UFreeListEntry Entry(int index) => ref ((UFreeListEntry*)m_layout->Entries.GetArrayAddress((byte*)m_layout))[index];
}
