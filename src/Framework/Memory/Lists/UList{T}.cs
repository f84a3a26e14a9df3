using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// A growable list outside the garbage collector. Copies of the value are the same list, and one of them disposes it.
/// References, spans and enumerators into it end when it grows.
/// </summary>
public readonly struct UList<T> : IUnmanagedIndexable<T>, IDisposable, IDisposedCheck
    where T : unmanaged
{
    internal readonly CompositeMemory<UListMemoryLayout> Memory;

    /// <param name="capacity">At least 1 is taken.</param>
    public UList(int capacity, Allocator allocator) => Memory = new(UListMemoryLayout.OfType<T>(capacity), allocator);

    /// <summary>Copies the other list, its capacity included.</summary>
    public UList(UList<T> other, Allocator allocator) => Memory = other.Memory.Clone(allocator);

    public UList(ReadOnlySpan<T> span, Allocator allocator)
        : this(span.Length, allocator) => AddRange(span);

    /// <summary>The list that lives in this memory already.</summary>
    public UList(MemoryHandle handle) => Memory = new(handle);

    /// <summary>A new list for this frame.</summary>
    public static UList<T> TempEmpty => new(1, Allocator.Temp);

    public MemoryHandle UnderlyingMemoryHandle => Memory.Handle;

    public bool IsValid => Memory.IsValid;

    public bool IsDisposed => !IsValid;

    public Allocator Allocator => Memory.Allocator;

    public int Count => Data.Count;

    public int Capacity => Data.Capacity;

    internal UListData Data => new(Memory);

    public unsafe ref T this[int index]
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get
        {
            UListData data = Data;
            if ((uint)index >= (uint)data.Count)
                ThrowIndexOutOfRange(index, data.Count);
            return ref ((T*)data.Address)[index];
        }
    }

    /// <inheritdoc cref="this"/>
    public ref T Get(int index) => ref this[index];

    /// <inheritdoc cref="this"/>
    public ref T AsRef(int index) => ref this[index];

    public void Set(int index, T item) => this[index] = item;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public unsafe void Add(T item)
    {
        UListData data = Data;
        int count = data.Count;
        if (count == data.Capacity)
            data = UListData.EnsureCapacity(Memory, checked(count + 1));
        ((T*)data.Address)[count] = item;
        data.Count = count + 1;
    }

    public unsafe void Insert(int index, T item) => *(T*)UListData.InsertSlot(Memory, index) = item;

    public void AddRange(UList<T> other) => AddRange(other.AsSpan());

    public void AddRange(ReadOnlySpan<T> span)
    {
        int count = Count;
        if (count + (long)span.Length > Capacity && span.Overlaps(AsSpan(), out int offset))
        {
            // The elements are the list's own and move with it.
            EnsureCapacityForAddition(span.Length);
            span = AsSpan().Slice(-offset, span.Length);
        }

        span.CopyTo(AsSpan(checked(count + span.Length))[count..]);
    }

    public void RemoveAt(int index) => Data.RemoveAt(index);

    /// <summary>Moves the last element into the gap.</summary>
    public void RemoveAtSwapBack(int index) => Data.RemoveAtSwapBack(index);

    public void RemoveRange(int startIndex, int count)
    {
        for (int i = startIndex + count - 1; i >= startIndex; i--)
            RemoveAt(i);
    }

    public void Swap(int i, int j)
    {
        UListData data = Data;
        data.ThrowIfOutOfRange(i);
        data.ThrowIfOutOfRange(j);
        AsSpan().Swap(i, j);
    }

    public void EnsureCapacity(int capacity) => UListData.EnsureCapacity(Memory, capacity);

    public void EnsureCapacityForAddition(int addition) => EnsureCapacity(checked(Count + addition));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public unsafe Span<T> AsSpan()
    {
        UListData data = Data;
        return new Span<T>(data.Address, data.Count);
    }

    /// <summary>Sets the count first. New elements hold what their slots held, zero if they were never used.</summary>
    public Span<T> AsSpan(int initializeCount)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(initializeCount);
        UListData.EnsureCapacity(Memory, initializeCount).Count = initializeCount;
        return AsSpan();
    }

    public SpanEnumerator<T> GetEnumerator() => new(AsSpan(), Memory.Handle);

    /// <summary>Replaces the other list's elements by this one's.</summary>
    public void CopyTo(UList<T> other)
    {
        other.Clear();
        other.AddRange(this);
    }

    /// <summary>Keeps the capacity.</summary>
    public void Clear() => Data.Clear();

    /// <summary>Only logs when the list has ended already.</summary>
    public void Dispose()
    {
        if (IsValid)
            Memory.Dispose();
        else
            EngineLog.Error($"Cannot dispose invalid UList<{typeof(T).FullName}>");
    }

    public void ThrowIfOutOfRange(int index) => Data.ThrowIfOutOfRange(index);

    public void ThrowIfInvalid()
    {
        if (!IsValid)
            throw new InvalidOperationException($"Cannot access invalid UList<{typeof(T).FullName}>");
    }

    [DoesNotReturn]
    private static void ThrowIndexOutOfRange(int index, int count) =>
        throw new IndexOutOfRangeException($"Index {index} is out of range for UList<{typeof(T).Name}> of length {count}");
}
