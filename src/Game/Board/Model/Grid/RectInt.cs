namespace Tallbrook.Board.Model;

/// <summary>A rectangle of slots.</summary>
public readonly record struct RectInt(int X, int Y, int Width, int Height);
