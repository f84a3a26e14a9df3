/*
 * Checks how curves, min-max curves and gradients evaluate, against values worked out by hand.
 * Each test builds its own objects and shares no state with the others. Times before the first key
 * and after the last are included because the end values must hold there.
 */
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Tests.Animation;

public sealed class CurveTests
{
    [Theory]
    [InlineData(-1f, 2f)]
    [InlineData(1f, 2f)]
    [InlineData(1.5f, 2.625f)]
    [InlineData(2f, 4f)]
    [InlineData(3f, 5f)]
    [InlineData(4f, 6f)]
    [InlineData(4.9f, 6f)]
    [InlineData(9f, 0f)]
    public void A_curve_passes_its_keys_by_their_slopes(float time, float expected)
    {
        // The key at 5 is passed first, so the curve has to order its keys itself. From 1 to 2 the
        // slopes 0 and 3 bend a cubic: at 1.5 it gives 3 - 0.125 * 3 = 2.625. The infinite slope
        // leaving 4 holds the value 6 until 5.
        Curve curve = new(
            new Keyframe(5f, 0f),
            new Keyframe(1f, 2f, 0f, 0f),
            new Keyframe(2f, 4f, 3f, 1f),
            new Keyframe(4f, 6f, 1f, float.PositiveInfinity));
        Assert.Equal(expected, curve.Evaluate(time), 4);
        Assert.Equal(5f, curve.LastTime);
    }

    [Fact]
    public void Factories_give_straight_eased_and_constant_curves()
    {
        Curve line = Curve.Linear((0f, 0f), (1f, 2f), (3f, 0f));
        Assert.Equal([0f, 1f, 2f, 1f, 0f], new[] { 0f, 0.5f, 1f, 2f, 3f }.Select(line.Evaluate));
        Curve eased = Curve.EaseInOut(0f, 0f, 1f, 1f);
        // Flat slopes at both ends give 3t² - 2t³, so 0.25 yields 0.1875 - 0.03125 = 0.15625.
        Assert.Equal([0f, 0.15625f, 0.5f, 1f], new[] { 0f, 0.25f, 0.5f, 1f }.Select(eased.Evaluate));
        Assert.Equal(7f, Curve.Constant(7f).Evaluate(100f));
        Assert.Equal(0f, Curve.Empty.Evaluate(1f));
    }

    [Fact]
    public void A_min_max_curve_blends_and_multiplies()
    {
        MinMaxCurve curve = new(Curve.Constant(1f), Curve.Linear((0f, 1f), (1f, 3f)), 10f);
        // At 0.5 the two curves give 1 and 2; the blend 1.5 times 10 is 15.
        Assert.Equal(15f, curve.Evaluate(0.5f, 0.5f));
        Assert.Equal(30f, curve.Max);
        Assert.Equal(0f, MinMaxCurve.Zero.Evaluate(0.5f, 0.5f));
    }

    [Fact]
    public void A_gradient_keys_colour_and_alpha_apart()
    {
        Gradient gradient = new([(0.25f, new Color(1f, 0f, 0f)), (0.75f, new Color(0f, 1f, 0f))], [(0f, 1f), (1f, 0f)]);
        Assert.Equal(new Color(1f, 0f, 0f, 1f), gradient.Evaluate(-1f));
        Assert.Equal(new Color(0.5f, 0.5f, 0f, 0.5f), gradient.Evaluate(0.5f));
        Assert.Equal(new Color(0f, 1f, 0f, 0f), gradient.Evaluate(2f));
        Assert.Equal(Color.White, Gradient.White.Evaluate(0.5f));
    }
}
