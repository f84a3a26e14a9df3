/*
 * Computes the built-in eases and finds the ease that reverses another. Out, InOut and OutIn build
 * whole families from one slow-starting formula by mirroring and joining it. JTNativeEaseFunctions
 * samples BuiltIn into tables and looks them up by the number of the JTEase, so a formula's place
 * in the array must equal its enum value. Drawn curves take the numbers after the last built-in
 * one, two for each curve.
 */
namespace Tallbrook.Framework.Tween;

/// <summary>The formulas of the built-in eases for a progress from 0 to 1. They only fill the tables that tweens read.</summary>
public static class EaseImplementations
{
    private const float BackOvershoot = 1.70158f;
    private const float InOutBackOvershoot = BackOvershoot + 1.525f;
    private const float Epsilon = 1.1920929e-7f;

    /// <summary>In the order of <see cref="JTEase"/>.</summary>
    internal static readonly Func<float, float>[] BuiltIn =
    [
        Linear, InQuad, OutQuad, InOutQuad, InQuint, OutQuint, InOutQuint, InBack, OutBack, InOutBack,
        InElastic, OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce, InSine, OutSine, InOutSine,
        Pow_1_3, LoopBackQuad, OutInQuad, InExpo, OutExpo, InOutExpo, OutInExpo, OutInQuint, SmoothStep,
        InCubic, OutCubic, InOutCubic,
    ];

    /// <summary>The eases that lead the same way back, first the one that starts slowly.</summary>
    private static readonly (JTEase In, JTEase Out)[] s_pairs =
    [
        (JTEase.InQuad, JTEase.OutQuad), (JTEase.InQuint, JTEase.OutQuint), (JTEase.InBack, JTEase.OutBack),
        (JTEase.InElastic, JTEase.OutElastic), (JTEase.InBounce, JTEase.OutBounce), (JTEase.InSine, JTEase.OutSine),
        (JTEase.InExpo, JTEase.OutExpo), (JTEase.InCubic, JTEase.OutCubic),
    ];

    /// <summary>The ease that plays a pass backwards. Drawn curves have a table of their own for that.</summary>
    public static JTEase GetReverseEase(JTEase ease)
    {
        // Drawn curves lie in pairs after the built-in ones, forward then backward. With 31
        // built-in eases, 31 leads to 32 and 32 back to 31.
        if (!IsBuiltIn(ease))
            return ((int)ease - BuiltIn.Length) % 2 == 0 ? ease + 1 : ease - 1;
        foreach ((JTEase easeIn, JTEase easeOut) in s_pairs)
        {
            if (ease == easeIn)
                return easeOut;
            if (ease == easeOut)
                return easeIn;
        }

        // Eases without a partner stand for themselves. The InOut and OutIn ones are their own
        // mirror image: InOutQuad gives 0.125 at 0.25 and 1 - 0.125 at 0.75.
        return ease;
    }

    internal static bool IsBuiltIn(JTEase ease) => (int)ease < BuiltIn.Length;

    public static float Linear(float t) => t;

    public static float InQuad(float t) => t * t;

    public static float OutQuad(float t) => Out(InQuad, t);

    public static float InOutQuad(float t) => InOut(InQuad, t);

    public static float OutInQuad(float t) => OutIn(InQuad, t);

    public static float InCubic(float t) => t * t * t;

    public static float OutCubic(float t) => Out(InCubic, t);

    public static float InOutCubic(float t) => InOut(InCubic, t);

    public static float InQuint(float t) => t * t * t * t * t;

    public static float OutQuint(float t) => Out(InQuint, t);

    public static float InOutQuint(float t) => InOut(InQuint, t);

    public static float OutInQuint(float t) => OutIn(InQuint, t);

    public static float InBack(float t) => InBack(t, BackOvershoot);

    public static float OutBack(float t) => Out(InBack, t);

    public static float InOutBack(float t) => InOut(static u => InBack(u, InOutBackOvershoot), t);

    /// <summary>Never quite 0 at the start.</summary>
    public static float InElastic(float t) => -MathF.Pow(2f, (10f * t) - 10f) * MathF.Sin(((10f * t) - 10.75f) * (MathF.Tau / 3f));

    /// <summary>
    /// Ends a hair past 1, at about 1.0005, because InElastic(0) is about -0.0005.
    /// </summary>
    public static float OutElastic(float t) => Out(InElastic, t);

    public static float InOutElastic(float t)
    {
        // At t = 0.5 the wave is -1, so both branches give 0.5 and the halves meet without a jump.
        float wave = MathF.Sin(((20f * t) - 11.125f) * (MathF.Tau / 4.5f));
        return t < 0.5f ? -0.5f * MathF.Pow(2f, (20f * t) - 10f) * wave : 1f + (0.5f * MathF.Pow(2f, 10f - (20f * t)) * wave);
    }

    /// <summary>
    /// Out undoes itself, so it also turns the fast-starting bounce into the slow-starting one.
    /// </summary>
    public static float InBounce(float t) => Out(OutBounce, t);

    /// <summary>Four arcs, each lower than the one before.</summary>
    public static float OutBounce(float t) => t switch
    {
        < 1f / 2.75f => Arc(t, 0f, 0f),
        < 2f / 2.75f => Arc(t, 1.5f, 0.75f),
        < 2.5f / 2.75f => Arc(t, 2.25f, 0.9375f),
        _ => Arc(t, 2.625f, 0.984375f),
    };

    public static float InOutBounce(float t) => InOut(InBounce, t);

    public static float InSine(float t) => 1f - MathF.Cos(t * MathF.PI * 0.5f);

    public static float OutSine(float t) => Out(InSine, t);

    public static float InOutSine(float t) => InOut(InSine, t);

    /// <summary>
    /// The power alone would give about 0.001 at 0. The exact 0 also lets OutExpo end at exactly 1.
    /// </summary>
    public static float InExpo(float t) => t < Epsilon ? 0f : MathF.Pow(2f, (10f * t) - 10f);

    public static float OutExpo(float t) => Out(InExpo, t);

    public static float InOutExpo(float t) => InOut(InExpo, t);

    public static float OutInExpo(float t) => OutIn(InExpo, t);

    public static float Pow_1_3(float t) => MathF.Pow(t, 1.3f);

    public static float LoopBackQuad(float t) => 1f - (4f * InQuad(t - 0.5f));

    public static float SmoothStep(float t) => t * t * (3f - (2f * t));

    /// <summary>
    /// Turns the curve by half a turn about its middle, so a slow start becomes a slow end:
    /// OutQuad(0.25) = 1 - 0.75 * 0.75 = 0.4375.
    /// </summary>
    private static float Out(Func<float, float> easeIn, float t) => 1f - easeIn(1f - t);

    /// <summary>
    /// The ease at half size, then its mirror image; both halves meet at 0.5 if the ease ends at 1.
    /// </summary>
    private static float InOut(Func<float, float> easeIn, float t) =>
        t < 0.5f ? 0.5f * easeIn(2f * t) : 1f - (0.5f * easeIn(2f - (2f * t)));

    /// <summary>
    /// Fast at both ends and slow in the middle: OutInQuad gives 0.375 at 0.25 and 0.625 at 0.75.
    /// </summary>
    private static float OutIn(Func<float, float> easeIn, float t) =>
        t < 0.5f ? 0.5f * Out(easeIn, 2f * t) : 0.5f + (0.5f * easeIn((2f * t) - 1f));

    /// <summary>
    /// Negative until t reaches overshoot / (overshoot + 1), then climbs to 1. With BackOvershoot
    /// it is lowest near t = 0.42, at about -0.1.
    /// </summary>
    private static float InBack(float t, float overshoot) => t * t * (((overshoot + 1f) * t) - overshoot);

    /// <summary>
    /// A parabola whose lowest point is height, at t = middle / 2.75. As 7.5625 is 2.75 squared,
    /// the first arc reaches 1 at t = 1 / 2.75, and the others start from 1 as well.
    /// </summary>
    private static float Arc(float t, float middle, float height) => (7.5625f * InQuad(t - (middle / 2.75f))) + height;
}
