/*
 * Spreads levels and seeds over child processes and counts the processes that report faults. Run
 * makes one job for each seed and part of the level range; OtherProcesses starts this program with
 * PartCommand, which leads to RunPart. A child prints its faults to standard output and passes its
 * verdict back as the exit code.
 */
using System.Diagnostics;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>Plays levels many times and prints what goes wrong.</summary>
internal static class PlayBench
{
    public const string PartCommand = "play-part";

    /// <returns>Whether all went well.</returns>
    public static bool Run(int firstSeed, int seedCount, int firstLevel = 1, int lastLevel = int.MaxValue)
    {
        long start = Stopwatch.GetTimestamp();
        // Replaces the default int.MaxValue by the number of levels there are, before the range is
        // split and counted.
        lastLevel = Math.Min(lastLevel, MachinePlayer.CountLevels());
        int failedCount = OtherProcesses.Run(
            from seed in Enumerable.Range(firstSeed, seedCount)
            from part in OtherProcesses.Split(firstLevel, lastLevel, Environment.ProcessorCount)
            select new[] { PartCommand, $"{seed}", $"{part.First}", $"{part.Last}" });
        int levelCount = seedCount * (lastLevel - firstLevel + 1);
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        Console.WriteLine($"{levelCount} levels played in {seconds:0} s, {failedCount} runs with faults");
        return failedCount == 0;
    }

    /// <summary>Plays the levels in a row in this process.</summary>
    /// <inheritdoc cref="Run"/>
    public static bool RunPart(int seed, int firstLevel, int lastLevel)
    {
        using MachinePlayer player = new();
        bool isWell = true;
        for (int number = firstLevel; number <= lastLevel; number++)
        {
            PlayedLevel level = player.PlayWildly(number, seed);
            if (level.Faults.Count == 0)
                continue;
            isWell = false;
            // The command begins at firstLevel, not at the faulty level, because one player has
            // played all the levels before it too.
            Console.WriteLine($"{level}\nAgain with: bench {PartCommand} {seed} {firstLevel} {number}");
        }

        return isWell;
    }
}
