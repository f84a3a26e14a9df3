using JetBrains.Annotations;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>A slot by column and row; row 0 is the bottom row. Slots are equal when their numbers are.</summary>
[Designer]
public struct SlotXY(int slot, int width) : IEquatable<SlotXY>
{
    public int X = slot - (width * (slot / width));
    public int Y = slot / width;

    /// <summary>Columns of the board.</summary>
    public int Width = width;

    public readonly int Index => X + (Y * Width);

    public static implicit operator int(SlotXY slot) => slot.Index;

    [PublicAPI]
    public readonly int ToSlot() => Index;

    public readonly bool Equals(SlotXY other) => Index == other.Index;

    public override readonly bool Equals(object? obj) => obj is SlotXY other && Equals(other);

    public override readonly int GetHashCode() => Index;

    public override readonly string ToString() => $"Slot -({X},{Y})-";
}
