namespace Tallbrook.Framework.Tween;

/// <summary>A place or direction in whole steps.</summary>
public record struct Vector2Int(int X, int Y)
{
    public static Vector2Int operator +(Vector2Int a, Vector2Int b) => new(a.X + b.X, a.Y + b.Y);
}
