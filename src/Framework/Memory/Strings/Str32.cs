/*
 * Keeps a short text in a length byte and a fixed buffer, of which only the first Length
 * characters count for equality and output.
 */
namespace Tallbrook.Framework.Memory;

/// <summary>A text of at most 32 characters, stored inline. Longer ones are cut.</summary>
public struct Str32 : IEquatable<Str32>
{
    public const int Size = 32;

    public byte Length;
    public Fixed32<char> Buffer;

    public Str32(string str)
    {
        Length = (byte)Math.Min(str.Length, Size);
        str.AsSpan(0, Length).CopyTo(Buffer);
    }

    public readonly bool Equals(Str32 other) => Buffer[..Length].SequenceEqual(other.Buffer[..other.Length]);

    public override readonly bool Equals(object? obj) => obj is Str32 other && Equals(other);

    /// <summary>
    /// An empty text has no last character to read, hence the 0. "ad" gives 2 | (97 * 100) = 9702.
    /// </summary>
    public override readonly int GetHashCode() => Length == 0 ? 0 : Length | (Buffer[0] * Buffer[Length - 1]);

    public override readonly string ToString() => new(Buffer[..Length]);
}
