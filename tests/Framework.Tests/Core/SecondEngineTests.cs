/*
 * Checks that an action posted to the main thread but not stepped before its host is disposed
 * never runs, even after a second host initialises ThreadUtility and steps.
 */
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class SecondEngineTests
{
    [Fact]
    public void It_runs_what_is_posted_to_it_and_nothing_of_the_first()
    {
        List<string> calls = [];
        using (new HeadlessHost())
        {
            ThreadUtility.Initialize();
            ThreadUtility.RunOnMainThread(() => calls.Add("first"));
        }

        Log.Error("Between two engines.");
        using HeadlessHost second = new();
        ThreadUtility.Initialize();
        ThreadUtility.RunOnMainThread(() => calls.Add("second"));
        second.Step();
        Assert.Equal(["second"], calls);
    }
}
