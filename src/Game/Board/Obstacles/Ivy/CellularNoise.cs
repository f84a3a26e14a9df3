using System.Numerics;

namespace Tallbrook.Board.Obstacles;

/// <summary>Scatters one point in each unit square of the plane, the same ones always.</summary>
internal static class CellularNoise
{
    /// <summary>The distance to the nearest point.</summary>
    public static float Sample(Vector2 position)
    {
        (int column, int row) = ((int)MathF.Floor(position.X), (int)MathF.Floor(position.Y));
        float nearest = float.MaxValue;
        for (int y = row - 1; y <= row + 1; y++)
        {
            for (int x = column - 1; x <= column + 1; x++)
                nearest = Math.Min(nearest, Vector2.DistanceSquared(position, GetPoint(x, y)));
        }

        return MathF.Sqrt(nearest);
    }

    private static Vector2 GetPoint(int x, int y)
    {
        uint hash = unchecked(((uint)x * 0x9E3779B1u) ^ ((uint)y * 0x85EBCA77u));
        hash = unchecked((hash ^ (hash >> 15)) * 0x2C1B3C6Du);
        hash ^= hash >> 13;
        return new Vector2(x, y) + (new Vector2(hash & 0xFFFF, hash >> 16) / 0x10000);
    }
}
