/*
 * Compares and limits colours channel by channel, alpha included, with the same fixed tolerance
 * for each channel.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Tween;

public static class ColorExtensions
{
    private const float Threshold = 0.001f;

    public static bool Approximately(this Color a, Color b) =>
        ColorComponentApproximately(a.R, b.R) && ColorComponentApproximately(a.G, b.G)
        && ColorComponentApproximately(a.B, b.B) && ColorComponentApproximately(a.A, b.A);

    /// <summary>
    /// A difference of exactly the threshold still counts as equal; NaN equals nothing, not even
    /// itself.
    /// </summary>
    public static bool ColorComponentApproximately(float a, float b) => MathF.Abs(a - b) <= Threshold;

    public static Color Clamp01(this Color c) => (Color)Vector4.Clamp(c, Vector4.Zero, Vector4.One);
}
