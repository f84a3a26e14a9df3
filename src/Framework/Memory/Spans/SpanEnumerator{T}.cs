using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Memory;

/// <summary>Walks the elements that were there when it was made. Until it is done, their container must not grow.</summary>
public ref struct SpanEnumerator<T>
{
    private readonly MemoryGuard m_guard;
    private int m_index = -1;

    public SpanEnumerator(Span<T> span) => Span = span;

    internal SpanEnumerator(Span<T> span, MemoryHandle owner)
        : this(span) => m_guard = new MemoryGuard(owner);

    public Span<T> Span { get; }

    public readonly ref T Current => ref Span[m_index];

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool MoveNext()
    {
        m_guard.Check();
        return ++m_index < Span.Length;
    }

    public void Reset() => m_index = -1;
}
