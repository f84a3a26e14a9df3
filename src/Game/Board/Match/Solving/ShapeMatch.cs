using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <summary>A place where a shape was found.</summary>
/// <param name="ShapeIndex">The shape's place in the list that was searched.</param>
/// <param name="Position">The lowest row and leftmost column of the shape's box.</param>
public readonly record struct ShapeMatch(int ShapeIndex, Vector2Int Position);
