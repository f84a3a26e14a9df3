/*
 * Covers work handed to the main thread from another one, and coroutines started without an owner.
 * Both tests step the headless host by hand and count what ran in each frame.
 */
using System.Collections;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tests.Async;

public sealed class ThreadUtilityTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Posted_actions_run_in_order_and_at_most_64_a_frame()
    {
        List<int> ran = [];
        Thread poster = new(() =>
        {
            for (int i = 0; i < 100; i++)
            {
                // Each closure needs its own copy, as all of them would otherwise share the loop
                // variable.
                int number = i;
                ThreadUtility.RunOnMainThread(() =>
                {
                    ran.Add(number);
                    if (number == 2)
                        throw new FormatException("third");
                });
            }
        });
        poster.Start();
        // Waiting for the thread ensures that all 100 actions are queued before the first frame.
        poster.Join();
        ThreadUtility.Initialize();
        m_host.Step();
        Assert.Equal(Enumerable.Range(0, 64), ran);
        List<LogEntry> errors = m_host.TakeErrors();
        // The third action throws after adding its number; the error is logged wrapped, and the
        // queue goes on. 100 - 64 leaves 36 for the next frame.
        Assert.Equal("third", errors[0].Exception?.InnerException?.Message);
        Assert.Equal("MainThreadQueueConsumer exceeded max count of 64. Remaining actions: 36", errors[1].Message);
        m_host.Step();
        Assert.Equal(Enumerable.Range(0, 100), ran);
    }

    [Fact]
    public void Ownerless_routines_outlive_scenes()
    {
        int steps = 0;
        IEnumerator Count()
        {
            while (true)
            {
                steps++;
                yield return null;
            }
        }

        Routine? routine = Count().Start();
        m_host.Host.World.LoadScene("next", SceneLoadMode.Single);
        m_host.Step(2);
        // Start runs the routine up to its first yield at once, and the two frames add two steps,
        // although a scene was loaded in between.
        Assert.Equal(3, steps);
        CoroutineExtensions.Stop(routine);
        m_host.Step(2);
        Assert.Equal(3, steps);
    }
}
