using System.Globalization;
using Tallbrook.Engine.Animation;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tween;

/// <summary>All eases as tables, so that evaluating one costs the same whatever its formula is.</summary>
public static class JTNativeEaseFunctions
{
    public const int DEFAULT_SAMPLE_COUNT = 256;

    private static EaseData[] s_tables =
        [.. EaseImplementations.BuiltIn.Select(formula => GenerateSamples(DEFAULT_SAMPLE_COUNT, formula))];

    /// <summary>Adds a drawn curve, and the same curve read backwards for the way back of loops.</summary>
    /// <param name="curve">Read from time 0 to 1.</param>
    /// <param name="sampleCount">At least 2.</param>
    public static CustomEaseHandle GenerateCustomEase(Curve curve, int sampleCount)
    {
        CustomEaseHandle handle = new(s_tables.Length);
        s_tables =
        [
            .. s_tables,
            GenerateSamples(sampleCount, curve.Evaluate),
            GenerateSamples(sampleCount, t => curve.Evaluate(1f - t)),
        ];
        return handle;
    }

    /// <summary>A time outside 0 to 1 counts as the nearer end.</summary>
    public static float Evaluate(JTEase ease, float t) => s_tables[(int)ease].Evaluate(Math.Clamp(t, 0f, 1f));

    /// <inheritdoc cref="EaseImplementations.GetReverseEase"/>
    public static JTEase GetReversedEase(JTEase ease) => EaseImplementations.GetReverseEase(ease);

    private static EaseData GenerateSamples(int sampleCount, Func<float, float> interpolator)
    {
        float[] samples = new float[sampleCount];
        for (int i = 0; i < sampleCount; i++)
        {
            float t = i / (sampleCount - 1f);
            samples[i] = interpolator(t);
            if (!float.IsFinite(samples[i]))
            {
                Log.Exception(new NotFiniteNumberException(string.Create(
                    CultureInfo.InvariantCulture, $"NanOrInfinity in curve sample generation ({i}, {t}, {samples[i]})")));
            }
        }

        return new EaseData(samples);
    }
}
