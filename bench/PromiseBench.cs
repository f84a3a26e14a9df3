/*
 * Measures the time and allocations of promises without a window. The first measure awaits
 * promises that end at once; the second steps the host while endless methods wait for frames.
 * Those methods start after the first measure, so they don't weigh on it.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Bench;

internal static class PromiseBench
{
    private const int WaitingMethods = 2000;

    public static void Run()
    {
        HeadlessPlatform platform = new(Path.Combine(Path.GetTempPath(), "tallbrook-bench"));
        using EngineHost host = new(platform);
        PlayerLoopUtility.Initialize();
        // Forget waits for nothing, so the time covers all calls just as long as each await in
        // CallOften ends synchronously.
        Measure.Print("1,000,000 promise calls that end at once", static () => CallOften().Forget());

        for (int i = 0; i < WaitingMethods; i++)
            WaitForEver().Forget();
        Measure.Print($"10,000 frame waits, {WaitingMethods} of them in each of 5 frames", () =>
        {
            // 10,000 / 2,000 makes 5 frames a run.
            for (int i = 0; i < 10_000 / WaitingMethods; i++)
            {
                platform.Time.Advance(1 / 60.0);
                host.Step();
            }
        });
    }

    private static async Promise CallOften()
    {
        for (int i = 0; i < 1_000_000; i++)
            await EndAtOnce(i);
    }

    private static async Promise<int> EndAtOnce(int value)
    {
        await Promise.Resolved();
        return value;
    }

    private static async Promise WaitForEver()
    {
        while (true)
            await Promise.Yield();
    }
}
