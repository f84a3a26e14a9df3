namespace Tallbrook.Framework.Memory;

/// <summary>Walks a map as <see cref="UHashMapIterator{TKey, TValue}"/> does, with the values in place.</summary>
public ref struct UHashMapRefIterator<TKey, TValue>
    where TKey : unmanaged
    where TValue : unmanaged
{
    private UHashMapIterator<TKey, TValue> m_iterator;

    internal UHashMapRefIterator(UHashMapIterator<TKey, TValue> iterator) => m_iterator = iterator;

    public readonly RefKeyValue<TKey, TValue> Current => new(ref m_iterator.Key, ref m_iterator.Value);

    public bool MoveNext() => m_iterator.MoveNext();

    public void Reset() => m_iterator.Reset();

    public readonly UHashMapRefIterator<TKey, TValue> GetEnumerator() => this;
}
