/*
 * Extends the dictionary so that writing can report whether the key is new; the indexer's setter
 * and Set share one path. The iterator hands out each pair together with the result of MoveNext.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Tallbrook.Framework.Memory;

/// <summary>A dictionary for designer data, which knows whether a key was new.</summary>
public sealed class SerializableDictionary<TKey, TValue> : Dictionary<TKey, TValue>
    where TKey : notnull
{
    public SerializableDictionary()
    {
    }

    public SerializableDictionary(int capacity, IEqualityComparer<TKey>? comparer = null)
        : base(capacity, comparer)
    {
    }

    /// <summary>
    /// Hides the base indexer only where the static type is this class; through a Dictionary
    /// reference the base one runs.
    /// </summary>
    public new TValue this[TKey key]
    {
        get => TryGetValue(key, out TValue? value) ? value : throw new KeyNotFoundException($"Key not found: {key}");
        set => Set(key, value);
    }

    /// <summary>Adds the key or replaces its value.</summary>
    /// <returns>Whether the key is new.</returns>
    public bool Set(TKey key, TValue value)
    {
        // The returned reference is the key's slot, so one lookup finds or adds the key and stores
        // the value.
        CollectionsMarshal.GetValueRefOrAddDefault(this, key, out bool exists) = value;
        return !exists;
    }

    public bool TryRemove(TKey key, [MaybeNullWhen(false)] out TValue value) => Remove(key, out value);

    public Iterator GetIterator() => new(this);

    public struct Iterator(Dictionary<TKey, TValue> map)
    {
        /// <summary>
        /// Not readonly, since MoveNext on a readonly struct field would advance a copy.
        /// </summary>
        private Enumerator m_entries = map.GetEnumerator();

        public bool MoveNext(out KeyValuePair<TKey, TValue> pair)
        {
            bool hasNext = m_entries.MoveNext();
            pair = m_entries.Current;
            return hasNext;
        }
    }
}
