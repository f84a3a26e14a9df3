namespace Tallbrook.Board.Obstacles;

/// <summary>Orders cells by rows from the bottom, and each row from the left.</summary>
public readonly record struct SlotHorizontalComparer(int Width) : IComparer<int>
{
    public int Compare(int x, int y) => Math.DivRem(x, Width).CompareTo(Math.DivRem(y, Width));
}
