namespace Tallbrook.Framework.Memory;

/// <summary>A text of at most 128 characters, stored inline. Longer ones are cut.</summary>
public struct Str128
{
    public const int Size = 128;

    public byte Length;
    public Fixed128<char> Buffer;

    public Str128(string str)
    {
        Length = (byte)Math.Min(str.Length, Size);
        str.AsSpan(0, Length).CopyTo(Buffer);
    }

    public override readonly string ToString() => new(Buffer[..Length]);
}
