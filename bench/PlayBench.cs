using System.Diagnostics;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>Plays all levels many times and prints what goes wrong.</summary>
internal static class PlayBench
{
    /// <returns>Whether all went well.</returns>
    public static bool Run(int firstSeed, int seedCount)
    {
        long start = Stopwatch.GetTimestamp();
        int faultyCount = 0;
        int levelCount = 0;
        double secondsPlayed = 0;
        for (int seed = firstSeed; seed < firstSeed + seedCount; seed++)
        {
            // Each seed begins anew, so that a fault can be looked at without the seeds before it.
            using MachinePlayer player = new();
            for (int number = 1; number <= player.LevelCount; number++)
            {
                PlayedLevel level = player.PlayWildly(number, seed);
                levelCount++;
                secondsPlayed += level.Seconds;
                if (level.Faults.Count == 0)
                    continue;
                faultyCount++;
                Console.WriteLine(level);
            }
        }

        Console.WriteLine($"{levelCount} levels, {secondsPlayed:0} s played in {Stopwatch.GetElapsedTime(start).TotalSeconds:0} s, {faultyCount} with faults");
        return faultyCount == 0;
    }
}
