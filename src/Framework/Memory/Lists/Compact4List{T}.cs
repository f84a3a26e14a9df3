/*
 * Keeps items 0 to 3 in an inline buffer and later ones in a List<T> made on demand, so item 6
 * sits at m_list[2]. Count decides which slots are live, and the indexer checks it before it picks
 * the store. Insert and the removals work through the indexer and leave the change of length to
 * Add and RemoveLast, which keep Count and the overflow list in step.
 */
using System.Collections;
using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// A list that needs no heap for its first four items. It lives in one place: copies share the items from the fifth on,
/// but not the count.
/// </summary>
public struct Compact4List<T> : IList<T>
{
    private const int CompactCount = 4;

    private InlineArray4<T> m_items;
    private List<T>? m_list;

    public Compact4List(int capacity)
    {
        if (capacity > CompactCount)
            m_list = new List<T>(capacity - CompactCount);
    }

    public int Count { get; private set; }

    public readonly bool IsReadOnly => false;

    public T this[int index]
    {
        readonly get
        {
            CheckOutOfRange(index);
            return index < CompactCount ? m_items[index] : m_list![index - CompactCount];
        }

        set
        {
            CheckOutOfRange(index);
            if (index < CompactCount)
                m_items[index] = value;
            else
                m_list![index - CompactCount] = value;
        }
    }

    public void Add(T item)
    {
        if (Count < CompactCount)
            m_items[Count] = item;
        else
            (m_list ??= new List<T>(8)).Add(item);
        Count++;
    }

    public void Insert(int index, T item)
    {
        // The cast turns a negative index into a huge one, so one test covers both ends; index ==
        // Count passes and appends.
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)index, (uint)Count, nameof(index));
        // Growing first gives the shift a valid last slot to write to. Inserting X at 1 into A B C
        // gives A B C X, then A B C C, A B B C and finally A X B C.
        Add(item);
        for (int i = Count - 1; i > index; i--)
            this[i] = this[i - 1];
        this[index] = item;
    }

    /// <summary>Moves the last item into the gap.</summary>
    public bool Remove(T item)
    {
        int index = IndexOf(item);
        if (index >= 0)
            RemoveAtSwapBack(index);
        return index >= 0;
    }

    public void RemoveAt(int index)
    {
        CheckOutOfRange(index);
        for (int i = index + 1; i < Count; i++)
            this[i - 1] = this[i];
        RemoveLast();
    }

    /// <summary>Moves the last item into the gap.</summary>
    public void RemoveAtSwapBack(int index)
    {
        // On an empty list the read at -1 throws, and a bad index throws in the setter, both
        // before Count changes.
        this[index] = this[Count - 1];
        RemoveLast();
    }

    /// <returns>-1 when there is none.</returns>
    public readonly int IndexOf(T item)
    {
        for (int i = 0; i < Count; i++)
        {
            if (EqualityComparer<T>.Default.Equals(this[i], item))
                return i;
        }

        return -1;
    }

    public readonly bool Contains(T item) => IndexOf(item) >= 0;

    public void Clear()
    {
        m_items = default;
        m_list?.Clear();
        Count = 0;
    }

    public readonly void CheckOutOfRange(int index) =>
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)index, (uint)Count, nameof(index));

    public readonly void CopyTo(T[] array, int arrayIndex)
    {
        for (int i = 0; i < Count; i++)
            array[arrayIndex + i] = this[i];
    }

    /// <summary>Allocates; loops that run often go by index.</summary>
    public readonly IEnumerator<T> GetEnumerator()
    {
        for (int i = 0; i < Count; i++)
            yield return this[i];
    }

    readonly IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void RemoveLast()
    {
        // Lowered first, Count is the index of the item to drop: going from 5 to 4 removes
        // m_list[0], going from 4 to 3 resets inline slot 3.
        Count--;
        if (Count < CompactCount)
            m_items[Count] = default!;
        else
            m_list!.RemoveAt(Count - CompactCount);
    }
}
