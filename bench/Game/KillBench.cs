using System.Diagnostics;

namespace Tallbrook.Bench;

/// <summary>Kills the process of a life at random moments and starts it again on the same data. Each new one checks what it finds.</summary>
internal static class KillBench
{
    public const string PartCommand = "kills-part";

    private const int MostLanes = 3;
    private const double ShareDuringStart = 0.1;

    /// <summary>Rewards are on their way for moments only, so these kills wait for one.</summary>
    private const double ShareAtRewards = 0.5;

    private static readonly TimeSpan s_longestRewardShow = TimeSpan.FromMilliseconds(20);

    /// <summary>In which the machine plays several minutes of the game.</summary>
    private static readonly TimeSpan s_longestRun = TimeSpan.FromSeconds(2);

    private static readonly TimeSpan s_longestStart = TimeSpan.FromMinutes(2);

    /// <returns>Whether all went well.</returns>
    public static bool Run(int killCount)
    {
        Task<List<string>>[] lanes = [.. OtherProcesses.Split(1, killCount, Math.Min(MostLanes, Environment.ProcessorCount)).Select(RunLaneAsync)];
        string[] lines = [.. lanes.SelectMany(static lane => lane.Result)];
        string[] faults = [.. lines.Where(static line => line is not (KilledLife.Started or KilledLife.PaidDebts or KilledLife.Owes or KilledLife.Ended))];
        Array.ForEach(faults, Console.WriteLine);
        Console.WriteLine($"{killCount} kills, {lines.Count(KilledLife.Started.Equals)} starts checked, {lines.Count(KilledLife.PaidDebts.Equals)} of them with rewards owed, {faults.Length} faults");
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
            if (said.Contains(KilledLife.Ended))
                folder.Delete(recursive: true);
        }

        if (Directory.Exists(folder.FullName))
            folder.Delete(recursive: true);
        return lines;
    }

    /// <returns>What the process has said.</returns>
    private static async Task<List<string>> StartAndKillAsync(string folder, int seed)
    {
        Random random = new(seed);
        List<string> said = [];
        TaskCompletionSource started = new();
        TaskCompletionSource? owes = null;
        using Process process = OtherProcesses.Start([PartCommand, folder, $"{seed}"]);
        Task listening = ListenAsync();
        bool isInTime = random.NextDouble() < ShareDuringStart || await Task.WhenAny(started.Task, listening, Task.Delay(s_longestStart)) == started.Task;
        await Task.Delay(s_longestRun * random.NextDouble());
        if (started.Task.IsCompleted && random.NextDouble() < ShareAtRewards)
        {
            await Task.WhenAny((owes = new()).Task, listening, Task.Delay(s_longestRun));
            await Task.Delay(s_longestRewardShow * random.NextDouble());
        }

        bool hasDied = process.HasExited && process.ExitCode != 0;
        process.Kill();
        await listening;
        await process.WaitForExitAsync();
        if (!isInTime || hasDied)
            said.Add($"Run {seed} {(hasDied ? "has died by itself" : "didn't start")}.");
        return said;

        async Task ListenAsync()
        {
            while (await process.StandardOutput.ReadLineAsync() is { } line)
            {
                said.Add(line);
                if (line == KilledLife.Started)
                    started.TrySetResult();
                else if (line == KilledLife.Owes)
                    owes?.TrySetResult();
            }
        }
    }
}
