using Tallbrook.Framework.Tween;

namespace Tallbrook.Player;

/// <summary>What a player does with one finger, in cells from the bottom left. A tap ends where it begins.</summary>
/// <param name="IsMove">Whether a board at rest has to take it.</param>
public readonly record struct Gesture(Vector2Int From, Vector2Int To, bool IsMove = false)
{
    public bool IsTap => From == To;

    public override string ToString() => IsTap ? $"tap {From.X},{From.Y}" : $"{From.X},{From.Y}>{To.X},{To.Y}";
}
