using Tallbrook.Board.Model;

namespace Tallbrook.Board.Flow;

/// <summary>Puts the item in the highest slot first, and those that are gone last.</summary>
public readonly struct InverseItemComparer : IComparer<Item>
{
    public int Compare(Item x, Item y) => default(InverseIntComparer).Compare(GetSlot(x), GetSlot(y));

    private static int GetSlot(Item item) => item.IsValid ? item.Address.Slot : -1;
}

/// <summary>Puts larger numbers first.</summary>
public readonly struct InverseIntComparer : IComparer<int>
{
    public int Compare(int x, int y) => y.CompareTo(x);
}
