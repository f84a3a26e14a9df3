using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// A list with its addresses at hand, for hot loops. Whoever lets the inner list grow by itself calls
/// <see cref="Initialize"/> afterwards; its owner disposes it.
/// </summary>
public unsafe struct UCachedList<T>
    where T : unmanaged
{
    private readonly UList<T> m_list;
    private T* m_unsafePtr;
    private int m_capacity;
    private int* m_count;

    public UCachedList(int capacity, Allocator allocator)
    {
        m_list = new UList<T>(capacity, allocator);
        Initialize();
    }

    public readonly UList<T> List => m_list;

    public readonly int Count => *m_count;

    public readonly ref T this[int index]
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get
        {
            ThrowIfOutOfRange(index);
            return ref m_unsafePtr[index];
        }
    }

    public void Initialize()
    {
        UListData data = m_list.Data;
        m_unsafePtr = (T*)data.Address;
        m_capacity = data.Capacity;
        m_count = (int*)Unsafe.AsPointer(ref data.Count);
    }

    public void Add(T value)
    {
        if (*m_count == m_capacity)
        {
            m_list.EnsureCapacityForAddition(1);
            Initialize();
        }

        m_unsafePtr[(*m_count)++] = value;
    }

    /// <summary>Moves the last element into the gap.</summary>
    public readonly void RemoveAt(int index)
    {
        ThrowIfOutOfRange(index);
        m_unsafePtr[index] = m_unsafePtr[--*m_count];
    }

    public readonly void Clear() => *m_count = 0;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private readonly void ThrowIfOutOfRange(int index)
    {
        if ((uint)index >= (uint)*m_count)
            throw new IndexOutOfRangeException();
    }
}
