/*
 * Pins down the numbers that the tween mathematics must return, calling static functions without a
 * running host. Built-in eases are sampled at two times and beyond both ends, a curve drawn in an
 * asset becomes an ease value and is reversed, and quaternion interpolation is compared with
 * rotations built by System.Numerics. Drawn and built-in eases share the type JTEase, so both go
 * through the same Evaluate.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Tween;

public sealed class EaseTests
{
    /// <summary>
    /// The two numbers are the eased values at times 0.3 and 0.8: InQuad gives 0.3² = 0.09 and 0.8²
    /// = 0.64. Back and elastic rows may leave the range 0 to 1.
    /// </summary>
    [Theory]
    [InlineData(JTEase.Linear, 0.3f, 0.8f)]
    [InlineData(JTEase.InQuad, 0.09f, 0.64f)]
    [InlineData(JTEase.OutQuad, 0.51f, 0.96f)]
    [InlineData(JTEase.InOutQuad, 0.18f, 0.92f)]
    [InlineData(JTEase.InQuint, 0.0024f, 0.3277f)]
    [InlineData(JTEase.OutQuint, 0.8319f, 0.9997f)]
    [InlineData(JTEase.InOutQuint, 0.0389f, 0.9949f)]
    [InlineData(JTEase.InBack, -0.0802f, 0.2942f)]
    [InlineData(JTEase.OutBack, 0.9071f, 1.0465f)]
    [InlineData(JTEase.InOutBack, -0.1243f, 1.1229f)]
    [InlineData(JTEase.InElastic, -0.0039f, -0.1250f)]
    [InlineData(JTEase.OutElastic, 0.8750f, 1.0020f)]
    [InlineData(JTEase.InOutElastic, 0.0239f, 1.0039f)]
    [InlineData(JTEase.InBounce, 0.0694f, 0.6975f)]
    [InlineData(JTEase.OutBounce, 0.6806f, 0.9400f)]
    [InlineData(JTEase.InOutBounce, 0.0450f, 0.8862f)]
    [InlineData(JTEase.InSine, 0.1090f, 0.6910f)]
    [InlineData(JTEase.OutSine, 0.4540f, 0.9511f)]
    [InlineData(JTEase.InOutSine, 0.2061f, 0.9045f)]
    [InlineData(JTEase.Pow_1_3, 0.2091f, 0.7482f)]
    [InlineData(JTEase.LoopBackQuad, 0.84f, 0.64f)]
    [InlineData(JTEase.OutInQuad, 0.42f, 0.68f)]
    [InlineData(JTEase.InExpo, 0.0078f, 0.25f)]
    [InlineData(JTEase.OutExpo, 0.8750f, 0.9961f)]
    [InlineData(JTEase.InOutExpo, 0.0313f, 0.9922f)]
    [InlineData(JTEase.OutInExpo, 0.4922f, 0.5312f)]
    [InlineData(JTEase.OutInQuint, 0.4949f, 0.5389f)]
    [InlineData(JTEase.SmoothStep, 0.216f, 0.896f)]
    [InlineData(JTEase.InCubic, 0.027f, 0.512f)]
    [InlineData(JTEase.OutCubic, 0.657f, 0.992f)]
    [InlineData(JTEase.InOutCubic, 0.108f, 0.968f)]
    public void Eases_follow_their_formulas(JTEase ease, float early, float late)
    {
        Assert.Equal(early, JTNativeEaseFunctions.Evaluate(ease, 0.3f), 0.0003f);
        Assert.Equal(late, JTNativeEaseFunctions.Evaluate(ease, 0.8f), 0.0003f);
        // Times outside 0 to 1 are clamped, so -3 reads the start and 2 the end; LoopBackQuad,
        // whose rows fit 4t(1 - t), ends at 0 again.
        Assert.Equal(0f, JTNativeEaseFunctions.Evaluate(ease, -3f), 0.001f);
        Assert.Equal(ease == JTEase.LoopBackQuad ? 0f : 1f, JTNativeEaseFunctions.Evaluate(ease, 2f), 0.001f);
    }

    [Fact]
    public void A_drawn_ease_is_made_once_and_leads_back_on_the_same_line()
    {
        CustomEaseAsset asset = new() { Curve = Curve.Linear((0f, 0f), (0.5f, 0.8f), (1f, 1f)) };
        JTEase ease = new EaseSelector { Type = EaseType.EaseAsset, EaseAsset = asset };
        Assert.Equal(ease, (JTEase)asset);
        Assert.Equal(0.4f, JTNativeEaseFunctions.Evaluate(ease, 0.25f), 0.001f);
        // Reversal mirrors the time and not the value: back at 0.75 reads the drawn line at 0.25,
        // which is 0.8 / 2 = 0.4, whereas 1 - 0.4 would be 0.6.
        JTEase back = JTNativeEaseFunctions.GetReversedEase(ease);
        Assert.Equal(0.4f, JTNativeEaseFunctions.Evaluate(back, 0.75f), 0.001f);
        Assert.Equal(ease, JTNativeEaseFunctions.GetReversedEase(back));
    }

    [Fact]
    public void Rotations_take_the_shorter_arc()
    {
        Vector4 start = Vector4.UnitW;
        Vector4 quarter = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2f).AsVector4();
        Vector4 middle = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 4f).AsVector4();
        // A quaternion and its negative are the same rotation, but -quarter has a negative dot
        // product with start, so it must be flipped before blending to reach the same 45 degrees.
        foreach (Vector4 end in (Vector4[])[quarter, -quarter])
            Assert.Equal(0f, Vector4.Distance(middle, JTNativeInterpolationFunctions.Interpolate(start, end, 0.5f, JTInterpolation.Slerp)), 0.00001f);
        // After the flip both ends coincide and the angle is zero, where dividing by its sine
        // would give NaN.
        Assert.Equal(0f, Vector4.Distance(quarter, JTNativeInterpolationFunctions.Interpolate(quarter, -quarter, 0.3f, JTInterpolation.Slerp)), 0.00001f);
        Assert.Throws<ArgumentOutOfRangeException>(() => JTNativeInterpolationFunctions.Interpolate(start, start, 0f, (JTInterpolation)2));
    }
}
