/*
 * Keeps a span as a bare address and a length, which, unlike a Span, may be a field of a class or
 * an ordinary struct. Conversions lead from spans to this form and back, without copying elements.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tallbrook.Framework.Memory;

/// <summary>A span that can be kept in other records. Only for unmanaged memory, and only while that lives.</summary>
public readonly unsafe struct NonRefSpan<T>(nint ptr, int length)
    where T : unmanaged
{
    public readonly nint Ptr = ptr;
    public readonly int Length = length;

    public ref T this[int index]
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get
        {
            // As uint, a negative index becomes huge, so one comparison covers both ends.
            if ((uint)index >= (uint)Length)
                ThrowOutOfRange(index);
            return ref ((T*)Ptr)[index];
        }
    }

    public static implicit operator Span<T>(NonRefSpan<T> span) => span.AsSpan();

    public static implicit operator NonRefSpan<T>(Span<T> span) => (ReadOnlySpan<T>)span;

    /// <summary>
    /// Nothing is pinned here, so the address of a managed array's element would go stale once the
    /// collector moves the array.
    /// </summary>
    public static implicit operator NonRefSpan<T>(ReadOnlySpan<T> span) =>
        new((nint)Unsafe.AsPointer(ref MemoryMarshal.GetReference(span)), span.Length);

    public Span<T> AsSpan() => new((T*)Ptr, Length);

    [DoesNotReturn]
    private void ThrowOutOfRange(int index) =>
        throw new IndexOutOfRangeException($"Index {index} is out of range [0, {Length})");
}
