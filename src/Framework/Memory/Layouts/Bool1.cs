/*
 * Stores a truth value as a byte and converts it to and from bool implicitly.
 */
namespace Tallbrook.Framework.Memory;

/// <summary>A truth value of exactly one byte, for unmanaged records.</summary>
public readonly struct Bool1(byte value)
{
    private readonly byte m_value = value;

    public Bool1(bool value)
        : this(value ? (byte)1 : (byte)0)
    {
    }

    public static implicit operator Bool1(bool value) => new(value);

    /// <summary>
    /// Every byte but 0 is true, so a value made from the byte 2 equals true here.
    /// </summary>
    public static implicit operator bool(Bool1 value) => value.m_value != 0;

    public static bool operator true(Bool1 value) => value.m_value != 0;

    public static bool operator false(Bool1 value) => value.m_value == 0;
}
