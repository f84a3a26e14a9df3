namespace Tallbrook.Framework.Tween;

/// <summary>A place or direction in whole steps.</summary>
public record struct Vector2Int(int X, int Y);
