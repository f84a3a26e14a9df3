namespace Tallbrook.Board.Model;

/// <summary>Where an item sits. Large items sit at the lowest row and leftmost column that they cover.</summary>
public readonly record struct ItemAddress(int Slot, Layer Layer)
{
    public override int GetHashCode() => (int)Layer + (Slot * 8);

    public override string ToString() => $"Address ({Slot} / {Layer})";
}
