using JetBrains.Annotations;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

/// <summary>
/// The items of one slot, lower layers first. It lives in one place, its owner's array: change it there, and only read
/// copies.
/// </summary>
public struct ItemCollection(int slot, int capacity) : IDisposable
{
    public UnsafeList<Item> Items = new(capacity, Allocator.Persistent);

    [PublicAPI]
    public int Slot { get; } = slot;

    [PublicAPI]
    public readonly int Count => Items.Count;

    [PublicAPI]
    public readonly Item this[int index] => Items[index];

    /// <summary>Puts the item above those of its own layer.</summary>
    public void Add(Item item)
    {
        Layer layer = item.DataUnsafe.Layer;
        int place = 0;
        while (place < Items.Count && Items[place].DataUnsafe.Layer <= layer)
            place++;
        Items.Insert(place, item);
    }

    public bool Remove(Item item)
    {
        for (int i = 0; i < Items.Count; i++)
        {
            if (!Items[i].Equals(item))
                continue;
            Items.RemoveAt(i);
            return true;
        }

        return false;
    }

    public readonly bool TryGetItem(Layer layer, out Item item)
    {
        foreach (Item candidate in Items.AsSpan())
        {
            if (candidate.DataUnsafe.Layer != layer)
                continue;
            item = candidate;
            return true;
        }

        item = default;
        return false;
    }

    public void Dispose()
    {
        Items.Dispose();
        this = default;
    }
}
