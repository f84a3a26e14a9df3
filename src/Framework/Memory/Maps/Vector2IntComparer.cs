/*
 * Lets hash containers use Vector2Int as key; (3, 2) hashes to 3 | 131072 = 131075.
 */
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Memory;

public readonly struct Vector2IntComparer : IEqualityComparer<Vector2Int>
{
    public bool Equals(Vector2Int x, Vector2Int y) => x == y;

    public int GetHashCode(Vector2Int obj) => obj.X | (obj.Y << 16);
}
