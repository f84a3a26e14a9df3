/*
 * Divides the seeds among up to three lanes, each with its own data folder, and kills one child
 * process per seed. Within a lane the runs follow each other, so that each start finds what the
 * last kill has left. The children report through their standard output: a few known words tell
 * how far they got, and other lines are faults.
 */
using System.Diagnostics;

namespace Tallbrook.Bench;

/// <summary>Kills the process of a life at random moments and starts it again on the same data. Each new one checks what it finds.</summary>
internal static class KillBench
{
    public const string PartCommand = "kills-part";

    private const int MostLanes = 3;
    private const double ShareDuringStart = 0.1;

    private static readonly TimeSpan s_longestStart = TimeSpan.FromSeconds(2);

    /// <summary>Between the life's call and the kill, so that it falls anywhere in a frame or a write.</summary>
    private static readonly TimeSpan s_longestDelay = TimeSpan.FromMilliseconds(20);

    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(5);

    /// <returns>Whether all went well.</returns>
    public static bool Run(int killCount)
    {
        // Filling the array starts the lanes, so they run side by side; Result below then waits
        // for each.
        Task<List<string>>[] lanes = [.. OtherProcesses.Split(1, killCount, Math.Min(MostLanes, Environment.ProcessorCount)).Select(RunLaneAsync)];
        string[] lines = [.. lanes.SelectMany(static lane => lane.Result)];
        string[] faults = [.. lines.Where(static line => line is not (KilledLife.Started or KilledLife.PaidDebts or KilledLife.Ripe or KilledLife.Ended))];
        Array.ForEach(faults, Console.WriteLine);
        int startCount = lines.Count(KilledLife.Started.Equals);
        int paidCount = lines.Count(KilledLife.PaidDebts.Equals);
        Console.WriteLine($"{killCount} kills, {startCount} starts checked, {paidCount} of them with rewards owed, {faults.Length} faults");
        return faults.Length == 0;
    }

    private static async Task<List<string>> RunLaneAsync((int First, int Last) seeds)
    {
        List<string> lines = [];
        DirectoryInfo folder = Directory.CreateTempSubdirectory("tallbrook-");
        for (int seed = seeds.First; seed <= seeds.Last; seed++)
        {
            List<string> said = await StartAndKillAsync(folder.FullName, seed);
            lines.AddRange(said);
            // This life has played to its end, so the next seed begins a new one. The child
            // creates the folder again.
            if (said.Contains(KilledLife.Ended))
                folder.Delete(recursive: true);
        }

        // Already gone if the lane's last life came to its end.
        if (Directory.Exists(folder.FullName))
            folder.Delete(recursive: true);
        return lines;
    }

    /// <returns>What the process has said.</returns>
    private static async Task<List<string>> StartAndKillAsync(string folder, int seed)
    {
        Random random = new(seed);
        List<string> said = [];
        TaskCompletionSource ripe = new();
        using Process process = OtherProcesses.Start([PartCommand, folder, $"{seed}"]);
        Task listening = ListenAsync();
        // One kill in ten comes at a random time within the first two seconds; the others wait for
        // the child's call.
        Task moment = random.NextDouble() < ShareDuringStart ? Task.Delay(s_longestStart * random.NextDouble()) : ripe.Task;
        // The output ends first if the child exits by itself, and the delay of five minutes if it
        // hangs.
        Task first = await Task.WhenAny(moment, listening, Task.Delay(s_patience));
        await Task.Delay(s_longestDelay * random.NextDouble());
        process.Kill();
        // The kill closes the output, which ends the listening. Lines still in the pipe are read
        // before the list is looked at.
        await listening;
        await process.WaitForExitAsync();
        // An exit by itself is expected after the word for the end, and a fault without it.
        if (first != moment && !said.Contains(KilledLife.Ended))
            said.Add($"Run {seed} {(first == listening ? "has died by itself" : "hangs")}.");
        return said;

        async Task ListenAsync()
        {
            while (await process.StandardOutput.ReadLineAsync() is { } line)
            {
                said.Add(line);
                // The child can call more than once, from a save and from a frame, and SetResult
                // would throw the second time.
                if (line == KilledLife.Ripe)
                    ripe.TrySetResult();
            }
        }
    }
}
