using System.Numerics;

namespace Tallbrook.Framework.Render;

public static class TransformUtility
{
    private const float SmallestEnergy = 0.001f;

    /// <summary>
    /// What a motion does to something soft: it is longer along the motion, thinner across and lags behind. Diagonal motion
    /// skews in place of stretching.
    /// </summary>
    /// <param name="energy">Direction and strength; a strength of 1 doubles the length.</param>
    /// <param name="inverseScaleExponent">How much thinner it gets; at 1 the area stays the same.</param>
    /// <param name="positionOffsetMultiplier">How far it lags, for each axis.</param>
    public static Matrix4x4 ConstructSkewedStretchAndSquashMatrix(Vector3 energy, float inverseScaleExponent, Vector2 positionOffsetMultiplier)
    {
        float strength = energy.Length();
        if (strength < SmallestEnergy)
            return Matrix4x4.Identity;
        Vector2 direction = energy.AsVector2() / strength;
        Vector2 stretch = strength * Vector2.Max(Vector2.Zero, (2f * direction * direction) - Vector2.One);
        float skew = strength * 2f * direction.X * direction.Y;
        Vector2 lag = -strength * direction * positionOffsetMultiplier;
        return Matrix4x4.Identity with
        {
            M11 = stretch.X + MathF.Pow(1f + stretch.Y, -inverseScaleExponent),
            M12 = skew,
            M21 = skew,
            M22 = stretch.Y + MathF.Pow(1f + stretch.X, -inverseScaleExponent),
            M41 = lag.X,
            M42 = lag.Y,
        };
    }
}
