using System.Diagnostics;

namespace Tallbrook.Bench;

internal static class Measure
{
    /// <summary>Long enough for the runtime to compile the code at its best.</summary>
    private const double WarmUpSeconds = 1.0;

    private const int Runs = 5;

    /// <summary>Prints the median time of a warm run and what the last one allocated.</summary>
    /// <param name="repeats">How often a run does what is measured; the time is that of one.</param>
    public static void Print(string what, Action run, int repeats = 1)
    {
        long warmUpStart = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(warmUpStart).TotalSeconds < WarmUpSeconds)
            run();
        double[] milliseconds = new double[Runs];
        long bytes = 0;
        for (int i = 0; i < Runs; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            run();
            milliseconds[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        }

        Array.Sort(milliseconds);
        Console.WriteLine($"{milliseconds[Runs / 2] / repeats:0.00} ms, {bytes} bytes allocated: {what}");
    }
}
