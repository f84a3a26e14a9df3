using System.Globalization;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

/// <summary>Picks a value in proportion to its weight.</summary>
public static class WeightedRandom
{
    /// <summary>The weights are turned into running sums in place: pass a fresh array.</summary>
    public static T Get<T>(T[] values, float[] weights) => Get(values, weights, Chance.Shared.NextSingle(), out _);

    /// <inheritdoc cref="Get{T}(T[], float[])"/>
    /// <param name="rand">From 0 up to, but without, 1.</param>
    public static T Get<T>(T[] values, float[] weights, float rand, out int index)
    {
        if (values.Length != weights.Length)
            throw new ArgumentException("Length of values and weights should be equal.");
        float total = 0f;
        for (int i = 0; i < weights.Length; i++)
            weights[i] = total += weights[i];
        float target = total * rand;
        for (index = 0; index < weights.Length; index++)
        {
            if (target < weights[index])
                return values[index];
        }

        throw new InvalidOperationException(string.Create(
            CultureInfo.InvariantCulture, $"Could not select weighted random value: {target} - {total} - {total}"));
    }
}
