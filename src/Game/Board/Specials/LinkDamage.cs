namespace Tallbrook.Board.Specials;

/// <summary>The way of a match's damage from a matched cell to one that it reaches.</summary>
public readonly record struct LinkDamage(int OriginSlot, int TargetSlot);
