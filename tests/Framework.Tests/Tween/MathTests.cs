/*
 * Covers the small numeric, rotation and list helpers that sit beside the tweens. Most are pure
 * functions checked with one call; the smooth rotation needs a stepped host, since it moves by the
 * time of a frame and keeps its velocity with the caller.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Tween;

public sealed class MathTests
{
    /// <summary>
    /// The smallest int leaves -3 as its remainder by 5, and -3 + 5 = 2; taking its absolute value
    /// would overflow.
    /// </summary>
    [Theory]
    [InlineData(-1, 5, 4)]
    [InlineData(7, 5, 2)]
    [InlineData(int.MinValue, 5, 2)]
    public void Indices_wrap_around(int index, int length, int expected) => Assert.Equal(expected, MathExtensions.WrapIndex(index, length));

    /// <summary>
    /// The 0.99992 lies midway between cos 0° = 1 and cos 1° = 0.99985, as blending two table
    /// entries gives. A null expectation only asks for a result from -1 to 1, and NaN must give 0.
    /// </summary>
    [Theory]
    [InlineData(0f, 1f)]
    [InlineData(0.5f, 0.99992f)]
    [InlineData(-90f, 0f)]
    [InlineData(-1e30f, null)]
    [InlineData(float.NaN, 0f)]
    public void Cosines_come_from_a_table(float degrees, float? expected) =>
        Assert.InRange(FMath.Cos(degrees), (expected ?? 0f) - (expected is null ? 1f : 0.0001f), (expected ?? 0f) + (expected is null ? 1f : 0.0001f));

    [Fact]
    public void Numbers_are_rounded_and_limited_in_their_own_ways()
    {
        // FloorToInt cuts -1.5 towards zero to -1, while RoundToInt takes both halves outwards, to
        // -2 and 2.
        Assert.Equal((-1, -2, 2, -1f), (FMath.FloorToInt(-1.5f), FMath.RoundToInt(-1.5f), FMath.RoundToInt(1.5f), FMath.Ceil(-1.5f)));
        // An exponent of -1 gives 1, just like an exponent of 0, and not 0.5.
        Assert.Equal((1f, 8f, 1f), (FMath.Pow(2f, -1), FMath.Pow(2f, 3), FMath.Pow(2f, 0)));
        Assert.Equal((5f, 2.5f), (FMath.MoveTowards(2f, 5f, 4f), FMath.MoveTowards(2f, 5f, 0.5f)));
        Assert.Equal(30f, FMath.Remap(0f, 2f, 20f, 40f, 1f));
        Assert.Equal((3, 1, 2), (5.Clamp(1, 3), 0.AtLeast(1), 7.AtMost(2)));
        Assert.True(new Vector3(0f, float.NaN, 0f).IsNanOrInfinity() && new Vector4(float.NegativeInfinity).IsNanOrInfinity());
        Assert.False(new Vector4(float.MaxValue).IsNanOrInfinity());
        Assert.True(new Color(0f, 0f, 0f).Approximately(new Color(0.001f, 0f, 0f)));
        Assert.False(new Color(0f, 0f, 0f).Approximately(new Color(0.0011f, 0f, 0f)));
        Vector2Int turned = new(1, 2);
        turned.Rotate90CCW();
        Assert.Equal(new Vector2Int(-2, 1), turned);
        turned.Rotate90CW();
        Assert.Equal(new Vector2Int(1, 2), turned);
    }

    [Fact]
    public void A_smooth_rotation_takes_the_shorter_way_and_arrives()
    {
        using HeadlessHost host = new();
        Quaternion target = Rotations.FromDegrees(350f);
        Quaternion current = Quaternion.Identity;
        Vector3 velocity = default;
        // No frame has been stepped yet, so no time has passed and the rotation must stay put.
        Assert.Equal(current, QuaternionExtensions.SmoothDampQuaternion(current, target, ref velocity, 0.2f));
        for (int i = 0; i < 120; i++)
        {
            host.Step();
            current = QuaternionExtensions.SmoothDampQuaternion(current, target, ref velocity, 0.2f);
            // The short way from 0 to 350 degrees leads backwards through 359, so an angle below
            // 349.99 means a long way round or an overshoot.
            Assert.InRange(Rotations.ToEulerDegrees(current).Z, 349.99f, 360f);
        }

        Assert.Equal(350f, Rotations.ToEulerDegrees(current).Z, 0.05f);
        Assert.Equal(target, QuaternionExtensions.SmoothDampQuaternion(Quaternion.Identity, target, ref velocity, 0f));
    }

    [Fact]
    public void Lists_are_searched_emptied_and_shuffled()
    {
        List<int> list = [1, 3, 7];
        Assert.Equal([2, 1, 0, 3], new[] { 5, 3, 0, 9 }.Select(list.BinarySearchInsertIndex));
        list = [1, 2, 3, 4];
        // The last element fills the gap, giving [1, 4, 3]; removing index 2 then just drops the
        // 3. Order is not kept.
        list.RemoveAtSwapBack(1);
        list.RemoveAtSwapBack(2);
        Assert.Equal([1, 4], list);
        Assert.Equal(1, list.FirstIndexOf(n => n > 1));
        Assert.Equal(-1, list.FirstIndexOf(n => n > 4));
        Assert.Equal(4, list.FirstOrDefault(2, static (least, n) => n > least));
        Assert.Equal(0, Array.Empty<int>().RandomSelectOne());
        Assert.Null(((string[]?)null).RandomSelectOne());
        Assert.Contains(list.RandomSelectOne(), list);

        int[] numbers = [.. Enumerable.Range(0, 100)];
        numbers.ShuffleInPlace();
        // A shuffle of 100 numbers could leave them in order, but with a chance of one in 100
        // factorial.
        Assert.NotEqual(Enumerable.Range(0, 100), numbers);
        Assert.Equal(Enumerable.Range(0, 100), numbers.Order());
    }
}
