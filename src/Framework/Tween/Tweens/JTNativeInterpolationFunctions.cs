using System.Numerics;

namespace Tallbrook.Framework.Tween;

public static class JTNativeInterpolationFunctions
{
    /// <param name="t">May lie outside 0 to 1.</param>
    public static Vector4 Interpolate(Vector4 p0, Vector4 p1, float t, JTInterpolation interpolationType) => interpolationType switch
    {
        JTInterpolation.Lerp => Lerp(p0, p1, t),
        JTInterpolation.Slerp => Slerp(p0, p1, t),
        _ => throw new ArgumentOutOfRangeException(nameof(interpolationType), "Invalid interpolation type"),
    };

    /// <summary>Meets both ends exactly.</summary>
    public static Vector4 Lerp(Vector4 a, Vector4 b, float t) => t == 1f ? b : a + (t * (b - a));

    /// <inheritdoc cref="JTInterpolation.Slerp"/>
    public static Vector4 Slerp(Vector4 a, Vector4 b, float t)
    {
        float dot = Vector4.Dot(a, b);
        if (dot < 0f)
        {
            dot = -dot;
            b = -b;
        }

        // Between nearly equal rotations the arc is straight, and its angle too small to divide by.
        if (dot >= 0.9995f)
            return Vector4.Normalize(Lerp(a, b, t));
        float angle = MathF.Acos(dot);
        return ((a * MathF.Sin((1f - t) * angle)) + (b * MathF.Sin(t * angle))) / MathF.Sqrt(1f - (dot * dot));
    }
}
