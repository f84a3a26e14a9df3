/*
 * Position setters compare the wanted coordinate with the present one and assign the vector only
 * if the difference is large enough, then return the transform for chaining. Scaling is applied
 * without that check.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Changes of single coordinates. One that nobody could see isn't written.</summary>
public static class TransformExtensions
{
    private const float SmallestSquaredChange = 0.00001f;

    public static Transform SetPositionX(this Transform t, float val)
    {
        Vector3 position = t.Position;
        if (IsVisible(position.X - val))
            t.Position = position with { X = val };
        return t;
    }

    public static Transform SetPositionY(this Transform t, float val)
    {
        Vector3 position = t.Position;
        if (IsVisible(position.Y - val))
            t.Position = position with { Y = val };
        return t;
    }

    public static Transform SetLocalPositionX(this Transform t, float val)
    {
        if (IsVisible(t.LocalPosition.X - val))
            t.LocalPosition = t.LocalPosition with { X = val };
        return t;
    }

    public static void MultiplyScale(this Transform t, Vector3 by) => t.LocalScale *= by;

    /// <summary>
    /// Squaring makes the test the same in both directions: a change of 0.003 gives 0.000009 and is
    /// skipped, 0.004 gives 0.000016 and is written.
    /// </summary>
    private static bool IsVisible(float change) => change * change >= SmallestSquaredChange;
}
