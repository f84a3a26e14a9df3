/*
 * Reads only the id stored in each item's handle, so items already destroyed still compare without
 * throwing.
 */
namespace Tallbrook.Board.Model;

/// <summary>Compares items by their ids.</summary>
public readonly struct ItemComparer : IEqualityComparer<Item>, IComparer<Item>
{
    public bool Equals(Item x, Item y) => x.LocalId == y.LocalId;

    public int GetHashCode(Item item) => item.LocalId;

    public int Compare(Item x, Item y) => x.LocalId.CompareTo(y.LocalId);
}
