namespace Tallbrook.Board.PowerUps;

/// <summary>Sorts slots from the right column to the left one.</summary>
public readonly record struct SlotXComparer(int Width) : IComparer<int>
{
    public int Compare(int x, int y) => (y % Width).CompareTo(x % Width);

    public void ToXY(int index, out int x, out int y) => (y, x) = Math.DivRem(index, Width);
}
