namespace Tallbrook.Framework.Memory;

/// <summary>Walks a set by entry. Until it is done, keys may be removed but not added.</summary>
public ref struct UHashSetIterator<TKey>
    where TKey : unmanaged
{
    private UHashMapIterator<TKey, Nothing> m_iterator;

    internal UHashSetIterator(UHashMapIterator<TKey, Nothing> iterator) => m_iterator = iterator;

    public readonly TKey Current => m_iterator.Key;

    public bool MoveNext() => m_iterator.MoveNext();

    public void Reset() => m_iterator.Reset();
}
