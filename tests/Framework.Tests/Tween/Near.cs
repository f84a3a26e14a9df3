/*
 * Passes when two points lie within the tolerance by straight-line distance; NaN fails.
 */
using System.Numerics;

namespace Tallbrook.Framework.Tests.Tween;

internal static class Near
{
    public static void Equal(Vector3 expected, Vector3 actual, float tolerance = 0.001f) =>
        Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"{actual} instead of {expected}");
}
