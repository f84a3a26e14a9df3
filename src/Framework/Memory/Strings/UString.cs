/*
 * Wraps a UList of characters, so a change or disposal through one copy shows in the others.
 * Equality, order and hash follow the current characters and not the identity of the list, so a
 * text must not change while it is a key in a dictionary or set.
 */
using System.Text;

namespace Tallbrook.Framework.Memory;

/// <summary>A growable text outside the garbage collector. Copies of the value are the same text.</summary>
public readonly struct UString(int capacity, Allocator allocator) : IDisposable, IEquatable<UString>, IComparable<UString>
{
    private readonly UList<char> m_list = new(capacity, allocator);

    public UString(string str, Allocator allocator)
        : this(str.Length, allocator) => Add(str);

    public int Length => m_list.Count;

    public ref char this[int index] => ref m_list[index];

    public void Add(char c) => m_list.Add(c);

    public void Add(string str, int start = 0) => Add(str, start, str.Length - start);

    public void Add(string str, int start, int length) => m_list.AddRange(str.AsSpan(start, length));

    public void Add(UString other, int start = 0) => Add(other, start, other.Length - start);

    public void Add(UString other, int start, int length) => m_list.AddRange(other.m_list.AsSpan().Slice(start, length));

    public override string ToString() => new(m_list.AsSpan());

    public void CopyTo(Span<char> span) => m_list.AsSpan().CopyTo(span);

    public void CopyTo(StringBuilder sb) => sb.Append(m_list.AsSpan());

    public void Clear() => m_list.Clear();

    public bool Equals(UString other) => m_list.AsSpan().SequenceEqual(other.m_list.AsSpan());

    public override bool Equals(object? obj) => obj is UString other && Equals(other);

    public override int GetHashCode()
    {
        // Multiplying before adding makes the order of characters count: "ab" gives 97 * 31 + 98 =
        // 3105.
        int hash = 0;
        foreach (char c in m_list)
            hash = (hash * 31) + c;
        return hash;
    }

    /// <summary>
    /// Compares character values without regard to culture. A text that begins another comes first,
    /// and Sign narrows the result to -1, 0 or 1.
    /// </summary>
    public int CompareTo(UString other) => Math.Sign(m_list.AsSpan().SequenceCompareTo(other.m_list.AsSpan()));

    public void Dispose() => m_list.Dispose();
}
