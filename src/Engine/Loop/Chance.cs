namespace Tallbrook.Engine.Loop;

/// <summary>Random numbers for what is only seen or heard, apart from those that decide the game. For the main thread.</summary>
public static class Chance
{
    public static Random Shared { get; private set; } = new();

    /// <summary>How long an effect takes shifts all that follows it, so a run can be repeated only if these numbers can.</summary>
    public static void Seed(int seed) => Shared = new Random(seed);
}
