using System.Diagnostics;

namespace Tallbrook.Bench;

/// <summary>A process holds one engine, so games that are to run side by side need a process each.</summary>
internal static class OtherProcesses
{
    /// <summary>Starts this program once for each job, as many at a time as there are cores, and prints what they print in the jobs' order.</summary>
    /// <returns>How many of them failed.</returns>
    public static int Run(IEnumerable<string[]> jobs)
    {
        using SemaphoreSlim cores = new(Environment.ProcessorCount);
        Task<(string Output, bool IsWell)>[] runs = [.. jobs.Select(arguments => RunAsync(arguments, cores))];
        foreach (Task<(string Output, bool IsWell)> run in runs)
            Console.Write(run.Result.Output);
        return runs.Count(run => !run.Result.IsWell);
    }

    /// <summary>Starts this program once more; what it prints is for the caller to read.</summary>
    public static Process Start(string[] arguments)
    {
        string host = Environment.ProcessPath!;
        string[] program = Path.GetFileNameWithoutExtension(host) == "dotnet" ? [typeof(OtherProcesses).Assembly.Location] : [];
        return Process.Start(new ProcessStartInfo(host, [.. program, .. arguments]) { RedirectStandardOutput = true })!;
    }

    /// <summary>Cuts a range into parts of nearly equal length.</summary>
    public static IEnumerable<(int First, int Last)> Split(int first, int last, int partCount)
    {
        int count = last - first + 1;
        int parts = Math.Clamp(count, 0, Math.Max(partCount, 1));
        return Enumerable.Range(0, parts).Select(i => (first + (count * i / parts), first + (count * (i + 1) / parts) - 1));
    }

    private static async Task<(string Output, bool IsWell)> RunAsync(string[] arguments, SemaphoreSlim cores)
    {
        await cores.WaitAsync();
        try
        {
            using Process process = Start(arguments);
            string output = await process.StandardOutput.ReadToEndAsync();
            await process.WaitForExitAsync();
            return (output, process.ExitCode == 0);
        }
        finally
        {
            cores.Release();
        }
    }
}
