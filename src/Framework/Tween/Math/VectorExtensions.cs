/*
 * Offers component-wise arithmetic, conversions and tolerant comparisons for vectors. The With
 * methods return a changed copy and leave the caller's vector alone, whereas the two quarter turns
 * take it by reference and overwrite it.
 */
using System.Numerics;

namespace Tallbrook.Framework.Tween;

public static class VectorExtensions
{
    /// <summary>
    /// A zero in b gives infinity or NaN in that component instead of an exception.
    /// </summary>
    public static Vector2 Divide(this Vector2 a, Vector2 b) => a / b;

    public static Vector3 Divide(this Vector3 a, Vector3 b) => a / b;

    public static Vector2 Multiply(this Vector2 a, Vector2 b) => a * b;

    public static Vector3 Multiply(this Vector3 a, Vector3 b) => a * b;

    public static Vector2 WithX(this Vector2 v, float x) => v with { X = x };

    public static Vector2 WithY(this Vector2 v, float y) => v with { Y = y };

    public static Vector3 WithX(this Vector3 v, float x) => v with { X = x };

    public static Vector3 WithY(this Vector3 v, float y) => v with { Y = y };

    public static Vector3 WithZ(this Vector3 v, float z) => v with { Z = z };

    /// <summary>
    /// Adds x to the component, where WithX replaces it.
    /// </summary>
    public static Vector2 WithXRelative(this Vector2 v, float x) => v with { X = v.X + x };

    public static Vector2 WithYRelative(this Vector2 v, float y) => v with { Y = v.Y + y };

    public static Vector3 WithXRelative(this Vector3 v, float x) => v with { X = v.X + x };

    public static Vector3 WithYRelative(this Vector3 v, float y) => v with { Y = v.Y + y };

    public static Vector3 WithZRelative(this Vector3 v, float z) => v with { Z = v.Z + z };

    /// <summary>Turns the vector itself counter-clockwise.</summary>
    public static void Rotate90CCW(this ref Vector2Int v) => v = new Vector2Int(-v.Y, v.X);

    /// <summary>Turns the vector itself clockwise.</summary>
    public static void Rotate90CW(this ref Vector2Int v) => v = new Vector2Int(v.Y, -v.X);

    /// <summary>
    /// Both missing components become 1, so (2, 3) turns into (2, 3, 1, 1).
    /// </summary>
    public static Vector4 ToFloat4(this Vector2 v) => new(v, 1f, 1f);

    public static Vector4 ToFloat4(this Vector3 v) => new(v, 1f);

    /// <summary>
    /// Drops W without dividing by it.
    /// </summary>
    public static Vector3 ToVector3(this Vector4 v) => v.AsVector3();

    public static Vector3 ToVector3(this Vector2Int v) => new(v.X, v.Y, 0f);

    /// <summary>Zero for a vector that is too short to have a direction.</summary>
    internal static Vector3 NormalizeOrZero(this Vector3 v)
    {
        float length = v.Length();
        // Dividing by a length of 0 would give NaN, which the mesh builders would carry into their
        // vertices when two neighbouring points coincide.
        return length > 0.00001f ? v / length : Vector3.Zero;
    }

    /// <summary>
    /// Each axis is tested by itself, so an offset of (1, 1) passes a threshold of 1 although the
    /// distance is about 1.41.
    /// </summary>
    public static bool Approximately(this Vector2 a, Vector2 b, float threshold) =>
        a.X.Approximately(b.X, threshold) && a.Y.Approximately(b.Y, threshold);

    public static bool Approximately(this Vector3 a, Vector3 b, float threshold) =>
        a.X.Approximately(b.X, threshold) && a.Y.Approximately(b.Y, threshold) && a.Z.Approximately(b.Z, threshold);
}
