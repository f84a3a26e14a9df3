/*
 * Converts between colours and the four-component vectors that tweens calculate with, using
 * Color's own conversions.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Tween;

public static class TweenMiscExtensions
{
    public static Vector4 ToFloat4(this Color color) => color;

    public static Color ToColor(this Vector4 f) => (Color)f;
}
