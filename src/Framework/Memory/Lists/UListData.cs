using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// Direct access to a list's block, and what can be done there without knowing the element type. Taken anew after
/// everything that may let the list grow.
/// </summary>
internal readonly unsafe struct UListData(CompositeMemory<UListMemoryLayout> memory)
{
    private readonly UListMemoryLayout* m_layout = memory.GetLayout();

    public ref int Count
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => ref m_layout->Count.AsRef((byte*)m_layout);
    }

    public int Capacity => m_layout->Values.Length;

    public int Stride => m_layout->Values.Stride;

    /// <summary>All slots, used or not.</summary>
    public StrideSpan Values => new(Address, Capacity, Stride);

    /// <summary>The first slot.</summary>
    public byte* Address
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => m_layout->Values.GetArrayAddress((byte*)m_layout);
    }

    /// <summary>Makes the list's memory large enough; it at least doubles when it grows.</summary>
    public static UListData EnsureCapacity(CompositeMemory<UListMemoryLayout> memory, int capacity)
    {
        UListData data = new(memory);
        if (data.Capacity >= capacity)
            return data;
        L_Array values = data.m_layout->Values;
        int newCapacity = (int)Math.Clamp(2L * values.Length, capacity, int.MaxValue);
        memory.Reinitialize(new UListMemoryLayout(newCapacity, values.Stride, values.Alignment));
        return new UListData(memory);
    }

    /// <summary>Makes room for one element at the index, moves the later ones up and returns the slot.</summary>
    public static byte* InsertSlot(CompositeMemory<UListMemoryLayout> memory, int index)
    {
        UListData data = new(memory);
        int count = data.Count;
        if ((uint)index > (uint)count)
            data.ThrowOutOfRange(index);
        data = EnsureCapacity(memory, checked(count + 1));
        byte* slot = data.Slot(index);
        UUtility.MemCpy(slot + data.Stride, slot, (long)(count - index) * data.Stride);
        data.Count++;
        return slot;
    }

    public void RemoveAt(int index)
    {
        ThrowIfOutOfRange(index);
        byte* slot = Slot(index);
        UUtility.MemCpy(slot, slot + Stride, (long)(--Count - index) * Stride);
    }

    public void RemoveAtSwapBack(int index)
    {
        ThrowIfOutOfRange(index);
        UUtility.MemCpy(Slot(index), Slot(--Count), Stride);
    }

    public void Clear()
    {
        Count = 0;
        Values.Clear();
    }

    public void ThrowIfOutOfRange(int index)
    {
        if ((uint)index >= (uint)Count)
            ThrowOutOfRange(index);
    }

    private byte* Slot(int index) => Address + ((long)index * Stride);

    [DoesNotReturn]
    private void ThrowOutOfRange(int index) =>
        throw new IndexOutOfRangeException($"Index {index} is out of range for UList of length {Count}");
}
