/*
 * Measures one frame by reading the clock and the calling thread's allocation counter around the
 * host's step.
 */
using System.Diagnostics;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Player;

/// <param name="Bytes">Allocated on the main thread.</param>
public readonly record struct FrameCost(double Milliseconds, long Bytes)
{
    /// <summary>Runs a frame.</summary>
    public static FrameCost OfNext(EngineHost host)
    {
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        host.Step();
        // Arguments are evaluated in order, so the time is taken before the bytes.
        return new FrameCost(Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - bytes);
    }
}
