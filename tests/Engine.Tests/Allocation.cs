namespace Tallbrook.Engine.Tests;

/// <summary>Measures what code allocates.</summary>
public static class Allocation
{
    private const int MostRuns = 3;

    /// <summary>What warm code allocates on this thread, in bytes. Runs it until that is nothing, at most three times, and takes the least.</summary>
    public static long Of(Action run)
    {
        long least = long.MaxValue;
        for (int i = 0; i < MostRuns && least > 0; i++)
        {
            // A collection in the background counts the unused rest of the thread's buffer, up to 8 KB, as allocated once.
            long before = GC.GetAllocatedBytesForCurrentThread();
            run();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
