using System.Runtime.CompilerServices;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// An array outside the garbage collector. Copies of the value are the same array, and one of them disposes it.
/// References, spans and enumerators into it end when it is resized.
/// </summary>
public struct UArray<T> : IUnmanagedIndexable<T>, IDisposable, IDisposedCheck
    where T : unmanaged
{
    private UMemory<T> m_memory;

    /// <inheritdoc cref="UMemory{T}(int, Allocator, int)"/>
    public UArray(int length, Allocator allocator, int align = 0) => m_memory = new UMemory<T>(length, allocator, align);

    public UArray(UArray<T> other, Allocator allocator) => m_memory = other.m_memory.Clone(allocator);

    public UArray(ReadOnlySpan<T> span, Allocator allocator)
        : this(span.Length, allocator) => span.CopyTo(AsSpan());

    public readonly bool IsValid => m_memory.IsValid;

    public readonly bool IsDisposed => !IsValid;

    public readonly Allocator Allocator => m_memory.Allocator;

    public readonly int Length => m_memory.TLength;

    public readonly int Count => m_memory.TLength;

    public readonly ref T this[int index]
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => ref m_memory.AsRef(index);
    }

    public static void Copy(UArray<T> src, int srcIndex, UArray<T> dst, int dstIndex, int length) =>
        UMemory<T>.Copy(dst.m_memory, dstIndex, src.m_memory, srcIndex, length);

    /// <inheritdoc cref="this"/>
    public readonly ref T Get(int index) => ref this[index];

    public readonly void Set(int index, T value) => this[index] = value;

    public readonly void Swap(int i, int j)
    {
        T first = this[j];
        this[j] = this[i];
        this[i] = first;
    }

    public readonly void Clear() => AsSpan().Clear();

    public readonly void Fill(T value) => AsSpan().Fill(value);

    public readonly Span<T> AsSpan() => m_memory.AsSpan();

    /// <summary>The span must be as long as the array.</summary>
    public readonly void CopyTo(Span<T> span) => m_memory.CopyTo(span);

    public readonly SpanEnumerator<T> GetEnumerator() => new(AsSpan(), m_memory.Handle);

    /// <summary>Keeps what fits; new elements are zero.</summary>
    public readonly unsafe void Resize(int newLength) => m_memory.Resize((long)newLength * sizeof(T));

    /// <summary>Doubles the length.</summary>
    public readonly unsafe void Resize() => m_memory.Resize(2L * Length * sizeof(T));

    /// <summary>Only logs when the array has ended already.</summary>
    public void Dispose()
    {
        if (IsValid)
            m_memory.Dispose();
        else
            EngineLog.Error($"Cannot dispose invalid UArray<{typeof(T).FullName}>");
    }

    public readonly void ThrowIfInvalid()
    {
        if (!IsValid)
            throw new InvalidOperationException($"Cannot access invalid UArray<{typeof(T).FullName}>");
    }
}
