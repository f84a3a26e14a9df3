/*
 * Turns an axis into a unit step: Horizontal gives (1, 0), any other value (0, 1).
 */
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Specials;

public static class OrientationExtensions
{
    public static Vector2Int ToDirection(this Orientation orientation) => orientation == Orientation.Horizontal ? new(1, 0) : new(0, 1);
}
