using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

/// <summary>The game's shared random numbers. Every call draws exactly one.</summary>
public static class RandomCache
{
    private static Random s_random = new();

    public static double NextDouble() => s_random.NextDouble();

    public static double NextDouble(double min, double max) => min + ((max - min) * s_random.NextDouble());

    public static float Next() => (float)s_random.NextDouble();

    public static float Next(float min, float max) => min + ((max - min) * (float)s_random.NextDouble());

    /// <summary>A whole number from min up to, but without, max.</summary>
    public static int Next(int min, int max) => (int)(min + (s_random.NextDouble() * ((double)max - min)));

    public static bool NextBool() => s_random.NextDouble() < 0.5;

    public static bool NextBool(float chance) => s_random.NextDouble() < chance;

    /// <summary>Starts a sequence that can be repeated, for headless play and tests.</summary>
    public static void Seed(int seed)
    {
        s_random = new Random(seed);
        Chance.Seed(~seed);
    }
}
