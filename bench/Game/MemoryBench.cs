using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>Tells whether a game that is never closed grows. Its pictures are loaded, but no driver holds copies of them.</summary>
internal static class MemoryBench
{
    private const int LevelsBetweenFigures = 30;

    public static void Run(int lastLevel)
    {
        using PlayerLife life = new(seed: 1, Temper.Thrifty, LifeBench.Machine with { CreateDevice = static () => new CountingDevice() }) { ClosesWindow = false };
        for (int level = LevelsBetweenFigures; level <= lastLevel; level += LevelsBetweenFigures)
        {
            life.LiveThrough(level);
            long heap = GC.GetTotalMemory(forceFullCollection: true);
            Console.WriteLine($"{Environment.WorkingSet >> 20} MB in the process, {heap / 1048576.0:0.0} MB of them in objects, after {life.Figures.Wins} levels");
        }
    }
}
