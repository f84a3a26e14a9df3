/*
 * Pairs references to a key and its value, so a write through Value changes the stored value,
 * while Key is read-only.
 */
namespace Tallbrook.Framework.Memory;

/// <summary>An entry of a map, in place.</summary>
public readonly ref struct RefKeyValue<TKey, TValue>
{
    private readonly ref TKey m_key;
    private readonly ref TValue m_value;

    internal RefKeyValue(ref TKey key, ref TValue value)
    {
        m_key = ref key;
        m_value = ref value;
    }

    public ref readonly TKey Key => ref m_key;

    public ref TValue Value => ref m_value;
}
